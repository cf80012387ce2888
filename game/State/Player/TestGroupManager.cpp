/*
 * Registers the manager as a component and looks up the player's side of a test in the account of
 * the played game.
 */
#include "game/State/Player/TestGroupManager.h"

#include "engine/Scene/Registration.h"
#include "game/Core/PlayedGame.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupData.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TestGroupManager> RegisteredTestGroupManager;

}  // namespace

bool TestGroupManager::IsInGroup(std::string_view testId) {
  if (!PlayedGame::State()) return false;
  // A test without a record gives a null group, which counts as not being in group B.
  const auto& group = FirstRecord(PlayedGame::State()->Account->TestGroupDatas,
                                  [testId](const TestGroupData& data) { return data.TestId == testId; });
  return group && group->IsAssigned;
}

}  // namespace Tovra
