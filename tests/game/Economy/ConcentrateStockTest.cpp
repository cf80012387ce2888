/*
 * Checks two ways of drawing on a stock of several kinds: in turn from a wanted kind, or at random
 * for a sale, neither taking more than there is.
 */
#include <gtest/gtest.h>

#include "game/Economy/ConcentrateStock.h"

namespace Tovra {
namespace {

TEST(ConcentrateStockTest, ABottleDrawsOnItsOwnKindFirstAndThenOnTheOthersInTurn) {
  using Left = std::vector<std::pair<const std::string, double>>;
  // With 4 of A and 10 of B, taking 6 of A uses up A and draws 2 from B, leaving 8. An unknown
  // kind starts at A.
  const struct {
    const char* Key;
    double Amount;
    const char* LastKind;
    Left left;
  } cases[] = {
      {"B", 6, "B", {{"A", 4}, {"B", 4}}},
      {"A", 6, "B", {{"B", 8}}},
      {"Absent", 1, "A", {{"A", 3}, {"B", 10}}},
      {"B", 99, "A", {}},
  };

  for (const auto& [key, amount, lastKind, left] : cases) {
    ConcentrateStock::Amounts amounts{{"A", 4}, {"B", 10}};
    EXPECT_EQ(ConcentrateStock::TakeInTurn(amounts, amount, key), lastKind);
    EXPECT_EQ(Left(amounts.begin(), amounts.end()), left);
  }
}

TEST(ConcentrateStockTest, ASaleEmptiesKindsUntilItIsCoveredOrNothingIsLeft) {
  for (const auto& [sale, left] : {std::pair{8.0, 5.0}, {12.0, 1.0}, {99.0, 0.0}}) {
    ConcentrateStock::Amounts amounts{{"A", 3}, {"None", 0}, {"B", 10}};
    ConcentrateStock::TakeAtRandom(amounts, sale);
    // Chance decides the split, so only the sum is certain: 13 less 8 leaves 5. Emptied kinds must
    // stay listed for these lookups.
    EXPECT_EQ(*amounts.Find("A") + *amounts.Find("None") + *amounts.Find("B"), left);
    EXPECT_GE(std::min(*amounts.Find("A"), *amounts.Find("B")), 0);
  }
}

}  // namespace
}  // namespace Tovra
