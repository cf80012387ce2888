/*
 * Charges the generators of a power station through its popup and compares the cubes that the
 * popup has counted, the manager's total and the texts on the screen. The popup counts cubes as
 * they arrive, some frames after the click, while the state keeps what was paid even if the popup
 * closes before that. Frames are therefore run between a charge and the check of what is shown.
 */
#include "bench/samples/Allocations.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Core/Events/PowerStationEvents.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Popup/PowerStation/PowerStationGeneratorWidget.h"
#include "game/UI/Popup/PowerStation/PowerStationMilestoneWidget.h"
#include "game/UI/Popup/PowerStation/PowerStationPopup.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using namespace Engine;

// The station of Mars, whose first battery takes 3 cubes and whose second takes 6 more. All older countries
// but the last are rich.
class PowerStationScreensTest : public EconomyTest {
 protected:
  PowerStationScreensTest() {
    Layouts::Current().Define("PowerScreens", R"(<PopupController><with><ScreenCanvas/></with>
      <Use file="Screens/PowerStationPopup"/><Use file="Screens/PowerStationMilestonesPopup"/></PopupController>)");
    screens = Layouts::Instantiate("PowerScreens", World::Current().Root());
    SetNow(1'600'000'000);
    StandAt("31");
    // Country 6 gets no such sum, so its generator cannot be charged at the end of the first test.
    for (const char* country : {"1", "2", "3", "4", "5"})
      state->FindOrCreateCountryState(country)->SetCash(1e60);
    GameEvents::OnPowerStationNewBatteryAnimationEnd.Subscribe(listener,
                                                               [this](const std::string&) { batteries++; });
    Open();
  }

  void Open() {
    Screens::Show("PowerStationPopup", {.Key = "7"});
    RunFrames(2);
  }
  // Twice, as an eager finger might.
  void Charge(std::string_view generator) {
    for (const auto& widget : FindAllBelow<PowerStationGeneratorWidget>(*screens)) {
      if (widget->Id() != generator) continue;
      // One cube comes of the two clicks: charging generators 1 and 2 shows 2 cubes, not 4.
      widget->OnUpgradeButtonClicked();
      widget->OnUpgradeButtonClicked();
    }
  }
  void ExpectShown(int level, int cubes) const {
    EXPECT_EQ(PowerStationPopup::Instance()->PowerStationLevel(), level);
    EXPECT_EQ(PowerStationPopup::Instance()->PowerStationCubes(), cubes);
  }
  // Inactive labels are found as well and must not count, or hidden texts would pass for shown
  // ones.
  bool Says(std::string_view text) const {
    return std::ranges::any_of(FindAllBelow<Label>(*screens), [text](const Ref<Label>& label) {
      return label->Object().IsActiveInTree() && label->Text().find(text) != std::string::npos;
    });
  }

  Ref<SceneObject> screens;
  Lifetime listener;
  int batteries = 0;
};

TEST_F(PowerStationScreensTest, CubesCountAsTheyArriveAndFormABatteryThatIsTold) {
  EXPECT_TRUE(Says("Power for Rover's Rest"));
  // The opening has to come to rest first; after that sixty idle frames may not allocate.
  RunFrames(90);
  EXPECT_EQ(AllocationsDuring([this] { RunFrames(60); }), 0);
  Charge("1");
  Charge("2");
  RunFrames();
  ExpectShown(0, 0);
  RunFrames(80);
  ExpectShown(0, 2);
  EXPECT_TRUE(Says("1 cube to go"));

  // It comes while the others are at rest, and the fourth while they form the battery.
  Charge("3");
  RunFrames(80);
  // Three cubes fill the first battery and the count starts over. The fourth leaves 6 - 1 = 5 to
  // go for the second, while the manager's total goes on to 4.
  ExpectShown(1, 0);
  EXPECT_TRUE(Says("New battery!"));
  Charge("4");
  RunFrames(80);
  ExpectShown(1, 1);
  // The battery is still forming; the event comes at the end of its animation.
  EXPECT_EQ(batteries, 0);
  RunFrames(600);
  EXPECT_EQ(batteries, 1);
  EXPECT_TRUE(Says("Power for Mount Siesta"));
  EXPECT_TRUE(Says("5 cubes to go"));

  EXPECT_EQ(PowerStationManager::GetGeneratorCubes("7"), 4);
  Charge("6");
  EXPECT_EQ(PowerStationManager::GetGeneratorCubes("7"), 4);
}

TEST_F(PowerStationScreensTest, ClosingInMidFlightLosesNothing) {
  for (const char* generator : {"1", "2", "3"}) Charge(generator);
  RunFrames(10);
  Screens::Hide("PowerStationPopup");
  RunFrames(600);
  // Closing has cut the animation off, so its end was not told. Reopening shows the battery from
  // the state.
  EXPECT_EQ(batteries, 0);
  Open();
  ExpectShown(1, 0);

  Charge("4");
  Screens::Hide("PowerStationPopup");
  Open();
  ExpectShown(1, 1);
}

TEST_F(PowerStationScreensTest, NewsCallToTheListUntilThatHasBeenSeen) {
  for (const char* generator : {"1", "2", "3"}) Charge(generator);
  RunFrames(2);
  EXPECT_TRUE(Says("NEW"));
  Screens::Show("PowerStationMilestonesPopup", {.Key = "7"});
  RunFrames(2);
  const auto rows = FindAllBelow<PowerStationMilestoneWidgetListController>(*screens);
  // The finished battery remains the active row while the list is open. Once the list has been
  // closed it counts as seen, and row 1 is next.
  EXPECT_EQ(rows.front()->FindActive(), 0);
  Screens::Hide("PowerStationMilestonesPopup");
  RunFrames(2);
  EXPECT_FALSE(Says("NEW"));
  EXPECT_EQ(rows.front()->FindActive(), 1);
}

}  // namespace
}  // namespace Tovra
