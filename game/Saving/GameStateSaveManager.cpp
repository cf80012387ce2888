/*
 * Writes the running game to the disk and sends it to the server, each on a timer of its own or on
 * request; pausing and quitting write to the disk only. Save turns the state into _text, and both
 * the local copies and the request to the server take that text. Outside Phase::Playing nothing is
 * written or sent. Failures arrive later, from the disk worker or with the server's reply, and
 * Step, which runs the timers, also brings them before the player.
 */
#include "game/Saving/GameStateSaveManager.h"

#include <algorithm>

#include "engine/Core/Clock.h"
#include "engine/Platform/Attention.h"
#include "engine/Platform/Platform.h"
#include "engine/Records/Json.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/DeviceStateManager.h"
#include "game/Managers/Friends/OtherGame.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Online/ApiRequest.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Saving/BackupFile.h"
#include "game/Saving/LocalCopies.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedTotals.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GameStateSaveManager> RegisteredGameStateSaveManager;

// Whoever plays on without a saved game is reminded.
constexpr float SecondsBetweenDiskErrors = 300;

constexpr float SecondsBetweenSavesUntouched = 60;
// Should a paused game not come back, the next start pays what has passed since as time away, but for some
// hours only. A player may leave it open behind another window for days.
constexpr float SecondsBetweenSavesPaused = 600;

bool ShowDiskFull() {
  return Presentation::Current().ShowAlert(
      Language::Lookup("disk-full-title", "Out of Space!"),
      Language::Lookup(
          "disk-full-error",
          "You are out of storage space on your device. You will no longer be able to backup your "
          "save files.Please make room on your device to be able to play Tovra Inc."));
}

bool ShowSaveFailure() {
  return Presentation::Current().ShowAlert(
      Language::Lookup("save-failed-title", "Not Saved!"),
      Language::Lookup("save-failed",
                       "Your game can't be saved: its folder is missing or write-protected. Anything you do "
                       "now will be lost unless that changes before you leave."));
}

}  // namespace

bool GameStateSaveManager::DoesBackupFileExist() { return BackupFile::Current().Exists(); }

float GameStateSaveManager::LocalSaveInterval() { return defaultSettings().LocalSaveInterval; }

float GameStateSaveManager::CloudSaveInterval() {
  return DeviceStateManager::InternetReachability() == Engine::Reachability::CarrierData
             ? defaultSettings().CloudSaveCarrierInterval
             : defaultSettings().CloudSaveWiFiInterval;
}

float GameStateSaveManager::CurrentSaveInterval() const {
  const bool isLeftAlone = _secondsUntouched > Engine::SecondsUntilLeftAlone;
  // With a local interval of 10 seconds, an untouched game is saved every 60; an interval of 90
  // stays 90.
  return isLeftAlone ? std::max(LocalSaveInterval(), SecondsBetweenSavesUntouched) : LocalSaveInterval();
}

bool GameStateSaveManager::IsOnDisk() const {
  // While an unreadable copy blocks overwriting, the text is never handed over, and AreWritten
  // could speak only of an earlier save.
  return _phase == Phase::Playing && _isHandedToDisk && LocalCopies::AreWritten();
}

const std::string& GameStateSaveManager::Save() { return SaveLocal(gameState()); }

const std::string& GameStateSaveManager::SaveLocal(const Engine::Ptr<GameState>& state) {
  // Reset before the checks, so that a save that cannot take place is tried again after a full
  // interval and not in the next frame.
  _timePassedLocalSave = 0;
  if (_phase != Phase::Playing) return _text;
  if (!state) {
    Quelmar::Dev::LogError("Failed to serialize GameState");
    AnalyticsManager::Send("game_state_save_fail",
                           {{"was_state_null", true}, {"local_state_json_len", std::ssize(_text)}}, false);
    return _text;
  }
  state->Account->AppVersion = BuildInfoManager::VersionString();
  // Counted before the text is made, so that the copy carries its own number. Prefer compares
  // these numbers.
  state->Account->SaveCount++;
  state->Account->Lineage.CountCopy();
  Engine::Json::Write(*state, _text);
  // If false, the new text exists in memory only, though SaveCloud can still send it.
  _isHandedToDisk = MayOverwrite();
  if (_isHandedToDisk) LocalCopies::Write(_text);
  return _text;
}

