/*
 * Checks the order in which the album lists the unlocked strains, and which missing ones it shows
 * for the place where the player stands. The fixture unlocks three strains with a fixed order, and
 * the tests then change cards, levels, money or the direction of sorting and compare the keys as
 * one string.
 */
#include "game/Core/TutorialGates.h"
#include "game/Managers/Strains/StrainAlbum.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Root/SavedGuidance.h"
#include "tests/support/CardsTest.h"

using namespace Tovra;
using namespace testing;

namespace {

class StrainAlbumTest : public CardsTest {
 protected:
  StrainAlbumTest() {
    int order = 0;
    for (const char* key : {"Plain", "Rich", "Mild"}) {
      // Without an order of their own, 1 to 3, strains could tie and the expected strings would
      // not be fixed.
      Lookups::FindStrain(key)->Order = ++order;
      Strain(key).Level = 1;
    }
  }

  static std::string Keys(const StrainAlbum::Strains& strains) {
    std::string keys;
    for (const auto& strain : strains) keys += strain->Key + ' ';
    return keys;
  }
};

TEST_F(StrainAlbumTest, TheReadyComeFirstAndOfThemThosePaidForThenRarityThenProfit) {
  StrainAlbum::ToggleOrder();
  EXPECT_EQ(Keys(StrainAlbum::Unlocked()), "Rich Plain Mild ");
  Strain("Mild").AwardCards(10, "test");
  EXPECT_EQ(Keys(StrainAlbum::Unlocked()), "Mild Rich Plain ");
  state->SetTokins(30);
  // "Rich" now has its cards too, but 30 Tokins do not pay for its next level, so "Mild" stays in
  // front.
  Strain("Rich").Level = 2;
  Strain("Rich").AwardCards(20, "test");
  EXPECT_EQ(Keys(StrainAlbum::Unlocked()), "Mild Rich Plain ") << "the richer one costs more than there is";
}

TEST_F(StrainAlbumTest, ATurnedOrderIsKeptAndTwoTurnsRestoreIt) {
  const TutorialGates::FirstLesson lesson;
  state->Guidance->HasCompletedTutorial = false;
  StrainAlbum::ToggleOrder();
  EXPECT_TRUE(StrainAlbum::IsHighToLow());
  state->Guidance->HasCompletedTutorial = true;
  // The turn made during the tutorial must have counted: this second one leads back to the low
  // end, so "Mild" comes first.
  StrainAlbum::ToggleOrder();
  EXPECT_EQ(Keys(StrainAlbum::Unlocked()), "Mild Plain Rich ");
  StrainAlbum::ToggleOrder();
  EXPECT_EQ(Keys(StrainAlbum::Unlocked()), "Rich Plain Mild ");
}

TEST_F(StrainAlbumTest, WhatIsMissingStandsAtItsLocationAndInACardEventThatsTheEvents) {
  Lookups::FindStrain("Mild")->LocationId = "1";
  Strain("Mild").Level = 0;
  StartCardEvent();
  state->FindOrCreateStrainState("Guest", "eventA");
  StandAt("eventA");
  const auto sections = StrainAlbum::Sections();
  ASSERT_EQ(sections.size(), 1u);
  // "Mild" is missing as well, but it belongs to town 1 and must not show up here.
  EXPECT_EQ(Keys(sections.front().Missing), "Guest ");
}

}  // namespace
