/*
 * Decides which tests the player takes part in and keeps the result in the saved account. Once
 * server time and a downloaded config are there, a first check drops tests that are over, applies
 * fixed assignments and draws for the rest; each config reload after that repeats it. A stored
 * result, won or lost, stands for as long as the test keeps its version, unless a fixed row
 * overrides it. Analytics is told of the groups after changes.
 */
#include "game/Managers/LiveOps/TestGroupManager.h"

#include <algorithm>

#include "engine/Core/Digests.h"
#include "engine/Core/Random.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Analytics.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Managers/Documents/GameConfigLoadManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/TestGroupOverrideAssignmentSetting.h"
#include "game/Setting/Features/TestGroupSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupData.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<TestGroupManager> RegisteredTestGroupManager;

// A player counts as new for six hours, 21600 seconds, after the install.
constexpr std::int64_t NewPlayerSeconds = 6 * 3600;
constexpr double DaySeconds = 24 * 3600;

auto& Groups() { return BaseNonComponent::gameState()->Account->TestGroupDatas; }

bool IsReady() {
  return BaseNonComponent::gameState() && TimeManager::ServerTimeSetThisSession &&
         GameConfigLoadManager::HasDownloadedConfig();
}

// That of an earlier version counts for nothing here.
auto FindGroup(const TestGroupSetting& test) {
  return std::ranges::find_if(Groups(), [&](const auto& group) {
    return group && group->TestId == test.TestId && group->Version == test.Version;
  });
}

void Forget(std::string_view testId) {
  // Removes the test's entries of every version, and empty entries along with them.
  std::erase_if(Groups(), [testId](const auto& group) { return !group || group->TestId == testId; });
}

void TellAnalytics() {
  constexpr std::string_view Property = "assigned_test_groups";
  const std::vector<std::string> groups = TestGroupQueries::GroupAssignmentsUserProperty();
  // With no groups the property is removed, so that an old value does not linger.
  if (groups.empty()) return Analytics::UnsetUserProperty(Property);
  Analytics::SetUserProperty(Property, std::span(groups));
}

bool IsEligible(const TestGroupSetting& test) {
  if (!test.IsNewPlayerOnly()) return true;
  const GameState& game = *BaseNonComponent::gameState();
  const std::int64_t installed = game.Account->InstallTimestamp;
  // An install time below 1 counts as unknown, and then only the flag of a new install can make
  // the player new.
  const bool isNew =
      game.IsNewInstall || (installed >= 1 && TimeManager::TimeSince(installed) <= NewPlayerSeconds);
  // A new player must also still run the version he installed; after an update he is no longer
  // eligible.
  return isNew && game.Account->InstallVersion == BuildInfoManager::VersionString();
}

void Draw(const TestGroupSetting& test) {
  // Whoever was in group B of an earlier version stays there.
  const bool wasAssigned = TestGroupQueries::IsInGroup(test.TestId);
  // Returning here stores nothing, so the next check considers the test again.
  if ((!wasAssigned && test.Odds <= 0) || !IsEligible(test)) return;
  // Odds are a percentage: at 100 every draw succeeds.
  const bool isDrawn = wasAssigned || Engine::Random::Range(1.0f, 100.0f) <= test.Odds;
  // A lost draw is stored too, as not assigned. Otherwise each check would draw again and the
  // player would get in sooner or later.
  TestGroupManager::SetGroupAssignment(test.TestId,
                                       isDrawn && test.MinReleaseVersion() <= BuildInfoManager::version());
}

bool IsLongOver(std::string_view testId) {
  const auto& test = GameSettingsManager::FindTestGroup(testId);
  // A test that the settings no longer hold is over at once, without the days of grace.
  if (!test) return true;
  // With 7 days of grace, a test that ended 8 days ago is dropped, and one that ended 6 days ago
  // is kept.
  return !test->IsLive() && static_cast<double>(TimeManager::TimeSince(test->EndTimestamp)) / DaySeconds >
                                GameSettingsManager::Defaults().DaysAfterTestGroupExpires;
}

}  // namespace

void TestGroupManager::SetGroupAssignment(std::string_view testId, bool isAssigned) {
  const auto& test = GameSettingsManager::FindTestGroup(testId);
  // Nobody can be put into an unknown test, but he can be taken out of one.
  if (!test && isAssigned) return;
  if (!test) return Forget(testId);
  auto group = FindGroup(*test);
  if (group == Groups().end()) {
    // An entry of another version goes first, so that a test has one entry at most.
    Forget(testId);
    Groups().push_back(Engine::MakePtr<TestGroupData>());
    // Erasing and adding both invalidate the iterator, so it is taken anew.
    group = std::prev(Groups().end());
  }
  (*group)->TestId = test->TestId;
  (*group)->Version = test->Version;
  (*group)->IsAssigned = isAssigned;
  TellAnalytics();
}

void TestGroupManager::Started() {
  BaseGameManager::Started();
  StartRoutine(CheckOnceReady());
}

void TestGroupManager::OnConfigReloaded() {
  // Reloads before the first check are left to CheckOnceReady.
  if (_hasChecked) CheckGroupAssignment();
}

void TestGroupManager::CheckGroupAssignment() {
  if (!IsReady()) return;
  // Comes before the assignments, so that these work on a list without outdated entries.
  ExpireGroups();
  const GameSettings& settings = GameSettingsManager::Settings();
  const auto& fixed = settings.TestGroupAssignments;
  // The fixed rows name players by the SHA-1 digest of their id. Without rows there is nothing to
  // compare, and the digest is not computed.
  const std::string player =
      fixed.empty() ? std::string() : Engine::Digests::Sha1(gameState()->Account->PlayerID());
  for (const auto& test : settings.TestGroups) {
    if (!test->IsLive()) continue;
    const auto row = std::ranges::find_if(fixed, [&](const auto& each) {
      return each->HashedPlayerId == player && each->TestId == test->TestId;
    });
    if (row != fixed.end()) {
      // A fixed row is applied on every check. It overrides a stored result and asks for neither
      // eligibility nor odds.
      SetGroupAssignment(test->TestId, (*row)->Assigned());
    } else if (FindGroup(*test) == Groups().end()) {
      Draw(*test);
    }
  }
}

void TestGroupManager::ExpireGroups() {
  // The document that ships with the game holds no tests, and stands in while no other can be had.
  if (!IsReady() || GameConfigLoadManager::IsBuiltIn()) return;
  std::erase_if(Groups(), [](const auto& group) { return !group || IsLongOver(group->TestId); });
  TellAnalytics();
}

Engine::Routine<> TestGroupManager::CheckOnceReady() {
  co_await Engine::Until(IsReady);
  CheckGroupAssignment();
  // Set after the check, and from then on OnConfigReloaded repeats it.
  _hasChecked = true;
}

}  // namespace Tovra
