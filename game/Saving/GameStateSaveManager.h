#pragma once

#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Loads the player's game at the boot, and keeps it saved: on this device and on the game server.
class GameStateSaveManager final : public BaseGameManager<GameStateSaveManager> {
 public:
  static bool DoesBackupFileExist();
  static float LocalSaveInterval();
  static float CloudSaveInterval();
  // Longer while the player leaves the game alone, which then only earns: the next start pays that as time
  // away.
  float CurrentSaveInterval() const;

  // There is a saved game, but no copy of it can be read. Nothing is saved then.
  bool HasFailedToLoad() const { return _phase == Phase::Failed; }
  // In this run, the last save included: whichever copy the next start finds holds all up to then.
  bool IsOnDisk() const;
  // As it was last loaded or saved; empty before either.
  const std::string& GetLocalGameStateJson() const { return _text; }

  void LoadLocal();
  // Of the live game. The text is made at once; the disk follows.
  const std::string& Save();
  const std::string& SaveLocal(const Engine::Ptr<GameState>& state);
  // Sends the last local save, unless one is on its way.
  void SaveCloud();
  void SaveRespectively(bool doLocalSave, bool doCloudSave);
  // The player knows that other game of his, and goes on with the live one: the server may replace it.
  void PreferTo(const GameState& other);

  // Makes that game the saved one and boots again. False, with nothing changed, when it cannot be written.
  bool LoadGameState(const Engine::Ptr<GameState>& state, std::string_view setPlayerId);
  // In place of a saved game that cannot be read, which is kept in a file of its own. False, with nothing
  // changed, when that cannot be written.
  bool BeginAnew();
  // The live game is not saved again until the next boot.
  static void ClearAllPlayerData();
  static void ClearGameStateBackupFile();

  // Last, so that what the others do as the game pauses or ends is saved.
  int ExecutionOrder() const override { return std::numeric_limits<int>::max(); }
  void Created() override;
  void OnBootupStarted() override { LoadLocal(); }
  void OnBootupCompleted() override;
  void OnGamePaused() override;
  void OnGameResumed() override { _isPaused = _hasCountedSession = false; }
  void OnGameQuit() override;
  void Step() override;

  bool CloudSaveNow = false;
  // The player has been told that the disk takes no saved game, and none has reached it since.
  static inline bool sawDiskErrorOnce = false;

 private:
  enum class Phase { Unloaded, Playing, Failed };

  Engine::Routine<> SendToServer();
  void CountSession();
  void StartNewGame();
  bool TryToLoad(std::string& text);
  void MendLoadedGame();
  void ReportLoadFailure(std::string_view text, const std::string& reason);
  // Lets the server take the first in place of the other.
  static void Prefer(GameState& game, const GameState& other);
  bool MayOverwrite();
  void ReportBackupFailure();

  Phase _phase = Phase::Unloaded;
  bool _isHandedToDisk = false;
  bool _isPaused = false;
  std::string _text;
  // Texts that could neither be loaded nor, so far, be set aside.
  std::vector<std::string> _unreadable;
  float _timePassedLocalSave = 0;
  float _timePassedCloudSave = 0;
  float _secondsUntouched = 0;
  bool _cloudSaving = false;
  // Owns the save that is on its way.
  std::optional<Engine::Lifetime> _sending;
  // Since the player came back.
  bool _hasCountedSession = false;
  // Why the server does not take the saved game, as PopupSaveRefused explains it; empty while it does.
  std::string_view _refusal;
  bool _hasToldOfRefusal = false;
  bool _hasReportedBackupFailure = false;
  float _secondsSinceDiskError = 0;
};

}  // namespace Tovra
