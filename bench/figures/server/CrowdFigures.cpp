/*
 * Puts a real server process under many players at once. One figure counts how many of 500
 * simultaneous saves fail; the other times a small call while 64 players save without a pause.
 * Both send the same late game as text, and each run has its own temporary folder and server.
 */
#include <algorithm>
#include <atomic>
#include <cstdio>
#include <thread>

#include "bench/figures/Figure.h"
#include "bench/samples/LateGameSave.h"
#include "bench/samples/RudeCaller.h"
#include "bench/samples/ServerProcess.h"
#include "engine/Records/Json.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"

namespace Bench {
namespace {

using Clock = std::chrono::steady_clock;

std::string FullGame() {
  const auto game = MakeLateGameSave();
  game->Account->TrackedTs = 1;
  return Engine::Json::Write(*game);
}

double SavesLostWhenAllComeAtOnce() {
  constexpr int Players = 500;
  const Engine::TemporaryFolder folder;
  // Declared after the folder, so the server is gone before the folder under it is removed.
  const ServerProcess server(folder.Path());
  const std::string game = FullGame();
  std::atomic<int> lost = 0;
  std::vector<std::thread> players;
  for (int player = 0; player < Players; player++) {
    // The id is made by value while the thread is being created, since the loop variable moves on
    // while the thread runs. The rest is shared by reference and outlives the threads, which are
    // joined below.
    players.emplace_back([&, id = std::to_string(player)] {
      if (!server.Call("data/save", {{"state", game}}, id).IsOk()) lost++;
    });
  }
  for (std::thread& player : players) player.join();
  return lost;
}

// Of the time call, in milliseconds.
double SlowestHundredthBesideSaves() {
  constexpr int Players = 64;
  const Engine::TemporaryFolder folder;
  const ServerProcess server(folder.Path());
  const std::string game = FullGame();
  std::atomic<bool> hasEnded = false;
  std::vector<std::thread> players;
  for (int player = 0; player < Players; player++) {
    players.emplace_back([&, id = std::to_string(player)] {
      // Made once, so that the players' work is not measured.
      const std::string saves[] = {server.TextOf("data/save", {{"state", game}}, id),
                                   server.TextOf("data/save", {{"state", game + " "}}, id)};
      // The two texts differ by one trailing space and take turns, so no player sends the same
      // save twice in a row.
      for (int save = 0; !hasEnded; save++) {
        const RudeCaller caller(server.Address());
        caller.Say(saves[save % 2]);
        caller.Hear();
      }
    });
  }
  std::printf("  a saved game of %zu bytes\n", game.size());
  const std::string time = server.TextOf("session/time", {}, "");
  std::vector<double> waits;
  // The calls come one after the other from this thread, with a pause of 5 ms that is not part of
  // the measured time.
  for (int call = 0; call < Rounds(1000); call++) {
    const auto start = Clock::now();
    const RudeCaller caller(server.Address());
    caller.Say(time);
    if (!caller.Hear().starts_with("HTTP/1.1 200")) throw std::runtime_error("a time call failed");
    waits.push_back(std::chrono::duration<double, std::milli>(Clock::now() - start).count());
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
  // Must come before the joins, as the players' loops end only on this flag.
  hasEnded = true;
  for (std::thread& player : players) player.join();
  std::ranges::sort(waits);
  // With 1000 waits this is index 990, the fastest of the ten slowest. The index stays inside the
  // list for any size but zero.
  return waits[waits.size() * 99 / 100];
}

const FigureRegistration RegisteredCrowdFigures[] = {
    FigureRegistration({"server", "saves-lost-of-500", 0, SavesLostWhenAllComeAtOnce}),
    FigureRegistration({"server", "time-call-milliseconds", 50, SlowestHundredthBesideSaves}),
};

}  // namespace
}  // namespace Bench
