/*
 * Keeps the player's record of one event: its clock, its currencies, its bought offers and the
 * rooms and tournament that belong to it. The configuration is looked up by Key on each use, so
 * every getter that needs it has an answer for an event that is gone. Gears and skill points
 * change through Add and Deduct pairs that also keep the running totals and report to analytics.
 * Offers are turned into multipliers on demand from what was bought, and Fields ties each member
 * to its key in the record.
 */
#include "game/State/Event/EventState.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Core/Analytics.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/RateMarks.h"
#include "game/Core/TrustedClock.h"
#include "game/Core/TutorialGates.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Event/EventGifts.h"
#include "game/State/Event/EventOfferState.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/Event/SegmentationValue.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

// Empty for an offer that is missing, not bought or no longer configured, so the multiplier loops
// need no checks of their own.
RecordSpan<EventOfferRewardSetting> RewardsBought(const Engine::Ptr<EventOfferState>& offer) {
  const auto setting = offer && offer->DidPurchase() ? offer->OfferSetting() : nullptr;
  return setting ? setting->Rewards : RecordSpan<EventOfferRewardSetting>();
}

}  // namespace

const Engine::Ptr<EventSetting>& EventState::eventSetting() const {
  return GameSettingsManager::FindEvent(Key);
}

Engine::Ptr<CountryState> EventState::countryState() const {
  return gameState()->FindOrCreateCountryState(Key);
}

Engine::Ptr<GrowLocationState> EventState::locationState() const {
  return gameState()->FindOrCreateLocationState(Key);
}

std::int64_t EventState::EndTimestamp() const {
  // The fallback is the earliest time there is, so a dropped event lies in the past, in line with
  // HasEventEnded.
  return eventSetting() ? eventSetting()->EndTimestamp() : TrustedClock::MinTimeValue;
}

std::int64_t EventState::TimeRemaining() const {
  return eventSetting() ? eventSetting()->TimeRemaining() : 0;
}

bool EventState::HasEventEnded() const { return !eventSetting() || eventSetting()->HasEventEnded(); }

bool EventState::IsCardEvent() const { return eventSetting() && eventSetting()->Kind().IsCardBased; }

bool EventState::IsTournamentEvent() const { return eventSetting() && eventSetting()->IsTournamentEvent(); }

int EventState::EventSessionNumber() const {
  // The session of joining is number 1: joined in session 10, session 12 is the event's third.
  return gameState()->Account->SessionCount - SessionCountAtStart + 1;
}

bool EventState::HasCompletedTutorials() const {
  // The skill tutorial is asked for only where the event's kind has its own skill tree; elsewhere
  // its flag does not matter.
  return TutorialGates::HasCompleted(HasSeenTutorial &&
                                     (HasSeenSkillTutorial || !EventQueries::KindAt(Key).HasOwnSkillTree));
}

void EventState::SkipAllEventTutorials() {
  EventGifts::GiveBoost(*this);
  HasSeenTutorial = HasSeenSkillTutorial = HasSeenLeaderboardTutorial = true;
}

// Keeps the balance from going below zero. AddGears and DeductGears both store through here.
void EventState::SetGears(int gears) {
  mGears = std::max(gears, 0);
  GameEvents::Trigger_GearsAdded(mGears);
}

void EventState::AddGears(int amount, std::string_view source) {
  if (amount < 0) return;
  // GearsEarned only grows, and spending does not lower it. Both sums stop at the limit of an int
  // and do not wrap around.
  GearsEarned = SafeConvert::SaturatingAdd(GearsEarned, amount);
  SetGears(SafeConvert::SaturatingAdd(mGears, amount));
  GameEvents::Trigger_GearsChanged();
  GameEvents::Trigger_GearsAdded(amount);
  Analytics::GearsEarned(amount, source);
}

bool EventState::DeductGears(int amount, std::string_view spentOn) {
  // Refused before anything is touched, so on false neither balance, total nor analytics has
  // changed. An amount of 0 succeeds.
  if (amount < 0 || mGears < amount) return false;
  mGearsSpent = SafeConvert::SaturatingAdd(mGearsSpent, amount);
  SetGears(mGears - amount);
  Analytics::GearsSpent(amount, spentOn);
  GameEvents::Trigger_GearsChanged();
  return true;
}

