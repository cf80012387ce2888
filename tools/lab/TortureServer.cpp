#include <algorithm>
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
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using Bench::RudeCaller;
using Bench::ServerProcess;
using Callers = std::vector<std::unique_ptr<RudeCaller>>;
namespace fs = std::filesystem;

#if defined(__SANITIZE_ADDRESS__) || defined(__SANITIZE_THREAD__)
// The checkers' own memory counts, too.
constexpr double MostMegabytes = 3000;
#else
constexpr double MostMegabytes = 300;
#endif
constexpr double MostSecondsToEnd = 3;
constexpr std::size_t LongBody = 8'000'000;

void Require(bool holds, const std::string& otherwise) {
  if (!holds) throw std::runtime_error(otherwise);
}

std::string GameAt(int time, std::size_t ballast = 0) {
  return R"({"sid":"drawn","clid":"1","tts":)" + std::to_string(time) + R"(,"x":")" +
         std::string(ballast, 'x') + R"("})";
}

int StatusIn(const std::string& reply) { return reply.size() > 12 ? std::stoi(reply.substr(9, 3)) : 0; }

std::string Statuses(const std::vector<int>& statuses) {
  std::map<int, int> counts;
  for (const int status : statuses) counts[status]++;
  std::string text;
  for (const auto& [status, count] : counts)
    text += (text.empty() ? "" : ", ") + std::to_string(count) + " x " + std::to_string(status);
  return text;
}

// All say the same at once, and are heard.
std::vector<int> AskTogether(const ServerProcess& server, int callers, const std::string& text) {
  std::vector<int> statuses(callers);
  std::vector<std::thread> threads;
  for (int& status : statuses) {
    threads.emplace_back([&] {
      const RudeCaller caller(server.Address());
      caller.Say(text);
      status = StatusIn(caller.Hear());
    });
  }
  for (std::thread& thread : threads) thread.join();
  return statuses;
}

Callers Begin(const ServerProcess& server, int callers, const std::string& text) {
  Callers begun;
  for (int number = 0; number < callers; number++) {
    begun.push_back(std::make_unique<RudeCaller>(server.Address()));
    begun.back()->Say(text);
  }
  return begun;
}

std::string AskForManyRanges(ServerProcess& server) {
  std::string ranges = "GET /config/4/Config.json HTTP/1.1\r\nRange: bytes=0-";
  for (int range = 0; range < 2700; range++) ranges += ",0-";
  return Statuses(AskTogether(server, 20, ranges + "\r\n\r\n"));
}

std::string SendHeadersWithoutEnd(ServerProcess& server) {
  return Statuses(AskTogether(server, 20, "GET / HTTP/1.1\r\nA: " + std::string(1'000'000, 'a')));
}

std::string StopInTheMiddleOfLongBodies(ServerProcess& server) {
  const std::string begun = "POST /api/players/data/save HTTP/1.1\r\nContent-Length: 8000000\r\n\r\n";
  const Callers callers = Begin(server, 100, begun + std::string(LongBody - 1, ' '));
  Require(server.Call("session/time", {}, "").IsOk(), "nobody else was answered");
  return "the others go on";
}

std::string SpeakVerySlowly(ServerProcess& server) {
  const Callers callers = Begin(server, 700, "POST /api/players/data/save HTT");
  int answered = 0;
  for (int second = 0; second < 3; second++) {
    for (const auto& caller : callers) caller->Say("P");
    answered += server.Call("session/time", {}, "").IsOk() && server.Call("data/findSave", {}, "ida").IsOk();
  }
  Require(answered == 3, "nobody else was answered");
  return "the others go on";
}

