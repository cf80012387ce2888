/*
 * Opens the detail popups of countries and towns by their key, taps the button that is named
 * Unlock in both, and checks the money, the journey or the popup that follows. After a purchase
 * Arrive comes before the checks, because the player's current town is that of the finished
 * journey.
 */
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Screens.h"
#include "tests/support/TownsTest.h"

namespace Tovra {
namespace {

class PlaceScreensTest : public TownsTest {
 protected:
  // The named part must have a Label, since the result of the search is used at once.
  static std::string Text(std::string_view name) { return Engine::FindOn<Engine::Label>(Part(name))->Text(); }
};

TEST_F(PlaceScreensTest, EveryCountryPresentsItselfAndIsPaidForOnce) {
  for (const auto& country : GameSettingsManager::Settings().Countries) {
    if (country->Id == "Tutorial") continue;
    Screens::Show("PopupCountryDetails", {.Key = country->Id});
    Run(0.1);
    EXPECT_THAT(Text("Description"), testing::HasSubstr("- 5 new Towns"));
    // The leading space keeps numbers such as 10 from matching.
    EXPECT_THAT(Text("Description"), testing::Not(testing::HasSubstr(" 0 new"))) << country->Id;
    for (const char* part : {"StrainPots", "Landmark", "CountryFlag"})
      EXPECT_TRUE(Part(part).IsActiveInTree()) << part << " of " << country->Id;
    Screens::HideAll();
  }

  const double price = GameSettingsManager::FindCountry("2")->UnlockCost();
  SetCash("1", price * 0.99);
  Screens::Show("PopupCountryDetails", {.Key = "2"});
  Run();
  Tap("Unlock");
  EXPECT_FALSE(State().FindCountryState("2")->IsUnlocked);
  SetCash("1", price * 2.5);
  Run(0.1);
  // Nothing runs between the two taps, and one price is paid: 2.5 - 1 = 1.5 prices remain. A
  // second payment would leave 0.5.
  finger.Tap(Part("Unlock"));
  finger.Tap({300, -200});
  Arrive();
  EXPECT_EQ(State().CurrentLocationId, "6");
  EXPECT_DOUBLE_EQ(Cash("1"), price * 1.5);
}

// The country's cash goes first and the town adds the rest: 0.75 + 0.5 = 1.25 prices, so 0.25 stay
// in town 2. Dividing by the price makes the tolerance relative.
TEST_F(PlaceScreensTest, WhatWaitsInATownPaysTheRestOfACountrysPrice) {
  const double price = GameSettingsManager::FindCountry("2")->UnlockCost();
  Town("2").UncollectedCash = price * 0.5;
  SetCash("1", price * 0.75);
  Screens::Show("PopupCountryDetails", {.Key = "2"});
  Run();
  finger.Tap(Part("Unlock"));
  EXPECT_TRUE(State().FindCountryState("2")->IsUnlocked);
  EXPECT_NEAR(Town("2").UncollectedCash / price, 0.25, 1e-9);
}

TEST_F(PlaceScreensTest, ATownIsUnlockedFromItsDetailsAndAnOpenOneLeadsToItsRenovation) {
  const double price = GameSettingsManager::FindLocation("3")->UnlockCost();
  SetCash("1", price * 2.5);
  Screens::Show("PopupMapDetails", {.Key = "3", .Number = 1});
  Run();
  EXPECT_EQ(Text("ActionLabels"), "Unlock");
  finger.Tap(Part("Unlock"));
  Arrive();
  EXPECT_EQ(State().CurrentLocationId, "3");
  EXPECT_DOUBLE_EQ(Cash("1"), price * 1.5);

  Screens::Show("PopupMapDetails", {.Key = "3", .Number = 1});
  Run();
  // The part is still named Unlock; its label and its effect depend on the state of the town.
  EXPECT_EQ(Text("ActionLabels"), "Renovate");
  Tap("Unlock");
  EXPECT_TRUE(Screens::IsVisible("PopupPrestige"));
  EXPECT_FALSE(Screens::IsVisible("PopupMapDetails"));
}

TEST_F(PlaceScreensTest, ADarkTownLeadsToItsPowerStation) {
  Screens::Show("PopupMapDetails", {.Key = "31"});
  Run();
  EXPECT_EQ(Text("ActionLabels"), "Power station");
  Tap("Unlock");
  EXPECT_TRUE(Screens::IsVisible("PowerStationPopup"));
}

}  // namespace
}  // namespace Tovra
