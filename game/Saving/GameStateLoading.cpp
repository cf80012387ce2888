#include <cmath>

#include "engine/Core/Digests.h"
#include "engine/Core/Guarded.h"
#include "engine/Core/Guid.h"
#include "engine/Records/Json.h"
#include "engine/Routines/Waits.h"
#include "engine/Storage/Preferences.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Core/DeviceChoices.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/Presentation.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Documents/GameConfigGroupManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Online/ApiRequest.h"
#include "game/Online/PlayerSecret.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Saving/BackupFile.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/LocalCopies.h"
#include "game/Saving/SavedGame.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/InboxState.h"
#include "game/State/Root/PlayerIdKey.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Store/LastingPurchases.h"
#include "game/State/Store/VIPState.h"
#include "game/State/Store/WebShopManagerState.h"

namespace Tovra {
namespace {

using namespace Quelmar;
using LocalCopies::GameDataPrefsKey;

Engine::Routine<> ReportCashThatWasNoNumber() {
  co_await Engine::Until(
      [] { return AnalyticsManager::Instance() && Presentation::Current().IsTimePassing(); });
  AnalyticsManager::Send("cash_nan");
}

bool IsSubscribed(const GameState& game) {
  return game.Commerce->mVIPState && game.Commerce->mVIPState->IsSubscribed();
}

}  // namespace

void GameStateSaveManager::LoadLocal() {
  _phase = Phase::Failed;
  _isHandedToDisk = false;
  _timePassedLocalSave = 0;
  // What a failed boot leaves behind must not be taken for the player's game.
  GameStateManager::SetState(nullptr);

  Engine::Preferences& preferences = Engine::Preferences::Current();
  std::vector<std::string> copies = LocalCopies::InOrderOfTrust();
  if (copies.empty() && preferences.FoundDamage() && preferences.HasKey(PlayerIdKey)) {
    // The game was in the file that has been set aside. Until the player has chosen what to play instead, no
    // start takes this for a first installation.
    ReportLoadFailure({}, "the only copy of player " + preferences.GetString(PlayerIdKey) + " is damaged");
    preferences.SetString(GameDataPrefsKey, "");
    preferences.Flush();
    return;
  }

  if (copies.empty()) StartNewGame();
  for (std::string& text : copies) {
    if (TryToLoad(text)) break;
  }
  MayOverwrite();
  if (!GameStateManager::State()) return;
  _phase = Phase::Playing;
  if (gameState()->Account->SaveID.empty()) gameState()->Account->SaveID = Engine::NewGuid();
  // The same game may go on elsewhere.
  gameState()->Account->Lineage.BeginStretch();
}

bool GameStateSaveManager::LoadGameState(const Engine::Ptr<GameState>& state, std::string_view setPlayerId) {
  if (!IsSubscribed(*state) && gameState() && IsSubscribed(*gameState()))
    state->Commerce->mVIPState = gameState()->Commerce->mVIPState;
  if (gameState()) LastingPurchases::CarryOver(*gameState(), *state);
  if (!setPlayerId.empty()) state->Account->mStoredPlayerId = setPlayerId;
  // It would be given a new identity otherwise.
  if (state->Account->mStoredPlayerId.empty())
    state->Account->mStoredPlayerId = Engine::Preferences::Current().GetString(PlayerIdKey);
  if (gameState() && state->Account->mStoredPlayerId == gameState()->Account->PlayerID()) {
    state->Account->Inbox->TakeOver(*gameState()->Account->Inbox);
    state->Commerce->WebShop->TakeOver(*gameState()->Commerce->WebShop);
    Prefer(*state, *gameState());
  }
  state->Account->AppVersion = BuildInfoManager::VersionString();
  const std::string text = Engine::Json::Write(*state);
  if (!MayOverwrite() || !Engine::Guarded("the game to be restored", [&] { SavedGame::Parse(text); }))
    return false;

  // The new game is on the disk before anything of the old one is erased.
  Engine::Preferences& preferences = Engine::Preferences::Current();
  const std::string before = preferences.GetString(GameDataPrefsKey);
  preferences.SetString(GameDataPrefsKey, text);
  if (!preferences.FlushAndWait()) {
    before.empty() ? preferences.DeleteKey(GameDataPrefsKey)
                   : preferences.SetString(GameDataPrefsKey, before);
    preferences.Flush();
    return false;
  }

  ClearAllPlayerData();
  if (!setPlayerId.empty()) state->Account->SetPlayerID(setPlayerId);
  LocalCopies::Write(text);
  GameEvents::Trigger_SavedGameReplaced();
  return true;
}

bool GameStateSaveManager::BeginAnew() {
  if (!MayOverwrite()) return false;
  // The id goes, too, so that the new game cannot replace the copy on the server.
  ClearAllPlayerData();
  Engine::Preferences::Current().Flush();
  GameEvents::Trigger_SavedGameReplaced();
  return true;
}

void GameStateSaveManager::ClearAllPlayerData() {
  if (Instance()) Instance()->_phase = Phase::Unloaded;
  const std::string group = GameConfigGroupManager::AssignedConfigGroup();
  Engine::Preferences& preferences = Engine::Preferences::Current();
  // The same device goes on, and the server knows it by this.
  std::string secret = preferences.GetString(PlayerSecret::Key);
  const DeviceChoices choices = DeviceChoices::Read();
  preferences.DeleteAll();
  choices.Write();
  if (!secret.empty()) preferences.SetString(PlayerSecret::Key, std::move(secret));
  ClearGameStateBackupFile();
  if (!group.empty()) GameConfigGroupManager::SetOverrideAssignedConfigGroup(group);
}

void GameStateSaveManager::ClearGameStateBackupFile() { BackupFile::Current().Delete(); }

void GameStateSaveManager::StartNewGame() {
  Dev::Log("NO LOCAL DATA FOUND -- New Install");
  const auto game = Engine::MakePtr<GameState>();
  GameStateManager::SetState(game);
  game->LoadDefaults();
  game->IsNewInstall = true;
  game->Account->InstallVersion = BuildInfoManager::VersionString();
}

bool GameStateSaveManager::TryToLoad(std::string& text) {
  try {
    GameStateManager::SetState(SavedGame::Parse(text));
  } catch (const Engine::Json::Error& error) {
    ReportLoadFailure(text, error.what());
    if (!text.empty()) _unreadable.push_back(std::move(text));
    return false;
  }
  _text = std::move(text);
  MendLoadedGame();
  return true;
}

void GameStateSaveManager::MendLoadedGame() {
  GameState& game = *GameStateManager::State();
  // Whoever was killed as he put it in another's place still has the other's id.
  if (const std::string id = game.Account->mStoredPlayerId; !id.empty()) game.Account->SetPlayerID(id);
  // In every country, because the next save would write it as 0.
  for (const auto& [id, country] : game.Business->AllCountriesState) {
    if (!std::isnan(country->Cash())) continue;
    country->SetCash(country->LifeTimeEarning = std::numeric_limits<float>::max());
    StartRoutine(ReportCashThatWasNoNumber());
  }
  const auto& tutorial = game.FindLocationState(TutorialLocationId);
  if (game.CurrentLocationId == TutorialLocationId && tutorial && tutorial->PrestigeCount > 0) {
    game.SetCurrentLocationId(FirstLocationId);
    Dev::LogError("Location ID was Tutorial but PrestigeCount > 0, moved to SF");
  }
  // An older game has not noted what its player needs no tutorial for.
  const bool hasPlantedAlone =
      game.Guidance->TutorialStepNumber == 0 && tutorial && tutorial->AssignedPlotCount() > 0;
  if (game.CurrentLocationId != TutorialLocationId || hasPlantedAlone)
    game.Guidance->HasCompletedTutorial = true;
  game.Guidance->HasCompletedManagerTutorial |= std::ranges::any_of(
      game.Business->AllManagers, [](const auto& manager) { return manager.second->ActivatedCount > 0; });
}

// The text goes to the server only: it holds the player's e-mail address, friends and purchases.
void GameStateSaveManager::ReportLoadFailure(std::string_view text, const std::string& reason) {
  const std::string id = Engine::Digests::Sha1(Engine::NewGuid());
  Dev::LogError("Failed to parse GameState from data of " + std::to_string(text.size()) + " bytes (" + id +
                "): " + reason);
  AnalyticsManager::Send("game_state_load_fail",
                         {{"exception_id", id},
                          {"data_length", std::ssize(text)},
                          {"exception", reason},
                          {"exception_source", "SavedGame"}},
                         false);
  ApiRequest request("/players/data/logException");
  request.AddField("exceptionId", id);
  request.AddField("exception", reason);
  request.AddField("exceptionSource", "SavedGame");
  request.AddField("data", std::string(text));
  request.Send();
}

}  // namespace Tovra
