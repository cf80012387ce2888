#include "game/Managers/GameStateManager.h"
#include "game/Managers/Store/WebShopManager.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using WebShopManagerTest = EconomyTest;

TEST_F(WebShopManagerTest, ItOpensAtItsTableOrOnceItsTownWasRenovatedMoreOften) {
  const struct {
    const char* Enabled;
    int Renovations, Table;
    bool IsAvailable;
  } cases[] = {{"false", 2, 3, false},
               {"true", 0, 3, false},
               {"true", 1, 2, false},
               {"true", 1, 3, true},
               {"true", 2, 1, true}};
  for (const auto& [enabled, renovations, table, isAvailable] : cases) {
    Configure(R"("defaults": {"WebShopLocationRequirement": "2", "WebShopTableRequirement": 3,
        "WebShopLocationPrestigeCountRequirement": 1, "WebShopEnabled": )" +
              std::string(enabled) + "}");
    state = Engine::MakePtr<GameState>();
    GameStateManager::SetState(state);
    EXPECT_FALSE(WebShopManager::IsAvailable()) << "in a town that was never reached";
    GrowLocationState& location = StandAt("2");
    location.IsUnlocked = true;
    location.PrestigeCount = renovations;
    location.FindOrCreatePlot(table)->SetStrainKey("Hay");
    EXPECT_EQ(WebShopManager::IsAvailable(), isAvailable) << renovations << " " << table;
  }
}

}  // namespace
}  // namespace Tovra
