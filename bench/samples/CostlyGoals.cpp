/*
 * Sets up a state in which eight chosen kinds of goal run at once and cannot finish. It raises
 * every strain and manager to a fixed level, reports the change, and then rewrites goal settings
 * and fills the daily slots with goals that point to them.
 */
#include "bench/samples/CostlyGoals.h"

#include <iterator>
#include <string_view>

#include "game/Core/RateMarks.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Root/SavedChallenges.h"

namespace Bench {
namespace {

using namespace Tovra;

struct Trial {
  std::string_view Type;
  std::string_view Target;
  std::string_view Data;
};

constexpr Trial Costliest[] = {{"EarnSeeds", "Any", ""},         {"UnlockManager", "Any", ""},
                               {"UnlockStrain", "Any", ""},      {"ConcurrentManagers", "", ""},
                               {"TappingBottler", "Any", "Any"}, {"IncreaseEarnings", "", "1"},
                               {"SpendCash", "", "1"},           {"EarnCash", "1", ""}};

// Needs at least eight daily goal settings, one for each trial. They are changed in place, so the
// loaded configuration stays altered afterwards.
void StartGoals(GameState& game) {
  auto& settings = GameSettingsManager::Settings().DailyGoalSettings;
  game.Challenges->DailyGoalSlots.clear();
  for (std::size_t number = 0; number < std::size(Costliest); number++) {
    // As if the configuration had them.
    GoalSetting& setting = *settings[number];
    setting.GoalType = Costliest[number].Type;
    setting.GoalTarget = Costliest[number].Target;
    const auto slot = game.Challenges->DailyGoalSlots.emplace_back(Engine::MakePtr<GoalSlotState>());
    slot->goalState = Engine::MakePtr<GoalState>();
    // The id ties the goal to the setting just rewritten.
    slot->goalState->GoalId = setting.GoalId;
    slot->goalState->Data = Costliest[number].Data;
    // Far out of reach, so that no goal completes and drops out of the work.
    slot->goalState->TargetValue = 1e300;
  }
}

}  // namespace

void StartCostlyGoals() {
  GameState& game = *GameStateManager::State();
  for (const auto& strain : GameSettingsManager::Settings().Strains)
    game.FindOrCreateStrainState(strain->Key)->Level = 5;
  for (const auto& manager : GameSettingsManager::Settings().Managers)
    game.FindOrCreateManagerState(manager->Key)->Level = 3;
  // The levels were written straight into the fields, so the change is reported here by hand,
  // before the goals start.
  RateMarks::EverythingChanged();
  StartGoals(game);
}

}  // namespace Bench
