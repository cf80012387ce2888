#include <algorithm>
#include <atomic>
#include <cstdio>
#include <map>
#include <thread>

#include "bench/samples/RudeCaller.h"
#include "bench/samples/ServerProcess.h"
#include "engine/Core/Arguments.h"
#include "engine/Core/RandomGenerator.h"
#include "engine/Records/Json.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "server/Call.h"
#include "tools/lab/Siege/Attacks.h"
#include "tools/lab/Siege/HonestCrowd.h"
#include "tools/lab/Siege/Siege.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using Bench::RudeCaller;
using Bench::ServerProcess;
namespace fs = std::filesystem;

#if defined(__SANITIZE_ADDRESS__) || defined(__SANITIZE_THREAD__)
// The checkers' own memory counts, too.
constexpr double MostMegabytes = 3000;
#else
constexpr double MostMegabytes = 300;
#endif
constexpr double MostMilliseconds = 100;
constexpr double MostSecondsToSave = 1;
constexpr double MostSecondsToEnd = 3;

// Saves go on until the kill; each that was acknowledged must be there afterwards.
void KillWhileSaving(const fs::path& folder, int run, int& acknowledged) {
  constexpr int Players = 8;
  std::array<int, Players> saved{};
  {
    ServerProcess server(folder);
    std::vector<std::thread> players;
    std::atomic<bool> hasBegun = false;
    const auto begin = [&] {
      hasBegun = true;
      hasBegun.notify_one();
    };
    for (int player = 0; player < Players; player++) {
      players.emplace_back([&, player] {
        for (int time = run * 10'000;
             server.Call("data/save", {{"state", GameAt(time, 20'000)}}, "saver" + std::to_string(player))
                 .IsOk();
             time++) {
          saved[player] = time;
          begin();
        }
        // Nor does anybody wait for a server that takes nothing.
        begin();
      });
    }
    // On a busy machine the first save takes long, and a kill before it would prove nothing.
    hasBegun.wait(false);
    std::this_thread::sleep_for(std::chrono::milliseconds(100 + run * 37 % 200));
    server.Kill();
    for (std::thread& player : players) player.join();
  }
  const ServerProcess server(folder);
  for (int player = 0; player < Players; player++) {
    auto reply = Engine::Json::Parse<Server::Data>(
        server.Call("data/findSave", {}, "saver" + std::to_string(player)).Body);
    const std::string found =
        Engine::Json::Parse<Server::Data>(reply.FindOrAdd("data").Text).FindOrAdd("saveData").Text;
    if (saved[player] == 0) continue;
    acknowledged++;
    Require(found.size() > 20'000 && Engine::Json::Parse<Server::Data>(found).FindOrAdd("tts").Text >=
                                         std::to_string(saved[player]),
            "run " + std::to_string(run) + ": an acknowledged save is gone");
  }
}

// One page of the disk is wiped, and everybody asks for his save.
int LostToAWipedPage(const fs::path& folder, int players, Engine::RandomGenerator& random) {
  const std::vector<fs::path> files = Engine::Files::List(folder);
  const fs::path& file = files.at(random.Range(0, static_cast<int>(files.size()) - 1));
  const std::string whole = Engine::Files::Read(file);
  constexpr std::size_t PageBytes = 4096;
  const std::size_t page = random.Range(0, static_cast<int>(whole.size() / PageBytes)) * PageBytes;
  std::string wiped = whole;
  std::fill(wiped.begin() + page, wiped.begin() + std::min(page + PageBytes, whole.size()), '\0');
  Engine::Files::Write(file, wiped);

  int lost = 0;
  {
    const ServerProcess server(folder);
    for (int player = 0; player < players; player++) {
      const auto reply = server.Call("data/findSave", {}, "reader" + std::to_string(player));
      Require(!reply.IsOk() || reply.Body.find("saveData") != std::string::npos,
              "a player was told that he has no save");
      lost += !reply.IsOk();
    }
  }
  Engine::Files::Write(file, whole);
  return lost;
}

}  // namespace

void TortureServer(int runs, double seed, Engine::Arguments& arguments) {
  // Where others use the machine, too, the time that passes says nothing.
  const bool isPatient = arguments.TakeFlag("--patient");
  const std::string only = arguments.TakeText("--only").value_or("");
  arguments.ExpectEnd();
  RudeCaller::AllowMany();
  {
    const Engine::TemporaryFolder folder;
    ServerProcess server(folder.Path());
    std::vector<std::string> faults;
    for (const Attack& attack : Attacks()) {
      if (std::string_view(attack.Name).find(only) == std::string_view::npos) continue;
      HonestCrowd others(server);
      const std::string outcome = attack.Run(server, folder.Path());
      const HonestCrowd::Experience felt = others.Leave();
      std::printf("%-42s %s\n%42s time %.0f ms, a save %.2f s, %d calls lost, %.0f MB at most\n", attack.Name,
                  outcome.c_str(), "", felt.TimeMilliseconds, felt.SlowestSaveSeconds, felt.LostCalls,
                  server.PeakMegabytes());
      std::fflush(stdout);
      const auto expect = [&](bool holds, const char* otherwise) {
        if (!holds) faults.push_back(std::string(attack.Name) + ": " + otherwise);
      };
      expect(isPatient || felt.TimeMilliseconds < MostMilliseconds, "the time came late");
      expect(isPatient || felt.SlowestSaveSeconds < MostSecondsToSave, "an honest save took too long");
      expect(felt.LostCalls == 0, "honest calls were lost");
      expect(server.PeakMegabytes() < MostMegabytes, "it took too much memory");
    }
    std::vector<std::unique_ptr<RudeCaller>> callers;
    for (int caller = 0; caller < 100; caller++) {
      callers.push_back(std::make_unique<RudeCaller>(server.Address()));
      callers.back()->Say("GET / HTT");
    }
    const double seconds = server.End();
    std::printf("%-42s %.1f s\n", "the end, with 100 callers in a sentence", seconds);
    Require(seconds < MostSecondsToEnd, "it did not end in time");
    for (const std::string& fault : faults) std::puts(fault.c_str());
    Require(faults.empty(), "the server does not hold");
  }
  if (!only.empty()) return;
  TryTheOperator();

  const Engine::TemporaryFolder killed;
  int acknowledged = 0;
  for (int run = 1; run <= runs; run++) KillWhileSaving(killed.Path(), run, acknowledged);
  Require(runs == 0 || acknowledged > 0, "no save was acknowledged before a kill");
  std::printf("%-42s none of %d acknowledged saves was lost\n", (std::to_string(runs) + " kills").c_str(),
              acknowledged);

  constexpr int Players = 200;
  const Engine::TemporaryFolder wiped;
  {
    const ServerProcess server(wiped.Path());
    for (int player = 0; player < Players; player++)
      server.Call("data/save", {{"state", GameAt(1, 10'000)}}, "reader" + std::to_string(player));
  }
  Engine::RandomGenerator random(std::hash<double>()(seed));
  int most = 0;
  for (int run = 0; run < runs; run++) most = std::max(most, LostToAWipedPage(wiped.Path(), Players, random));
  std::printf("%-42s cost %d of %d players at most\n", (std::to_string(runs) + " wiped pages").c_str(), most,
              Players);
  Require(most <= 1, "a wiped page cost more than one player");
}

}  // namespace Tools::Lab
