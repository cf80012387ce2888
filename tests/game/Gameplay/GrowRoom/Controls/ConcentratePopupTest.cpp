/*
 * Opens the upgrade popup for an event's concentrate and checks its texts, its button and the
 * gears paid. The settings and the balance must be in place before the event is joined, and the
 * popup finds its room by the event's key and plot group.
 */
#include "engine/Interface/Button.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Gameplay/GrowRoom/Controls/ConcentratePopup.h"
#include "game/State/Event/EventState.h"
#include "tests/support/EconomyTest.h"

namespace {

using namespace Engine;
using namespace Tovra;

class ConcentratePopupTest : public EconomyTest {
 protected:
  static std::vector<std::string> TextsOf(SceneObject& branch) {
    std::vector<std::string> texts;
    for (const auto& label : FindAllBelow<Label>(branch)) texts.push_back(label->Text());
    return texts;
  }
};

TEST_F(ConcentratePopupTest, ALevelIsSoldForGearsOnceTheyAreThereAndTheTopOneIsNot) {
  Configure(R"("events": [{"k": "eventOil", "l": "oil"}])");
  PutBalance("oil", R"({"etp": "Concentrate", "plotGroups": [{"pi": 1, "con": "A"}],
    "eventConcentrates": [{"k": "A", "na": "Wax", "st": 1, "ra": "Rare"}],
    "eventConcentrateLevels": [{"k": "A", "lv": 1, "tr": 50, "cb": 2, "sb": 0.25, "du": 8, "rt": 2},
                               {"k": "A", "lv": 2, "tr": 5, "cb": 2.5, "sb": 0.5, "du": 6, "rt": 2}]})");
  EventState& event = JoinEvent("eventOil");
  StandAt("eventOil");
  event.SetGears(40);
  SceneObject& screen = Layouts::Instantiate("Screens/ConcentratePopup", World::Current().Root());
  ConcentratePopup::Instance()->ShowPopup("eventOil_P1");
  RunFrames();
  Button& upgrade = *FindOn<Button>(*FindNamed(screen, "Upgrade"));

  // The times are the sums of du and rt, 8 + 2 for the present level and 6 + 2 for the next.
  EXPECT_THAT(TextsOf(screen),
              testing::IsSupersetOf({"Room 1 : Wax", "2x", "2.5x", "25%", "50%", "10 sec", "8 sec"}));
  EXPECT_FALSE(upgrade.IsInteractable());

  event.AddGears(20, "test");
  upgrade.Click();
  // The handler is called once more after the click. From 60 gears the first sale takes 50, and
  // the 10 left prove that the top level sells nothing further.
  ConcentratePopup::Instance()->OnClickUpgradeButton();
  EXPECT_EQ(event.Gears(), 10);
  EXPECT_THAT(TextsOf(screen), testing::IsSupersetOf({"2.5x", "Max", "8s"}));
  EXPECT_FALSE(upgrade.Object().IsActive());
}

}  // namespace
