/*
 * Checks what a daily deal slot charges for its assigned offer and when it counts as unlocked,
 * against a small balance that the fixture configures.
 */
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

class DailyDealSlotStateTest : public EconomyTest {
 protected:
  DailyDealSlotStateTest() {
    Configure(
        R"("dailyDeals": [{"k": "deal", "cg": 10.5}], "dailyDealSlots": [{"k": 1, "rl": "2"}], "events": [{"k": "event1", "l": "cards"}])");
    PutBalance("cards", R"({"etp": "Card", "eventDailyDealSlots": [{"k": 1, "rl": "2"}]})");
  }

  DailyDealSlotState slot{1};
};

TEST_F(DailyDealSlotStateTest, RoundsUpBothTheQuantityAndThePrice) {
  slot.AssignedOfferDropCount = 2.2;
  EXPECT_EQ(slot.AssignedOfferGemCost(), 0);
  slot.AssignedOffer = "deal";
  // 2.2 drops round up to 3, and 3 times 10.5 gems is 31.5, which rounds up to 32. Rounding only
  // the product would give 24.
  EXPECT_EQ(slot.AssignedOfferGemCost(), 32);
  EXPECT_EQ(slot.AssignedOfferBudCost(), 0);
}

TEST_F(DailyDealSlotStateTest, OpensWithALocationOrInACardEventWithARenovation) {
  EXPECT_FALSE(slot.IsUnlocked());
  StandAt("2").IsUnlocked = true;
  EXPECT_TRUE(slot.IsUnlocked());

  GrowLocationState& event = StandAt("event1");
  EXPECT_FALSE(slot.IsUnlocked());
  // The unlocked location 2 does not count here; the event's own PrestigeCount has to rise above
  // 0.
  event.PrestigeCount = 1;
  EXPECT_TRUE(slot.IsUnlocked());
}

}  // namespace
}  // namespace Tovra
