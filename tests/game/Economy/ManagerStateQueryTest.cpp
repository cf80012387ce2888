/*
 * Checks which managers count as owned, as in play, and as ready for an upgrade. Tests set levels
 * or award cards directly on the fixture's managers and then ask the static queries, whose answers
 * also depend on which countries are open and where the player stands.
 */
#include "game/Economy/ManagerStateQuery.h"
#include "tests/support/CardsTest.h"

using namespace Tovra;
using namespace testing;

namespace {

using ManagerCollection = CardsTest;
using Query = ManagerStateQuery;

TEST_F(ManagerCollection, ManagersOfLockedCountriesAreOwnedButNotInPlay) {
  Manager("Grower").Level = 2;
  Manager("Bottler").Level = 3;
  Manager("Seller").Level = 0;
  Manager("Stranger").Level = 3;
  EXPECT_THAT(ValuesOf(Query::UnlockedManagers(), &ManagerState::Key), ElementsAre("Grower", "Bottler"));
  EXPECT_THAT(ValuesOf(Query::LockedNonEventManagers(), &ManagerState::Key), ElementsAre("Seller"));
  EXPECT_EQ(Query::TotalManagersUnlocked(), 3);
  // Grower has risen once and Bottler twice. Stranger's levels are left out here, although the
  // total of owned managers above includes Stranger.
  EXPECT_EQ(Query::TotalManagerLevelUps(), 3);
  EXPECT_EQ(Query::GetHighestLevelByRarity(RarityLevels::Common), 2);
  EXPECT_EQ(Query::GetHighestLevelByRarity(RarityLevels::Epic), 0);

  StartCardEvent();
  StandAt("eventA");
  Manager("Host").AwardCards(3, "test");
  // Standing in the event changes what is in play: the two managers from home disappear from this
  // list, but not from the one without event managers.
  EXPECT_THAT(Query::UnlockedManagers(), IsEmpty());
  EXPECT_THAT(Query::UnlockedNonEventManagers(), SizeIs(2));
  EXPECT_EQ(Query::CountEventManagersWithRequiredCards(), 1);
}

TEST_F(ManagerCollection, CardsMakeAnUpgradePendingAndTokinsMakeItAvailable) {
  Manager("Grower").AwardCards(9, "test");
  Manager("Seller").AwardCards(10, "test");
  Manager("Stranger").AwardCards(10, "test");
  // Ten cards are needed, so Grower with 9 is left out.
  EXPECT_EQ(Query::CountManagersWithRequiredCards(), 2);
  EXPECT_EQ(Query::ManagersWithRequiredCards()->Key, "Seller");
  EXPECT_EQ(Query::GetManagerUpgradeTokenCostByRarity(RarityLevels::Common), 30);
  EXPECT_FALSE(Query::CanAffordUpgrade());
  state->SetTokins(60);
  EXPECT_TRUE(Query::ManagersAvailableToUpgrade()->LevelUp());
  EXPECT_FALSE(Query::CanAffordUpgrade());
  EXPECT_EQ(Query::ManagersReadyToUpgradeByRarity(RarityLevels::Common), 1);
}

}  // namespace
