/*
 * Checks how curve text is read, evaluated between and beyond its keys, and refused when
 * malformed.
 */
#include <gtest/gtest.h>

#include "engine/Clips/Curve.h"

using namespace Engine;

TEST(Curve, EachKeyIsReachedByItsOwnEaseAndTheEndsStayLevel) {
  Curve curve;
  ASSERT_TRUE(ValueTypeOf<Curve>.ReadText(&curve, "1: 10, 2: 20,\n 4: 60 InQuad, 4: -1, 5 : 0 "));
  EXPECT_EQ(curve.Length(), 5);
  // At 3, halfway from 20 to 60, InQuad gives 20 + 40 * 0.25 = 30. Of two keys at 4 the later
  // wins.
  const std::pair<float, float> cases[] = {{0, 10}, {1.5f, 15}, {3, 30}, {4, -1}, {4.5f, -0.5f}, {9, 0}};
  for (const auto& [time, value] : cases) EXPECT_FLOAT_EQ(curve.Evaluate(time), value) << time;
  EXPECT_EQ(curve.EvaluateStepped(3.9f), 20);
  EXPECT_EQ(Curve().Evaluate(1), 0);
}

TEST(Curve, AMalformedTextIsRefused) {
  for (const char* text : {"1", "0: x", "1: 0, 0: 1", "-1: 0", "0: 1 Wobbly", "0: 1 2", ": 1", "0:"}) {
    EXPECT_FALSE(ParseCurve(text)) << text;
  }
}
