#include "game/Managers/Events/EventManager.h"

#include <algorithm>
#include <iterator>

#include "engine/Scene/Registration.h"
#include "game/Managers/Events/EventOccasion.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/TestGroupManager.h"
#include "game/Managers/TimeManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/PlayerStanding.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<EventManager> RegisteredEventManager;

// One that the configuration has dropped comes last, so that it does not stand in another's way.
template <class Condition>
const Engine::Ptr<EventState>& FirstSavedEvent(Condition condition) {
  const Engine::Ptr<EventState>* dropped = nullptr;
  if (const auto& state = GameStateManager::State()) {
    for (const auto& [key, event] : state->AllEventState) {
      if (!event || !condition(*event)) continue;
      if (event->eventSetting()) return event;
      if (!dropped) dropped = &event;
    }
  }
  return dropped ? *dropped : NoRecord<EventState>;
}

// Also who is not offered it, or has let its days pass: nobody may wait for it for ever.
bool IsThroughWithStarterEvent() {
  const auto& state = GameStateManager::State();
  if (!state || state->HasCompletedStarterEvent) return state != nullptr;
  if (!EventManager::IsPlayerEligibleForStarterEvent()) return true;
  const std::string& key = GameSettingsManager::Defaults().StarterEventId;
  const auto& record = EventManager::FindEventState(key);
  return state->StarterEventStartTime > 0 && !(record && record->HasJoinedEvent()) &&
         EventManager::FindEventSetting(key)->HasEventEnded();
}

}  // namespace

bool EventManager::IsCurrentLocationEvent() {
  return GameStateManager::State() && IsEventId(GameStateManager::State()->CurrentLocationId);
}

const Engine::Ptr<EventSetting>& EventManager::CurrentLocationEventSetting() {
  return EventLookups::CurrentLocationEventSetting();
}

const Engine::Ptr<EventState>& EventManager::CurrentLocationEventState() {
  if (!IsCurrentLocationEvent()) return NoRecord<EventState>;
  return GameStateManager::State()->FindOrCreateEventState(GameStateManager::State()->CurrentLocationId);
}

const Engine::Ptr<EventSetting>& EventManager::FindEventSetting(std::string_view key) {
  return EventLookups::FindEvent(key);
}

const Engine::Ptr<EventState>& EventManager::FindEventState(std::string_view key) {
  return GameStateManager::State() ? GameStateManager::State()->FindEventState(key) : NoRecord<EventState>;
}

const Engine::Ptr<EventState>& EventManager::ActivePlayerEvent() {
  return FirstSavedEvent(
      [](const EventState& event) { return event.HasJoinedEvent() && !event.HasCollectedRewards; });
}

const Engine::Ptr<EventState>& EventManager::LivePlayerEvent() {
  return FirstSavedEvent([now = TimeManager::Time()](const EventState& event) {
    return event.StartedTimestamp < now && now < event.EndTimestamp() && !event.HasCollectedRewards;
  });
}

const Engine::Ptr<EventState>& EventManager::EventWithUncollectedRewards() {
  return FirstSavedEvent([](const EventState& event) { return event.HasUncollectedRewards(); });
}

const Engine::Ptr<EventSetting>& EventManager::LiveOrActiveEventSetting() {
  return EventLookups::LiveOrActiveEventSetting();
}

const Engine::Ptr<EventSetting>& EventManager::FirstOpenEvent() {
  const bool awaitsStarter = !IsThroughWithStarterEvent();
  return FirstRecord(EventLookups::Events(), [&, now = TimeManager::Time()](const EventSetting& event) {
    if ((awaitsStarter && event.IsStarterEvent()) || event.TimeRemaining(now) > 0) return true;
    const auto& record = FindEventState(event.Key);
    return event.IsEventLive(now) && !(record && record->HasJoinedEvent());
  });
}

const Engine::Ptr<EventSetting>& EventManager::NextAvailableEvent() {
  if (!IsThroughWithStarterEvent()) return NoRecord<EventSetting>;
  return FirstRecord(EventLookups::Events(), [now = TimeManager::Time()](const EventSetting& event) {
    return !event.HasEventStarted(now) && event.DurationSeconds() >= 1 &&
           event.StartTimestamp() - now <= defaultSettings().EventComingSoonLimit;
  });
}

