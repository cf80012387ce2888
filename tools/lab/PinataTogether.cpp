/*
 * Lets two processes each play a game in real time against one local server, and measures how long
 * a burst takes to be seen by the other player. They meet through files in a shared folder: this
 * process leaves the server's address there, and the players leave notes when they arrive, burst a
 * pinata and are done. While a player waits for the other's note, his own game keeps running. This
 * process collects both answers at the end and checks them against the limit.
 */
#include "tools/lab/PinataTogether.h"

#include <algorithm>
#include <cstdio>
#include <thread>

#include "bench/samples/Furnishing.h"
#include "engine/Core/Clock.h"
#include "engine/Core/ParseNumber.h"
#include "engine/Core/Random.h"
#include "engine/Network/SocketTransport.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/Game.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigTypeHandler.h"
#include "game/Setting/Features/PinataSideGigGameSettings.h"
#include "game/State/Root/SavedAccount.h"
#include "game/UI/Popup/Screens.h"
#include "server/LocalServer.h"
#include "tools/lab/Expect.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Timeline/Processes.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using namespace std::chrono_literals;
using Steady = std::chrono::steady_clock;

constexpr auto Thursday = std::chrono::sys_days(std::chrono::year(2026) / 1 / 15) + std::chrono::hours(9);
constexpr double MostSeconds = 15;

// The same in all processes of this machine.
double Now() { return std::chrono::duration<double>(Steady::now().time_since_epoch()).count(); }

// What the processes tell each other, by name.
class Notes {
 public:
  explicit Notes(const std::filesystem::path& folder) : _folder(folder) {}

  bool Has(const std::string& name) const { return exists(_folder / name); }
  std::string Read(const std::string& name) const { return Engine::Files::Read(_folder / name); }
  void Write(const std::string& name, const std::string& text) const {
    Engine::Files::Write(_folder / name, text);
  }

 private:
  std::filesystem::path _folder;
};

// A game whose seconds are real ones.
class Player {
 public:
  Player(std::string name, int seed, const std::string& server)
      : _name(std::move(name)), _game(_platform, Prepare(server), _transport, [server] { return server; }) {
    _platform.SetUtcNow(Thursday);
    Engine::Random::Seed(seed);
  }

  // Runs a frame about every 16 milliseconds of real time, and gives up after 90 seconds or when
  // the game quits. The next time is counted from the last one planned, not from now, so that
  // after a slow frame the following ones catch up.
  void RunUntil(const std::string& what, const std::function<bool()>& condition) {
    auto next = Steady::now();
    for (const double end = Now() + 90; Now() < end && _game.RunFrame();) {
      if (condition()) return;
      std::this_thread::sleep_until(next += 16ms);
    }
    throw std::runtime_error(_name + " waits in vain until " + what);
  }

  void EnterYard() {
    RunUntil("the game starts", [] { return !PreloaderScene::Instance(); });
    ::Bench::BuildBusiness({.LocationId = "2"});
    ::Bench::BuildBusiness({});
    State().Account->SetPlayerName(_name, false);
    RunUntil("a pinata hangs", [] { return bool(Pinatas().FindFirstLivePinataSideGig()); });
    _gig = Pinatas().FindFirstLivePinataSideGig()->Id();
    Pinatas().MarkInfoPopupAsShown(_gig);
    Pinatas().TryEnterTeam(_gig, {});
    RunUntil("a team takes him", [this] { return Gig().HasJoinedTeam(); });
    Screens::Show("PopupPinataSideGig", {.Key = _gig});
  }

  // Hits as often as it takes until the game counts a burst as this player's own. A good hit is
  // enough here, so he swings as soon as that range begins.
  void BurstOne() {
    while (Gig().GetPlayerPinataBustCount() == 0) {
      RunUntil("a ring closes", [this] { return Pinatas().StartWhackMinigame(_gig); });
      RunUntil("the rings meet", [this] { return Gig().WhackProgress() >= Gig().Settings().FirstGoodStart; });
      Pinatas().SubmitPlayerWhack(_gig, 1, Engine::Clock::Current().RealTime());
    }
  }

