/*
 * Puts the strain queries to a small collection: seeds left, upgrades that are ready, production,
 * the next table to buy and the deck of a card event. The tests change levels, cards, tokins and
 * plants in the shared state and read the answers straight after, so each expected value builds on
 * the steps before it.
 */
#include "game/Setting/PlotSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Strain/StrainStateQuery.h"
#include "tests/support/CardsTest.h"

using namespace Tovra;
using namespace testing;

namespace {

using StrainCollection = CardsTest;
using Query = StrainStateQuery;

std::vector<std::string> KeysOf(const Query::Strains& strains) {
  return ValuesOf(strains, &StrainState::Key);
}

TEST_F(StrainCollection, SeedsAreCountedOverTheUnlockedStrains) {
  EXPECT_EQ(Query::SeedsAvailableByRarity(RarityLevels::Common), "2/2");
  Strain("Mild").Level = 2;
  Plant(*first, 1, "Plain", 1);
  Plant(*second, 1, "Rich", 1);
  // The common strains have 6 seeds and Plain has used one. Rich has the seventh of all seeds,
  // already planted, so it is missing from the strains with seeds below.
  EXPECT_EQ(Query::SeedsAvailableByRarity(RarityLevels::Common), "5/6");
  EXPECT_EQ(Query::MaxSeedsAvailable(), 7);
  EXPECT_EQ(Query::UnplantedStrainsCount(), 1);
  EXPECT_THAT(KeysOf(Query::UnlockedStrainsWithSeeds()), ElementsAre("Plain", "Mild"));
}

TEST_F(StrainCollection, PendingUpgradesNeedTheTokinsThatThePlayerLacks) {
  Strain("Plain").Level = 2;
  Strain("Plain").AwardCards(20, "test");
  Strain("Rich").AwardCards(10, "test");
  Strain("Mild").AwardCards(9, "test");
  state->SetTokins(35);
  EXPECT_EQ(Query::CountStrainsWithRequiredCards(), 2);
  // Plain and Rich both have their cards, but 35 tokins pay only for Rich.
  EXPECT_EQ(Query::GetEligibleSeedsUpgradeCount(), 1);
  EXPECT_EQ(Query::StrainsWithRequiredCards()->Key, "Plain");
  EXPECT_EQ(Query::StrainAvailableToUpgrade()->Key, "Rich");
  // Both upgrades together cost 80, so 45 are missing. With 100 in hand the answer stops at 0
  // instead of turning negative.
  EXPECT_EQ(Query::CountTokinsNeededToUpgradeAll(), 45);
  state->SetTokins(100);
  EXPECT_EQ(Query::CountTokinsNeededToUpgradeAll(), 0);
}

TEST_F(StrainCollection, TheRatioOfStrongestToWeakestDividesByAtLeastOne) {
  EXPECT_DOUBLE_EQ(Query::LowestStrainPPS(), Strain("Plain").BaseProductionPPS());
  Strain("Mild").Level = 1;
  // The weakest strain makes no more than 1 a second, so the divisor is held at 1 and the
  // strongest rate comes back unchanged.
  EXPECT_DOUBLE_EQ(Query::HighestStrainToLowestPPSRatio(), Strain("Rich").BaseProductionPPS());
  state->AllStrains.Clear();
  EXPECT_EQ(Query::HighestStrainToLowestPPSRatio(), 0);
}

TEST_F(StrainCollection, AStrainsProfitOnATableGoesByItsLevelOnceItIsPlanted) {
  const PlotSetting& table = *Lookups::FindPlot("l1p2");
  EXPECT_EQ(Query::StrainProfitPerSecondAtPlot("Rich", table), 6);
  Plant(*first, 2, "Plain", 5);
  // The level is taken from the table, though Plain stands there and not Rich: 5 times 6 is 30.
  EXPECT_EQ(Query::StrainProfitPerSecondAtPlot("Rich", table), 30);
}

TEST_F(StrainCollection, TheTableToBuyIsTheFirstEmptyAffordableOneWhileASeedIsLeft) {
  Plant(*first, 1, "Plain", 1);
  Lookups::FindPlot("l1p2")->UnlockCost = 50;
  EXPECT_EQ(Query::FirstPlotPlayerCanAfford()->Index, 3);
  first->AddCash(50);
  EXPECT_EQ(Query::FirstPlotPlayerCanAfford()->Index, 2);
  Plant(*second, 1, "Plain", 1);
  Plant(*second, 2, "Rich", 1);
  // Plain's two seeds and Rich's only one are now planted, so no table is offered whatever the
  // cash.
  EXPECT_FALSE(Query::FirstPlotPlayerCanAfford());
}

TEST_F(StrainCollection, InACardEventTheDeckIsTheEvents) {
  StartCardEvent();
  StandAt("eventA");
  Strain("Guest").AwardCards(3, "test");
  EXPECT_THAT(ValuesOf(Query::LocationEligibleStrainSettings(), &StrainSetting::Key), ElementsAre("Guest"));
  EXPECT_THAT(KeysOf(Query::UnlockedStrains()), ElementsAre("Guest"));
  EXPECT_THAT(KeysOf(Query::UnlockedEventStrains()), ElementsAre("Guest"));
  // Asking for a location by its id still gives the home strains during the event.
  EXPECT_THAT(KeysOf(Query::StrainStatesByLocation("1")), ElementsAre("Plain", "Rich"));
  EXPECT_EQ(Query::CountEventStrainsWithRequiredCards(), 1);
}

}  // namespace
