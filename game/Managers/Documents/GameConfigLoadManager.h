#pragma once

#include <string>

#include "engine/Routines/RunningRoutine.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Makes the stored configuration document current as soon as it exists, and fetches newer ones.
class GameConfigLoadManager final : public BaseGameManager<GameConfigLoadManager> {
 public:
  // For this version of the game and the player's configuration group.
  static std::string RemoteConfigUrl();
  static std::string ModifiedTimeLastParsedConfig();
  static bool IsDownloadingConfig() { return Instance() && Instance()->_check.IsRunning(); }
  // This manager's first check has ended, whatever it brought.
  static bool HasDownloadedConfig() { return Instance() && Instance()->_hasDownloadedConfig; }

  // The current document is the one that ships with the game.
  static bool IsBuiltIn();

  // Both are ignored while a check runs.
  void DownloadConfig() { StartCheck(true); }
  void CheckForNewConfig() { StartCheck(false); }

  void Created() override;
  // The saved game, which names the group, has been loaded by then.
  void Started() override { DownloadConfig(); }
  void OnBootupCompleted() override { _hasBootupCompleted = true; }
  void OnGameResumed() override;

 private:
  void StartCheck(bool forceDownload);
  Engine::Routine<> CheckForNewConfigAsync(bool forceDownload);

  Engine::RoutineHandle _check;
  bool _hasDownloadedConfig = false;
  bool _hasBootupCompleted = false;
};

}  // namespace Tovra
