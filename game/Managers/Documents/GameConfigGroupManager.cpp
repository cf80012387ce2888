/*
 * Keeps the player's configuration group in step with the configuration document. Assigning a
 * different group raises an event, whose listener here reports it and asks the server whether the
 * group's document exists. If it does not, the empty group is assigned, which raises the event
 * again and so downloads the common document. The routine WatchGroup must first see a loaded saved
 * game, because the group is stored in its account.
 */
#include "game/Managers/Documents/GameConfigGroupManager.h"

#include "engine/Network/Network.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/Preferences.h"
#include "game/Core/Analytics.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Documents/GameConfigLoadManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {
namespace {

using Groups = GameConfigGroupManager;

const Engine::ComponentRegistration<GameConfigGroupManager> RegisteredGameConfigGroupManager;

constexpr std::string_view OverrideKey = "dev-config-group-override";

void DownloadConfig() {
  if (const auto loader = GameConfigLoadManager::Instance()) loader->DownloadConfig();
}

// Waits a frame, then asks for the headers of the group's document and judges by the status alone.
// Without a group there is nothing to check.
Engine::Routine<> CheckForValidConfigGroupUrl(bool reloadConfigIfValid) {
  co_await Engine::NextFrame();
  const std::string group = Groups::AssignedConfigGroup();
  if (group.empty()) co_return;

  const Engine::HttpRequest request{.Method = Engine::HttpMethod::Head,
                                    .Url = GameConfigLoadManager::RemoteConfigUrl()};
  const Engine::HttpResponse response = co_await Engine::Network::Fetch(request);
  // A group that was assigned meanwhile has a check of its own.
  if (group != Groups::AssignedConfigGroup()) co_return;
  // Just these two answers drop the group. Another status, such as 500 or a failed connection,
  // keeps it, and the download is still tried if the caller wanted one.
  if (response.Status == 403 || response.Status == 404) {
    Groups::AssignConfigGroup("", Groups::AssignmentReasons::VersionNotFound);
  } else if (reloadConfigIfValid) {
    DownloadConfig();
  }
}

}  // namespace

std::string GameConfigGroupManager::AssignedConfigGroup() {
  const auto& state = GameStateManager::State();
  return state ? state->Account->AssignedGameConfigGroup : "";
}

void GameConfigGroupManager::AssignConfigGroup(const std::string& newGroup, std::string_view reason) {
  if (const auto& state = GameStateManager::State()) {
    // Assigning the same group again raises nothing, which spares a second report and download.
    if (state->Account->AssignedGameConfigGroup == newGroup) return;
    state->Account->AssignedGameConfigGroup = newGroup;
  }
  OnConfigGroupChanged.Raise(newGroup, std::string(reason));
}

std::string GameConfigGroupManager::OverrideAssignedConfigGroup() {
  return Engine::Preferences::Current().GetString(OverrideKey);
}

void GameConfigGroupManager::SetOverrideAssignedConfigGroup(std::string_view group) {
  Engine::Preferences::Current().SetString(OverrideKey, std::string(group));
}

void GameConfigGroupManager::Started() { StartRoutine(WatchGroup()); }

Engine::Routine<> GameConfigGroupManager::WatchGroup() {
  co_await Engine::Until([] { return GameStateManager::Instance() && gameState(); });
  // Subscribed before the check starts, since a dropped group relies on this listener to fetch the
  // common document.
  OnConfigGroupChanged.Subscribe(*this, &GameConfigGroupManager::ReloadConfigOnGroupAssigned);
  // A group from an earlier session is only verified here, without a reload. The load manager
  // starts its own download.
  if (HasAssignedConfigGroup()) StartRoutine(CheckForValidConfigGroupUrl(false));
}

void GameConfigGroupManager::ReloadConfigOnGroupAssigned(const std::string& newGroup,
                                                         const std::string& reason) {
  AnalyticsManager::Send("game_config_group_assigned", {{"assigned_group", newGroup}, {"reason", reason}});
  Analytics::SetUserProperty("game_config_group", newGroup);
  if (HasAssignedConfigGroup()) {
    StartRoutine(CheckForValidConfigGroupUrl(true));
  } else {
    DownloadConfig();
  }
}

}  // namespace Tovra
