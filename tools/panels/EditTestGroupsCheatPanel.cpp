/*
 * Lets a developer join and leave test groups and carry the chosen ones over into new games. The
 * panel reads its switch and its list from the preferences once, when it is made, and from then on
 * its own copies count; each change is written back by Store. Buttons act on the running game and
 * on the list together. While the switch is on, Step gives a game the groups of the list that it
 * lacks.
 */
#include "tools/panels/EditTestGroupsCheatPanel.h"

#include <imgui.h>

#include <algorithm>

#include "engine/Storage/Preferences.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/PlayedGame.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/TestGroupSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupData.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/Strings.h"
#include "tools/panels/MarkedText.h"

namespace Tools::Panels {
namespace {

using namespace Tovra;

// What was stored under these names is found again at the next start, so renaming one loses it.
constexpr std::string_view KeepKey = "dev-keep-test-group-assignments";
constexpr std::string_view KeptGroupsKey = "dev-test-group-assignments-to-keep";

void DrawName(const std::string& testId) {
  ImGui::SameLine();
  DrawMarkedText(testId + (TestGroupManager::IsTestLive(testId) ? " <color=green>(live)" : ""));
}

}  // namespace

EditTestGroupsCheatPanel::EditTestGroupsCheatPanel()
    : _keeps(KeepTestGroupAssignmentsOnRestart()), _kept(TestGroupAssignmentsToKeepOnRestart()) {
  // Writes the panel's copies again after a saved game was replaced, so that the preferences hold
  // them whatever the replacement did.
  GameEvents::OnSavedGameReplaced.Subscribe(_lifetime, [this] { Store(); });
}

bool EditTestGroupsCheatPanel::KeepTestGroupAssignmentsOnRestart() {
  return Engine::Preferences::Current().GetInt(KeepKey) > 0;
}

std::vector<std::string> EditTestGroupsCheatPanel::TestGroupAssignmentsToKeepOnRestart() {
  const std::string text = Engine::Preferences::Current().GetString(KeptGroupsKey);
  // No text means no groups, not one group with an empty name.
  if (text.empty()) return {};
  const auto parts = Strings::Split(text, ',');
  return {parts.begin(), parts.end()};
}

std::vector<std::string> EditTestGroupsCheatPanel::AvailableTestGroups() {
  std::vector<std::string> groups;
  for (const auto& test : GameSettingsManager::Settings().TestGroups) {
    // Tests that ask for a later release than this one are not offered.
    if (test->MinReleaseVersion() <= BuildInfoManager::version()) groups.push_back(test->TestId);
  }
  return groups;
}

std::string EditTestGroupsCheatPanel::CurrentEventData() {
  std::string text;
  if (const auto& event = EventQueries::LiveOrActiveEventSetting()) {
    text = "Event Key:  " + event->Key + ", Event Balance Key " + event->BalanceKey() +
           ",\n Test Event Balance Key " + event->BalanceTestGroupKey() +
           ",\n Tournament Id :  " + event->Key + "__" + event->BalanceKey() + "\n";
  }
  // Stands even without an event, so the groups always begin after an empty line.
  text += '\n';
  // Needs a played game. An assigned group "abc" gives "<color=green>abc__True", others end in
  // "__False" and have no colour.
  for (const auto& group : PlayedGame::State()->Account->TestGroupDatas) {
    if (!group) continue;
    text += (group->IsAssigned ? "<color=green>" : "") + group->TestId + "__" +
            (group->IsAssigned ? "True" : "False") + "\n";
  }
  return text;
}

void EditTestGroupsCheatPanel::KeepOnRestartToggleChanged(bool isKept) {
  _keeps = isKept;
  Store();
}

void EditTestGroupsCheatPanel::AddTestGroup(std::string_view testId) {
  // An identifier the configuration does not know is neither assigned nor remembered.
  if (!GameSettingsManager::FindTestGroup(testId)) return;
  // Comes before the question about the ad group below, which is to be answered with the new group
  // in place.
  TestGroupManager::SetGroupAssignment(testId, true);
  if (std::ranges::find(_kept, testId) == _kept.end()) _kept.emplace_back(testId);
  Store();
  // What the videos of the other group have brought would stay for good.
  if (!GlobalAdBoostManager::IsIn2xAdTestGroup()) return;
  TimerManager::SetTimeLeft(GlobalAdBoostManager::SharedTimerId, 0);
  TimerManager::SetTimeLeft(GlobalAdBoostManager::SharedEventTimerId, 0);
}

void EditTestGroupsCheatPanel::RemoveTestGroup(std::string_view testId) {
  // Unlike adding, this does not ask the configuration, so a group that has vanished from it can
  // still be removed.
  TestGroupManager::SetGroupAssignment(testId, false);
  // Otherwise Step would assign the group again in the next frame while the switch is on.
  std::erase(_kept, testId);
  Store();
}

void EditTestGroupsCheatPanel::Draw() {
  // ImGui writes into this copy; the member changes only through the handler, which also stores
  // it.
  bool keeps = _keeps;
  if (ImGui::Checkbox("Keep in a new game", &keeps)) KeepOnRestartToggleChanged(keeps);

  // A copy from before the buttons, so a removal does not disturb the loop. The list of available
  // groups uses it as well, so a group changes sides only in the next frame.
  const auto assigned = TestGroupManager::AssignedTestGroupIds();
  ImGui::Separator();
  ImGui::Text("In %d test groups", static_cast<int>(assigned.size()));
  for (const std::string& testId : assigned) {
    // ImGui does not show what follows "##" but tells the buttons apart by it, as they all have
    // the same caption.
    if (ImGui::Button(("Remove##" + testId).c_str())) RemoveTestGroup(testId);
    DrawName(testId);
  }

  ImGui::Separator();
  const auto available = AvailableTestGroups();
  ImGui::TextUnformatted(available.empty() ? "The configuration has no tests." : "Available");
  for (const std::string& testId : available) {
    if (std::ranges::find(assigned, testId) != assigned.end()) continue;
    if (ImGui::Button(("Add##" + testId).c_str())) AddTestGroup(testId);
    DrawName(testId);
  }

  ImGui::Separator();
  // Kept in a variable because the lines are views into it.
  const std::string eventData = CurrentEventData();
  for (const std::string_view line : Strings::Split(eventData, '\n')) DrawMarkedText(line);
}

void EditTestGroupsCheatPanel::Step() {
  if (!_keeps) return;
  // A new game hears of its tests only some time after its start.
  for (const std::string& testId : _kept) {
    // Runs in every frame, so it assigns only what is missing.
    if (!TestGroupManager::IsInGroup(testId)) TestGroupManager::SetGroupAssignment(testId, true);
  }
}

void EditTestGroupsCheatPanel::Store() const {
  std::string groups;
  // The comma is what the reading side splits at, so no identifier may contain one. "a" and "b"
  // are stored as "a,b".
  for (const std::string& testId : _kept) groups += (groups.empty() ? "" : ",") + testId;
  Engine::Preferences& preferences = Engine::Preferences::Current();
  preferences.SetInt(KeepKey, _keeps ? 1 : 0);
  preferences.SetString(KeptGroupsKey, std::move(groups));
  // Written out at once, so that the choice survives even if the program ends abruptly.
  preferences.Flush();
}

}  // namespace Tools::Panels
