/*
 * Answers questions about A/B tests from two sources: the records in the saved account say which
 * side the player is on, and the settings say which tests exist and are live. Without a played
 * game the answers are false or empty. Nothing here changes a record.
 */
#include "game/State/Player/TestGroupQueries.h"

#include "game/Core/PlayedGame.h"
#include "game/Setting/Features/TestGroupSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupData.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {

bool TestGroupQueries::IsInGroup(std::string_view testId) {
  if (!PlayedGame::State()) return false;
  const auto& group = FirstRecord(PlayedGame::State()->Account->TestGroupDatas,
                                  [testId](const TestGroupData& data) { return data.TestId == testId; });
  return group && group->IsAssigned;
}

bool TestGroupQueries::IsTestLive(std::string_view testId) {
  // One record of whatever test is enough to pass; it need not be that of testId.
  if (!PlayedGame::State() || PlayedGame::State()->Account->TestGroupDatas.empty()) return false;
  const auto& test = GameSettingsManager::FindTestGroup(testId);
  return test && test->IsLive();
}

std::vector<std::string> TestGroupQueries::AssignedTestGroupIds() {
  std::vector<std::string> ids;
  if (!PlayedGame::State()) return ids;
  for (const auto& group : PlayedGame::State()->Account->TestGroupDatas)
    if (group && group->IsAssigned) ids.push_back(group->TestId);
  return ids;
}

std::vector<std::string> TestGroupQueries::GetAllAssignedTestGroups() {
  std::vector<std::string> assigned;
  // Walks the settings and looks each test up in the save, so a record whose test is no longer
  // configured is left out, unlike in AssignedTestGroupIds.
  for (const auto& test : GameSettingsManager::Settings().TestGroups)
    if (IsInGroup(test->TestId)) assigned.push_back(test->TestId);
  return assigned;
}

std::vector<std::string> TestGroupQueries::GroupAssignmentsUserProperty() {
  std::vector<std::string> groups;
  if (!PlayedGame::State()) return groups;
  // A record that is not assigned still counts as taking part, and is listed with " || A".
  for (const auto& group : PlayedGame::State()->Account->TestGroupDatas)
    if (group) groups.push_back(group->TestId + (group->IsAssigned ? " || B" : " || A"));
  return groups;
}

}  // namespace Tovra
