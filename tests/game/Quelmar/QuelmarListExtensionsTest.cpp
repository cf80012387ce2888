/*
 * Tests random picks and shuffles by counting the results of thousands of draws. The generators
 * are seeded first, so a count near its limit does not pass in one run and fail in the next.
 */
#include <gmock/gmock.h>

#include <map>

#include "game/Quelmar/QuelmarListExtensions.h"

namespace Quelmar::QuelmarListExtensions {
namespace {

// Fails unless that many different results come up, each about equally often.
template <class Draw>
void ExpectEvenChances(std::size_t results, Draw draw) {
  // Four results mean 8000 draws and about 2000 of each, give or take 8 percent. The size of the
  // map shows a result that never came up.
  std::map<decltype(draw()), int> counts;
  for (std::size_t round = 0; round < results * 2000; ++round) ++counts[draw()];
  EXPECT_EQ(counts.size(), results);
  for (const auto& [result, count] : counts) EXPECT_NEAR(count, 2000, 160);
}

TEST(QuelmarListExtensions, AnElementsChanceIsItsShareOfTheWeights) {
  Engine::Random::Seed(1);
  using Row = std::pair<int, float>;
  // The weights add up to 4, so 8000 draws give 2000, 0, 2000 and 4000. A weight of 0 is never
  // drawn.
  const Row rows[] = {{0, 1}, {1, 0}, {2, 1}, {3, 2}};
  int counts[4] = {};
  for (int round = 0; round < 8000; ++round) ++counts[WeightedRandom(rows, &Row::second).first];
  const auto about = [](int count) {
    return testing::AllOf(testing::Gt(count - 160), testing::Lt(count + 160));
  };
  EXPECT_THAT(counts, testing::ElementsAre(about(2000), 0, about(2000), about(4000)));
}

TEST(QuelmarListExtensions, NoWeightGivesTheLastAndNoElementGivesNone) {
  const auto nothing = [](int) { return 0; };
  EXPECT_EQ(WeightedRandom(std::vector{4, 5, 6}, nothing), 6);
  // An empty list gives the type's default value, here 0, which looks the same as a real element
  // 0.
  EXPECT_EQ(WeightedRandom(std::vector<int>(), nothing), 0);
  EXPECT_EQ(Random(std::vector<int*>()), nullptr);
}

TEST(QuelmarListExtensions, PicksAndShufflesAreEven) {
  Engine::Random::Seed(1);
  rng() = Engine::RandomGenerator(1);
  const std::vector numbers{1, 2, 3, 4};
  ExpectEvenChances(4, [&] { return Random(numbers); });
  ExpectEvenChances(
      3, [&] { return Random(numbers | std::views::filter([](int number) { return number != 2; })); });
  // Three letters have six orders.
  ExpectEvenChances(6, [] {
    std::string letters = "abc";
    Shuffle(letters);
    return letters;
  });
}

}  // namespace
}  // namespace Quelmar::QuelmarListExtensions
