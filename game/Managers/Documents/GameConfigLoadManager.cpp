/*
 * Makes a stored configuration current at creation, then checks the server at start and on
 * returning to the game. Documents are read in two steps: ReadConfig parses and tests the text,
 * and the function it returns swaps the document in. One check runs at a time, and a request made
 * meanwhile is ignored. The text of the current download is kept outside the manager, so a new
 * manager can tell whether the stored copy is already in use.
 */
#include "game/Managers/Documents/GameConfigLoadManager.h"

#include "engine/Core/Guarded.h"
#include "engine/Scene/Registration.h"
#include "game/Downloads/ContentAddresses.h"
#include "game/Downloads/DocumentCheck.h"
#include "game/Managers/Documents/GameConfigGroupManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/BearableSizes.h"
#include "game/Setting/GameConfigData.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GameConfigLoadManager> RegisteredGameConfigLoadManager;

const DocumentCopies Copies{.TextKey = "ConfigData",
                            .ModifiedKey = "ConfigDataModified",
                            .Resource = "Config/LocalGameConfig",
                            .KeepsModifiedTime = false};

// Of the current document, which outlives the manager. Empty while that is the built-in one.
std::string DownloadedText;

// What fails in parsing or in the size test throws before anything current has changed. The text
// and the document are replaced together, so IsBuiltIn matches the document in use.
DocumentCheck::Apply ReadConfig(std::string_view json) {
  const auto document = GameConfigData::Parse(json);
  BearableSizes::Expect(document->Settings);
  return [document, text = std::string(json)] {
    DownloadedText = text;
    GameConfigData::Replace(document);
  };
}

}  // namespace

std::string GameConfigLoadManager::RemoteConfigUrl() {
  return ContentAddresses::Config(GameConfigGroupManager::AssignedConfigGroup());
}

std::string GameConfigLoadManager::ModifiedTimeLastParsedConfig() { return Copies.ModifiedTime(); }

bool GameConfigLoadManager::IsBuiltIn() { return DownloadedText.empty(); }

void GameConfigLoadManager::Created() {
  const bool hasStored = Copies.ReadStored([](const std::string& text) {
    if (text != DownloadedText) ReadConfig(text)();
  });
  // Here nothing is stored, yet a download from an earlier manager is still current, so the game
  // goes back to the built-in document.
  if (hasStored || DownloadedText.empty()) return;
  DownloadedText.clear();
  GameConfigData::Replace(GameConfigData::ConfigDataFromBuild());
}

// Nothing is checked before the boot has completed, nor after a loss of focus with a known reason.
void GameConfigLoadManager::OnGameResumed() {
  if (_hasBootupCompleted &&
      GameStateManager::LostFocusReason == GameStateManager::AppBackgroundReason::Unknown) {
    CheckForNewConfig();
  }
}

void GameConfigLoadManager::StartCheck(bool forceDownload) {
  if (!_check.IsRunning()) _check = StartRoutine(CheckForNewConfigAsync(forceDownload));
}

Engine::Routine<> GameConfigLoadManager::CheckForNewConfigAsync(bool forceDownload) {
  // The download that a change of group asks for meanwhile is ignored, so it is made up for here.
  std::string group;
  // Repeats until the group is the same before and after a check. If it goes from A to B during an
  // unforced check, the second pass fetches B's document with a forced download.
  do {
    group = GameConfigGroupManager::AssignedConfigGroup();
    auto check =
        DocumentCheck::Run(Copies, RemoteConfigUrl(), std::exchange(forceDownload, true), ReadConfig);
    try {
      co_await check;
    } catch (...) {
      // A listener of the reload must not keep the boot waiting.
      Engine::ReportFailure("the check for a new configuration");
    }
  } while (group != GameConfigGroupManager::AssignedConfigGroup());
  // Reached after a failed check too, so whoever waits for this flag is not held up by a missing
  // network.
  _hasDownloadedConfig = true;
}

}  // namespace Tovra
