/*
 * Checks when assigning a config group is announced and when it is stored. A listener writes down
 * each group and reason it hears, to be compared with the saved state.
 */
#include "game/Managers/GameConfigGroupManager.h"
#include "game/Managers/GameStateManager.h"
#include "tests/support/SettingsTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;

using GameConfigGroupManagerTest = SettingsTest;

TEST_F(GameConfigGroupManagerTest, OnlyAChangeIsAnnouncedAndWithoutASavedGameNothingIsStored) {
  using namespace GameConfigGroupManager;
  std::vector<std::string> heard;
  Engine::Lifetime listener;
  OnConfigGroupChanged.Subscribe(listener, [&](const std::string& group, const std::string& reason) {
    heard.push_back(group + ' ' + reason);
  });

  AssignConfigGroup("b", AssignmentReasons::QA);
  // The group is "b" already, so a different reason alone announces nothing.
  AssignConfigGroup("b", AssignmentReasons::VersionNotFound);
  EXPECT_EQ(state->AssignedGameConfigGroup, "b");
  GameStateManager::SetState(nullptr);
  // Without a state "c" cannot be kept, yet the listener still hears of it.
  AssignConfigGroup("c", AssignmentReasons::QA);
  EXPECT_FALSE(HasAssignedConfigGroup());
  EXPECT_THAT(heard, ElementsAre("b QA", "c QA"));
}

}  // namespace
}  // namespace Tovra
