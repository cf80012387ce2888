/*
 * Checks that a country's profit is multiplied only if the player is in the group, the country has
 * a row in the configuration and its chicken is unlocked, and that the multiplier is 1 otherwise.
 */
#include "game/Managers/GoldenChickenManager.h"
#include "game/State/Store/GoldenChickenState.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using GoldenChickenManagerTest = EconomyTest;

TEST_F(GoldenChickenManagerTest, RaisesProfitOnlyWhereItIsAvailableConfiguredAndUnlocked) {
  Configure(
      R"("goldenChickens": [{"k": "1", "ProfitBoostMultiplier": 3}, {"k": "2", "ProfitBoostMultiplier": 4}])");
  for (const std::string_view country : {"1", "2", "3"}) {
    state->GoldenChickens.Set(country, Engine::MakePtr<GoldenChickenState>())->IsUnlocked = country != "2";
  }
  EXPECT_EQ(GoldenChickenManager::GetGoldenChickenProfitBoostMultiplier("1"), 1);

  JoinGroup("golden_chicken");
  // Only the first country meets every condition: the second is locked, the third has no row, and
  // the fourth has neither row nor state.
  for (const auto& [country, multiplier] : {std::pair{"1", 3}, {"2", 1}, {"3", 1}, {"4", 1}}) {
    EXPECT_EQ(GoldenChickenManager::GetGoldenChickenProfitBoostMultiplier(country), multiplier) << country;
  }
}

}  // namespace
}  // namespace Tovra
