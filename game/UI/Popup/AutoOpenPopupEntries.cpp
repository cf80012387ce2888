/*
 * Lists the screens that may open by themselves, each with a test of whether it is due and a
 * function that opens it. Rewards and event news carry the mark for news, the rest are offers. The
 * offers share one timer, which each of them starts again on opening, so that one shown offer
 * holds back the others. The package and the VIP offer also read and write the name of the one
 * shown last, and so alternate. A test must have held just before its opening function runs, since
 * some of those look up the same object again without checking it.
 */
#include "game/Core/TutorialGates.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Managers/Store/FeaturedDealManager.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Managers/Store/OfferPace.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Managers/Store/WebShopManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Store/PurchaseQuery.h"
#include "game/State/TheGame.h"
#include "game/UI/Popup/AutoOpenPopupController.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

// With less time left it is not worth beginning.
constexpr int LeastSecondsToAnnounce = 3600;

// Returns a reference, so that the test below can read the flag and AnnounceEvent can set it. An
// event has two flags, and may be announced once as a countdown and once more when it is live.
bool& HasSeenAnnouncement(EventState& event, bool isLive) {
  return isLive ? event.HasSeenEventStartedInterstitial : event.HasSeenEventCountdownInterstitial;
}

// Creates the state of an event that has none yet. AnnounceEvent relies on this when it finds the
// state by key and writes to it at once.
bool IsNews(const Engine::Ptr<EventSetting>& event, bool isLive) {
  if (!event) return false;
  EventState& state = *BaseComponent::gameState()->Challenges->FindOrCreateEventState(event->Key);
  return !state.HasJoinedEvent() && !HasSeenAnnouncement(state, isLive);
}

// Prefers an open event to the coming one, and gives null when there is nothing new to tell. Other
// offers ask this too, so it must not mark anything as seen.
Engine::Ptr<EventSetting> EventToShowInterstitialFor() {
  // One at a time.
  const auto& joined = EventManager::ActivePlayerEvent();
  // The test for a game state has to stay first, because the tutorial check further on reads
  // through it.
  if (!BaseComponent::gameState() || (joined && joined->eventSetting()) ||
      !EventManager::IsPlayerEligible() || !FeatureManager::IsOpen(Feature::Events) ||
      !TutorialGates::HasCompleted(BaseComponent::gameState()->Guidance->HasCompletedJoinEventTutorial))
    return nullptr;
  const auto& open = EventManager::FirstOpenEvent();
  // An open event that is too near its end or already announced does not end the search; the next
  // one gets its chance. With 3600 seconds left it is passed over, with 3601 it may still be
  // announced.
  if (open && open->TimeRemaining() > LeastSecondsToAnnounce && IsNews(open, true)) return open;
  const auto& next = EventManager::NextAvailableEvent();
  return IsNews(next, false) ? next : nullptr;
}

// Runs only while there is an event to announce, as its entry's test has made sure; the event is
// used without a check for null.
void AnnounceEvent() {
  const auto event = EventToShowInterstitialFor();
  // Marked before the screen opens, so that the same announcement is not found due again.
  HasSeenAnnouncement(*BaseComponent::gameState()->Challenges->FindEventState(event->Key),
                      event->IsEventLive()) = true;
  Screens::Show("PopupEventBegin", {.Key = event->Key, .Source = "auto"});
}

// Two of these take turns.
constexpr std::string_view PackageDeal = "PackageDeal";
constexpr std::string_view VipOffer = "VIPOffer";
constexpr std::string_view WebShopTimerId = "web_shop_discover_popup_cooldown";

bool HasFinished(std::string_view timer) { return TimerManager::Instance()->HasFinished(timer, true); }

// After any of them the others wait, too.
void Offer(std::string_view screen, std::string_view timer, double cooldown, std::string key = {}) {
  // Every offer starts the shared timer, whichever timer of its own it has besides.
  TimerManager::Instance()->SetTimeLeft(FeaturedDealManager::PopTimerId,
                                        BaseComponent::defaultSettings().PackageDealInterstitialCooldown);
  // For an offer that passes the shared timer as its own, this sets the same time once more and
  // changes nothing.
  TimerManager::Instance()->SetTimeLeft(timer, cooldown);
  Screens::Show(screen, {.Key = std::move(key), .Source = "cooldown"});
}

// For the two offers that alternate. They have no timer of their own, only the shared one and the
// record of who came last.
void OfferInTurn(std::string_view name, std::string_view screen, std::string key = {}) {
  TheGame().Commerce->LastFeaturedDealInterstitialShown = name;
  Offer(screen, FeaturedDealManager::PopTimerId,
        BaseComponent::defaultSettings().PackageDealInterstitialCooldown, std::move(key));
}

// Nobody is asked for money who is still learning the game.
bool KnowsTheGame() { return MainGameGoalManager::IsPlayerEligible() && OfferPace::MayOffer(); }

// Whether VIP could be sold now, apart from timers and turns. The package asks this as well, so
// that it gives way only to an offer that can really be made.
bool IsVipOnOffer() {
  return KnowsTheGame() && !VIPManager::IsVipUser() && VIPManager::GetActiveVIPSetting() &&
         VIPManager::AvailableToPurchase() && !TheGame().Commerce->IsHighValueViewer;
}

