/*
 * Keeps the id of a finished event with the trophy won there, and translates a trophy into a
 * title. The factory refuses incomplete records, while HasCompleted judges existing ones; the
 * event's setting is looked up by Key on each request.
 */
#include "game/State/Event/EventCompletedState.h"

#include "engine/Records/FieldList.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventTrophyType.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"

namespace Tovra {

Engine::Ptr<EventCompletedState> EventCompletedState::CreateForEventId(std::string_view eventId,
                                                                       std::string_view rewardType) {
  if (eventId.empty() || rewardType.empty()) {
    Quelmar::Dev::LogError("Event completed created for event id returns null");
    return {};
  }
  const auto completed = Engine::MakePtr<EventCompletedState>();
  completed->Key = eventId;
  completed->RewardType = rewardType;
  return completed;
}

bool EventCompletedState::HasCompleted() const {
  // An empty type and the explicit None both mean that no trophy was won.
  return !RewardType.empty() && RewardType != EventTrophyType::None;
}

const Engine::Ptr<EventSetting>& EventCompletedState::GetEventCompletedSetting() const {
  return GameSettingsManager::FindEvent(Key);
}

std::string EventCompletedState::GetRewardTitle(std::string_view reward) {
  if (reward == EventTrophyType::Bronze) return Language::Lookup("bronze-cup", "Bronze Cup");
  if (reward == EventTrophyType::Silver) return Language::Lookup("silver-cup", "Silver Cup");
  if (reward == EventTrophyType::Gold) return Language::Lookup("gold-cup", "Gold Cup");
  if (reward == EventTrophyType::Diamond) return Language::Lookup("diamond-cup", "Diamond Cup");
  // Any other type, even none, gets the general cup title.
  return Language::Lookup("event-cup", "Event Cup");
}

void EventCompletedState::Fields(Engine::FieldList& f) {
  // These short names identify the values in the record, so renaming one would cut off data stored
  // under it.
  f("eid", Key);
  f("rt", RewardType);
}

}  // namespace Tovra
