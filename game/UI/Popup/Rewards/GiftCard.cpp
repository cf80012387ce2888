/*
 * Fills a card with a plate, an icon and a quantity, and plays its landing clip after a delay. The
 * two are independent, so a card may be shown without flying in.
 */
#include "game/UI/Popup/Rewards/GiftCard.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/UI/Popup/Rewards/PopupRewardsModel.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GiftCard> RegisteredGiftCard;

}  // namespace

void GiftCard::LandAfter(double seconds) {
  const Engine::Ref<Engine::ClipPlayer> clip = Engine::FindOn<Engine::ClipPlayer>(Object());
  // Puts the card into the clip's first pose at once, so that it does not wait in whatever pose it
  // had before.
  clip->Sample(0);
  Engine::Routines::After(*this, seconds, [clip] { clip->Play(); });
}

void GiftCard::Show(ERewardType look, const Engine::Sprite* icon, std::string_view quantity) {
  _plate->SetSprite(PopupRewardsCardWidgetModel::PlateOf(look));
  _icon->SetSprite(icon);
  _quantityLabel->SetText(quantity);
}

void GiftCard::Fields(Engine::FieldList& f) {
  f("Plate", _plate);
  f("Icon", _icon);
  f("QuantityLabel", _quantityLabel);
}

}  // namespace Tovra
