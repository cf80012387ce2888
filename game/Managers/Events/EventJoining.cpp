/*
 * Takes the player into an event, for the first time or again. StartEvent checks setting, balance
 * file and type, finds or creates the event's state and, on the first joining only, fills it,
 * deals the strains or cards and reports the start. ResumeEvent then does the travelling, for
 * newcomers and for those who return.
 */
#include "engine/Records/EnumNames.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Attribution/AdjustController.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventSkillTreeManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Rewards/CrateScheduleSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/StarterEvent.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// Setting and balance file are read unchecked, so both must be there, as StartEvent has made sure.
void SendEventStart(const EventState& event) {
  const EventSetting& setting = *event.eventSetting();
  AnalyticsParameters parameters = {{"event_id", event.Key},
                                    {"event_balance_id", setting.BalanceKey()},
                                    {"event_balance_version", setting.BalanceSettings()->VersionId},
                                    {"event_time_left", event.EventTimeLeftWhenJoined()},
                                    {"event_reward_tier", event.AssignedRewardTier},
                                    {"player_max_seeds", StrainStateQuery::MaxSeedsAvailable()}};
  for (const auto rarity :
       {RarityLevels::Common, RarityLevels::Rare, RarityLevels::Epic, RarityLevels::Legendary}) {
    // Each rarity gives a parameter of its own, with the name in lower case, as in
    // "highest_level_common".
    parameters.Add({{"highest_level_" + Strings::ToLower(Engine::EnumName(rarity)),
                     StrainStateQuery::GetHighestLevelByRarity(rarity)}});
  }
  AnalyticsManager::Send("event_start", parameters);
  AdjustController::TrackCustomEvent("event_start");
}

// The first free crate is ready at once.
void StampFreeCrate(EventState& event) {
  if (const auto crate = CrateSettingsQuery::GetNextFreeEventCrateScheduleX(0)) {
    // The stamp is set back by the whole cooldown: at time 10000 with a cooldown of 3600 it
    // becomes 6400, and the wait has already run out. Without a schedule it is left as it is.
    event.SetLastFreeEventCrateCollectedStamp(TimeManager::Time() -
                                              static_cast<std::int64_t>(crate->CooldownTime));
  }
}

}  // namespace

void EventManager::StartEvent(std::string_view eventId, std::string_view type, bool travelToEvent) {
  const Engine::Ptr<EventSetting> setting = FindEventSetting(eventId);
  // Until the balance file is there, nobody knows what the event deals.
  if (!setting || !setting->BalanceSettings() || !GameStateManager::State()) return;
  // A card event may also be started as one with assigned strains. The kind below follows the type
  // asked for, not the one in the setting, and so decides which list is dealt.
  const bool dealsAssignedStrains = type == EventTypes::AssignedStrains && setting->IsCardEvent();
  if (setting->EventType() != type && !dealsAssignedStrains) return;
  const EventKind& kind = EventKind::Of(type);
  const EventBalanceSetting& balance = *setting->BalanceSettings();
  // An empty list turns the player away before a state is created, so no joined event is left
  // behind with nothing to play.
  if (kind.IsCardBased ? balance.CardEventStrains.empty() : balance.EventAssignedStrains.empty()) return;

  const Engine::Ptr<EventState> event =
      GameStateManager::State()->Challenges->FindOrCreateEventState(eventId);
  // Whoever has joined before keeps his strains, tier and start time; a second call can do no more
  // than travel.
  if (!event->HasJoinedEvent()) {
    SetEventStartProperties(*event, GetPlayerRewardTier(eventId));
    if (kind.IsCardBased) {
      event->AssignStartingCardStrains(eventId, balance.CardEventStrains);
      StampFreeCrate(*event);
    } else {
      event->AssignStrains(eventId, balance.EventAssignedStrains);
    }
    // As the player has it at home, until he turns it round here.
    SavedAccount& account = *GameStateManager::State()->Account;
    account.EventStrainSortOrder = account.StrainSortOrder;
    if (kind.HasOwnSkillTree) EventSkillTreeManager::CheckForUnlockedNodes();
    SendEventStart(*event);
    SoundManager::Play("Event-Started");
    RestartPremiumPassInitialPurchaseCooldown(*setting);
  }
  if (travelToEvent) ResumeEvent(*event);
}

// Needs a loaded saved game. The participation is noted even if he is already there and no trip is
// made.
void EventManager::ResumeEvent(const EventState& event) {
  GameState& state = *GameStateManager::State();
  if (state.CurrentLocationId != event.Key && TravelManager::Instance())
    TravelManager::Instance()->TravelTo(event.Key, false);
  state.Challenges->LastEventParticipationID = event.Key;
}

void EventManager::SetEventStartProperties(EventState& event, std::string_view rewardTier) {
  if (const auto& setting = event.eventSetting()) StarterEvent::Begin(*setting);
  // Later steps measure from this time: the age of an event without a setting, and the time played
  // that is sent when a leaderboard is joined.
  event.StartedTimestamp = TimeManager::Time();
  event.locationState()->IsUnlocked = true;
  event.countryState()->IsUnlocked = true;
  event.AssignedRewardTier = rewardTier;
  event.SessionCountAtStart = GameStateManager::State()->Account->SessionCount;
  // EventManager::Step adds the played frames to this from here on.
  event.GameTimeSpentInEvent = 0;
  event.GameVersionWhenEventStarted = BuildInfoManager::VersionString();
}

}  // namespace Tovra
