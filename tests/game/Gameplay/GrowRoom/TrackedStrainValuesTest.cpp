/*
 * Checks how amounts are tallied by strain picture and how a limited number of pictures is dealt
 * out in proportion to them.
 */
#include <gtest/gtest.h>

#include "engine/Graphics/Sprite.h"
#include "game/Gameplay/GrowRoom/TrackedStrainValues.h"

using namespace Engine;
using namespace Tovra;

namespace {

TEST(TrackedStrainValuesTest, EachEntryHasAPictureWhileAnyAreLeft) {
  const Sprite buds[4];
  TrackedStrainValues tally;
  // The values add up to 100. With 20 pictures, 90 earns 18, and each 1 is rounded up to one
  // picture, which leaves none for the 8.
  for (const double value : {1.0, 90.0, 1.0, 8.0}) tally.AddStrainValue(&buds[tally.Stats.size()], value);
  for (const auto& [count, expected] :
       {std::pair(0, ""), {2, "01"}, {10, "0111111111"}, {20, "01111111111111111112"}}) {
    std::string dealt;
    tally.DealPictures(count, [&](int index, const Sprite* bud) {
      EXPECT_EQ(index, std::ssize(dealt));
      // The distance from the start of the array becomes a digit, so the whole deal can be
      // compared as text.
      dealt += static_cast<char>('0' + (bud - buds));
    });
    EXPECT_EQ(dealt, expected);
  }
}

TEST(TrackedStrainValuesTest, AmountsOfOneStrainAreCombinedUnlessThatIsSwitchedOff) {
  const Sprite first, second;
  for (const auto& [combines, entries] : {std::pair(true, 2u), {false, 3u}}) {
    TrackedStrainValues tally;
    tally.CombineStatsByStrain = combines;
    // Zero and negative amounts leave no entry and do not lower the total: 5 + 3 + 1 = 9.
    for (const double value : {5.0, 3.0, 0.0, -1.0}) tally.AddStrainValue(&first, value);
    tally.AddStrainValue(&second, 1);
    EXPECT_EQ(tally.Stats.size(), entries);
    EXPECT_EQ(tally.TotalProduction(), 9);
  }
}

}  // namespace
