/*
 * Reads the lines of a loot box from JSON and checks the totals that its summary makes of them.
 */
#include <gmock/gmock.h>

#include "engine/Records/Json.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"

namespace Tovra {
namespace {

TEST(LootBoxSetting, SumsItsLinesByRarityAndCountsOnlySureLegendariesInTheMinimum) {
  LootBoxSetting box;
  box.TargetLocationId = "3";
  Engine::Json::Read(R"([{"cr": "common", "qm": 4, "qx": 6}, {"cr": "rare", "qm": 2, "qx": 3},
                         {"cr": "epic", "qm": 0, "qx": 1}, {"cr": "Epic", "qm": 50, "qx": 50},
                         {"cr": "legendary", "qm": 1, "qx": 1, "dc": 60},
                         {"t": "buds", "qm": 10, "qx": 20}, {"t": "gears", "qm": 1, "qx": 2},
                         {"t": "gems", "qm": 70, "qx": 70}])",
                     box.BoxEntries);

  // The minimum is 4 + 2 + 0 = 6, as a chance of 60 makes no sure card; the maximum is 6 + 3 + 1 +
  // 1 = 11. "Epic" with a capital adds nothing.
  const LootBoxCardSummary summary = box.CardDropSummary();
  EXPECT_FALSE(summary.IsLegendaryGuaranteed());
  EXPECT_EQ(summary.MinimumCards(), 6);
  EXPECT_EQ(summary.MaximumCards(), 11);
  EXPECT_EQ(summary.TokinsDroppedMin, 11);
  EXPECT_EQ(summary.TokinsDroppedMax, 22);
  EXPECT_EQ(box.BoxEntries.back()->TargetLocationId, "3");

  // Reading adds to the lines already there. The chances 60 and 40 now reach 100, so both
  // legendaries count: 6 + 2 = 8.
  Engine::Json::Read(R"([{"cr": "legendary", "qm": 1, "qx": 1, "dc": 40}])", box.BoxEntries);
  EXPECT_EQ(box.CardDropSummary().MinimumCards(), 8);
}

}  // namespace
}  // namespace Tovra
