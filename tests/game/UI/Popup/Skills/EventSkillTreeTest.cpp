/*
 * Drives an event's skill screens by their buttons and checks that research, purchase and reset
 * touch the event's own points while those of the business stay put. The fixture starts an event
 * with one skill, builds the screens below a popup controller and stands the player at the event.
 * A test then fills both purses with different amounts, opens the details from a node on the board
 * and clicks on, reading both purses back.
 */
#include "engine/Interface/Button.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Skills/PopupSkillTree.h"
#include "game/UI/Popup/Skills/SkillTreeBoard.h"
#include "game/UI/Popup/Skills/SkillTreeNode.h"
#include "tests/support/CardsTest.h"

namespace Tovra {
namespace {

using namespace Engine;

struct EventSkillTreeTest : CardsTest {
  EventSkillTreeTest() {
    state->Account->Options = MakePtr<OptionsState>();
    Layouts::Instantiate("Hud/Hud", World::Current().Root());
    SceneObject& controller = World::Current().Root().AddChild("Screens");
    controller.Add<PopupController>();
    for (const char* name : {"PopupEventSkillTree", "PopupSkillDetails"})
      Layouts::Instantiate(std::string("Screens/") + name, controller);
    StandAt("eventA");
    GameEvents::Trigger_LocationChanged();
  }

  // Of the skill "Guest", whose first level costs 4 points.
  void OpenDetails() {
    Screens::Show("PopupEventSkillTree");
    RunFrames(3);
    PopupEventSkillTree::Instance()->Lab->Board->FindNodeBySkillId("Guest")->OnClicked();
    RunFrames(3);
  }

  void Click(std::string_view screen, std::string_view name) {
    FindBelow<Button>(*FindNamed(*FindNamed(World::Current().Root(), screen), name))->Click();
    RunFrames(3);
  }

  // A default member initialiser runs before the constructor body, so the event has been started
  // by the time the body builds the screens and stands the player there.
  EventState& event = StartEvent("SkillTree", R"("eventSkills": [
      {"Key": "Guest", "Row": 3, "Col": 1, "SkillType": "Profit", "SkillTarget": "All", "Icon": "Skill-Profit-1"}],
      "eventSkillLevels": [{"Key": "Guest", "Level": 1, "BoostValue": 2, "SkillPointCost": 4}])");
};

TEST_F(EventSkillTreeTest, AnEventsSkillsCostItsOwnPointsAndAResetReturnsThem) {
  event.SkillPoints = 5;
  state->Business->SkillPoints = 7;

  OpenDetails();
  Click("PopupSkillDetails", "Research");
  EXPECT_EQ(SkillTreeManager::FindEventOrMainSkillState("Guest")->Level, 1);
  // 5 - 4 = 1. The reset below has to bring the 4 back to this purse and leave the other at 7.
  EXPECT_EQ(event.SkillPoints, 1);

  Click("PopupEventSkillTree", "Reset");
  Click("PopupEventSkillTree", "Yes");
  EXPECT_EQ(event.SkillPoints, 5);
  EXPECT_EQ(state->Business->SkillPoints, 7);
}

TEST_F(EventSkillTreeTest, PointsThatAreBoughtAtAnEventGoToItsOwnTree) {
  event.SkillPoints = 1;
  state->Business->SkillPoints = 7;
  state->AddGems(200, false, "test");

  OpenDetails();
  // With 1 point against a cost of 4 this research cannot go through; it leads to the offer that
  // Buy accepts.
  Click("PopupSkillDetails", "Research");
  Click("PopupSkillDetails", "Buy");
  // The purse goes from 1 to 4, so just the 3 missing points are bought, and the second research
  // then empties it.
  EXPECT_EQ(event.SkillPoints, 4);
  EXPECT_EQ(state->Business->SkillPoints, 7);
  EXPECT_EQ(state->Gems(), 80);
  Click("PopupSkillDetails", "Research");
  EXPECT_EQ(SkillTreeManager::FindEventOrMainSkillState("Guest")->Level, 1);
  EXPECT_EQ(event.SkillPoints, 0);
}

}  // namespace
}  // namespace Tovra
