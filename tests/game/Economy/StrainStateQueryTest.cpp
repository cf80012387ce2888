/*
 * Sets up small collections of strains, tables, cards and tokins, then asks the static queries for
 * counts, rates and the next purchase. The queries take no state as an argument, so a test first
 * changes the shared game state through the fixture and then reads the answer. Expected values
 * depend on the changes made earlier in the same test.
 */
#include "game/Economy/StrainStateQuery.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/CardsTest.h"

using namespace Tovra;
using namespace testing;

namespace {

using StrainCollection = CardsTest;
using Strains = StrainStateQuery;

std::vector<std::string> KeysOf(const StrainStateQuery::Strains& strains) {
  return ValuesOf(strains, &StrainState::Key);
}

TEST_F(StrainCollection, SeedsAreCountedOverTheUnlockedStrains) {
  EXPECT_EQ(Strains::SeedsAvailableByRarity(RarityLevels::Common), "2/2");
  Strain("Mild").Level = 2;
  // Each planted table uses up one seed. Plain takes one of the 6 common seeds, leaving 5, and
  // Rich uses its single seed, the seventh, which is not common. Rich therefore drops out of the
  // list of strains with seeds.
  Plant(*first, 1, "Plain", 1);
  Plant(*second, 1, "Rich", 1);
  EXPECT_EQ(Strains::SeedsAvailableByRarity(RarityLevels::Common), "5/6");
  EXPECT_EQ(Strains::MaxSeedsAvailable(), 7);
  EXPECT_EQ(Strains::UnplantedStrainsCount(), 1);
  EXPECT_THAT(KeysOf(Strains::UnlockedStrainsWithSeeds()), ElementsAre("Plain", "Mild"));
}

TEST_F(StrainCollection, PendingUpgradesNeedTheTokinsThatThePlayerLacks) {
  Strain("Plain").Level = 2;
  Strain("Plain").AwardCards(20, "test");
  Strain("Rich").AwardCards(10, "test");
  Strain("Mild").AwardCards(9, "test");
  state->SetTokins(35);
  EXPECT_EQ(Strains::CountStrainsWithRequiredCards(), 2);
  EXPECT_EQ(Strains::GetEligibleSeedsUpgradeCount(), 1);
  EXPECT_EQ(StrainStateQuery::StrainsWithRequiredCards()->Key, "Plain");
  EXPECT_EQ(Strains::StrainAvailableToUpgrade()->Key, "Rich");
  // The two upgrades with enough cards cost 80 together, so 35 tokins leave 45 to find. With 100
  // the difference would be negative, and the answer stops at 0.
  EXPECT_EQ(Strains::CountTokinsNeededToUpgradeAll(), 45);
  state->SetTokins(100);
  EXPECT_EQ(Strains::CountTokinsNeededToUpgradeAll(), 0);
}

TEST_F(StrainCollection, TheRatioOfStrongestToWeakestDividesByAtLeastOne) {
  EXPECT_DOUBLE_EQ(Strains::LowestStrainPPS(), Strain("Plain").BaseProductionPPS());
  Strain("Mild").Level = 1;
  // The expected ratio is Rich's own rate, so the divisor here is 1. An empty collection gives 0
  // instead of dividing.
  EXPECT_DOUBLE_EQ(Strains::HighestStrainToLowestPPSRatio(), Strain("Rich").BaseProductionPPS());
  state->Business->AllStrains.Clear();
  EXPECT_EQ(Strains::HighestStrainToLowestPPSRatio(), 0);
}

TEST_F(StrainCollection, AStrainsProfitOnATableGoesByItsLevelOnceItIsPlanted) {
  const PlotSetting& table = *Lookups::FindPlot("l1p2");
  EXPECT_EQ(Strains::StrainProfitPerSecondAtPlot("Rich", table), 6);
  Plant(*first, 2, "Plain", 5);
  // An empty table counts as level 1 and gives 6. Plain at level 5 makes the same question about
  // Rich give 6 * 5 = 30.
  EXPECT_EQ(Strains::StrainProfitPerSecondAtPlot("Rich", table), 30);
}

TEST_F(StrainCollection, TheTableToBuyIsTheFirstEmptyAffordableOneWhileASeedIsLeft) {
  Plant(*first, 1, "Plain", 1);
  Lookups::FindPlot("l1p2")->SetUnlockCost(50);
  EXPECT_EQ(Strains::FirstPlotPlayerCanAfford()->Index, 3);
  first->AddCash(50);
  EXPECT_EQ(Strains::FirstPlotPlayerCanAfford()->Index, 2);
  // Seeds are shared between locations. These two plantings in the second location use the last
  // ones, so nothing is offered in the first despite its cash.
  Plant(*second, 1, "Plain", 1);
  Plant(*second, 2, "Rich", 1);
  EXPECT_FALSE(Strains::FirstPlotPlayerCanAfford());
}

TEST_F(StrainCollection, InACardEventTheDeckIsTheEvents) {
  StartCardEvent();
  StandAt("eventA");
  Strain("Guest").AwardCards(3, "test");
  EXPECT_THAT(ValuesOf(Strains::LocationEligibleStrainSettings(), &StrainSetting::Key), ElementsAre("Guest"));
  EXPECT_THAT(KeysOf(Strains::UnlockedStrains()), ElementsAre("Guest"));
  EXPECT_THAT(KeysOf(Strains::UnlockedEventStrains()), ElementsAre("Guest"));
  EXPECT_THAT(KeysOf(Strains::StrainStatesByLocation("1")), ElementsAre("Plain", "Rich"));
  EXPECT_EQ(Strains::CountEventStrainsWithRequiredCards(), 1);
}

}  // namespace
