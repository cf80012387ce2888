/*
 * Checks when assigning a config group is announced to listeners and when it is stored in the
 * saved account.
 */
#include "game/Managers/Documents/GameConfigGroupManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/State/Root/SavedAccount.h"
#include "tests/support/SettingsTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;

using GameConfigGroupManagerTest = SettingsTest;

TEST_F(GameConfigGroupManagerTest, OnlyAChangeIsAnnouncedAndWithoutASavedGameNothingIsStored) {
  using Groups = GameConfigGroupManager;
  std::vector<std::string> heard;
  Engine::Lifetime listener;
  Groups::OnConfigGroupChanged.Subscribe(listener, [&](const std::string& group, const std::string& reason) {
    heard.push_back(group + ' ' + reason);
  });

  Groups::AssignConfigGroup("b", Groups::AssignmentReasons::QA);
  // The group is the same as before, so a new reason alone is not announced.
  Groups::AssignConfigGroup("b", Groups::AssignmentReasons::VersionNotFound);
  EXPECT_EQ(state->Account->AssignedGameConfigGroup, "b");
  // Without a state, c is still announced but is not kept, so no group counts as assigned.
  GameStateManager::SetState(nullptr);
  Groups::AssignConfigGroup("c", Groups::AssignmentReasons::QA);
  EXPECT_FALSE(Groups::HasAssignedConfigGroup());
  EXPECT_THAT(heard, ElementsAre("b QA", "c QA"));
}

}  // namespace
}  // namespace Tovra
