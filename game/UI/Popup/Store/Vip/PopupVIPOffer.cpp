/*
 * Shows the VIP offer and starts its purchase. Open keeps the request's source for the analytics,
 * then the screen reports the view and redraws whenever the subscription changes or something is
 * bought. The active offer is looked up anew for each view, click and redraw rather than stored,
 * so the screen follows a change of offer.
 */
#include "game/UI/Popup/Store/Vip/PopupVIPOffer.h"

#include "engine/Core/NumberText.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Store/ProductGoods.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/Store/VIPSetting.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupVIPOffer> RegisteredPopupVIPOffer;

constexpr std::string_view UiId = "vip_offer_popup";

}  // namespace

void PopupVIPOffer::Open(const ScreenRequest& request) {
  _source = request.Source;
  Show();
}

void PopupVIPOffer::OnBeforeShow() {
  AnalyticsManager::Send("vip_offer_shown", {{"source", _source}});
  if (const auto& offer = VIPManager::GetActiveVIPSetting())
    AnalyticsManager::SendIAPOfferView({UiId, "popup", _source}, offer);
  // A purchase can change whether the offer is available, so it is followed along with the
  // subscription itself.
  KeepFresh([this] { Refresh(); }, {GameEvents::OnVIPSubscriptionChanged, GameEvents::OnPurchase});
}

void PopupVIPOffer::OnHide() { AnalyticsManager::ResetOfferImpressionTimestamp(); }

void PopupVIPOffer::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("ProfitText", _profitText);
  f("GemsText", _gemsText);
  f("Period", _period);
  f("Price", _price);
  f("BuyButton", _buyButton);
  f("NotYet", _notYet);
  f("BuyClicked", &PopupVIPOffer::BuyClicked);
}

void PopupVIPOffer::BuyClicked() {
  const auto& offer = VIPManager::GetActiveVIPSetting();
  // Checked again at the click, as the state may have changed since the button was last drawn.
  if (!offer || !VIPManager::AvailableToPurchase()) return;
  AnalyticsManager::SendIAPOfferClick({UiId, "popup", _source}, offer);
  IAPManager::BuyProductID(offer->InAppProductId(), Showing(), [this](bool isBought) {
    // A purchase that did not go through leaves this screen open, so the player can try again.
    if (!isBought) return;
    Hide();
    Screens::Show("PopupVIPStatus", {.Source = "vip_offer"});
  });
}

void PopupVIPOffer::Refresh() {
  const auto& offer = VIPManager::GetActiveVIPSetting();
  const bool isOnSale = offer && VIPManager::AvailableToPurchase();
  _buyButton->SetActive(isOnSale);
  _notYet->SetActive(!isOnSale);
  const auto boosts = GlobalAdBoostManager::Instance();
  // Without a boost manager the factor falls back to 1.
  const float factor = boosts ? boosts->AdViewMultiplier() : 1;
  _profitText->SetText(Strings::ReplaceAll(
      Language::Lookup("vip-profit", "{0}x profit at all times, and no videos to watch for it"), "{0}",
      Engine::FloatText(factor)));
  // The profit line above needs no offer, but everything below reads from it. Without one, those
  // labels keep their earlier text.
  if (!offer) return;
  _gemsText->SetText(Strings::ReplaceAll(Language::Lookup("vip-gems", "{0} gems from your dog every day"),
                                         "{0}", std::to_string(offer->GemsPerDay)));
  _period->SetText(ProductGoods::NameOf(*offer));
  _price->SetText(offer->PriceFormatted());
}

}  // namespace Tovra
