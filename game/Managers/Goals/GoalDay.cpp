/*
 * Chooses the daily goals and swaps out those that no longer make sense. Settings are first
 * filtered into offers by unlocked locations, event, resting time and kind; Draw then picks by
 * weight until a goal can really be created. Begin draws one per category, while ReplaceDropped
 * and DrawFor go through DrawAnother, which prefers types the player does not have. Drawing has a
 * lasting effect: it writes into the saved game how long the chosen goal must rest.
 */
#include "game/Managers/Goals/GoalDay.h"

#include <algorithm>
#include <iterator>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Goals/GoalKind.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Quelmar/QuelmarListExtensions.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Root/SavedChallenges.h"

namespace Tovra::GoalDay {
namespace {

using Settings = std::vector<Engine::Ptr<GoalSetting>>;
using Goal = Engine::Ptr<GoalState>;
using Slot = Engine::Ptr<GoalSlotState>;
using Slots = std::vector<Slot>;

// Goals of this category only come with a new day.
constexpr std::string_view NeverInPlaceOfOthers = "Advisor";
constexpr std::int64_t LeastTimeAtEvent = 24 * 60 * 60;

bool HasEventFor(const GoalSetting& goal) {
  if (goal.GoalTarget != "Event") return true;
  const auto& event = EventManager::LiveOrActiveEventSetting();
  // An event that ends within a day gets no new goals, as there would be too little time for them.
  return event && event->TimeRemaining() >= LeastTimeAtEvent;
}

bool IsResting(GameState& game, const GoalSetting& goal) {
  std::int64_t* until = game.Challenges->GoalsLastTimeSelected().Find(goal.GoalId);
  if (until) TrustedClock::BringBack(*until, goal.SelectFrequency);
  // The entry holds the end of the rest, as Draw wrote it: chosen at 1000 with a frequency of 500,
  // a goal is free again from 1500 on. One without an entry does not rest.
  return until && TimeManager::Time() < *until;
}

bool IsOffered(GameState& game, const GoalSetting& goal) {
  // The count noted when goals were assigned, not the current one, so unlocking a location does
  // not change the offers by itself. Both limits are inclusive.
  const int locations = game.Challenges->LocationUnlockCountWhenGoalsAssigned;
  const GoalKind* kind = GoalKind::Find(goal.GoalType);
  // The kind comes first, because a type that no table knows gives null and must not reach IsFor.
  return kind && locations >= goal.MinLocationCount && locations <= goal.MaxLocationCount &&
         HasEventFor(goal) && !IsResting(game, goal) && kind->IsFor(goal);
}

Settings FindOffers(GameState& game) {
  Settings offers;
  std::ranges::copy_if(GameSettingsManager::Settings().DailyGoalSettings, std::back_inserter(offers),
                       [&](const auto& goal) { return IsOffered(game, *goal); });
  return offers;
}

// Missing where none of them is possible.
template <class Weight>
Goal Draw(GameState& game, Settings settings, Weight weight) {
  while (!settings.empty()) {
    const auto setting = Quelmar::QuelmarListExtensions::WeightedRandom(settings, weight);
    // Each try takes its setting off the list, so the loop ends even if no goal can be created.
    std::erase(settings, setting);
    auto goal = GoalState::CreateForSetting(setting);
    if (!goal) continue;
    // Only a goal that was really created starts its rest; failed tries leave no trace.
    if (setting->SelectFrequency > 0 && !goal->Kind()->NeverRests)
      game.Challenges->GoalsLastTimeSelected().Set(goal->GoalId,
                                                   TimeManager::Time() + setting->SelectFrequency);
    return goal;
  }
  return {};
}

Slot MakeSlot(int index, Goal goal) {
  auto slot = Engine::MakePtr<GoalSlotState>();
  slot->Index = index;
  slot->goalState = std::move(goal);
  return slot;
}

// Also true when the goal's type is no longer in the tables. The checks stop at the first that
// fails, so an empty slot is fine.
bool IsDropped(const Slot& slot) { return !slot || !slot->goalState || !slot->goalState->Kind(); }

// What is finished stays.
bool MakesWay(const Slot& slot) {
  if (IsDropped(slot)) return true;
  // Kind can be used here because IsDropped has ruled out null.
  return !slot->goalState->Kind()->CanBeDone() && !slot->HasClaimed && !slot->IsReadyToClaim();
}

// Of another type than the previous one and those that the player has today, if there is one.
Goal DrawAnother(GameState& game, const Slots& today, std::string_view previousType) {
  Settings offers = FindOffers(game);
  Settings ofSameTypes;
  std::erase_if(offers, [](const auto& offer) { return offer->Category == NeverInPlaceOfOthers; });
  const auto setAside = [&](std::string_view type) {
    const auto isNew = [&](const auto& offer) { return offer->GoalType != type; };
    // The partition moves offers of this type to the end and returns that tail, which then goes to
    // the second choice.
    const auto same = std::ranges::stable_partition(offers, isNew);
    ofSameTypes.insert(ofSameTypes.end(), same.begin(), same.end());
    offers.erase(same.begin(), same.end());
  };
  setAside(previousType);
  for (const Slot& slot : today) {
    if (IsDropped(slot)) continue;
    const auto held = slot->goalState->goalSetting();
    // The held setting itself leaves both lists, so it cannot come back even as second choice.
    // This must precede setAside, which would otherwise move it there.
    std::erase(offers, held);
    std::erase(ofSameTypes, held);
    setAside(held->GoalType);
  }
  const auto weight = [](const auto& offer) { return offer->Weight; };
  const Goal goal = Draw(game, std::move(offers), weight);
  // Types already seen are drawn only if nothing else works. With offers A and B of the previous
  // type and C of another, C is tried first, and A or B only if C cannot be created.
  return goal ? goal : Draw(game, std::move(ofSameTypes), weight);
}

// Missing when the player is done with it, or when there is nothing else.
Slot FindReplacement(GameState& game, const Slot& dropped, const Slots& today) {
  if (!dropped || !dropped->goalState) return {};
  if (IsDropped(dropped))
    Quelmar::Dev::LogWarning("Invalid goal or drop assigned to slot: " + std::to_string(dropped->Index) +
                             ", skipping " + dropped->goalState->GoalId);
  // A finished goal is paid by this call, and its slot then goes away instead of getting a new
  // goal.
  if (dropped->HasClaimed || MainGameGoalManager::CollectDailyGoalSlot(*dropped)) return {};
  Goal goal = DrawAnother(game, today, dropped->PreviousGoalType);
  return goal ? MakeSlot(dropped->Index, std::move(goal)) : Slot();
}

}  // namespace

void Begin(GameState& game) {
  Engine::OrderedMap<std::string, Settings> categories;
  for (const auto& goal : FindOffers(game)) categories.FindOrAdd(goal->Category).push_back(goal);
  // Whoever shows the old ones keeps them.
  game.Challenges->DailyGoalSlots = {};
  for (const auto& [category, settings] : categories) {
    // All settings of a category are equally likely here; their Weight matters only for
    // replacements.
    if (auto goal = Draw(game, settings, [](const auto&) { return 1; })) {
      // Numbered from 1 by the slots made so far, so a category without a goal leaves no gap.
      const int index = static_cast<int>(game.Challenges->DailyGoalSlots.size()) + 1;
      game.Challenges->DailyGoalSlots.push_back(MakeSlot(index, std::move(goal)));
      game.Challenges->DailyGoalSlots.back()->MarkAsSeen();
    }
  }
}

void ReplaceDropped(GameState& game) {
  const bool hadNone = game.Challenges->DailyGoalSlots.empty();
  // Nothing to replace, so no listener is disturbed. An empty day goes on, to reach Begin below.
  if (!hadNone && std::ranges::none_of(game.Challenges->DailyGoalSlots, MakesWay)) return;
  Slots slots = game.Challenges->DailyGoalSlots;
  for (Slot& slot : slots) {
    // The list passed along already holds the replacements made so far, so two slots changed in
    // one go avoid each other's types.
    if (MakesWay(slot)) slot = FindReplacement(game, slot, slots);
  }
  // Slots left without a goal are removed, and the others keep their index.
  std::erase(slots, Slot());
  game.Challenges->DailyGoalSlots = std::move(slots);
  if (game.Challenges->DailyGoalSlots.empty()) Begin(game);
  // Silent only when the day was empty and still is.
  if (!hadNone || !game.Challenges->DailyGoalSlots.empty()) GameEvents::Trigger_OnGoalsChanged();
}

Goal DrawFor(GameState& game, const GoalSlotState& slot) {
  // Only draws: putting the goal into the slot is left to the caller.
  return DrawAnother(game, game.Challenges->DailyGoalSlots, slot.PreviousGoalType);
}

}  // namespace Tovra::GoalDay
