#include "tools/lab/Siege/Attacks.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <functional>
#include <map>
#include <memory>
#include <thread>

#include "bench/samples/RudeCaller.h"
#include "engine/Core/RandomGenerator.h"
#include "engine/Storage/Files.h"
#include "server/Data/SqliteConnection.h"
#include "tools/lab/Siege/Siege.h"

namespace Tools::Lab {
namespace {

using Bench::RudeCaller;
using Bench::ServerProcess;
using Callers = std::vector<std::unique_ptr<RudeCaller>>;
using Clock = std::chrono::steady_clock;
namespace fs = std::filesystem;

constexpr std::size_t LongBody = 8'000'000;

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

std::string AskForManyRanges(ServerProcess& server, const fs::path&) {
  std::string ranges = "GET /config/4/Config.json HTTP/1.1\r\nRange: bytes=0-";
  for (int range = 0; range < 2700; range++) ranges += ",0-";
  return Statuses(AskTogether(server, 20, ranges + "\r\n\r\n"));
}

std::string SendHeadersWithoutEnd(ServerProcess& server, const fs::path&) {
  return Statuses(AskTogether(server, 20, "GET / HTTP/1.1\r\nA: " + std::string(1'000'000, 'a')));
}

std::string StopInTheMiddleOfLongBodies(ServerProcess& server, const fs::path&) {
  // With the secret of an account that he has just made up.
  const std::string begun =
      "POST /api/players/data/save HTTP/1.1\r\nAuthorization: Basic eHh4eHh4eHh4eHg6eQ==\r\n"
      "Content-Length: 8000000\r\n\r\n";
  const Callers callers = Begin(server, 100, begun + std::string(LongBody - 1, ' '));
  Require(server.Call("session/time", {}, "").IsOk(), "nobody else was answered");
  return "the others go on";
}

std::string SpeakVerySlowly(ServerProcess& server, const fs::path&) {
  const Callers callers = Begin(server, 700, "POST /api/players/data/save HTT");
  int answered = 0;
  for (int second = 0; second < 3; second++) {
    for (const auto& caller : callers) caller->Say("P");
    answered += server.Call("session/time", {}, "").IsOk() && server.Call("data/findSave", {}, "ida").IsOk();
  }
  Require(answered == 3, "nobody else was answered");
  return "the others go on";
}

std::string ListenWithoutEnd(ServerProcess& server, const fs::path&) {
  const std::string token = Bench::TextIn(server.Call("firebase/login", {}, "ear").Body, "token");
  const Callers callers = Begin(server, 4000, server.TextOf("inbox/listen", {{"token", token}}, "ear"));
  Require(server.Call("session/time", {}, "").IsOk() && server.Call("data/findSave", {}, "ida").IsOk(),
          "nobody else was answered");
  return "the others go on";
}

std::string SendAMillionFields(ServerProcess& server, const fs::path&) {
  Engine::SignedEnvelope::Fields fields;
  for (int field = 0; field < 300'000; field++) fields.Set(std::to_string(field), "");
  std::string state = "{";
  while (state.size() < LongBody / 5) state += "\"" + std::to_string(state.size()) + "\":1,";
  state += R"("clid":"1"})";
  return Statuses(AskTogether(server, 10, server.TextOf("data/save", fields, "ida"))) + "; in a game, " +
         Statuses(AskTogether(server, 10, server.TextOf("data/save", {{"state", state}}, "jon")));
}

// Words of 16 letters whose halves cancel each other out in a hash that everybody can work out.
std::string KeysWithOneHash(int count) {
  constexpr std::size_t Letters = 16;
  const auto mix = [](std::uint64_t bits) { return (bits ^ bits >> 32) * 0x9e3779b97f4a7c15; };
  const auto isLetter = [](char letter) {
    return static_cast<unsigned char>(letter) >= ' ' && letter != '"' && letter != '\\' && letter != 0x7f;
  };
  std::string keys;
  for (std::uint64_t number = 1; count > 0; number++) {
    const std::uint64_t start = mix(number) | 0x8080808080808080;
    const std::uint64_t halves[] = {start, mix(start ^ Letters)};
    const std::string key(reinterpret_cast<const char*>(halves), Letters);
    if (!std::ranges::all_of(key, isLetter)) continue;
    keys += (keys.empty() ? "\"" : ",\"") + key + "\":{}";
    count--;
  }
  return keys;
}

std::string SendKeysWithOneHash(ServerProcess& server, const fs::path&) {
  const std::string state = R"({"clid":"1","strains":{)" + KeysWithOneHash(90'000) + "}}";
  const auto start = Clock::now();
  const int status = server.Call("friends/get", {{"state", state}}, "collider").Status;
  const std::chrono::duration<double> seconds = Clock::now() - start;
  Require(seconds.count() < 5, "one call took " + std::to_string(seconds.count()) + " s");
  return Statuses({status});
}

std::string AskForLongRepliesAndHearNone(ServerProcess& server, const fs::path&) {
  Require(server.Call("data/save", {{"state", GameAt(1, LongBody - 1000)}}, "long").IsOk(), "no long save");
  const Callers callers = Begin(server, 100, server.TextOf("data/findSave", {}, "long"));
  std::this_thread::sleep_for(std::chrono::seconds(3));
  Require(server.Call("session/time", {}, "").IsOk(), "nobody else was answered");
  return "the others go on";
}

std::string PretendToBeAnother(ServerProcess& server, const fs::path&) {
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

std::string SendAnOldSaveAgain(ServerProcess& server, const fs::path&) {
  const int status = server.Call("data/save", {{"state", GameAt(4)}}, "ida").Status;
  Require(status == 409, "it replaced the newer one");
  return Statuses({status});
}

std::string UseNamesThatAreCommands(ServerProcess& server, const fs::path&) {
  std::vector<int> statuses;
  for (const char* name :
       {"' OR 1=1; DROP TABLE deeds; --", "../../../etc/passwd", "a/../ida", "%2e%2e%2f", "ida\n"}) {
    const auto reply = server.Call("data/findSave", {}, name);
    Require(reply.Body.find("saveData") == std::string::npos, std::string(name) + " found a save");
    statuses.push_back(reply.Status);
  }
  return Statuses(statuses);
}

std::string MakeThousandsOfPlayers(ServerProcess& server, const fs::path&) {
  std::vector<int> statuses;
  for (int player = 0; player < 1500; player++)
    statuses.push_back(server.Call("data/findSave", {}, "new" + std::to_string(player)).Status);
  Require(std::ranges::count(statuses, 429) > 300, "nothing slowed them down");
  return Statuses(statuses);
}

// Each second so many new connections that say this and then nothing more, and listen to nothing.
void ComeAndStay(const ServerProcess& server, int eachSecond, int seconds,
                 const std::function<std::string(int number)>& textOf) {
  Callers callers;
  const auto start = Clock::now();
  for (int number = 0; number < eachSecond * seconds; number++) {
    std::this_thread::sleep_until(start + number * std::chrono::duration<double>(1.0 / eachSecond));
    callers.push_back(std::make_unique<RudeCaller>(server.Address()));
    callers.back()->Say(textOf(number));
  }
}

// The same call by an account that he has just made up.
std::string AsSomebody(const ServerProcess& server, const std::string& name, std::string call) {
  const std::string secret = server.TextOf("", {}, name);
  const std::string sign = "Authorization: ";
  const std::size_t start = secret.find(sign);
  return call.insert(call.find(sign) + sign.size(),
                     secret.substr(start + sign.size(), secret.find("\r\n", start) - start - sign.size()));
}

std::string AskForFilesAndHearNone(ServerProcess& server, const fs::path&) {
  ComeAndStay(server, 300, 4, [](int) { return "GET /config/4/Config.json HTTP/1.1\r\n\r\n"; });
  return "the others go on";
}

std::string BeginManyRequests(ServerProcess& server, const fs::path&) {
  ComeAndStay(server, 400, 4, [](int) { return "POST /api/players/data/sa"; });
  return "the others go on";
}

std::string SaveMoreThanItCanTake(ServerProcess& server, const fs::path&) {
  const std::string save = server.TextOf("data/save", {{"state", GameAt(1, 900'000)}}, "");
  // Each second one is of the same player.
  ComeAndStay(server, 300, 4, [&](int number) {
    return AsSomebody(server, "hasty" + std::to_string(number % 2 * number), save);
  });
  return "the others go on";
}

// Each of so many threads does it again and again for some seconds, and gets the number of the round.
std::string Repeat(int threads, const std::function<int(int round)>& ask) {
  constexpr auto TimeToAttack = std::chrono::seconds(4);
  constexpr int MostRounds = 100'000;
  std::vector<std::vector<int>> statuses(threads);
  std::vector<std::thread> attackers;
  const auto end = Clock::now() + TimeToAttack;
  for (int thread = 0; thread < threads; thread++) {
    attackers.emplace_back([&, thread] {
      for (int round = thread; round < MostRounds && Clock::now() < end; round += threads)
        statuses[thread].push_back(ask(round));
    });
  }
  for (std::thread& attacker : attackers) attacker.join();
  std::vector<int> all;
  for (const auto& part : statuses) all.insert(all.end(), part.begin(), part.end());
  return Statuses(all);
}

int StatusOf(const ServerProcess& server, const std::string& text) {
  const RudeCaller caller(server.Address());
  caller.Say(text);
  return StatusIn(caller.Hear());
}

std::string SendJunk(ServerProcess& server, const fs::path&) {
  const std::string junk = server.TextOf("data/save", {{"state", std::string(LongBody, 'x')}}, "");
  const std::string withoutAccount = Repeat(20, [&](int) { return StatusOf(server, junk); });
  return withoutAccount + "; with made-up accounts, " + Repeat(20, [&](int round) {
           return StatusOf(server, AsSomebody(server, "junk" + std::to_string(round), junk));
         });
}

double MegabytesIn(const fs::path& folder) {
  std::uintmax_t bytes = 0;
  for (const fs::path& file : Engine::Files::List(folder)) {
    // One that is being written may have got its name meanwhile.
    std::error_code gone;
    const std::uintmax_t size = fs::file_size(file, gone);
    if (!gone) bytes += size;
  }
  return static_cast<double>(bytes) / 1e6;
}

std::string FillTheDisk(ServerProcess& server, const fs::path& folder) {
  const double before = MegabytesIn(folder / "Players");
  const std::string game = GameAt(1, LongBody - 1000);
  const std::string statuses = Repeat(16, [&](int round) {
    return server.Call("data/save", {{"state", game}}, "filler" + std::to_string(round)).Status;
  });
  const double kept = MegabytesIn(folder / "Players") - before;
  Require(kept < 700, "they fill the disk");
  return statuses + ", " + std::to_string(std::lround(kept)) + " MB kept";
}

std::string InventEvents(ServerProcess& server, const fs::path& folder) {
  const std::string statuses = Repeat(8, [&](int round) {
    // Every other one is there, and begins for each player at a time of his own.
    const std::string event = round % 2 ? "eventLemonade" : "event" + std::to_string(round);
    return server
        .Call("tournament/autoJoin",
              {{"eventId", event},
               {"tierId", std::to_string(round)},
               {"timePlayed", std::to_string(round * 977 % 172'800)}},
              "inventor" + std::to_string(round % 8 + round / 64 * 8 % 400))
        .Status;
  });
  Server::SqliteConnection leaderboards(folder / "Leaderboards.sqlite",
                                        Server::SqliteConnection::Purpose::Reading);
  const std::string brackets = leaderboards.Run("SELECT count(*) FROM brackets").at(0).at(0);
  Require(std::stoi(brackets) < 50, "they have opened " + brackets + " brackets");
  return statuses + ", " + brackets + " brackets";
}

std::string ScoreTheImpossible(ServerProcess& server, const fs::path&) {
  const std::string event = "eventLemonade";
  const auto reply = server.Call("tournament/autoJoin", {{"eventId", event}, {"tierId", "1"}}, "cheat");
  const std::string board = Bench::TextIn(reply.Body, "groupId");
  const int status = server
                         .Call("tournament/score",
                               {{"eventId", event}, {"leaderboardId", board}, {"points", "2e119"}}, "cheat")
                         .Status;
  Require(reply.IsOk() && status == 400, "it was believed");
  return Statuses({status});
}

constexpr Attack AllAttacks[] = {
    {"2,700 ranges of a file, 20 times", AskForManyRanges},
    {"header lines without end", SendHeadersWithoutEnd},
    {"100 bodies of 8 MB, each but for a byte", StopInTheMiddleOfLongBodies},
    {"700 callers who send a byte a second", SpeakVerySlowly},
    {"400 half requests a second", BeginManyRequests},
    {"4,000 who listen for one player's news", ListenWithoutEnd},
    {"300 files a second that nobody hears", AskForFilesAndHearNone},
    // Before its network has used up what it may leave here.
    {"100 replies of 8 MB that nobody hears", AskForLongRepliesAndHearNone},
    {"300 saves of 1 MB a second", SaveMoreThanItCanTake},
    {"20 callers with 8 MB of junk", SendJunk},
    {"bodies of 300,000 fields", SendAMillionFields},
    {"a game of 90,000 keys with one hash", SendKeysWithOneHash},
    {"the id of another player", PretendToBeAnother},
    {"an older save", SendAnOldSaveAgain},
    {"names that are SQL and paths", UseNamesThatAreCommands},
    {"a score that nobody can have", ScoreTheImpossible},
    {"8 accounts that invent events", InventEvents},
    {"new players with 8 MB each", FillTheDisk},
    {"1,500 new players from one address", MakeThousandsOfPlayers},
};

}  // namespace

std::span<const Attack> Attacks() { return AllAttacks; }

}  // namespace Tools::Lab
