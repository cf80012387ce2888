#include "game/Managers/Strains/SeedFetching.h"
#include "tests/support/CardsTest.h"

namespace Tovra {
namespace {

using SeedFetchingTest = CardsTest;

TEST_F(SeedFetchingTest, ASeedComesFromAnotherTownWhereACommonStrainTakesItsPlace) {
  Plant(*second, 1, "Rich", 1);
  const SeedFetching::Offer offer = SeedFetching::OfferOf(Strain("Rich"));
  ASSERT_TRUE(offer);
  SeedFetching::Accept(offer);
  EXPECT_EQ(second->FindPlot(1)->StrainKey, "Plain");
  EXPECT_EQ(Strain("Rich").CurrentSeedsAvailable(), 1);
  EXPECT_FALSE(SeedFetching::OfferOf(Strain("Rich")));

  Plant(*first, 1, "Rich", 1);
  EXPECT_FALSE(SeedFetching::OfferOf(Strain("Rich"))) << "it grows here";
  Plant(*first, 1, "Plain", 1);
  Plant(*second, 2, "Rich", 1);
  EXPECT_FALSE(SeedFetching::OfferOf(Strain("Rich"))) << "no seed is left for its table";
}

}  // namespace
}  // namespace Tovra
