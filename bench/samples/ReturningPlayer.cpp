/*
 * Runs a game until its preloader is gone, puts a randomly filled state in place of the live one,
 * and asks the platform to quit.
 */
#include "bench/samples/ReturningPlayer.h"

#include "bench/samples/RandomBusiness.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Bench {

using namespace Tovra;

void PlayUntilLateAndQuit(Game& game, Engine::HeadlessPlatform& platform) {
  game.RunFor(5);
  if (PreloaderScene::Instance()) throw std::runtime_error("a new game does not boot");

  // Kept by pointer, because StartRandomBusiness makes another state the live one while the times
  // of this account are still needed below.
  const Engine::Ptr<GameState> young = GameStateManager::State();
  Engine::RandomGenerator random(1);
  StartRandomBusiness(
      {.Locations = static_cast<int>(GameSettingsManager::Settings().LocationSettings.size())}, random);
  GameState& late = *GameStateManager::State();
  late.SetCurrentLocationId(FirstLocationId);
  late.Account->TrackedTs = young->Account->TrackedTs;
  late.Account->InstallTimestamp = young->Account->InstallTimestamp;
  platform.RequestQuit();
  // The request needs running frames to be acted on.
  game.RunFor(1);
}

}  // namespace Bench
