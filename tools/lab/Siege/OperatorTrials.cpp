#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <thread>

#include "engine/Records/Json.h"
#include "engine/Storage/TemporaryFolder.h"
#include "server/Call.h"
#include "tools/lab/Siege/Attacks.h"
#include "tools/lab/Siege/Siege.h"

namespace Tools::Lab {
namespace {

using Bench::ServerProcess;
namespace fs = std::filesystem;

// It begins for each player at a time of his own.
constexpr const char* Event = "eventLemonade";

// Whether the server's program ends well, with these words and that folder.
bool Succeeds(const std::string& words, const fs::path& folder) {
  const fs::path program = fs::read_symlink("/proc/self/exe").parent_path() / "tovra-server";
  const std::string line = "'" + program.string() + "' " + words + " --data '" + folder.string() + "'";
  return std::system((line + " >/dev/null 2>&1").c_str()) == 0;
}

std::string ValueIn(const Engine::HttpResponse& response, const std::string& name) {
  if (!response.IsOk()) return "";
  auto reply = Engine::Json::Parse<Server::Data>(response.Body);
  return Engine::Json::Parse<Server::Data>(reply.FindOrAdd("data").Text).FindOrAdd(name).Text;
}

std::string Join(const ServerProcess& server, const std::string& player) {
  return ValueIn(server.Call("tournament/autoJoin", {{"eventId", Event}, {"tierId", "1"}}, player),
                 "groupId");
}

Engine::HttpResponse Score(const ServerProcess& server, const std::string& board, const std::string& player,
                           int points) {
  return server.Call("tournament/score",
                     {{"eventId", Event}, {"leaderboardId", board}, {"points", std::to_string(points)}},
                     player);
}

void WipePage(const fs::path& file, int page) {
  constexpr int PageBytes = 4096;
  std::fstream stream(file, std::ios::binary | std::ios::in | std::ios::out);
  stream.seekp(page * PageBytes);
  stream << std::string(PageBytes, '\0');
}

// The page belongs to the people on the boards, whose rows are read by whoever looks first.
void BanBesideADamagedPage() {
  constexpr int Players = 90;
  const Engine::TemporaryFolder folder;
  const fs::path file = folder.Path() / "Leaderboards.sqlite";
  {
    ServerProcess server(folder.Path());
    for (int player = 0; player < Players; player++) {
      const std::string name = "player" + std::to_string(player);
      Score(server, Join(server, name), name, 1000 + player);
    }
    server.End();
  }
  std::string board;
  {
    ServerProcess server(folder.Path());
    Join(server, "first");
    WipePage(file, static_cast<int>(fs::file_size(file) / 4096) - 1);
    Require(Succeeds("ban-tournaments first --reason tried", folder.Path()), "the ban was refused");
    Require(!Succeeds("", folder.Path()), "a second server has started");
    Require(Join(server, "first").empty(), "the ban has no effect");
    board = Join(server, "late");
    Require(Score(server, board, "late", 77).IsOk(), "nobody can score any more");
    server.Kill();
  }
  const ServerProcess server(folder.Path());
  Require(Join(server, "first").empty(), "the ban is gone after a restart");
  const std::string score = ValueIn(Score(server, board, "late", 7), "leaderboard");
  Require(score.find("\"playerScore\":77") != std::string::npos, "a later score is gone after a restart");
}

void MisspellTheFolder() {
  const Engine::TemporaryFolder folder;
  const fs::path misspelt = folder.Path() / "tovar";
  Require(!Succeeds("deeds", misspelt) && !fs::exists(misspelt), "a folder that is not there has deeds");
}

void PrepareACouponBeforeTheParty() {
  const Engine::TemporaryFolder folder;
  ServerProcess server(folder.Path());
  // Its tables are made while it begins to listen.
  bool isThere = false;
  for (int time = 0; time < 50 && !isThere; time++) {
    isThere = Succeeds("coupon PARTY --give Gems=5 --uses 9 --days 1 --reason party", folder.Path());
    if (!isThere) std::this_thread::sleep_for(std::chrono::milliseconds(100));
  }
  Require(isThere && !ValueIn(server.Call("coupon/claim", {{"code", "party"}}, "guest"), "rewards").empty(),
          "the first guest has no coupon");
}

constexpr std::pair<const char*, void (*)()> Trials[] = {
    {"a ban beside a damaged page", BanBesideADamagedPage},
    {"a misspelt data folder", MisspellTheFolder},
    {"a coupon before the first player", PrepareACouponBeforeTheParty},
};

}  // namespace

void TryTheOperator() {
  for (const auto& [name, run] : Trials) {
    run();
    std::printf("%-42s holds\n", name);
  }
}

}  // namespace Tools::Lab
