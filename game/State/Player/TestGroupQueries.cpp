#include "game/State/Player/TestGroupManager.h"

#include "engine/Scene/Registration.h"
#include "game/Core/PendingServices.h"
#include "game/Core/PlayedGame.h"
#include "game/Setting/Features/TestGroupSetting.h"
#include "game/Setting/GameSettingsManager.h"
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
  const auto& group = FirstRecord(PlayedGame::State()->Account->TestGroupDatas,
                                  [testId](const TestGroupData& data) { return data.TestId == testId; });
  return group && group->IsAssigned;
}

void TestGroupManager::SetGroupAssignment(std::string_view testId, bool isAssigned) {
  const auto& test = GameSettingsManager::FindTestGroup(testId);
  if (!test && isAssigned) return;
  auto& groups = PlayedGame::State()->Account->TestGroupDatas;
  // Also that of an earlier version.
  std::erase_if(groups, [testId](const auto& group) { return !group || group->TestId == testId; });
  if (!test) return;
  TestGroupData& group = *groups.emplace_back(Engine::MakePtr<TestGroupData>());
  group.TestId = test->TestId;
  group.Version = test->Version;
  group.IsAssigned = isAssigned;
  std::string all;
  for (const auto& each : groups)
    all += (all.empty() ? "" : ", ") + each->TestId + (each->IsAssigned ? " || B" : " || A");
  PendingServices::Current().SetAnalyticsUserProperty("assigned_test_groups", all);
}

}  // namespace Tovra
