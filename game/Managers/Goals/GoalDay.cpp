#include "game/Managers/Goals/GoalDay.h"

#include <algorithm>
#include <vector>

#include "engine/Core/Random.h"
#include "engine/Records/OrderedMap.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Managers/Goals/GoalKind.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Managers/TimeManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"

namespace Tovra::GoalDay {
namespace {

using Settings = std::vector<Engine::Ptr<GoalSetting>>;
using Categories = Engine::OrderedMap<std::string, Settings>;
using Slot = Engine::Ptr<GoalSlotState>;

constexpr std::int64_t LeastTimeAtEvent = 24 * 60 * 60;

bool HasEventFor(const GoalSetting& goal) {
  if (goal.GoalTarget != "Event") return true;
  const auto& event = EventManager::LiveOrActiveEventSetting();
  return event && event->TimeRemaining() >= LeastTimeAtEvent;
}

bool IsOffered(GameState& game, const GoalSetting& goal) {
  const int locations = game.LocationUnlockCountWhenGoalsAssigned;
  const GoalKind* kind = GoalKind::Find(goal.GoalType);
  const std::int64_t* restsUntil = game.GoalsLastTimeSelected().Find(goal.GoalId);
  return kind && locations >= goal.MinLocationCount && locations <= goal.MaxLocationCount &&
         HasEventFor(goal) && (!restsUntil || TimeManager::Time() >= *restsUntil) &&
         (!kind->IsOffered || kind->IsOffered(goal));
}

Categories FindOffers(GameState& game) {
  Categories categories;
  for (const auto& goal : GameSettingsManager::Settings().DailyGoalSettings) {
    if (IsOffered(game, *goal)) categories.FindOrAdd(goal->Category).push_back(goal);
  }
  return categories;
}

// Missing where none of them is possible.
Engine::Ptr<GoalState> Draw(GameState& game, Settings settings) {
  while (!settings.empty()) {
    const int pick = Engine::Random::Range(0, static_cast<int>(settings.size()));
    const auto setting = settings[pick];
    settings.erase(settings.begin() + pick);
    auto goal = GoalState::CreateForSetting(setting);
    if (!goal) continue;
    if (setting->SelectFrequency > 0 && !goal->Kind()->NeverRests)
      game.GoalsLastTimeSelected().Set(goal->GoalId, TimeManager::Time() + setting->SelectFrequency);
    return goal;
  }
  return {};
}

Slot MakeSlot(int index, Engine::Ptr<GoalState> goal) {
  auto slot = Engine::MakePtr<GoalSlotState>();
  slot->Index = index;
  slot->goalState = std::move(goal);
  return slot;
}

bool IsDropped(const Slot& slot) { return !slot || !slot->goalState || !slot->goalState->Kind(); }

// Missing when the player is done with it, or when no category is left.
Slot FindReplacement(GameState& game, const Slot& dropped, Categories& categories) {
  if (!dropped || !dropped->goalState) return {};
  Quelmar::Dev::LogWarning("Invalid goal or drop assigned to slot: " + std::to_string(dropped->Index) +
                           ", skipping " + dropped->goalState->GoalId);
  if (dropped->HasClaimed || MainGameGoalManager::CollectDailyGoalSlot(*dropped)) return {};
  while (!categories.empty()) {
    const auto [category, settings] = *categories.begin();
    categories.Erase(category);
    if (auto goal = Draw(game, settings)) return MakeSlot(dropped->Index, std::move(goal));
  }
  return {};
}

}  // namespace

void Begin(GameState& game) {
  // Whoever shows the old ones keeps them.
  game.DailyGoalSlots = {};
  for (const auto& [category, settings] : FindOffers(game)) {
    if (auto goal = Draw(game, settings)) {
      const int index = static_cast<int>(game.DailyGoalSlots.size()) + 1;
      game.DailyGoalSlots.push_back(MakeSlot(index, std::move(goal)));
      game.DailyGoalSlots.back()->MarkAsSeen();
    }
  }
}

void ReplaceDropped(GameState& game) {
  if (std::ranges::none_of(game.DailyGoalSlots, IsDropped)) return;
  Categories categories = FindOffers(game);
  std::vector<Slot> slots = game.DailyGoalSlots;
  for (const Slot& slot : slots) {
    if (!IsDropped(slot)) categories.Erase(slot->goalState->goalSetting()->Category);
  }
  for (Slot& slot : slots) {
    if (IsDropped(slot)) slot = FindReplacement(game, slot, categories);
  }
  std::erase(slots, Slot());
  game.DailyGoalSlots = std::move(slots);
  GameEvents::Trigger_OnGoalsChanged();
}

}  // namespace Tovra::GoalDay
