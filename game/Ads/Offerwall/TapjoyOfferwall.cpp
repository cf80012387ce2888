/*
 * Connects to the offer wall service once, opens its page when the player asks, and turns reported
 * credits into gems. Connect runs after bootup and again on each consent change until it succeeds.
 * From then on the service's events are passed to Hear on the main thread, and Hear moves the
 * flags that HasOfferwallAvailable and Open rely on. Asking for a page and showing it are separate
 * steps: ShowOfferwall only requests it, and the Ready event opens it.
 */
#include "game/Ads/Offerwall/TapjoyOfferwall.h"

#include <utility>

#include "engine/Core/Guarded.h"
#include "engine/Records/JsonValue.h"
#include "engine/Records/OrderedMap.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Ads/Offerwall/OfferwallService.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/SelectiveInitManager.h"
#include "game/Managers/Time/CoroutineManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/JsonHelper.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using LeaveReason = GameStateManager::AppBackgroundReason;

const Engine::ComponentRegistration<TapjoyOfferwall> RegisteredTapjoyOfferwall;

constexpr std::string_view PlacementName = "Offerwall";
constexpr double SecondsToOpen = 10;

// Empty both when no key is configured and while the player does not consent, so one test for
// emptiness covers the two.
std::string TapjoyAppKey() { return Consent::AddressOf(Consent::Recipient::Offerwall); }

// He may have refused since the last one came.
void RequestNextPage() {
  if (!TapjoyAppKey().empty()) OfferwallService::Current()->RequestContent(PlacementName);
}

void SendStep(std::string_view action) {
  AnalyticsManager::Send("offerwall", {{"action", std::string(action)}});
}

void SendFailure(std::string_view reason, const std::string& report) {
  AnalyticsManager::Send("offerwall_process_fail", {{"reason", std::string(reason)}, {"param_json", report}});
}

}  // namespace

bool TapjoyOfferwall::HasOfferwallAvailable() {
  return Instance() && Instance()->_hasOfferWallReady && defaultSettings().IsOfferwallEnabled &&
         Consent::ToReports() == true;
}

void TapjoyOfferwall::ShowOfferwall() {
  if (SelectiveInitManager::IsExplicitlyAdsDisabledForDevice())
    return Presentation::Current().ShowMessage(
        Language::Lookup("offerwall-unavailable", "Offer Wall is not available now..."));
  if (!HasOfferwallAvailable())
    return Presentation::Current().ShowMessage(Language::Lookup(
        "offerwall_failed_connect", "Unable to connect to Tapjoy Offerwall, please try again."));
  // Set before the request, since Ready opens the page only if the player is waiting for it. A
  // page requested in advance by RequestNextPage arrives without opening.
  Instance()->_isAwaited = true;
  SendStep("impression");
  OfferwallService::Current()->RequestContent(PlacementName);
}

void TapjoyOfferwall::Started() {
  BaseGameManager::Started();
  Consent::OnChanged.Subscribe(*this, &TapjoyOfferwall::Connect);
}

void TapjoyOfferwall::Connect() {
  const std::string key = TapjoyAppKey();
  // Whatever is lacking, the flags stay unset, so a later consent change can try again. Once
  // connected, further changes do nothing here.
  if (_isConnected || key.empty() || !OfferwallService::Current() || !gameState()) return;
  // The wall counts as ready before any page has come, so that the player can ask for the first
  // one. ShowOfferwall then requests it.
  _isConnected = _hasOfferWallReady = true;
  // Events may come on any thread and after this component is gone. Each is copied, since the
  // reference need not last until the main thread gets to it, and dropped there if self is no
  // longer alive.
  const auto hear = [self = Engine::Ref<TapjoyOfferwall>(this)](const OfferwallEvent& event) {
    CoroutineManager::ExecuteOnMainThread([self, event] {
      if (self) self->Hear(event);
    });
  };
  OfferwallService::Current()->Connect(key, gameState()->Account->PlayerID(), hear);
}

