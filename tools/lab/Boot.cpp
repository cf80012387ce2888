/*
 * Boots the game on a headless platform against a scripted server, and prints what each loader
 * took and where the boot ended. Boot first plays and quits a game in a temporary folder, unless a
 * first install is asked for, then sets clock and network rules and starts a new Game on the same
 * folder. WatchBoot runs its frames until the boot screen leaves or shows its error panel; Press
 * answers that panel, and another WatchBoot follows the outcome. An unexpected end is thrown as an
 * exception. Rules and clock must be set before the Game is built, and CutSaveShort must come
 * before its first frame.
 */
#include <algorithm>
#include <cstdio>
#include <ctime>

#include "bench/samples/ReturningPlayer.h"
#include "engine/Core/Arguments.h"
#include "engine/Core/NumberText.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Search.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Core/Analytics.h"
#include "game/Gameplay/GameScene.h"
#include "game/Managers/GameStateManager.h"
#include "game/Saving/BackupFile.h"
#include "game/Saving/LocalCopies.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "server/Scripted/ScriptedServer.h"
#include "tools/lab/TextTable.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using Engine::FixedText;
using Fault = Engine::ScriptedTransport::Fault;

// How far the platform's clock is moved on before a watched boot: 28,800 s, or eight hours.
constexpr double SecondsAway = 8 * 3600;

// Keeps the reason that the boot screen reports for its error panel.
struct ErrorReports final : AnalyticsReceiver {
  // Replacement points here for as long as the object lives, and is cleared even when WatchBoot
  // throws. Only one receiver can stand at a time, as a second would overwrite the pointer.
  ErrorReports() { Replacement = this; }
  ~ErrorReports() override { Replacement = nullptr; }

  void TakeEvent(std::string_view name, std::span<const AnalyticsParameter> parameters, bool) override {
    // The search runs for each event, but its result is used only for preloader_error, which must
    // therefore carry an "error" parameter that holds a string_view. Last copies the text, since a
    // view does not own its characters.
    const auto error = std::ranges::find(parameters, "error", &AnalyticsParameter::Key);
    if (name == "preloader_error") Last = std::get<std::string_view>(error->Value);
  }
  void TakeUserProperty(std::string_view, const AnalyticsValue&) override {}

  std::string Last;
};

// One row of the printed table. Seconds come from the platform's clock and ProcessorSeconds from
// std::clock, so the two differ where a loader waits without computing.
struct BootStage {
  std::string Name;
  double Seconds = 0;
  double ProcessorSeconds = 0;
};

// Lists the loaders once they exist. Stage 0 is what comes before them.
BootStage& RunningStage(std::vector<BootStage>& stages) {
  const auto screen = PreloaderScene::Instance();
  if (!screen || screen->Loaders().empty()) return stages.front();
  const auto& loaders = screen->Loaders();
  // The front row is taken, so loader i has row i + 1, and three loaders make four rows. Growing
  // the vector may move its rows, so a reference from an earlier call must not be used after this.
  while (stages.size() <= loaders.size())
    stages.push_back({Engine::TypeName(typeid(*loaders[stages.size() - 1]))});
  // Counting the completed loaders gives the running one only if they complete in order: with two
  // of five done the index is 3, the row of the third loader. While the screen stands with its
  // loaders, one of them must be unfinished.
  return stages.at(1 +
                   std::ranges::count_if(loaders, [](const auto& loader) { return loader->IsCompleted(); }));
}

void Print(const std::vector<BootStage>& stages) {
  TextTable table({"Loader", ">Seconds", ">Processor ms"});
  for (const BootStage& stage : stages) {
    table.AddRow({stage.Name, FixedText(stage.Seconds, 2), FixedText(stage.ProcessorSeconds * 1000, 1)});
  }
  table.Print();
}