std::string SendAMillionFields(ServerProcess& server) {
  Engine::SignedEnvelope::Fields fields;
  for (int field = 0; field < 300'000; field++) fields.Set(std::to_string(field), "");
  std::string state = "{";
  while (state.size() < LongBody / 5) state += "\"" + std::to_string(state.size()) + "\":1,";
  state += R"("clid":"1"})";
  return Statuses(AskTogether(server, 10, server.TextOf("data/save", fields, "ida"))) + "; in a game, " +
         Statuses(AskTogether(server, 10, server.TextOf("data/save", {{"state", state}}, "jon")));
}

std::string AskForLongRepliesAndHearNone(ServerProcess& server) {
  Require(server.Call("data/save", {{"state", GameAt(1, LongBody - 1000)}}, "long").IsOk(), "no long save");
  const Callers callers = Begin(server, 100, server.TextOf("data/findSave", {}, "long"));
  std::this_thread::sleep_for(std::chrono::seconds(3));
  Require(server.Call("session/time", {}, "").IsOk(), "nobody else was answered");
  return "the others go on";
}

std::string PretendToBeAnother(ServerProcess& server) {
  Require(server.Call("data/save", {{"state", GameAt(5)}}, "ida").IsOk(), "the player was refused");
  std::vector<int> statuses;
  for (const char* path : {"data/save", "data/findSave"}) {
    const Engine::SignedEnvelope::Fields fields{{"playerId", "ida"},
                                                {"state", R"({"sid":"?","clid":"1","tts":9})"}};
    statuses.push_back(server.Call(path, fields, "stranger").Status);
    statuses.push_back(server.Call(path, fields, "").Status);
  }
  Require(std::ranges::count(statuses, 200) == 0, "a stranger was believed");
  return Statuses(statuses);
}

std::string SendAnOldSaveAgain(ServerProcess& server) {
  const int status = server.Call("data/save", {{"state", GameAt(4)}}, "ida").Status;
  Require(status == 409, "it replaced the newer one");
  return Statuses({status});
}

std::string UseNamesThatAreCommands(ServerProcess& server) {
  std::vector<int> statuses;
  for (const char* name :
       {"' OR 1=1; DROP TABLE deeds; --", "../../../etc/passwd", "a/../ida", "%2e%2e%2f", "ida\n"}) {
    const auto reply = server.Call("data/findSave", {}, name);
    Require(reply.Body.find("saveData") == std::string::npos, std::string(name) + " found a save");
    statuses.push_back(reply.Status);
  }
  return Statuses(statuses);
}

std::string MakeThousandsOfPlayers(ServerProcess& server) {
  std::vector<int> statuses;
  for (int player = 0; player < 1500; player++)
    statuses.push_back(server.Call("data/findSave", {}, "new" + std::to_string(player)).Status);
  Require(std::ranges::count(statuses, 429) > 300, "nothing slowed them down");
  return Statuses(statuses);
}

struct Attack {
  const char* Name;
  std::string (*Run)(ServerProcess& server);
};

constexpr Attack Attacks[] = {
    {"2,700 ranges of a file, 20 times", AskForManyRanges},
    {"header lines without end", SendHeadersWithoutEnd},
    {"100 bodies of 8 MB, each but for a byte", StopInTheMiddleOfLongBodies},
    {"700 callers who send a byte a second", SpeakVerySlowly},
    {"bodies of 300,000 fields", SendAMillionFields},
    {"100 replies of 8 MB that nobody hears", AskForLongRepliesAndHearNone},
    {"the id of another player", PretendToBeAnother},
    {"an older save", SendAnOldSaveAgain},
    {"names that are SQL and paths", UseNamesThatAreCommands},
    {"1,500 new players from one address", MakeThousandsOfPlayers},
};

// Saves go on until the kill; each that was acknowledged must be there afterwards.
void KillWhileSaving(const fs::path& folder, int run, int& acknowledged) {
  constexpr int Players = 8;
  std::array<int, Players> saved{};
  {
    ServerProcess server(folder);
    std::vector<std::thread> players;
    for (int player = 0; player < Players; player++) {
      players.emplace_back([&, player] {
        for (int time = run * 10'000;
             server.Call("data/save", {{"state", GameAt(time, 20'000)}}, "saver" + std::to_string(player))
                 .IsOk();
             time++) {
          saved[player] = time;
        }
      });
    }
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

void TortureServer(int runs, double seed) {
  {
    const Engine::TemporaryFolder folder;
    ServerProcess server(folder.Path());
    for (const Attack& attack : Attacks) {
      const std::string outcome = attack.Run(server);
      std::printf("%-42s %s; %.0f MB at most\n", attack.Name, outcome.c_str(), server.PeakMegabytes());
      std::fflush(stdout);
      Require(server.PeakMegabytes() < MostMegabytes, "it took too much memory");
    }
    const Callers callers = Begin(server, 100, "GET / HTT");
    const double seconds = server.End();
    std::printf("%-42s %.1f s\n", "the end, with 100 callers in a sentence", seconds);
    Require(seconds < MostSecondsToEnd, "it did not end in time");
  }

  const Engine::TemporaryFolder killed;
  int acknowledged = 0;
  for (int run = 1; run <= runs; run++) KillWhileSaving(killed.Path(), run, acknowledged);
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
