/*
 * Runs the reward sample of the bench and expects its search for empty rewards to find none.
 */
#include "bench/samples/RewardRolls.h"
#include "game/Managers/GameStateManager.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

struct RewardRollsTest : EconomyTest {};

TEST_F(RewardRollsTest, WhateverTheWorldHandsOutArrives) {
  EXPECT_THAT(Bench::FindEmptyRewards(), testing::IsEmpty());
}

}  // namespace
}  // namespace Tovra