  void GrabFrom(const std::string& mate) {
    // Searches afresh at each use, as the log can change with every frame and an iterator kept
    // from before could dangle.
    const auto find = [&] {
      return std::ranges::find_if(Gig().GetActivityLogEntries(), [&](const PinataActivityLogEntry& entry) {
        return entry.CanCollect() && entry.Nickname == mate;
      });
    };
    RunUntil(mate + "'s burst is seen", [&] { return find() != Gig().GetActivityLogEntries().end(); });
    // Taken before the grab, so that its round trip to the server does not count as waiting for
    // the burst.
    _seen = Now();
    std::optional<PinataGrabResult> grab;
    // The callback writes to a local variable, which lives on because the next line waits for the
    // answer or throws.
    Pinatas().CollectBustEntry(_gig, find()->EntryId, [&](const PinataGrabResult& result) { grab = result; });
    RunUntil("he has grabbed", [&] { return grab.has_value(); });
    Expect(grab->Granted, _name + " may grab from " + mate);
  }

  double SeenAt() const { return _seen; }

 private:
  static PinataSideGigTypeHandler& Pinatas() { return *PinataSideGigTypeHandler::Instance(); }
  const IPinataSideGigController& Gig() const { return *Pinatas().FindController(_gig); }
  // Called while the members are being initialized, so that the configuration with the server's
  // address is in the folder before the game is built on it.
  const std::filesystem::path& Prepare(const std::string& server) {
    _folder.Write("LiveConfig.txt", "apiUrl=" + server + "/api");
    return _folder.Path();
  }

  // Members are built in this order, and the game comes last because its constructor takes the
  // folder, the platform and the transport. It is also the first to be destroyed.
  std::string _name, _gig;
  double _seen = 0;
  Engine::TemporaryFolder _folder;
  Engine::HeadlessPlatform _platform;
  Engine::SocketTransport _transport;
  Game _game;
};

// What one player does in his process. The answer holds a single number, the seconds from the
// mate's burst until this player saw it.
Processes::Answer Play(const Notes& notes, const std::string& name, const std::string& mate, int seed) {
  while (!notes.Has("server")) std::this_thread::sleep_for(10ms);
  Player player(name, seed, notes.Read("server"));
  player.EnterYard();
  notes.Write(name + " is here", "");
  player.RunUntil(mate + " is here", [&] { return notes.Has(mate + " is here"); });
  player.BurstOne();
  notes.Write(name + " has burst one", std::to_string(Now()));
  player.GrabFrom(mate);
  notes.Write(name + " is done", "");
  // Plays on until the mate is done too, instead of leaving while he may still be waiting for this
  // player's burst.
  player.RunUntil(mate + " is done", [&] { return notes.Has(mate + " is done"); });
  const double burst = Engine::ParseNumber<double>(notes.Read(mate + " has burst one")).value();
  // A player looks for the mate's burst after his own, so if the mate bursts at second 10 and he
  // at 18, at least 8 seconds count. The note is written just after the burst itself, so seeing it
  // at 9.9 gives 0, not -0.1.
  return {std::max(player.SeenAt() - burst, 0.0)};
}

}  // namespace

void PlayPinataTogether() {
  const Engine::TemporaryFolder meeting, data;
  const Notes notes(meeting.Path());
  constexpr std::pair<const char*, const char*> Pairs[] = {{"Ida", "Jon"}, {"Jon", "Ida"}};
  // The children are started before the server exists, as they are copies of this process. They
  // sleep until the note with the address appears.
  Processes games(2);
  int seed = 1;
  for (const auto& [name, mate] : Pairs)
    games.Start(name, [&, name = name, mate = mate] { return Play(notes, name, mate, seed); }), seed++;

  const auto start = Steady::now();
  // The server's clock starts at the players' date and advances in real time, so ten seconds after
  // the start it says 9:00:10.
  const Server::LocalServer server(
      data.Path(), Engine::Resources::BuiltIn(), 0, Server::HttpServer::ThisMachineOnly, [start] {
        return Engine::Timestamp(std::chrono::duration_cast<std::chrono::milliseconds>(
            Thursday.time_since_epoch() + (Steady::now() - start)));
      });
  notes.Write("server", server.Address());
  const auto answers = games.Finish();
  for (const auto& [name, mate] : Pairs) {
    const double seconds = answers.at(name).at(0).at(0);
    std::printf("%s sees %s's burst after %.1f seconds, and grabs from it\n", name, mate, seconds);
    Expect(seconds <= MostSeconds, "players of a team see each other's bursts while they play");
  }
}

}  // namespace Tools::Lab
