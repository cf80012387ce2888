/*
 * Measures buying table levels in bulk through the manager that the game uses. Long and short
 * purchases end at the same level and reach one milestone each, so the ratio shows what the number
 * of levels alone adds. The altered configuration and the game state are global while this runs
 * and are taken away afterwards.
 */
#include <stdexcept>

#include "bench/figures/Figure.h"
#include "bench/samples/Sandbox.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr int MilestoneLevel = 1001;
constexpr int PurchasesPerRound = 200;

// The shipped world, but its tables pass no milestone on their way to that level.
Engine::Ptr<GameConfigData> WorldWithLongStretch() {
  const Engine::Ptr<GameConfigData> world = GameConfigData::ConfigDataFromBuild();
  for (const auto& country : world->Settings.Countries) {
    int level = MilestoneLevel;
    for (const auto& milestone : country->PlotMilestones) {
      // Milestones above level 1 move to 1,001, 1,002 and so on in list order. A purchase that
      // ends at 1,001 therefore reaches just the first of them, which the check on the result
      // relies on.
      if (milestone->Level > 1) milestone->Level = level++;
    }
  }
  return world;
}

// 1,000 levels against 10, each up to the same milestone.
double MeasureMaxUpgrade() {
  const auto worldBefore = GameConfigData::CurrentData();
  GameConfigData::Replace(WorldWithLongStretch());
  const auto state = Engine::MakePtr<GameState>();
  GameStateManager::SetState(state);
  Engine::HeadlessPlatform platform;
  Sandbox sandbox(platform);
  state->CurrentLocationId = FirstLocationId;
  const auto location = state->CurrentLocationState();
  const Engine::Ptr<PlotState> plot = location->FindOrCreatePlot(1);
  plot->StrainKey = "Strain1";

  const auto buy = [&](int levels) {
    for (int purchase = 0; purchase < PurchasesPerRound; purchase++) {
      plot->LoadDefaults();
      // 1,000 levels start from level 1 and 10 levels from 991.
      plot->Level = MilestoneLevel - levels;
      // Refilled for each purchase, so that none depends on what the ones before it have spent.
      location->countryState()->SetCash(1e200);
      const auto result =
          GrowLocationManager::Instance()->UpgradePlot(plot, levels, ETableLevelupSource::MaxUpgrade);
      if (result.LevelsBought != levels || result.Milestones.size() != 1)
        throw std::logic_error("No levels were sold");
    }
  };
  // The 100 frames after each pair let the game work off what the purchases set going, outside the
  // timing.
  const double ratio = MedianRatio([&] { buy(1000); }, [&] { buy(10); }, 31, [&] { sandbox.RunFrames(100); });
  GameStateManager::SetState(nullptr);
  GameConfigData::Replace(worldBefore);
  return ratio;
}

const FigureRegistration MaxUpgrade({"economy", "table-max-levels", 1.5, MeasureMaxUpgrade});

}  // namespace
}  // namespace Bench