std::vector<Engine::Ptr<EventState>> EventManager::AllEventsWithState() {
  std::vector<Engine::Ptr<EventState>> events;
  if (!GameStateManager::State()) return events;
  for (const auto& [key, event] : GameStateManager::State()->AllEventState) {
    if (event) events.push_back(event);
  }
  return events;
}

std::vector<Engine::Ptr<EventSetting>> EventManager::LifetimeEvents() {
  std::vector<Engine::Ptr<EventSetting>> events;
  if (!GameStateManager::State()) return events;
  std::ranges::copy_if(EventLookups::Events(), std::back_inserter(events),
                       [now = TimeManager::Time()](const auto& event) {
                         return GameStateManager::State()->InstallTimestamp <= event->StartTimestamp() &&
                                event->StartTimestamp() < now;
                       });
  return events;
}

bool EventManager::IsPlayerEligible() {
  if (IsCurrentLocationEvent() || ActivePlayerEvent()) return true;
  const auto event = EventOccasion::NextInvitation().Event;
  return event && event->MeetsJoinRequirementsAt(event->RequiredLocationId());
}

bool EventManager::IsPlayerEligibleForStarterEvent() {
  // Where no such test is held, everybody is.
  constexpr std::string_view Test = "starter_event";
  return FindEventSetting(defaultSettings().StarterEventId) &&
         (!FeatureLookups::FindTestGroup(Test) || TestGroupManager::IsInGroup(Test));
}

std::string EventManager::GetPlayerRewardTier(std::string_view eventId) {
  const auto& record = FindEventState(eventId);
  if (record && !record->AssignedRewardTier.empty()) return record->AssignedRewardTier;

  const auto& event = FindEventSetting(eventId);
  if (!event || !event->BalanceSettings() || event->BalanceSettings()->EventRewardSettings.empty()) {
    Quelmar::Dev::LogError("Failed to find any event rewards, assigning reward tier 1");
    return "1";
  }
  const auto& highest =
      GameSettingsManager::FindLocation(PlayerStanding::Current().HighestUnlockedLocation());
  const int order = highest ? highest->Order : 0;
  const auto& row =
      FirstRecord(event->BalanceSettings()->EventRewardSettings,
                  [order](const EventRewardSetting& reward) { return reward.LocationMax >= order; });
  return row ? row->RewardTier : "1";
}

bool EventManager::IsLiveCardEventStrain(std::string_view strainKey) {
  const auto& event = LiveOrActiveEventSetting();
  return event && event->Kind().IsCardBased &&
         GameSettingsManager::FindCardEventStrain(strainKey, event->Key);
}

bool EventManager::IsLiveCardEventManager(std::string_view managerKey) {
  const auto& event = LiveOrActiveEventSetting();
  return event && event->Kind().IsCardBased &&
         GameSettingsManager::FindCardEventManager(managerKey, event->Key);
}

void EventManager::MoveEventsItemsToTheEventInventory(Engine::Ptr<EventState> event) {
  if (!event) event = ActivePlayerEvent();
  if (!event || event->IsInventoryCopied || !event->eventSetting()) return;
  // Only the balance file tells which items are the event's, so the one move waits for it.
  const auto& balance = event->eventSetting()->BalanceSettings();
  if (!balance) return;

  event->IsInventoryCopied = true;
  const auto move = [&](const std::string& key) {
    const int* count = GameStateManager::State()->InventoryState.Find(key);
    if (!count) return;
    int& owned = event->Inventory().FindOrAdd(key);
    owned = SafeConvert::SaturatingAdd(owned, *count);
    GameStateManager::State()->InventoryState.Erase(key);
  };
  for (const auto& strain : balance->CardEventStrains) move(strain->StrainCardItemKey());
  for (const auto& manager : balance->EventAssignedManagers) move(manager->ManagerCardInventoryKey());
  for (const auto& chest : balance->StoreEventChests) move(chest->Key);
}

}  // namespace Tovra
