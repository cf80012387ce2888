/*
 * Decides once a second, and at each change of location, whether an ad offer begins, ends or must
 * wait. The main game and an event each have their own three timers and their own saved offer, and
 * every step picks the pair that fits where the player stands. An offer goes from being picked,
 * through its running time, to a cooldown, whether it is claimed or runs out. A cycle timer resets
 * the count of offers, which limits how many may come within one cycle.
 */
#include "game/Managers/Store/AdOfferManager.h"

#include <algorithm>

#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Store/AdOfferRewards.h"
#include "game/Managers/Store/OfferPace.h"
#include "game/Managers/Store/OfferRange.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/State/Cards/CurrentSkillTree.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<AdOfferManager> RegisteredAdOfferManager;

using Offers = std::vector<Engine::Ptr<AdOfferSetting>>;
using Tunable = int DefaultSettings::*;
using Override = int EventBalanceSetting::*;

// Ids of the timers for one place: how long the offer stands, the wait after it, and the span over
// which offers are counted.
struct Timers {
  std::string_view Offer;
  std::string_view Cooldown;
  std::string_view Cycle;
};

// The two sets share no id, so time spent at an event does not restart or remove the main game's
// timers.
constexpr Timers MainTimers{AdOfferManager::OfferTimerId, "host_offer_cooldown", "host_offer_reset"};
constexpr Timers EventTimers{"ev_host_offer_timer", "ev_host_offer_cooldown", "ev_host_offer_reset"};

const Timers& TimersHere() { return EventManager::IsCurrentLocationEvent() ? EventTimers : MainTimers; }

// Null in the main game, and in an event without its balance file.
const EventBalanceSetting* EventBalance() {
  const auto& event = EventManager::CurrentLocationEventSetting();
  return event ? event->BalanceSettings().Get() : nullptr;
}

// An override of 0 means that the event has none. With 60 as the default for events, an override
// of 30 gives 30 and one of 0 gives 60. Without an event balance the main game's value is used.
int Tuned(Tunable inMainGame, Tunable atEvent, Override ofEvent) {
  const DefaultSettings& defaults = GameSettingsManager::Defaults();
  const EventBalanceSetting* balance = EventBalance();
  if (!balance) return defaults.*inMainGame;
  return balance->*ofEvent != 0 ? balance->*ofEvent : defaults.*atEvent;
}

int GetOfferDuration() {
  return Tuned(&DefaultSettings::HostOfferDuration, &DefaultSettings::EventHostOfferDuration,
               &EventBalanceSetting::EventHostOfferDurationOverride);
}

int GetOfferCooldownLength() {
  return Tuned(&DefaultSettings::HostOfferCooldown, &DefaultSettings::EventHostOfferCooldown,
               &EventBalanceSetting::EventHostOfferCooldownOverride);
}

int GetMaxOffersPerCycle() {
  return Tuned(&DefaultSettings::HostOfferMaxPerCycle, &DefaultSettings::EventHostOfferMaxPerCycle,
               &EventBalanceSetting::EventHostOfferMaxPerCycleOverride);
}

int GetOfferCycleLength() {
  return Tuned(&DefaultSettings::HostOffersCycleLength, &DefaultSettings::EventHostOffersCycleLength,
               &EventBalanceSetting::EventHostOffersCycleLengthOverride);
}

// The saved offer of where the player stands.
struct Saved {
  // These are references into the saved state, so assigning to them changes the game even through
  // a const Saved. They must not be kept beyond the state they point into.
  std::string& Current;
  std::string& Previous;
  int& Count;
};

Saved SavedHere() {
  const auto savedIn = [](auto& state) {
    return Saved{state.CurrentAdOffer, state.PreviousAdOffer, state.CurrentAdOfferCount};
  };
  const auto& event = EventManager::CurrentLocationEventState();
  // The main game's branch needs a game state; callers test for it or run where there is one.
  return event ? savedIn(*event) : savedIn(*BaseNonComponent::gameState()->Commerce);
}

