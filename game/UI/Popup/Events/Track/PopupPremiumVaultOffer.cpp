/*
 * Offers the premium pass of a running or finished event and, after a purchase during the event,
 * leads on to the reward track. Open turns away requests with nothing to sell, fills the DealSheet
 * with product, contents and callbacks for the offer's state and time, reports the view and shows
 * the popup. OnBeforeShow listens for the purchase and keeps the sheet's time current. A
 * registration lets the popup also open by itself for the event of the current location.
 */
#include "game/UI/Popup/Events/Track/PopupPremiumVaultOffer.h"

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Store/PremiumPassOfferSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Event/EventState.h"
#include "game/UI/Popup/AutoOpenPopupController.h"
#include "game/UI/Popup/Deals/DealSheet.h"
#include "game/UI/Popup/Events/Track/EventOfRequest.h"
#include "game/UI/Popup/Events/Track/PremiumOfferSummary.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<PopupPremiumVaultOffer> RegisteredPopupPremiumVaultOffer;

// Once the event is over, only what the player has earned is still to be had.
std::vector<DealRewardInfo> ContentsOf(const EventState& state) {
  if (state.HasEventEnded()) return PremiumOfferSummary::FromRewards(state.EarnedPremiumRewards());
  const EventSetting& event = *state.eventSetting();
  std::vector<Engine::Ptr<EventRewardDrop>> drops;
  for (const auto& reward : event.PremiumRewards()) {
    // Index 1 holds the premium drop; a goal with fewer than two drops adds nothing.
    if (const auto all = reward->Rewards(); all.size() > 1) drops.push_back(all[1]);
  }
  std::vector<DealRewardInfo> contents = PremiumOfferSummary::FromRewards(drops);
  const auto& boost =
      GameSettingsManager::FindConsumableBoost(event.BalanceSettings()->PremiumFertilizerBoostId);
  // The boost goes to the front of the list, and is left out when its id finds none.
  if (boost) contents.insert(contents.begin(), {boost->IconSprite(), boost->Description(), "1"});
  return contents;
}

// ShouldOpen makes sure that there is an event, which Open then uses unchecked. The timer is set
// before the popup is asked for.
const AutoOpenPopupRegistration OfferNowAndThen(
    {.Priority = 5,
     .Screen = "PopupPremiumVaultOffer",
     .ShouldOpen =
         [] {
           const auto& event = EventManager::CurrentLocationEventState();
           return event && EventManager::ShouldShowPremiumPassPurchaseForEvent(*event);
         },
     .Open =
         [] {
           const auto& event = EventManager::CurrentLocationEventState();
           TimerManager::Instance()->SetTimeLeft(
               event->EventOfferInterstitialTimerId(),
               BaseComponent::defaultSettings().EventOfferInterstitialCooldown);
           Screens::Show("PopupPremiumVaultOffer", {.Key = event->Key, .Source = "cooldown"});
         },
     .OpensAfterJourney = true});

}  // namespace

void PopupPremiumVaultOffer::Open(const ScreenRequest& request) {
  const Engine::Ptr<EventState> event = EventOfRequest(request);
  const auto setting = event ? event->eventSetting() : nullptr;
  // ContentsOf uses the setting and its balance unchecked, so this test must come first. Whoever
  // owns the pass gets no popup.
  if (!setting || !setting->BalanceSettings() || event->HasPurchasedPremiumPass()) return;
  const auto product =
      ProductLookups::PremiumPassSettingForProductId(setting->BalanceSettings()->PremiumPassSkuID);
  if (!product) return;
  // Restarted after the checks, so a request that shows nothing does not use up the cooldown.
  EventManager::RestartPremiumPassPurchaseCooldown(*setting);
  // Filled before Show, because OnBeforeShow sets up the reading of the sheet's time left.
  _sheet->Show(
      *this,
      {.Product = product,
       .Title = Lookup("golden-vault", "Golden Vault"),
       .Text = event->HasEventEnded()
                   ? Lookup("final-offer-text")
                   : Lookup("golden-vault-text", "A second reward for every goal that you reach"),
       .Picture = AssetManager::FindSprite("PremiumVaultCrate-Body"),
       .Rewards = ContentsOf(*event),
       .IsOnOffer = [event] { return !event->HasPurchasedPremiumPass() && !event->HasCollectedRewards; },
       .SecondsLeft = [event] { return static_cast<double>(event->TimeRemaining()); },
       .Source = request.Source,
       .UiId = "premium_pass_popup",
       .EventId = event->Key});
  AnalyticsManager::Send("premium_pass_view", {{"ui_id", "premium_pass_purchase_popup"},
                                               {"ui_type", "popup"},
                                               {"source", request.Source},
                                               {"location_id", event->Key}});
  Show();
}

void PopupPremiumVaultOffer::OnBeforeShow() {
  // The key comes from the event whose pass was bought. After the event has ended, a purchase does
  // not lead to the track.
  GameEvents::OnEventPremiumPassBought.Subscribe(Showing(), [this](const Engine::Ptr<EventState>& event) {
    if (!event->HasEventEnded()) StartRoutine(ShowTrack(event->Key));
  });
  KeepFresh([this] { _sheet->ShowTimeLeft(); }, {[this] { return _sheet->SecondsLeft(); }});
}

void PopupPremiumVaultOffer::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Sheet", _sheet);
}

// There the locks spring open, once all that the purchase brought has been seen.
Engine::Routine<> PopupPremiumVaultOffer::ShowTrack(std::string eventId) {
  // The id is taken by value, as the routine outlives the call that started it. The pause of a
  // frame lets screens that the purchase opens or closes settle before the first look.
  co_await Engine::NextFrame();
  const auto isTrackNext = [] {
    return !Screens::IsAnyVisible() || Screens::IsVisible("PopupPremiumEventRewards");
  };
  co_await Engine::Until(isTrackNext);
  // Tested again, because the wait also ends when the track is visible, and then it must not be
  // opened a second time.
  if (!Screens::IsAnyVisible())
    Screens::Show("PopupPremiumEventRewards", {.Key = eventId, .Source = "premium_pass_purchase_popup"});
}

}  // namespace Tovra
