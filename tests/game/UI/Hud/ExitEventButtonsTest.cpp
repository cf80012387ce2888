/*
 * Checks where the two buttons that leave an event take the player. The fixture builds both from a
 * small layout beside an object named Map, and the tests change which towns are open.
 * Trigger_LocationChanged makes the first button choose again between Map and Home, and Press then
 * clicks a button and reads the current location.
 */
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/UI/Hud/Events/ExitEventButtons.h"
#include "tests/support/SmallWorldTest.h"

namespace Tovra {
namespace {

using namespace Engine;

struct ExitEventButtonsTest : SmallWorldTest {
  ExitEventButtonsTest() {
    Layouts::Current().Define("Exits", R"(<Object>
        <Object id="Map" name="Map"/>
        <ButtonExitEvent MapButton="#Map"><Object name="Home" bind="ButtonRoot"/></ButtonExitEvent>
        <ButtonExitEventLastLocation/>
      </Object>)");
    Layouts::Instantiate("Exits", World::Current().Root());
  }

  static Ref<SceneObject> Shown(std::string_view name) { return FindNamed(World::Current().Root(), name); }
  // Where he is some seconds later.
  template <class T>
  std::string Press() {
    FindBelow<T>(World::Current().Root())->OnExitEventClicked();
    RunFrames(120);
    return state->CurrentLocationId;
  }
};

TEST_F(ExitEventButtonsTest, WhoeverHasOneTownGoesHomeAndAllOthersChooseOnTheMap) {
  RunFrames(2);
  EXPECT_TRUE(Shown("Map") && !Shown("Home"));
  EnterEvent("Card");
  GameEvents::Trigger_LocationChanged();
  RunFrames(2);
  EXPECT_TRUE(Shown("Home") && !Shown("Map"));

  Open("2");
  GameEvents::Trigger_LocationChanged();
  RunFrames(2);
  EXPECT_TRUE(Shown("Map") && !Shown("Home"));
  EXPECT_EQ(Press<ButtonExitEvent>(), "eventA");
  EXPECT_EQ(screens.Opened.back(), "SingleCountryMapPopup ");

  // The same button that opened the map a moment ago now leads straight to the one town left.
  Location("2").IsUnlocked = false;
  EXPECT_EQ(Press<ButtonExitEvent>(), "1");
}

TEST_F(ExitEventButtonsTest, TheWayBackLeadsToWhereHeCameFrom) {
  Open("2");
  EnterEvent("Card");
  // Town 2 is not the first town, so that a mere way home would fail here.
  state->Business->PreviousLocationId = "2";
  EXPECT_EQ(Press<ButtonExitEventLastLocation>(), "2");
}

}  // namespace
}  // namespace Tovra
