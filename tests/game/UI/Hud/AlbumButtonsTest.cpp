/*
 * Drives the manager button of the HUD through tutorial, feature openings, tokins and events, and
 * reads back whether it shows and what its badge says. The fixture prepares options and feature
 * openings before it creates the HUD. Badge announces a location change and runs frames before it
 * reads, so the button has caught up with the state.
 */
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/FeatureManager.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Hud/AlbumButtons.h"
#include "tests/support/CardsTest.h"

namespace Tovra {
namespace {

struct AlbumButtonsTest : CardsTest {
  AlbumButtonsTest() {
    state->Account->Options = Engine::MakePtr<OptionsState>();
    state->Guidance->FeatureOpenings.assign(FeatureCount, 0);
    Engine::Layouts::Instantiate("Hud/Hud", Engine::World::Current().Root());
  }

  // The badge's number, or what there is in its place.
  std::string Badge() {
    GameEvents::Trigger_LocationChanged();
    RunFrames(2);
    // The search covers inactive objects too, since the button may be hidden at this point.
    const auto& button =
        *Engine::FindBelow<ManagerListButton>(Engine::World::Current().Root(), Engine::Among::All);
    if (!button.ButtonRoot->IsActiveInTree()) return "no button";
    // No test expects "both", so a dot and a badge showing together make the comparison fail.
    if (button.QuietDot->IsActive()) return button.BadgeRoot->IsActive() ? "both" : "quiet dot";
    return button.BadgeRoot->IsActive() ? button.BadgeLabel->Text() : "nothing ready";
  }
};

TEST_F(AlbumButtonsTest, TheManagersAreReachedWhereThereAreAnyAndTheBadgeCountsThoseToRaise) {
  const TutorialGates::FirstLesson lesson;
  state->Guidance->HasCompletedTutorial = true;
  EXPECT_EQ(Badge(), "no button");
  state->Guidance->HasCompletedManagerTutorial = true;
  EXPECT_EQ(Badge(), "nothing ready");
  for (const char* key : {"Bottler", "Grower"}) {
    Manager(key).Level = 1;
    Manager(key).AwardCards(10, "test");
  }
  // Both managers have their cards. With 29 tokins none can be raised and only the dot shows; 59
  // count one and 60 count both.
  for (const auto& [tokins, badge] : {std::pair(29, "quiet dot"), {59, "1"}, {60, "2"}}) {
    state->SetTokins(tokins);
    EXPECT_EQ(Badge(), badge) << tokins;
  }

  StartCardEvent();
  StandAt("eventA");
  // The 60 tokins and the two managers are still there, but they do not count in the card event.
  EXPECT_EQ(Badge(), "nothing ready");
}

TEST_F(AlbumButtonsTest, TheManagersShowAsSoonAsTheyOpenAndLeaveNoGapUntilThen) {
  const TutorialGates::FirstLesson lesson;
  state->Guidance->HasCompletedTutorial = true;
  const auto& managers =
      *Engine::FindBelow<ManagerListButton>(Engine::World::Current().Root(), Engine::Among::All);
  RunFrames(3);
  // The whole object is inactive, not just its ButtonRoot, so it takes no room in the row.
  EXPECT_FALSE(managers.Object().IsActive());
  FeatureManager::Open(Feature::Managers);
  RunFrames(3);
  // No location change is announced in this test: opening the feature has to be enough.
  EXPECT_TRUE(managers.ButtonRoot->IsActiveInTree());
}

TEST_F(AlbumButtonsTest, AnEventWithoutCardsLeavesNoGapWhereTheManagersAreAtHome) {
  const auto& managers =
      *Engine::FindBelow<ManagerListButton>(Engine::World::Current().Root(), Engine::Among::All);
  FeatureManager::Open(Feature::Managers);
  EXPECT_EQ(Badge(), "nothing ready");

  StartEvent("SkillTree");
  StandAt("eventA");
  EXPECT_EQ(Badge(), "no button");
  EXPECT_FALSE(managers.Object().IsActive());

  StandAt("1");
  EXPECT_EQ(Badge(), "nothing ready");
}

}  // namespace
}  // namespace Tovra
