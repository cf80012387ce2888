/*
 * Checks who keeps a reward, the event it was given at or the main game, and what the player is
 * told when it can't be used where they stand. The clock is set to 150, inside both events' span
 * of 100 to 200.
 */
#include "game/State/Event/EventState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/Keeper.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using enum ERewardType;

struct KeeperTest : EconomyTest {
  KeeperTest() {
    Configure(R"("locationSettings": [{"id": "1", "pgs": [], "ps": []}],
        "consumableBoosts": [{"k": "cash", "t": "InstantIncome", "d": 3600}],
        "events": [{"k": "eventCards", "n": "Fair", "l": "cards", "sts": 100, "ets": 200},
                   {"k": "eventPlain", "n": "Rush", "l": "plain", "sts": 100, "ets": 200}])");
    PutBalance("cards", R"({"etp": "Card", "eventStoreBoosts": [{"k": "grow", "t": "GrowthMultiplier"}]})");
    PutBalance("plain", R"({"etp": "AssignedStrains", "eventDailyDealSlots": [{"k": 1, "rl": "1"}]})");
    SetNow(150);
  }
};

TEST_F(KeeperTest, AnEventKeepsItsOwnAndAllElseWaitsAtHome) {
  const struct {
    ERewardType Type;
    const char *Id, *GivenAt, *Waits;
  } cases[] = {{Boost, "grow", "eventCards", ""},
               {Boost, "cash", "eventCards", "Waits for you at home"},
               {Tokins, "", "eventCards", ""},
               {Tokins, "", "1", "Waits for you at home"},
               {Gems, "", "1", ""},
               {Tokins, "", "eventPlain", "Waits for you at: Rush"}};
  StandAt("eventCards");
  for (const auto& test : cases)
    EXPECT_EQ(Keeper::Of(test.Type, test.Id, test.GivenAt).WhereItWaits(), test.Waits) << &test - cases;
  StandAt("1");
  EXPECT_EQ(Keeper::Of(Boost, "cash", "eventCards").WhereItWaits(), "");
}

TEST_F(KeeperTest, NothingIsForAnEventThatIsOver) {
  EXPECT_TRUE(Keeper("eventCards").GoesOn());
  SetNow(201);
  EXPECT_FALSE(Keeper("eventCards").GoesOn());
  // An event that the settings don't know counts as over, while home never ends.
  EXPECT_FALSE(Keeper("eventUnknown").GoesOn());
  EXPECT_TRUE(Keeper::Home().GoesOn());
}

TEST_F(KeeperTest, DailyDealsAreTheEventsWhereItHasSome) {
  StandAt("eventPlain");
  EXPECT_EQ(Keeper::OfDealsHere().LocationId(), "eventPlain");
  // Without deal slots in its balance the event has no deals of its own, so those of home are
  // shown.
  PutBalance("plain", R"({"etp": "AssignedStrains"})");
  EXPECT_TRUE(Keeper::OfDealsHere().IsHome());
}

}  // namespace
}  // namespace Tovra
