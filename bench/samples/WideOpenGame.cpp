/*
 * Makes a new game state with default contents, installs it as the current one, and unlocks each
 * location and country that the settings list.
 */
#include "bench/samples/WideOpenGame.h"

#include "game/Managers/GameStateManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"

using namespace Tovra;

Engine::Ptr<GameState> Bench::StartWideOpenGame() {
  const auto game = Engine::MakePtr<GameState>();
  GameStateManager::SetState(game);
  game->LoadDefaults();
  game->SetCurrentLocationId(FirstLocationId);
  // Finding or creating matters here: a place that the defaults gave no state gets one now,
  // instead of staying closed.
  for (const auto& location : GameSettingsManager::Settings().LocationSettings)
    game->FindOrCreateLocationState(location->LocationId)->IsUnlocked = true;
  for (const auto& country : GameSettingsManager::Settings().Countries)
    game->FindOrCreateCountryState(country->Id)->IsUnlocked = true;
  return game;
}
