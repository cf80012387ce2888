/*
 * Checks how the manager album groups managers by country and orders them within each group, by
 * turning its sections into one line of text and comparing that.
 */
#include "game/Managers/Cards/ManagerAlbum.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/ManagerSetting.h"
#include "game/State/Locations/CountryState.h"
#include "tests/support/CardsTest.h"

using namespace Tovra;
using namespace testing;

namespace {

using ManagerAlbumTest = CardsTest;

std::string Album() {
  std::string text;
  for (const auto& section : ManagerAlbum::Sections()) {
    text += section.CountryId + ':';
    for (const auto& manager : section.Managers) text += ' ' + manager->Key;
    text += "; ";
  }
  return text;
}

TEST_F(ManagerAlbumTest, EachCountryHasItsUpgradableFirstThenItsUnlockedThenTheLocked) {
  Tunables().IsCanadaUnlockable = true;
  state->FindOrCreateCountryState("2");
  const auto abroad = Engine::MakePtr<CountrySetting>();
  abroad->Id = "2";
  GameConfigData::CurrentData()->Settings.Countries.push_back(abroad);
  // Found ahead of his country.
  Manager("Stranger").Level = 1;
  Manager("Seller").Level = 1;
  Manager("Bottler").Level = 1;
  Manager("Bottler").AwardCards(10, "test");
  // Bottler has the cards to upgrade, Seller only a level, Grower neither.
  EXPECT_EQ(Album(), "1: Bottler Seller Grower; 2: Stranger; ");
  // Level 1 is not enough for Stranger, as his country's state is created above but not unlocked.
  EXPECT_FALSE(ManagerAlbum::IsUnlocked(*Lookups::FindManager("Stranger")));

  Manager("Grower").Level = 1;
  Manager("Grower").AwardCards(10, "test");
  EXPECT_EQ(Album(), "1: Grower Bottler Seller; 2: Stranger; ");
  // The toggle swaps the two upgradable managers, while Seller, who cannot be upgraded, stays
  // behind them.
  ManagerAlbum::ToggleOrder();
  EXPECT_EQ(Album(), "1: Bottler Grower Seller; 2: Stranger; ");
}

TEST_F(ManagerAlbumTest, ACardEventShowsItsOwnManagersAlone) {
  StartCardEvent();
  StandAt("eventA");
  EXPECT_EQ(Album(), "eventA: Host; ");
}

}  // namespace