void GameStateSaveManager::SaveCloud() {
  _timePassedCloudSave = 0;
  if (_phase != Phase::Playing || _text.empty() || _cloudSaving) return;
  // The one before may come back, and does not go on from this one.
  if (OtherGame::IsOnTrial()) return;
  // Raised before the routine starts, because that may wait for the disk while Step goes on
  // asking.
  _cloudSaving = true;
  // The routine and the request both hang on _sending, so PreferTo can drop them together.
  Engine::Routines::Start(_sending.emplace(), SendToServer());
}

Engine::Routine<> GameStateSaveManager::SendToServer() {
  // Else whoever is killed now would go on from an older game than the server has. Should the disk hang, the
  // server has the only copy.
  constexpr double MostSecondsForTheDisk = 60;
  const double end = Engine::Clock::Current().RealTime() + MostSecondsForTheDisk;
  co_await Engine::Until(
      [end] { return !LocalCopies::AreBeingWritten() || Engine::Clock::Current().RealTime() > end; });
  // Another game may be in its place.
  _cloudSaving = _phase == Phase::Playing;
  // The flag is down already, so the game that comes next can be sent.
  if (!_cloudSaving) co_return;
  ApiRequest request("players/data/save");
  // Read after the wait: a save made meanwhile goes along.
  request.AddField("state", _text);
  request.SetCallback([this](const ApiResponse& reply) {
    _timePassedCloudSave = 0;
    _cloudSaving = false;
    if (reply.Success() && gameState()) gameState()->Account->Lineage.ForgetOldStretches();
    // The player is told once. Later replies change nothing here until PreferTo lowers the flag.
    if (_hasToldOfRefusal) return;
    if (reply.IsRefused())
      _refusal = reply.IsConflict() ? "conflict" : reply.IsShutOut() ? "shut-out" : "other";
    // A refusal that Step has not shown yet is out of date once a save succeeds.
    if (reply.Success()) _refusal = {};
    if (!reply.IsTooMuch()) return;
    _hasToldOfRefusal = Presentation::Current().ShowAlert(
        Language::Lookup("cloud-full-title", "Cloud save"),
        Language::Lookup(
            "cloud-full",
            "The server can't keep your latest progress at the moment. It is safe on this device, "
            "and will be sent again later."));
  });
  request.Send(*_sending);
}

void GameStateSaveManager::SaveRespectively(bool doLocalSave, bool doCloudSave) {
  // A request made while another is on its way is dropped, not queued; a local save asked for with
  // it still takes place.
  doCloudSave = doCloudSave && !_cloudSaving;
  if (!doLocalSave && !doCloudSave) return;
  if (gameState()) gameState()->Account->SavedTimestamp = TimeManager::Time();
  // Save renews _text, so it must come before SaveCloud. When only the cloud is due, the text of
  // the last local save is sent.
  if (doLocalSave) Save();
  if (doCloudSave && DeviceStateManager::IsConnectedToInternet()) SaveCloud();
}

void GameStateSaveManager::PreferTo(const GameState& other) {
  Prefer(*gameState(), other);
  // What is on its way knows nothing of his choice, and the next question is another one.
  _sending.reset();
  // The dropped request brings no reply to lower _cloudSaving, and with it raised no further cloud
  // save would start.
  _cloudSaving = _hasToldOfRefusal = false;
  _refusal = {};
  SaveRequests::SaveEverywhere();
}

void GameStateSaveManager::Prefer(GameState& game, const GameState& other) {
  game.Account->Lineage.TakeOver(other.Account->Lineage);
  // Servers of before, and games that were saved then, know nothing of that. They take a lead of ten thousand
  // saves for a choice, and the other game may go on meanwhile. One that has been preferred before keeps the
  // lead that it has, as it goes on elsewhere, too.
  constexpr std::int64_t Lead = 20'000;
  const bool needsLead = game.Totals->TimeSpentInGame < other.Totals->TimeSpentInGame;
  std::int64_t& saves = game.Account->SaveCount;
  // Against a game with 500 saves and more time played, 40 becomes 20,500. If the other has been
  // played no longer than this one, 40 becomes 500. A count of 30,000 stays in both cases.
  saves = std::max(saves, other.Account->SaveCount + (needsLead ? Lead : 0));
}

void GameStateSaveManager::Created() {
  // Every request saves locally, even one meant for the cloud, so the server gets a fresh text.
  SaveRequests::OnRequested.Subscribe(*this, [this](bool cloudToo) { SaveRespectively(true, cloudToo); });
}

