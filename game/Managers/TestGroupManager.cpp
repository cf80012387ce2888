/*
 * Tells whether the player is assigned to a test, by the first record in the loaded game that has
 * the test's id. No game and no such record both give false, like a record that is not assigned.
 */
#include "game/Managers/TestGroupManager.h"

#include "engine/Scene/Registration.h"
#include "game/Managers/GameStateManager.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupData.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TestGroupManager> RegisteredTestGroupManager;

}  // namespace

bool TestGroupManager::IsInGroup(std::string_view testId) {
  if (!GameStateManager::State()) return false;
  const auto& group = FirstRecord(GameStateManager::State()->TestGroupDatas,
                                  [testId](const TestGroupData& data) { return data.TestId == testId; });
  return group && group->IsAssigned;
}

}  // namespace Tovra
