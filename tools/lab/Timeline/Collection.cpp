#include "tools/lab/Timeline/Collection.h"

#include <algorithm>

#include "game/Managers/GameStateManager.h"
#include "game/Managers/GameStateQuery.h"
#include "game/Managers/ManagerStateQuery.h"
#include "game/Managers/SkillTreeManager.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/Strain/StrainStateQuery.h"

namespace Tools::Lab::Collection {
namespace {

using namespace Tovra;

// Of the whole grow room's output.
constexpr double LeastReplantingGain = 0.03;

StrainStateQuery::Strains StrainsByWorth() {
  auto strains = StrainStateQuery::UnlockedStrains();
  std::ranges::stable_sort(strains, std::greater(),
                           [](const auto& strain) { return strain->BaseProductionPPS(); });
  return strains;
}

bool BuySkillLevel() {
  SkillTreeManager::CheckForUnlockedNodes();
  Engine::Ptr<SkillState> cheapest;
  for (const auto& [key, skill] : GameStateManager::State()->AllSkills) {
    if (!skill->CanPurchaseUpgrade()) continue;
    if (!cheapest ||
        skill->NextLevelSettings()->SkillPointCost < cheapest->NextLevelSettings()->SkillPointCost)
      cheapest = skill;
  }
  return cheapest && cheapest->LevelUp();
}

}  // namespace

bool BuyLevel() {
  for (const auto& strain : StrainsByWorth()) {
    if (strain->CanAffordLevelUp()) return strain->LevelUp();
  }
  if (const auto manager = ManagerStateQuery::ManagersAvailableToUpgrade()) return manager->LevelUp();
  return BuySkillLevel();
}

const StrainState* FindBestSeed() {
  for (const auto& strain : StrainsByWorth()) {
    if (strain->IsUnderPlacementLimit()) return strain.Get();
  }
  return nullptr;
}

bool Replant(GrowLocationState& location, const StrainState& strain) {
  GameStateQuery& query = *GameStateQuery::Instance();
  double bestGain = LeastReplantingGain * location.GrowRoom->BaseProductionPerSecond();
  Engine::Ptr<PlotState> best;
  for (const auto& table : location.AssignedPlots()) {
    if (!table->plotSetting()->RequiredStrainKey.empty()) continue;
    const double gain =
        query.GetPlotBaseProductionStats(location, table->Index, 0, strain.Key).ProfitPerSecond() -
        table->BaseProfitPerSecond();
    if (gain <= bestGain) continue;
    bestGain = gain;
    best = table;
  }
  if (best) best->SetStrainKey(strain.Key);
  return static_cast<bool>(best);
}

}  // namespace Tools::Lab::Collection
