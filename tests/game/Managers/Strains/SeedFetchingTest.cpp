#include "game/Managers/Strains/SeedFetching.h"
#include "game/Setting/PlotSetting.h"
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

TEST_F(SeedFetchingTest, ATableChangesPlacesWithTheWeakestNeighbourThatMayGrowSomethingElse) {
  Plant(*first, 1, "Rich", 1);
  Plant(*first, 2, "Plain", 1);
  Plant(*first, 3, "Plain", 1);
  const Engine::Ptr<PlotState> table = first->FindPlot(1);
  EXPECT_FALSE(SeedFetching::OfferFor(table, Strain("Rich"))) << "it grows there";
  EXPECT_EQ(SeedFetching::OfferFor(table, Strain("Plain")).Table->Index, 2);

  // A golden table keeps its strain.
  first->FindPlot(2)->plotSetting()->RequiredStrainKey = "Plain";
  SeedFetching::Accept(SeedFetching::OfferFor(table, Strain("Plain")));
  EXPECT_EQ(table->StrainKey, "Plain");
  EXPECT_EQ(first->FindPlot(2)->StrainKey, "Plain");
  EXPECT_EQ(first->FindPlot(3)->StrainKey, "Rich");

  // An empty table leaves another strain behind, which needs a seed.
  table->SetStrainKey({});
  Plant(*second, 1, "Plain", 1);
  EXPECT_FALSE(SeedFetching::OfferFor(table, Strain("Rich")));
  second->FindPlot(1)->SetStrainKey({});
  EXPECT_EQ(SeedFetching::OfferFor(table, Strain("Rich")).Substitute->Key, "Plain");
}

}  // namespace
}  // namespace Tovra