// Raises the balance and the total earned together; a negative amount changes neither. Unlike
// gears, skill points raise no game event here.
void EventState::AddSkillPoints(int amount, std::string_view source) {
  if (amount < 0) return;
  SkillPoints = SafeConvert::SaturatingAdd(SkillPoints, amount);
  SkillPointsEarned = SafeConvert::SaturatingAdd(SkillPointsEarned, amount);
  Analytics::SkillPointsEarned(amount, source);
}

bool EventState::DeductSkillPoints(int amount, std::string_view /*spentOn*/) {
  if (amount < 0 || SkillPoints < amount) return false;
  // Cannot go below zero, since the check above made sure that the amount is covered.
  SkillPoints -= amount;
  TotalSkillPointsSpent = SafeConvert::SaturatingAdd(TotalSkillPointsSpent, amount);
  return true;
}

int EventState::GetConvertedTokinCount() const {
  const EventBalanceSetting* balance = Balance();
  if (!balance) return 0;
  // 500 tokins at a rate of 0.5 make 250; with a cap of 200 the player gets 200. The cap is
  // applied before the conversion to int, so that works on the smaller number.
  const double converted = static_cast<float>(EventTokins) * balance->CoinTokinConversionRate;
  return SafeConvert::ToInt(std::min<double>(converted, defaultSettings().EventMaxConvertedTokins));
}

const Engine::Ptr<EventOfferState>& EventState::FindOffer(std::string_view offerId) const {
  return FirstRecord(EventOffers,
                     [offerId](const EventOfferState& offer) { return offer.OfferId == offerId; });
}

std::vector<std::string> EventState::PurchasedEventOffers() const {
  std::vector<std::string> ids;
  for (const auto& offer : EventOffers) {
    if (offer && offer->DidPurchase()) ids.push_back(offer->OfferId);
  }
  return ids;
}

// The first ad boost among the bought offers wins, in the order of EventOffers; several are
// neither added up nor compared. Without one the usual multiplier applies.
float EventState::AdBoostMultiplier() const {
  for (const auto& offer : EventOffers) {
    for (const auto& reward : RewardsBought(offer)) {
      if (reward->Type == EventOfferRewardTypes::AdBoost) return reward->ValueFloat();
    }
  }
  return UsualAdBoostMultiplier();
}

// The event's balance file decides, and the default settings step in when there is none.
float EventState::UsualAdBoostMultiplier() const {
  const EventBalanceSetting* balance = Balance();
  return balance ? static_cast<float>(balance->AdBonusMultiplier)
                 : defaultSettings().AdViewMultiplierBoost(true);
}

float EventState::AdViewSkillMultiplierBoost() const {
  // 0 stands for a skill that gives nothing, so this is no neutral factor to multiply by.
  return ActiveSkills::At(Key, SkillTreeSkills::AdViewProfit).value_or(0);
}

// Adds up the bought profit boosts, each counted as often as its offer was bought: a value of 2
// bought three times and one of 1.5 bought once give 7.5. With nothing bought the sum is 0 and is
// raised to 1, which leaves profits as they are.
float EventState::ProfitBoostMultiplier() const {
  float sum = 0;
  for (const auto& offer : EventOffers) {
    for (const auto& reward : RewardsBought(offer)) {
      if (reward->Type == EventOfferRewardTypes::ProfitMult)
        sum += reward->ValueFloat() * static_cast<float>(offer->PurchaseCount);
    }
  }
  return std::max(1.f, sum);
}

// Const for the event's own members, yet it may add a plot group and a concentrate state to the
// location. Empty when there is no location or no grow room to hold them.
Engine::Ptr<ConcentrateState> EventState::FindOrCreateConcentrateState(std::string_view roomId) const {
  const auto location = locationState();
  if (!location || !location->GrowRoom) return {};
  const auto room = location->GrowRoom->FindOrCreatePlotGroup(roomId);
  if (!room) return {};
  if (!room->concentrateState) {
    room->concentrateState = Engine::MakePtr<ConcentrateState>();
    // Only a newly made state is reported; finding an existing one changes nothing that rates
    // depend on.
    RateMarks::LocationChanged(Key);
  }
  return room->concentrateState;
}