bool IsEligibleForAdOffers() {
  const int least = Tuned(&DefaultSettings::HostOfferMinRowCount, &DefaultSettings::EventHostOfferMinRowCount,
                          &EventBalanceSetting::EventHostOfferMinRowCountOverride);
  // In the main game a second unlocked location is enough. Otherwise the player must have planted
  // far enough down the rows.
  return (!EventBalance() && GameStateQuery::LocationUnlockedCount() > 1) ||
         GameStateQuery::HighestAssignedPlotIndex() >= least;
}

bool IsForMainGame(const AdOfferSetting& offer) {
  // The tokins that he would get instead cost less in other offers.
  if (offer.mRewardType == RewardDropTypes::SkillPoints && CurrentSkillTree::IsHomeComplete()) return false;
  const auto& least = BaseNonComponent::gameState()->FindLocationState(offer.MinLocation);
  const auto most = Strings::ToNumber<int>(offer.MaxLocation);
  // A lowest location that the state does not know sets no limit. The highest must be a number:
  // with "5" the offer is still made at location 5 but not at 6, and text that is no number rules
  // the offer out.
  return (!least || least->IsUnlocked) && most && *most >= OfferRange::HighestLocation();
}

bool IsForEvent(const AdOfferSetting& offer, const EventState& event) {
  if (offer.RewardType() == RewardDropTypes::SkillPoints && !EventManager::CurrentKind().HasOwnSkillTree)
    return false;
  // Both limits at 0 mean that there are none.
  if (offer.MinPlantedTable == 0 && offer.MaxPlantedTable == 0) return true;
  // The lower limit is included and the upper is not: 10 and 20 let in 10 to 19 tables.
  return event.TotalTablesPurchased >= offer.MinPlantedTable &&
         event.TotalTablesPurchased < offer.MaxPlantedTable;
}

// Nobody is offered such a boost, not even where there is nothing else.
bool IsWorthless(const AdOfferSetting& offer) {
  if (offer.RewardType() != RewardDropTypes::Boost) return false;
  const auto& boost = GameSettingsManager::FindConsumableBoost(offer.RewardValue());
  // A boost that the configuration does not know is dropped as well.
  return !boost || !ConsumableBoostManager::WouldHelp(*boost);
}

// False where there is none to pick.
bool PickNextAdOffer() {
  namespace Lists = Quelmar::QuelmarListExtensions;
  const auto& event = EventManager::CurrentLocationEventState();
  const EventBalanceSetting* balance = EventBalance();
  Offers all = balance ? balance->EventAdOffers : GameSettingsManager::Settings().AdOffers;
  // Erases from a copy of the list, so the configuration keeps its offers.
  std::erase_if(all, [](const auto& offer) { return IsWorthless(*offer); });

  Offers forViewer;
  std::ranges::copy_if(all, std::back_inserter(forViewer), [](const auto& offer) {
    return offer->HVV == BaseNonComponent::gameState()->Commerce->IsHighValueViewer;
  });
  // If the configuration has nothing for this kind of viewer, the offers of the other kind are
  // used.
  if (forViewer.empty()) forViewer = all;
  const Saved saved = SavedHere();
  const auto isLatest = [&saved](const std::string& key) {
    // The test for an empty key matters: Current is empty between offers, and an offer without an
    // early key would otherwise match it and be left out.
    return !key.empty() && (key == saved.Current || key == saved.Previous);
  };
  Offers eligible;
  std::ranges::copy_if(forViewer, std::back_inserter(eligible), [&](const auto& offer) {
    return offer->Weight > 0 && !isLatest(offer->Key) && !isLatest(offer->EarlyKey) &&
           (event ? IsForEvent(*offer, *event) : IsForMainGame(*offer));
  });
  // When nothing is eligible, any offer for the viewer will do, whatever its weight, its limits or
  // how lately it was shown. Repeating one is preferred to showing none.
  const auto pick = eligible.empty()
                        ? Lists::Random(forViewer)
                        : Lists::WeightedRandom(eligible, [](const auto& offer) { return offer->Weight; });
  if (!pick) return false;
  // Searched in the whole list, not only in the viewer's part, so the early offer may be meant for
  // the other kind of viewer. Worthless boosts are already gone from it.
  const auto early = std::ranges::find(all, pick->EarlyKey, &AdOfferSetting::Key);
  saved.Current = early != all.end() && IsForMainGame(**early) ? pick->EarlyKey : pick->Key;
  TimerManager::Instance()->SetTimeLeft(TimersHere().Offer, GetOfferDuration());
  TimerManager::Instance()->RemoveTimer(TimersHere().Cooldown);
  return true;
}

}  // namespace

