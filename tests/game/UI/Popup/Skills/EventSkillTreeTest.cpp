#include "engine/Interface/Button.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/SkillTreeManager.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"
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
    state->Options = MakePtr<OptionsState>();
    Layouts::Instantiate("Hud/Hud", World::Current().Root());
    SceneObject& controller = World::Current().Root().AddChild("Screens");
    controller.Add<PopupController>();
    for (const char* name : {"PopupEventSkillTree", "PopupSkillDetails"})
      Layouts::Instantiate(std::string("Screens/") + name, controller);
  }

  void Click(std::string_view screen, std::string_view name) {
    FindBelow<Button>(*FindNamed(*FindNamed(World::Current().Root(), screen), name))->Click();
    RunFrames(3);
  }
};

TEST_F(EventSkillTreeTest, AnEventsSkillsCostItsOwnPointsAndAResetReturnsThem) {
  EventState& event = StartEvent("SkillTree", R"("eventSkills": [
      {"Key": "Guest", "Row": 3, "Col": 1, "SkillType": "Profit", "SkillTarget": "All", "Icon": "Skill-Profit-1"}],
      "eventSkillLevels": [{"Key": "Guest", "Level": 1, "BoostValue": 2, "SkillPointCost": 4}])");
  StandAt("eventA");
  GameEvents::Trigger_LocationChanged();
  event.SkillPoints = 5;
  state->SkillPoints = 7;

  Screens::Show("PopupEventSkillTree");
  RunFrames(3);
  PopupEventSkillTree::Instance()->Lab->Board->FindNodeBySkillId("Guest")->OnClicked();
  RunFrames(3);
  Click("PopupSkillDetails", "Research");
  EXPECT_EQ(SkillTreeManager::FindEventOrMainSkillState("Guest")->Level, 1);
  EXPECT_EQ(event.SkillPoints, 1);

  Click("PopupEventSkillTree", "Reset");
  Click("PopupEventSkillTree", "Yes");
  EXPECT_EQ(event.SkillPoints, 5);
  EXPECT_EQ(state->SkillPoints, 7);
}

}  // namespace
}  // namespace Tovra