Engine::Ptr<TournamentEventState> EventState::FindOrCreateTournamentState(std::string_view tournamentId) {
  if (tournamentId.empty()) {
    Quelmar::Dev::LogError("NullOrEmpty TournamentId given to EventState::FindOrCreateTournamentState");
    return {};
  }
  // The event holds one tournament at a time, and the first id asked for takes the place.
  if (!CurrentTournamentState) CurrentTournamentState = Engine::MakePtr<TournamentEventState>(tournamentId);
  // With tournament "a" held, asking for "b" gives null and leaves "a" alone.
  // CurrentTournamentState has to be cleared before another can start.
  return CurrentTournamentState->Key == tournamentId ? CurrentTournamentState : nullptr;
}

// The strings are the names of the members in the record. A member can be renamed freely, but with
// a changed key the values stored under the old one are no longer found.
void EventState::Fields(Engine::FieldList& f) {
  f("In", InventoryHolder);
  f("Inc", IsInventoryCopied);
  f("k", Key);
  f("sts", StartedTimestamp);
  f("hcr", HasCollectedRewards);
  f("d", EventStrains);
  f("ems", EventManagers);
  f("rs", RewardGoalState);
  f("ab", ActiveBoosts);
  f("ct2", ConcentrateSecondRoomTutorialSeen);
  f("ct1", ConcentrateFirstRoomTutorialSeen);
  f("hst", HasSeenTutorial);
  f("hsft", HasSeenFertilizerTutorial);
  f("hsst", HasSeenSkillTutorial);
  f("hslt", HasSeenLeaderboardTutorial);
  f("hseci", HasSeenEventCountdownInterstitial);
  f("hsesi", HasSeenEventStartedInterstitial);
  f("scs", SessionCountAtStart);
  f("gtsie", GameTimeSpentInEvent);
  f("gsie", GemsSpentInEvent);
  f("mspie", MoneySpentInEvent);
  f("awie", AdsWatchedInEvent);
  f("eos", EventOffers);
  f("cao", CurrentAdOffer);
  f("pao", PreviousAdOffer);
  f("caoc", CurrentAdOfferCount);
  f("art", AssignedRewardTier);
  f("eskp", SkillPoints);
  f("eskpsp", TotalSkillPointsSpent);
  f("et", EventTokins);
  f("tets", TotalEventTokinsSpent);
  f("skst", AllSkills);
  f("feci", mFreeEventChestIndex);
  f("tfec", TotalFreeEventChestsCollected);
  f("pemd", PendingMilestoneLootTables);
  f("segVal", SegValue);
  f("ttp", TotalTablesPurchased);
  f("ttmp", TotalTableMilestonesPurchased);
  f("edls", EventDailyDealSlots);
  f("ctes", CurrentTournamentState);
  f("aabk", WasAssignedAltBalanceKeyAtStart);
  f("eas", EventAdsVIPSkipped);
  f("tccc", EventTotalCommonCardsCollected);
  f("trcc", EventTotalRareCardsCollected);
  f("tecc", EventTotalEpicCardsCollected);
  f("tlcc", EventTotalLegendaryCardsCollected);
  f("tcmc", EventTotalCommonManagerCardsCollected);
  f("trmc", EventTotalRareManagerCardsCollected);
  f("temc", EventTotalEpicManagerCardsCollected);
  f("tlmc", EventTotalLegendaryManagerCardsCollected);
  f("spe", SkillPointsEarned);
  f("te", TokinsEarned);
  f("ge", GearsEarned);
  // The current balance of gears is under this key; the key "mGears" below holds the gears spent.
  f("gs", mGears);
  f("etvc", EventTournamentViewCount);
  f("hsmcp", HasSeenMilestonesCompletedPopup);
  f("hppp", _hasPurchasedPremiumPass);
  f("ho", HUDOffers);
  f("gvwes", GameVersionWhenEventStarted);
  f("lecc", mLastFreeEventCrateCollectedStamp);
  f("mGears", mGearsSpent);
}

const EventBalanceSetting* EventState::Balance() const {
  const auto& event = eventSetting();
  // The pointer is borrowed from the setting, so use it at once and do not store it.
  return event ? event->BalanceSettings().Get() : nullptr;
}

}  // namespace Tovra