void TapjoyOfferwall::Hear(const OfferwallEvent& event) {
  using enum OfferwallEvent::Kind;
  switch (event.What) {
    case Ready:
      _hasOfferWallReady = true;
      // The exchange clears the wish as it reads it, so a second Ready does not open the page
      // again.
      if (std::exchange(_isAwaited, false)) Open();
      return;
    case Failed:
      // The wish is dropped with the page, so that a page arriving later does not open unasked.
      _hasOfferWallReady = _isAwaited = false;
      AnalyticsManager::Send("offerwall_error", {{"error", event.Text}});
      return Leave();
    case Shown:
      _isOfferWallShowing = true;
      return SendStep("click");
    case Dismissed:
      // Until the next page is there.
      _hasOfferWallReady = false;
      Leave();
      return RequestNextPage();
    case Credited:
      return OfferwallAdCreditedEvent(event.Text);
    case Noted:
      return Quelmar::Dev::Log("Offer wall: " + event.Text);
    case NotSpent:
      Quelmar::Dev::Log("Offer wall: " + event.Text);
      return AnalyticsManager::Send("offer_wall_spend_currency_response_failure", {{"error", event.Text}});
    case Sells:
      // The page waits for this call, and the request is confirmed with the same text that it came
      // with.
      return OfferwallService::Current()->Complete(event.Text);
    case Gives:
      OfferwallService::Current()->Complete(event.Text);
      return RequestNextPage();
  }
}

void TapjoyOfferwall::Open() {
  // Set before the page covers the game, so that the pause it causes already finds this reason.
  GameStateManager::LostFocusReason = LeaveReason::IAP;
  Engine::Guarded("The offer wall", [] { OfferwallService::Current()->ShowContent(); });
  // A pause that has nothing to do with it would save nothing.
  Engine::Routines::After(*this, SecondsToOpen, [this] {
    // If Shown has not come after 10 seconds, the reason is taken back. Once the page is showing,
    // Dismissed or Failed does that instead.
    if (!_isOfferWallShowing) Leave();
  });
}

void TapjoyOfferwall::Leave() {
  _isOfferWallShowing = false;
  // Only the reason set by Open is cleared. One that other code has put there in the meantime
  // stays.
  if (GameStateManager::LostFocusReason == LeaveReason::IAP)
    GameStateManager::LostFocusReason = LeaveReason::Unknown;
}

void TapjoyOfferwall::OfferwallAdCreditedEvent(const std::string& report) {
  using Members = Engine::OrderedMap<std::string, Engine::JsonValue>;
  const auto members = JsonHelper::Deserialize<Members>(report);
  const Engine::JsonValue* credits = members ? members->Find("credits") : nullptr;
  // An unreadable report, one without credits and one whose credits are null all end here, and the
  // whole report goes to analytics with the failure.
  if (!credits || credits->kind == Engine::JsonValue::Kind::Null)
    return SendFailure("invalid dict param", report);
  const auto gems = Strings::ToNumber<int>(credits->Text);
  if (!gems) return SendFailure("credits int parse fail", report);
  // Zero or less is no failure, but it gives nothing and is not reported. Credits of 25 go on and
  // become 25 gems.
  if (*gems <= 0) return;
  AnalyticsParameters parameters;
  for (const auto& [key, value] : *members) parameters.Set(key, value.Text);
  AnalyticsManager::Send("offerwall_rewarded", parameters);
  RewardManager::GiveRewards(
      RewardsSource(ERewardSourceType::UNKNOWN, PlacementName, ERewardDisplayType::DOOBER)
          .Add(ERewardType::Gems, *gems));
  Presentation::Current().ShowMessage(Strings::Format(
      Language::Lookup("offerwall_reward", "You received {0} gems!"), {std::to_string(*gems)}));
  // Comes after the reward, so that the save holds the new gems.
  SaveRequests::SaveEverywhere();
}

}  // namespace Tovra
