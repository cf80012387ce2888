/*
 * Checks how a list of curve segments, parsed from JSON, turns a level into a number: first the
 * formula of each type, then the choice of segment.
 */
#include <gmock/gmock.h>

#include "engine/Records/Json.h"
#include "game/Setting/CurveValue.h"

namespace Tovra {
namespace {

double At(int x, std::string_view curve) {
  return CurveValue::Eval(Engine::Json::Parse<std::vector<CurveSetting>>(curve), x);
}

TEST(CurveValue, EachTypeHasItsFormulaAndAnUnknownOneIsLinear) {
  // In order, the results are 100 * 2^3, 1 + 3 * 4, 5 + 3^2 and again 1 + 3 * 4.
  EXPECT_EQ(At(3, R"([{"curve": "Exponential", "c": 2, "m": 100}])"), 800);
  EXPECT_EQ(At(4, R"([{"curve": "Linear", "c": 1, "m": 3}])"), 13);
  EXPECT_EQ(At(3, R"([{"curve": 2, "c": 5, "m": 2}])"), 14);
  EXPECT_EQ(At(4, R"([{"curve": 9, "c": 1, "m": 3}])"), 13);
}

TEST(CurveValue, TheFirstSegmentThatCoversALevelAnswersAndElseTheLast) {
  constexpr std::string_view Curve =
      R"([{"xMin": 1, "xMax": 10, "curve": "Linear", "m": 1}, {"xMin": 5, "xMax": 50, "curve": "Linear", "m": 2, "c": 100}])";
  // Both segments cover 10, and the first gives 10, not 120. Level 11 gives 2 * 11 + 100 = 122; 0
  // and 60 fit neither, so the last segment is extended to them.
  for (const auto& [x, value] : {std::pair{1, 1}, {10, 10}, {11, 122}, {0, 100}, {60, 220}})
    EXPECT_EQ(At(x, Curve), value) << x;
  EXPECT_EQ(At(1, "[]"), -1);
}

}  // namespace
}  // namespace Tovra