const Engine::Ptr<AdOfferSetting>& AdOfferManager::ActiveOffer() {
  // An empty key means that no offer stands, and no lookup is made for it.
  if (!gameState() || SavedHere().Current.empty()) return NoRecord<AdOfferSetting>;
  return GameSettingsManager::FindAdOffer(SavedHere().Current);
}

double AdOfferManager::SecondsLeft() {
  // A timer past its end can not show as a negative time.
  return TimerManager::Instance() ? std::max(0.0, TimerManager::Instance()->GetTimeLeft(TimersHere().Offer))
                                  : 0;
}

int AdOfferManager::CurrentCycleAdOfferCount() { return gameState() ? SavedHere().Count : 0; }

void AdOfferManager::SetCurrentCycleAdOfferCount(int count) {
  if (gameState()) SavedHere().Count = count;
}

void AdOfferManager::ClaimOffer(const AdOfferSetting& offer, std::string_view /*source*/) {
  // If the offer ran out or another took its place before the claim, the player still gets the
  // reward, but no second cooldown starts and the newer offer stays.
  if (SavedHere().Current == offer.Key) StartCooldown();
  gameState()->Totals->TotalAdOffersClaimed++;
  AdOfferRewards::Give(offer);
  // Saved last, so that the cooldown, the total and the reward are stored together.
  SaveRequests::SaveLocally();
}

// Ends the current offer, claimed or not. Needs the game state and the timer manager, which it
// uses without a test.
void AdOfferManager::StartCooldown() {
  const Saved saved = SavedHere();
  // With "b" as previous and "a" as current, "a" becomes the previous one and current is empty. So
  // "a" is held back from the next pick, while "b" may come again.
  saved.Previous = std::exchange(saved.Current, {});
  saved.Count++;
  TimerManager::Instance()->RemoveTimer(TimersHere().Offer);
  TimerManager::Instance()->SetTimeLeft(TimersHere().Cooldown, GetOfferCooldownLength());
  UpdateOfferState();
}

void AdOfferManager::UpdateOfferState() {
  if (!gameState() || !TimerManager::Instance()) return;
  const Timers& timers = TimersHere();
  // Checked before anything else, so that a new cycle's count of 0 already applies to the choice
  // below.
  if (TimerManager::Instance()->HasFinished(timers.Cycle, true)) {
    TimerManager::Instance()->SetTimeLeft(timers.Cycle, GetOfferCycleLength());
    SetCurrentCycleAdOfferCount(0);
  }
  if (IsAdOfferActive()) {
    // An offer that has run out goes the same way as a claimed one and counts toward the cycle
    // too.
    if (TimerManager::Instance()->HasFinished(timers.Offer, true)) StartCooldown();
  } else if (CurrentCycleAdOfferCount() < GetMaxOffersPerCycle() && IsEligibleForAdOffers() &&
             OfferPace::MayOffer() && TimerManager::Instance()->HasFinished(timers.Cooldown, true)) {
    Instance()->NoteLack(!PickNextAdOffer());
  }
}

// Logs only at the change from found to lacking, as the search may be repeated every second for as
// long as nothing is found.
void AdOfferManager::NoteLack(bool isLacking) {
  if (isLacking && !_isLacking) Quelmar::Dev::LogError("AdOfferManager::Unable to find an offer");
  _isLacking = isLacking;
}

void AdOfferManager::Started() {
  BaseGameManager::Started();
  // Another location can mean another set of timers and another saved offer, so this does not wait
  // for the next second.
  GameEvents::OnLocationChanged.Subscribe(*this, &AdOfferManager::UpdateOfferState);
  StartRoutine(Run());
}

Engine::Routine<> AdOfferManager::Run() {
  while (true) {
    co_await Engine::Seconds(1);
    UpdateOfferState();
  }
}

}  // namespace Tovra
