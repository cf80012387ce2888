#include "engine/Scene/World.h"
#include "game/Economy/Purchases/ETableLevelupSource.h"
#include "game/Economy/Purchases/PlotMilestoneDrop.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

class AnalyticsManagerTest : public EconomyTest {
 protected:
  FakeServices services;
  Engine::Ptr<PlotState> plot = StandAt("1").FindOrCreatePlot(1);
};

TEST_F(AnalyticsManagerTest, LeavesOutEarningsFromTablesAndWithoutASource) {
  for (const std::string_view source : {"", "l_1_t2", "goal"}) {
    AnalyticsManager::TokinsEarned(5, source);
    AnalyticsManager::GearsEarned(5, source);
  }
  EXPECT_THAT(services.Calls, testing::ElementsAre("earn_tokins", "earn_gears"));
  EXPECT_EQ(services.LastParameters, (FakeServices::Parameters{{"value", 5}, {"source", "goal"}}));
}

TEST_F(AnalyticsManagerTest, ATablesMilestoneTellsWhatItDropped) {
  const std::tuple<const char*, int, FakeServices::Parameters> cases[] = {
      {"", 0, {{"drop_value", 0}}},
      {"Tokin", 0, {{"drop_type", "tokin"}, {"drop_value", 0}}},
      {"Gem", 2, {{"drop_type", "gem"}, {"drop_value", 2}, {"in_gem", 2}}},
      {"LootTable", 1, {{"drop_type", "LootTable"}, {"drop_value", "cards"}}}};
  for (const auto& [type, amount, expected] : cases) {
    PlotMilestoneDrop drop;
    drop.DropType = type;
    drop.Amount = amount;
    drop.LootTableId = "cards";
    AnalyticsManager::SendTableLevelup(*plot, drop, ETableLevelupSource::MaxUpgrade);

    std::erase_if(services.LastParameters, [](const auto& parameter) {
      return !parameter.first.starts_with("drop_") && !parameter.first.starts_with("in_");
    });
    EXPECT_EQ(services.LastParameters, expected) << type;
  }
}

TEST_F(AnalyticsManagerTest, ABatchGoesOutEightToAFrame) {
  Engine::World::Current().Root().AddChild("Analytics").Add<AnalyticsManager>();
  AnalyticsManager::SendTableLevelupBatch(AnalyticsManager::TableLevelups(20, {plot, {}}),
                                          ETableLevelupSource::VipRenovation);

  for (const std::size_t sent : {8u, 16u, 20u, 20u}) {
    EXPECT_EQ(services.Calls.size(), sent);
    RunFrames();
  }
}

}  // namespace
}  // namespace Tovra
