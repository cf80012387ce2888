/*
 * Steps a Whack through time in thousandths of a second, without a scene or a game, and checks the
 * curves it yields for pinata, bat and word. Heavier hits must stand still for longer, and nothing
 * may jump or be left over at the end.
 */
#include <gmock/gmock.h>

#include <cmath>

#include "game/UI/Popup/SideGigs/Whack.h"

namespace Tovra {
namespace {

using enum WhackWeight;

constexpr float Step = 0.001f;

// Runs on to so many seconds after the tap.
void RunTo(Whack& whack, float& now, float seconds) {
  for (; now < seconds; now += Step) whack.Advance(Step);
}

TEST(Whack, SwingsThePinataOutAndBackToRestWithoutAJump) {
  for (const WhackWeight weight : {Ok, Good, Perfect}) {
    SCOPED_TRACE(static_cast<int>(weight));
    // In the middle of the swing of the hit before.
    constexpr float Before = 6;
    Whack whack(weight, Before);
    // The swing goes to negative angles, so the farthest point is the smallest value, even though
    // it starts at 6.
    float farthest = 0;
    float last = whack.PinataAngle();
    EXPECT_FLOAT_EQ(last, Before);
    while (!whack.IsOver()) {
      whack.Advance(Step);
      EXPECT_LT(std::abs(whack.PinataAngle() - last), 0.5f);
      last = whack.PinataAngle();
      farthest = std::min(farthest, last);
    }
    EXPECT_FLOAT_EQ(last, 0);
    EXPECT_LT(farthest, -8);
  }
}

TEST(Whack, HoldsTheMomentForAsLongAsItIsHeavy) {
  // Below zero, so that the lightest hit passes even with no standstill at all.
  float lastStandstill = -1;
  for (const WhackWeight weight : {Ok, Good, Perfect, Burst}) {
    SCOPED_TRACE(static_cast<int>(weight));
    Whack whack(weight, 0);
    int landings = 0;
    float standstill = 0;
    while (!whack.IsOver()) {
      // Advance returns true in the step in which the bat lands, so the sum counts the landings.
      landings += whack.Advance(Step);
      standstill += whack.StandsStill() ? Step : 0;
      if (!whack.StandsStill()) continue;
      // Squashed, and nothing has been thrown out yet.
      EXPECT_GT(whack.PinataScale().X, whack.PinataScale().Y);
      EXPECT_EQ(whack.WordAlpha(), 0);
      EXPECT_EQ(whack.IsPinataWhite(), weight == Burst);
    }
    EXPECT_EQ(landings, 1);
    EXPECT_GT(standstill, lastStandstill);
    lastStandstill = standstill;
  }
}

TEST(Whack, BringsTheNextBatUpOnlyOnceTheLastHasGone) {
  Whack whack(Perfect, 0);
  float now = 0;
  RunTo(whack, now, 0.1f);
  EXPECT_FALSE(whack.IsBatGone());
  EXPECT_EQ(whack.BatAlpha(), 1);
  // The old bat has faded out by now. At one second the next is back at full alpha and at its
  // resting angle.
  RunTo(whack, now, 0.35f);
  EXPECT_EQ(whack.BatAlpha(), 0);
  RunTo(whack, now, 1);
  EXPECT_TRUE(whack.IsBatGone());
  EXPECT_EQ(whack.BatAlpha(), 1);
  // Where it waits before any hit.
  EXPECT_EQ(whack.BatAngle(), Whack().BatAngle());
}

}  // namespace
}  // namespace Tovra