void GameStateSaveManager::OnBootupCompleted() {
  GameEvents::OnPlotAssigned.Subscribe(*this, [this](int) {
    const auto replanting = ReplantingModeManager::Instance();
    // Plots assigned in replanting mode start no save of their own; the timer covers them.
    if (!replanting || !replanting->IsReplanting()) SaveRequests::SaveLocally();
  });
}

void GameStateSaveManager::OnGamePaused() {
  // A loss of focus with a known reason is no pause: the session is not counted, and Step keeps
  // its usual interval.
  if (!gameState() || GameStateManager::LostFocusReason != GameStateManager::AppBackgroundReason::Unknown)
    return;
  // Before Save, so that the count is in the text.
  CountSession();
  Save();
  _isPaused = true;
}

void GameStateSaveManager::OnGameQuit() {
  CountSession();
  Save();
}

void GameStateSaveManager::CountSession() {
  // Quitting after a pause does not count the session twice. Without a game the flag is left
  // alone, and a later call can still count.
  if (!gameState() || std::exchange(_hasCountedSession, true)) return;
  gameState()->Account->SessionCount = SafeConvert::SaturatingAdd(gameState()->Account->SessionCount, 1);
}

void GameStateSaveManager::Step() {
  const float seconds = Engine::Clock::Current().FrameSeconds();
  _timePassedLocalSave += seconds;
  _secondsUntouched = Engine::IsTouched(Engine::Platform::Current()) ? 0 : _secondsUntouched + seconds;
  const bool cloudTimeRuns = DeviceStateManager::IsConnectedToInternet() && !_cloudSaving;
  // Offline, or while a save is on its way, this timer stands still; it goes on from where it was.
  if (cloudTimeRuns) _timePassedCloudSave += seconds;
  // The wish stands first, so it is taken whatever the timer says, and it is used up in the frame
  // that sees it.
  const bool isCloudDue =
      std::exchange(CloudSaveNow, false) || (cloudTimeRuns && _timePassedCloudSave > CloudSaveInterval());
  const float interval = _isPaused ? SecondsBetweenSavesPaused : CurrentSaveInterval();
  SaveRespectively(_timePassedLocalSave > interval, isCloudDue);
  _secondsSinceDiskError += seconds;
  ReportBackupFailure();
  // The refusal waits here until a screen may open unasked. If ShowScreen returns false, the next
  // frame tries again.
  if (!_refusal.empty() && !_hasToldOfRefusal && Presentation::Current().MayOpenUnasked())
    _hasToldOfRefusal = Presentation::Current().ShowScreen("PopupSaveRefused", _refusal);
}

bool GameStateSaveManager::MayOverwrite() {
  // Each call tries again to set aside what could not be read. A text leaves the list only when
  // that succeeds; one that remains forbids overwriting, since the copies on the disk may be all
  // there is of it.
  std::erase_if(_unreadable, LocalCopies::SetAside);
  return _unreadable.empty();
}

void GameStateSaveManager::ReportBackupFailure() {
  const std::optional<BackupFile::Failure> failure = BackupFile::Current().TakeFailure();
  if (!failure) {
    // The last change has reached the disk, so the trouble is over, and a new failure is shown
    // without waiting out the 300 seconds.
    if (sawDiskErrorOnce && BackupFile::Current().IsWritten()) sawDiskErrorOnce = false;
    return;
  }
  // The log and the analytics hear of the first failure only; the alert below has a rhythm of its
  // own.
  if (!std::exchange(_hasReportedBackupFailure, true)) {
    Quelmar::Dev::LogError((failure->IsDiskFull ? "Disk is full " : "Failed to save gamestate backup file ") +
                           failure->Message);
    AnalyticsManager::Send("game_state_backup_save_fail",
                           {{"exception", failure->Message}, {"exception_source", "BackupFile"}}, false);
  }
  if (!defaultSettings().alertWhenDiskFull) return;
  // After an alert at second 0, a failure at 120 is passed over and one at 300 is shown.
  if (sawDiskErrorOnce && _secondsSinceDiskError < SecondsBetweenDiskErrors) return;
  // If the alert returns false, the flag stays down and the next failure asks again at once.
  sawDiskErrorOnce = failure->IsDiskFull ? ShowDiskFull() : ShowSaveFailure();
  _secondsSinceDiskError = 0;
}

}  // namespace Tovra
