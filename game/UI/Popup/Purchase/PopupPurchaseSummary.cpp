/*
 * Opens a popup with the icon, name and lasting effect of a product, and stays closed for a key
 * that matches no product or a product without such an effect.
 */
#include "game/UI/Popup/Purchase/PopupPurchaseSummary.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Store/ProductGoods.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Store/IAPInfoSetting.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPurchaseSummary> RegisteredPopupPurchaseSummary;

}  // namespace

void PopupPurchaseSummary::Open(const ScreenRequest& request) {
  const auto product = ProductLookups::FindIAPSetting(request.Key);
  const std::string effect = product ? ProductGoods::LastingEffectOf(*product) : "";
  // An unknown product leaves the text empty too, so past this line the product is set and may be
  // dereferenced.
  if (effect.empty()) return;
  _icon->SetSprite(ProductGoods::IconOf(*product));
  _name->SetText(ProductGoods::NameOf(*product));
  _effect->SetText(effect);
  Show();
}

void PopupPurchaseSummary::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Icon", _icon);
  f("Name", _name);
  f("Effect", _effect);
}

}  // namespace Tovra