// False when it ends at the error panel. A frame counts for the loader that runs as it begins.
bool WatchBoot(Game& game) {
  const Engine::Platform& platform = Engine::Platform::Current();
  // The handle is taken once and tested after each frame, so it has to turn empty when the boot
  // screen leaves. That is how the end in the game scene is told from the end at the error panel.
  const auto screen = PreloaderScene::Instance();
  const double start = platform.RealTime();
  const ErrorReports errors;
  const Engine::Lifetime listening;
  Timestep away;
  std::vector<BootStage> stages{{"Managers and saved game"}};
  // One frame runs before the panel is looked at, which gives a retry the chance to close it.
  do {
    BootStage& stage = RunningStage(stages);
    const bool hadManagers = static_cast<bool>(GameStateManager::Instance());
    const double before = platform.RealTime();
    const std::clock_t processorBefore = std::clock();
    game.RunFrame();
    stage.ProcessorSeconds += static_cast<double>(std::clock() - processorBefore) / CLOCKS_PER_SEC;
    stage.Seconds += platform.RealTime() - before;
    // True only after the frame that created the managers, so the handler is added once, and hears
    // the syncs of later frames. If the managers already stand when WatchBoot is called, none is
    // added, away stays as it was made, and no line about earnings follows.
    if (!hadManagers)
      GameStateManager::Instance()->OnTimeSync.Subscribe(listening,
                                                         [&](const Timestep& step) { away = step; });
    // Turns a boot that hangs into an exception, with the table printed first to show which loader
    // held it up.
    if (platform.RealTime() - start > CommonServices::defaultSettings().MaxWaitPreloaderSecs) {
      Print(stages);
      throw std::runtime_error("the boot has not ended within its time limit");
    }
  } while (screen && !screen->ErrorRoot->IsActive());

  Print(stages);
  const std::string seconds = FixedText(platform.RealTime() - start, 2);
  if (screen) {
    std::printf("At the error panel after %s s (%s):\n%s\n", seconds.c_str(), errors.Last.c_str(),
                screen->ErrorText->Text().c_str());
    return false;
  }
  if (!GameScene::Instance())
    throw std::runtime_error("the boot screen has left, but there is no game scene");
  std::printf("In the game scene after %s s.\n", seconds.c_str());
  if (away.Seconds > 0) {
    const std::string time =
        Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(away.Seconds));
    std::printf("Away for %s, in which this location earned %s.\n", time.c_str(),
                Amount(away.Income).c_str());
  }
  return true;
}

// The boot screen must still stand, and an object of the given name must lie below its ErrorRoot.
void Press(const char* button, Game& game, Engine::HeadlessPlatform& platform) {
  // The panel springs open first.
  game.RunFor(1);
  Engine::ScriptedFinger finger(platform, Engine::Application::Current());
  finger.Tap(*Engine::FindNamed(*PreloaderScene::Instance()->ErrorRoot, button));
}

// Before the game's first frame, in which it is loaded.
void CutSaveShort(bool alsoTheBackup) {
  Engine::Preferences& preferences = Engine::Preferences::Current();
  std::string text = preferences.GetString(LocalCopies::GameDataPrefsKey);
  // A save of 1,000 bytes keeps its first 500, so the beginning is intact and the end is missing.
  text.resize(text.size() / 2);
  preferences.SetString(LocalCopies::GameDataPrefsKey, text);
  // The backup gets the same cut text, which leaves no whole copy on the device. Otherwise it
  // stays as the earlier game wrote it.
  if (alsoTheBackup) BackupFile::Current().Write(text);
}

// Answers as a network time server would, with a packet of 48 bytes. The request is not looked at,
// and the time is that of the current platform.
std::optional<std::string> TellNetworkTime(const Engine::Datagram&) {
  // Network time counts from 1900 and the system clock from 1970. Between them lie 70 years with
  // 17 leap days: 25,567 days of 86,400 s.
  constexpr std::int64_t SecondsFrom1900To1970 = 2'208'988'800;
  constexpr std::size_t TransmitTime = 40;
  const auto now = std::chrono::floor<std::chrono::seconds>(Engine::Platform::Current().UtcNow());
  const std::int64_t seconds = now.time_since_epoch().count() + SecondsFrom1900To1970;
  // Version 3, a server, of stratum 2.
  std::string packet = "\x1c\x02" + std::string(46, '\0');
  // The highest byte goes first: shifts of 24, 16, 8 and 0 fill offsets 40 to 43. The four bytes
  // after them hold the fraction and stay zero, so the time is in whole seconds.
  for (std::size_t byte = 0; byte < 4; byte++)
    packet[TransmitTime + byte] = static_cast<char>(seconds >> (24 - 8 * byte));
  return packet;
}

// Of somebody who has joined a friend's server, whose machine is off, or cannot be reached.
void BootWithoutServer() {
  // The top-level domain is one that is reserved, so the name can't belong to a real machine.
  const std::string friends = "http://friend.invalid:8080";
  const Engine::TemporaryFolder folder;
  Server::ScriptedServer server(folder.Path());
  {
    // Game and platform end with this block, before the next ones are made. What the game wrote
    // stays in the folder for the boots below.
    Engine::HeadlessPlatform platform;
    Game game(platform, folder.Path(), server.Network, Server::ScriptedServer::Address);
    ::Bench::PlayUntilLateAndQuit(game, platform);
  }
  std::string lines;
  for (const std::string part : {"api", "config", "balance", "labels", "assets"})
    lines += part + "Url=" + friends + '/' + part + '\n';
  // Written after the first game has been played, so that game still spoke to the scripted server,
  // and only the boots below read the friend's addresses.
  folder.Write("LiveConfig.txt", lines);

  // The capture copies the old handler before the assignment replaces it, so the new one can pass
  // requests on without calling itself. The friend's address is swapped for the scripted one,
  // which means that his server does answer wherever no rule stops it.
  server.Network.Server = [friends, server = server.Network.Server](Engine::HttpRequest request) {
    if (request.Url.starts_with(friends))
      request.Url.replace(0, friends.size(), Server::ScriptedServer::Address());
    return server(request);
  };
  for (const auto& [text, fault, answers, mostSeconds] :
       {std::tuple{"No network", Fault::Refused, "nothing", 3},
        {"The server is off", Fault::Silent, "nothing", 3},
        {"The server finishes no answer but the time", Fault::Silent, "session/time", 8}}) {
    std::printf("%s:\n", text);
    // The rule without a fault stands before the one that covers the friend's whole address. In
    // the third case both fit the request for the time, which is to get its answer while the
    // others stay silent.
    server.Network.Rules = {{.UrlPart = answers}, {.UrlPart = friends, .fault = fault}};
    Engine::HeadlessPlatform platform;
    platform.JumpClock(SecondsAway);
    Game game(platform, folder.Path(), server.Network, Server::ScriptedServer::Address);
    // Measured around the whole of WatchBoot and held against the case's own limit: 3 s where
    // nothing answers, 8 s where the time does.
    const double start = platform.RealTime();
    if (!WatchBoot(game)) throw std::runtime_error("he is stopped by a server that has gone");
    if (platform.RealTime() - start > mostSeconds)
      throw std::runtime_error("he waits for a server that has gone");
    // Whoever is stopped at the first sight of the floor would be asked at the next start.
    game.RunFor(1);
  }
}

}  // namespace

