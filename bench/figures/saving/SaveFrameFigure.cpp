/*
 * Measures how much a local save lengthens the longest frame of a running game. It boots a game on
 * a headless platform with a scripted server, swaps in a large world and a random business, and
 * then compares stretches of frames with and without a save. The two kinds of stretch differ in
 * the save interval, which is written into the current config, so the world has to be replaced
 * before the first stretch.
 */
#include <algorithm>
#include <chrono>
#include <cstdio>

#include "bench/figures/Figure.h"
#include "bench/samples/RandomBusiness.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/Game.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Managers/GameStateManager.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameConfigData.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "server/Scripted/ScriptedServer.h"

namespace Bench {
namespace {

using namespace Tovra;

// By the clock on the wall, so that a wait for the disk would show.
double LongestFrame(Game& game, Engine::HeadlessPlatform& platform, float saveInterval) {
  // A game that is left alone is saved less often.
  platform.Events().TurnWheel({0, 1}, {});
  // The stretch below lasts 11 seconds' worth of frames. An interval of 10 seconds puts a save
  // inside it, one of 1e9 seconds does not.
  GameConfigData::CurrentData()->Settings.Defaults->LocalSaveInterval = saveInterval;
  std::chrono::duration<double> longest{0};
  for (int frame = 0; frame < 11 * Engine::FramesPerSecond; frame++) {
    const auto start = std::chrono::steady_clock::now();
    game.RunFrame();
    longest = std::max<std::chrono::duration<double>>(longest, std::chrono::steady_clock::now() - start);
  }
  // Seconds times frames per second gives the longest frame as a share of the time one frame has:
  // at 60 a second, 0.005 seconds become 0.3.
  return longest.count() * Engine::FramesPerSecond;
}

double GrowthOfTheLongestFrame() {
  // Declared first and so destroyed last, after the game and the server that were given its path.
  const Engine::TemporaryFolder folder;
  Engine::HeadlessPlatform platform;
  Server::ScriptedServer server(folder.Path());
  Game game(platform, folder.Path(), server.Network, Server::ScriptedServer::Address);
  while (game.RunFrame() && PreloaderScene::TimeWhenBootCompleted == 0) continue;
  // Taken after the boot and put back once the business is made, so that the new account goes on
  // from the booted game's time stamp.
  const double now = GameStateManager::State()->Account->TrackedTs;
  // A fixed seed gives the same business in each run.
  Engine::RandomGenerator random(1);
  GameConfigData::Replace(MakeWorldOf(63));
  StartRandomBusiness({.Locations = 64}, random);
  GameStateManager::State()->Account->TrackedTs = now;

  std::vector<double> growths;
  for (int pair = 0; pair < Rounds(21); pair++) {
    // Both halves of a pair run right after each other, so a slow spell of the machine tends to
    // hit both. A single difference can still be negative.
    const double without = LongestFrame(game, platform, 1e9);
    growths.push_back(LongestFrame(game, platform, 10) - without);
  }
  std::printf("  a saved game of %zu bytes\n",
              GameStateSaveManager::Instance()->GetLocalGameStateJson().size());
  std::ranges::sort(growths);
  // The middle one of the sorted growths, index 10 of 21, so a few disturbed pairs do not decide
  // the result.
  return growths[growths.size() / 2];
}

const FigureRegistration RegisteredSaveFrameFigure({"saving", "longest-frame-grows-by", 1.0 / 3,
                                                    GrowthOfTheLongestFrame});

}  // namespace
}  // namespace Bench
