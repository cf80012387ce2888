/*
 * Checks how a seed that is planted elsewhere is offered to a table, and what grows on both tables
 * once the offer is accepted. The tests plant strains in the towns first and second, ask for an
 * offer, accept it where there is one and read the tables back. An offer that cannot be made
 * converts to false, so refusals are tested the same way. The last test repeats the exchange at an
 * event, whose dealt seeds are counted apart from those of home.
 */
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
  // Accepting plants nothing: the seed is merely free again. With one free there is nothing to
  // fetch, so the next offer is empty.
  EXPECT_EQ(Strain("Rich").CurrentSeedsAvailable(), 1);
  EXPECT_FALSE(SeedFetching::OfferOf(Strain("Rich")));

  Plant(*first, 1, "Rich", 1);
  EXPECT_FALSE(SeedFetching::OfferOf(Strain("Rich"))) << "it grows here";
  Plant(*first, 1, "Plain", 1);
  Plant(*second, 2, "Rich", 1);
  // Both seeds of "Plain" are planted by now, one in each town, so nothing could replace "Rich" on
  // its table.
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
  // Table 2 would be the choice again, but now it must keep "Plain", so table 3 takes the "Rich"
  // of table 1.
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

TEST_F(SeedFetchingTest, TheSeedsThatAnEventHasDealtChangePlacesOnItsTables) {
  EventState& event = StartEvent(
      "AssignedStrains",
      R"("eventAssignedStrains": [{"sk": "Rich", "sc": 1, "sl": 1}, {"sk": "Plain", "sc": 2, "sl": 1}],
      "plots": [{"pn": 1, "ip": 10}, {"pn": 2, "ip": 20}, {"pn": 3, "ip": 30}], "plotGroups": [{"pi": 1, "pc": 3}])");
  event.AssignStrains("eventA", event.eventSetting()->BalanceSettings()->EventAssignedStrains);
  // Those of home stay there.
  Plant(*second, 1, "Rich", 1);
  GrowLocationState& tent = StandAt("eventA");
  tent.CreateBuiltPlotGroups();
  Plant(tent, 1, "Rich", 1);
  Plant(tent, 2, "Plain", 1);

  SeedFetching::Accept(SeedFetching::OfferFor(tent.FindPlot(2), Strain("Rich")));
  EXPECT_EQ(tent.FindPlot(1)->StrainKey + tent.FindPlot(2)->StrainKey, "PlainRich");
  SeedFetching::Accept(SeedFetching::OfferFor(tent.FindOrCreatePlot(3), Strain("Rich")));
  // Table 3 is empty and has nothing to give back, so the second "Plain" seed fills table 2 and
  // the "Rich" one becomes free.
  EXPECT_EQ(tent.FindPlot(1)->StrainKey + tent.FindPlot(2)->StrainKey, "PlainPlain");
  EXPECT_EQ(Strain("Rich").CurrentSeedsAvailable(), 1);
  EXPECT_EQ(second->FindPlot(1)->StrainKey, "Rich");
}

}  // namespace
}  // namespace Tovra