void Boot(Engine::Arguments& arguments) {
  const bool isOffline = arguments.TakeFlag("--offline");
  const bool isServerDown = arguments.TakeFlag("--server-down");
  const bool isServerGone = arguments.TakeFlag("--server-gone");
  const bool isBehindPortal = arguments.TakeFlag("--captive-portal");
  const bool isSaveDamaged = arguments.TakeFlag("--damaged-save");
  const bool isFirstInstall = arguments.TakeFlag("--first-install");
  // Comes after the flags have been taken, so whatever is left is unknown to this verb.
  arguments.ExpectEnd();
  // This run sets up its own folder, server and games, so the other flags have no effect on it.
  if (isServerGone) return BootWithoutServer();
  if (isFirstInstall && isSaveDamaged) throw std::invalid_argument("a first install has no save to damage");

  const Engine::TemporaryFolder folder;
  // One server serves the earlier game and the later ones, so it can still offer what it has kept
  // once both local copies are cut.
  Server::ScriptedServer server(folder.Path());
  if (!isFirstInstall) {
    Engine::HeadlessPlatform platform;
    Game game(platform, folder.Path(), server.Network, Server::ScriptedServer::Address);
    ::Bench::PlayUntilLateAndQuit(game, platform);
  }

  // Declared outside the block below because the second game of a damaged save starts on it too.
  Engine::HeadlessPlatform platform;
  platform.JumpClock(SecondsAway);
  // Being offline shows in two places: the device reports no network, and a request that is made
  // all the same is refused.
  if (isOffline) platform.device().SetReachability(Engine::Reachability::NotReachable);
  if (isOffline) server.Network.Rules.push_back({.fault = Fault::Refused});
  if (isBehindPortal) server.Network.Rules.push_back({.fault = Fault::CaptivePortal});
  if (isServerDown) server.Network.Rules.push_back({.fault = Fault::Silent});
  // With --server-down the network time still answers, as only the game's own server is silent
  // then.
  if (!isOffline && !isBehindPortal) server.Network.DatagramServer = TellNetworkTime;
  {
    Game game(platform, folder.Path(), server.Network, Server::ScriptedServer::Address);
    if (isSaveDamaged) {
      std::puts("With one copy of the saved game cut short:");
      CutSaveShort(false);
    }
    const bool isOpen = WatchBoot(game);
    // The server hears of the game.
    if (isSaveDamaged) game.RunFor(2);
    if (!isOpen) {
      std::puts("\nThe network is back, and the player presses Retry:");
      // Reachability and rules are put right before the button is pressed, as the retry would
      // otherwise meet the same fault. Clearing the rules also ends a silent server or a captive
      // portal.
      platform.device().SetReachability(Engine::Reachability::LocalNetwork);
      server.Network.Rules.clear();
      Press("Retry", game, platform);
      if (!WatchBoot(game)) throw std::runtime_error("the retry has not helped");
    }
  }
  if (!isSaveDamaged) return;
  Game game(platform, folder.Path(), server.Network, Server::ScriptedServer::Address);
  std::puts("\nWith both copies cut short:");
  CutSaveShort(true);
  // Here the error panel is the right end. A boot that opens would mean that a fresh game had
  // replaced the save that can't be read.
  if (WatchBoot(game)) throw std::runtime_error("another game has taken the place of the player's");
  std::puts("\nHe takes the game that the server has kept:");
  Press("Load", game, platform);
  game.RunFor(0.1);
  if (!WatchBoot(game)) throw std::runtime_error("the server's game does not start");
  // The game played at the start is past the tutorial and a new one is not, so this flag tells
  // them apart.
  if (!GameStateManager::State()->Guidance->HasCompletedTutorial)
    throw std::runtime_error("that is not the game that he had");
}

}  // namespace Tools::Lab
