/*
 * Keeps the goals of one list up to date in two ways. Start subscribes to the game's events, and
 * Count adds what they bring to the Counter of the goals whose kind hears that news. Step goes
 * round the list, one slot a call, and has Look compare the goal's value with what was last told,
 * raising OnGoalProgress when enough has changed. The list is asked for anew each time, since it
 * may be replaced or missing.
 */
#include "game/Managers/Goals/GoalWatch.h"

#include <algorithm>

#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Goals/GoalMeasures.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {
namespace {

using GoalMeasures::IsForAny;

bool IsAskedFor(const GoalState& goal, const GoalKind& kind, const ManagerLocationState& manager) {
  const auto& setting = manager.Setting();
  // A goal of an event counts none but the event's own managers. After that the target may be any
  // manager, the name of a role or the name of a rarity.
  if (!setting || (kind.IsOfEvent() && !setting->IsEventManager())) return false;
  return IsForAny(goal) || goal.Target() == Engine::EnumName(manager.Role()) ||
         goal.Target() == Engine::EnumName(setting->Rarity);
}

// Its first card is no upgrade.
bool IsAskedFor(const GoalState& goal, const CardState& card) {
  return card.Level > 1 && card.Rarity() && GoalMeasures::IsOfRarity(card, goal);
}

}  // namespace

template <class Amount>
void GoalWatch::Count(GoalNews news, Amount amount) {
  const Slots* slots = _slots();
  if (!slots) return;
  for (const auto& slot : *slots) {
    GoalState* goal = slot ? slot->goalState.Get() : nullptr;
    // Finished daily goals stop counting, while those of a tournament count on past their target.
    if (!goal || (goal->HasHitTargetValue && !goal->IsTournamentGoal)) continue;
    const GoalKind* kind = goal->Kind();
    // The amount is worked out only for a goal that hears this news. Where it is a yes or no, it
    // adds 1 or 0.
    if (kind && kind->Hears == news) goal->Counter += amount(*goal, *kind);
  }
}

// The handlers hold a pointer to this watch, so it must live as long as they can be called.
void GoalWatch::Start(const Engine::Mortal& owner) {
  GameEvents::OnManagerActivated.Subscribe(owner, [this](const auto& manager) {
    Count(GoalNews::ManagerActivated,
          [&](const auto& goal, const auto& kind) { return IsAskedFor(goal, kind, *manager); });
  });
  GameEvents::OnManagerUpgraded.Subscribe(owner, [this](const auto& card) {
    Count(GoalNews::ManagerUpgraded, [&](const auto& goal, const auto&) { return IsAskedFor(goal, *card); });
  });
  GameEvents::OnStrainUpgraded.Subscribe(owner, [this](const auto& card) {
    Count(GoalNews::StrainUpgraded, [&](const auto& goal, const auto&) { return IsAskedFor(goal, *card); });
  });
  GameEvents::OnTapBudCreated.Subscribe(owner, [this](const auto& table) {
    Count(GoalNews::BudTapped, [&](const auto& goal, const auto&) { return goal.Data == table->StrainKey; });
  });
  GameEvents::OnCashAdded.Subscribe(owner, [this](const std::string& country, double amount) {
    Count(GoalNews::CashAdded,
          [&](const auto& goal, const auto&) { return goal.Target() == country ? amount : 0; });
  });
  // A country's towns have one purse.
  GameEvents::OnCashRemoved.Subscribe(owner, [this](const std::string& country, double amount) {
    Count(GoalNews::CashRemoved, [&](const auto& goal, const auto&) {
      // Here the goal names a town, and money is taken from a country, so the town's country is
      // looked up first.
      const auto& location = GameSettingsManager::FindLocation(goal.Data);
      return location && location->CountryId == country ? amount : 0;
    });
  });
  GameEvents::OnCashSaved.Subscribe(owner, [this](const std::string& location, double amount) {
    Count(GoalNews::CashSaved,
          [&](const auto& goal, const auto&) { return goal.Data == location ? amount : 0; });
  });
}

void GoalWatch::Step() {
  const Slots* slots = _slots();
  if (!slots || slots->empty()) return;
  // With three slots the order is 1, 2, 0, 1. Taking the remainder by the present size keeps the
  // index valid when the list has shrunk.
  _next = (_next + 1) % slots->size();
  // A listener may replace the list.
  const Engine::Ptr<GoalSlotState> slot = (*slots)[_next];
  // Look relies on the goal and its kind being there.
  if (slot && slot->goalState && slot->goalState->Kind()) Look(slot);
}

void GoalWatch::Look(const Engine::Ptr<GoalSlotState>& slot) {
  GoalState& goal = *slot->goalState;
  if (goal.HasAlertedWhenFinished) return;
  const double value = goal.CurrentValue();
  const float progress = goal.ProgressAt(value);
  if (progress >= 1) {
    goal.HasHitTargetValue = goal.HasAlertedWhenFinished = true;
    goal.GameTimeWhenFinished = GoalMeasures::Player().Totals->TimeSpentInGame;
  } else {
    // A share of 0.1 of a way of 50 gives steps of 5, so after 12 the next news comes at 17. A way
    // of 4 would give 0.4, which is raised to 1.
    const double step = std::max(1.0, goal.Kind()->ShareToTell * goal.TargetValueDeltaFromStart());
    if (progress <= 0 || value - goal.ValueLastProgressUpdate < step) return;
  }
  // Noted before the event is raised, so that listeners find the goal up to date.
  goal.ValueLastProgressUpdate = value;
  OnGoalProgress.Raise(slot);
}

}  // namespace Tovra
