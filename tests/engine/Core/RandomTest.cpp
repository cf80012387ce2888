/*
 * Pins the sequence that a seed gives, tries ranges from a single value to the whole span of a
 * type, and checks the form of a new Guid, which must not follow the seed.
 */
#include <gmock/gmock.h>

#include <climits>
#include <set>

#include "engine/Core/Guid.h"
#include "engine/Core/Random.h"

namespace Engine {
namespace {

TEST(Random, ASeedGivesTheSameSequenceEverywhere) {
  Random::Seed(0);
  EXPECT_EQ(Random::Value(), 0.8833108082136426);
  EXPECT_EQ(Random::Range(0, 1000), 700);
}

TEST(Random, StaysWithinItsBoundsHoweverNarrowOrWide) {
  constexpr float Largest = std::numeric_limits<float>::max();
  Random::Seed(1);
  std::set<int> seen;
  std::set<bool> signs;
  for (int draw = 0; draw < 1000; ++draw) {
    seen.insert(Random::Range(-2, 2));
    // This span does not fit into an int, so a plain subtraction would overflow.
    signs.insert(Random::Range(INT_MIN, INT_MAX) < 0);
    ASSERT_EQ(Random::Range(5, 5), 5);
    ASSERT_EQ(Random::Range(0.3f, 0.3f), 0.3f);
    // Reversed bounds are accepted: 2 give or take 1 is the range from 1 to 3.
    ASSERT_NEAR(Random::Range(3.0f, 1.0f), 2, 1);
    ASSERT_TRUE(std::isfinite(Random::Range(-Largest, Largest)));
  }
  EXPECT_THAT(seen, testing::ElementsAre(-2, -1, 0, 1));
  EXPECT_EQ(signs.size(), 2u);
}

TEST(Guid, IsWellFormedAndIndependentOfTheSeed) {
  Random::Seed(1);
  const std::string first = NewGuid();
  Random::Seed(1);
  EXPECT_NE(NewGuid(), first);
  EXPECT_THAT(first,
              testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}"));
}

}  // namespace
}  // namespace Engine
