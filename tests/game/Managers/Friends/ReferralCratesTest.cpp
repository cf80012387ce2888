/*
 * Checks when the crates for invited newcomers open and what they give, on a small world written
 * as JSON. Each crate names a number of newcomers and a slot of the location, whose loot box then
 * decides the contents. The test raises the number step by step and tries to open crates that are
 * ready, opened, locked or empty.
 */
#include "game/Managers/Friends/ReferralCrates.h"
#include "game/Setting/Features/ReferralRewardSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using ReferralCratesTest = EconomyTest;

TEST_F(ReferralCratesTest, EachOpensOnceItsNewcomersHaveComeAndHoldsWhatItPromises) {
  // Slot c1 leads to a box of 7 draws at 1 gem each, slot c2 to a card that does not exist and so
  // to nothing. The crates ask for 1, 2 and 3 newcomers.
  Configure(R"("countries": [{"id": "1", "locations": ["1"]}],
      "locationSettings": [{"id": "1", "c": "1", "o": 1, "c1": "box", "c2": "bare", "pgs": [], "ps": []}],
      "referral": [{"i": "one", "fc": 1, "r": "Crate1"}, {"i": "bare", "fc": 2, "r": "Crate2"},
                   {"i": "three", "fc": 3, "r": "Crate1"}],
      "lootBoxes": [{"i": "box", "t": "gems", "qm": 7, "qx": 7}, {"i": "bare", "t": "cards", "qm": 1, "qx": 1}],
      "lootTables": [{"eid": "gems", "tid": "gems", "it": "Gems", "qm": 1, "qx": 1, "w": 1},
                     {"eid": "hay", "tid": "cards", "it": "StrainCard", "iv": "none", "qm": 1, "qx": 1, "w": 1}])");
  StandAt("1").IsUnlocked = true;
  const auto crates = GameSettingsManager::FindFriendReferralCrates();
  EXPECT_FALSE(ReferralCrates::IsAnyUncollected());
  EXPECT_EQ(ReferralCrates::Next()->Id, "one");

  state->Account->TotalReferralCount = 2;
  EXPECT_TRUE(ReferralCrates::IsAnyUncollected());
  // With two newcomers the first two crates are reached, so Next names the third: it means the
  // next one to work for and not the next one to open.
  EXPECT_EQ(ReferralCrates::Next()->Id, "three");
  EXPECT_TRUE(ReferralCrates::Collect(*crates[0]));
  EXPECT_FALSE(ReferralCrates::Collect(*crates[0])) << "it was opened";
  EXPECT_FALSE(ReferralCrates::Collect(*crates[2])) << "it is locked";
  EXPECT_EQ(state->Gems(), 7);

  // An opening that yields nothing must not use the crate up.
  EXPECT_FALSE(ReferralCrates::Collect(*crates[1])) << "it holds nothing";
  EXPECT_FALSE(ReferralCrates::IsCollected(*crates[1])) << "and waits for better times";
  state->Account->TotalReferralCount = 3;
  EXPECT_EQ(ReferralCrates::Next(), nullptr);
}

}  // namespace
}  // namespace Tovra
