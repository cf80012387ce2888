/*
 * Takes gems as a deposit and then either spends them or gives them back, starting from 30 free
 * and 50 paid gems. The total of gems spent may rise only on the spending path.
 */
#include "game/Core/PlayedGame.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Store/GemDeposit.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

struct GemDepositTest : EconomyTest {
  GemDepositTest() {
    Game().Business->mFreeGems = 30;
    Game().Business->mPaidGems = 50;
  }

  static GameState& Game() { return *PlayedGame::State(); }
  static auto Gems() { return std::pair(Game().Business->mFreeGems, Game().Business->mPaidGems); }
};

TEST_F(GemDepositTest, WhatIsGivenBackWasNeverSpent) {
  const int spent = Game().Totals->TotalGemsSpent;
  ASSERT_TRUE(GemDeposit::Make(45));
  // Free gems go first: 45 takes all 30 of them and 15 of the 50 paid ones.
  EXPECT_EQ(Gems(), std::pair(0, 35));
  EXPECT_FALSE(GemDeposit::Make(1)) << "one at a time";
  GemDeposit::GiveBack();
  // The second call finds no deposit and must not add the gems again.
  GemDeposit::GiveBack();
  EXPECT_EQ(Gems(), std::pair(30, 50));
  EXPECT_EQ(Game().Totals->TotalGemsSpent, spent);
}

TEST_F(GemDepositTest, WhatIsSpentCountsOnceAndComesNeverBack) {
  const int spent = Game().Totals->TotalGemsSpent;
  EXPECT_FALSE(GemDeposit::Make(81));
  ASSERT_TRUE(GemDeposit::Make(80));
  Game().AddGems(5, false, "test");
  GemDeposit::Spend("Name-Reset", "Name");
  GemDeposit::GiveBack();
  // The deposit of 80 emptied both purses, so only the 5 added meanwhile remain.
  EXPECT_EQ(Game().Gems(), 5);
  EXPECT_EQ(Game().Totals->TotalGemsSpent, spent + 80);
}

}  // namespace
}  // namespace Tovra