// The package gives way to VIP only if it was the last shown and VIP is on offer. Say that the
// package came last: while VIP can be bought the package waits, and once the player is a VIP it
// may come again and again.
bool MayOfferPackage() {
  const int pause = BaseComponent::defaultSettings().PackageDealInterstitialPurchaseCooldown;
  const auto package = FeaturedDealManager::FeaturedStorePackage();
  // An event still to be announced holds the package back, and so does being at an event. The time
  // since the last purchase must be longer than the pause, not just equal to it.
  return KnowsTheGame() && !EventManager::IsCurrentLocationEvent() && !EventToShowInterstitialFor() &&
         package && package->FeatureHUD && HasFinished(FeaturedDealManager::PopTimerId) &&
         TimeManager::TimeSince(PurchaseQuery::LastPurchaseTimestamp()) > pause &&
         !(IsVipOnOffer() && TheGame().Commerce->LastFeaturedDealInterstitialShown == PackageDeal);
}

// Unlike the package, VIP never follows itself: as long as the record names it, it waits for a
// package to be shown. Before either has been shown both may be due, and the package wins by its
// lower priority number.
bool MayOfferVip() {
  const auto& event = EventManager::CurrentLocationEventState();
  // An event without a state counts as new, just like one whose tutorials are unfinished. Away
  // from events this is false and holds nothing back.
  const bool isNewToEvent =
      EventManager::IsCurrentLocationEvent() && !(event && event->HasCompletedTutorials());
  return HasFinished(FeaturedDealManager::PopTimerId) && !isNewToEvent && IsVipOnOffer() &&
         TheGame().Commerce->LastFeaturedDealInterstitialShown != VipOffer;
}

// The constructors run while the program starts, before there is a game to ask, so an entry holds
// just literals and functions, and these read the game when called. The functions are plain
// pointers, so the lambdas cannot capture anything. The gaps in the priorities do no harm, as only
// their order counts.
const AutoOpenPopupRegistration AutoOpenPopupEntries[] = {
    // What the player has won comes before all that is for sale.
    AutoOpenPopupRegistration(
        {.Priority = 0,
         .Screen = "PopupEventVaultEnd",
         .ShouldOpen = [] { return static_cast<bool>(EventManager::EventWithUncollectedRewards()); },
         .Open = [] { Screens::Show("PopupEventVaultEnd", {.Source = "auto"}); },
         .IsNews = true}),
    AutoOpenPopupRegistration({.Priority = 1,
                               .Screen = "PopupEventBegin",
                               .ShouldOpen = [] { return static_cast<bool>(EventToShowInterstitialFor()); },
                               .Open = AnnounceEvent,
                               .OpensAfterPause = true,
                               .IsNews = true}),
    AutoOpenPopupRegistration(
        {.Priority = 3,
         .Screen = "PopupGoldenChickenOffer",
         .ShouldOpen =
             [] {
               // Both timers must have run out: the shared one, which any offer starts, and her
               // own, which only this offer starts here.
               return KnowsTheGame() && HasFinished(FeaturedDealManager::PopTimerId) &&
                      HasFinished(GoldenChickenManager::OfferTimerId) &&
                      GoldenChickenManager::CanPurchaseGoldenChicken(TheGame().CurrentCountryId()) &&
                      // She lays a share of what the country earns.
                      TheGame().CurrentCountryState()->ProfitPerSecond() > 0;
             },
         .Open =
             [] {
               // The key is the current country, the same one that the test has asked about.
               Offer("PopupGoldenChickenOffer", GoldenChickenManager::OfferTimerId,
                     BaseComponent::defaultSettings().GoldenChickenOfferInterstitialCooldown,
                     TheGame().CurrentCountryId());
             }}),
    AutoOpenPopupRegistration({.Priority = 4,
                               .Screen = "PopupPackageDeal",
                               .ShouldOpen = MayOfferPackage,
                               .Open =
                                   [] {
                                     // The package is looked up anew and used unchecked;
                                     // MayOfferPackage has found one just before.
                                     OfferInTurn(PackageDeal, "PopupPackageDeal",
                                                 FeaturedDealManager::FeaturedStorePackage()->Key);
                                   }}),
    AutoOpenPopupRegistration({.Priority = 6,
                               .Screen = "PopupVIPOffer",
                               .ShouldOpen = MayOfferVip,
                               .Open = [] { OfferInTurn(VipOffer, "PopupVIPOffer"); }}),
    AutoOpenPopupRegistration(
        {.Priority = 7,
         .Screen = "PopupWebShopDiscover",
         .ShouldOpen =
             [] {
               // Has the highest number, so it gets its turn when nothing above is due.
               return KnowsTheGame() && HasFinished(FeaturedDealManager::PopTimerId) &&
                      HasFinished(WebShopTimerId) && WebShopManager::IsAvailable();
             },
         .Open =
             [] {
               Offer("PopupWebShopDiscover", WebShopTimerId,
                     BaseComponent::defaultSettings().WebShopDiscoverInterstitialCooldown);
             }})};

}  // namespace
}  // namespace Tovra
