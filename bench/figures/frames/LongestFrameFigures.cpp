#include <sched.h>

#include <algorithm>
#include <array>
#include <sstream>

#include "bench/figures/Figure.h"
#include "bench/figures/NewProcess.h"
#include "bench/samples/ReturningPlayer.h"
#include "bench/samples/SampleRewards.h"
#include "engine/Network/SocketTransport.h"
#include "engine/Platform/WindowPlatform.h"
#include "engine/Routines/Routines.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/Game.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Gameplay/Camera/DraggableCamera.h"
#include "game/Input/TouchController.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/State/GameState.h"
#include "game/UI/Popup/Rewards/PopupRewards.h"
#include "game/UI/Popup/Screens.h"
#include "server/LocalServer.h"
#include "server/Scripted/ScriptedServer.h"

namespace Bench {
namespace {

using namespace Engine;
using namespace Tovra;
using std::filesystem::path;

constexpr PixelSize Phone{1300, 600};

// What a player with a late game sees in a window, with all that only a real clock brings: threads, sockets
// and pages that have to be there in time.
class SeenGame {
 public:
  explicit SeenGame(const path& folder)
      : _game(_platform, folder, _transport,
              [this, folder] { return _server.emplace(folder, Engine::Resources::BuiltIn()).Address(); }) {}

  // In milliseconds, without the wait for the next frame. One that shows no picture counts for that after it.
  double LongestUntil(const std::function<bool()>& condition) {
    double longest = 0;
    std::optional<double> start;
    for (const double end = _platform.RealTime() + 60; !condition();) {
      const int before = _platform.PicturesShown();
      if (!_game.RunFrame() || _platform.RealTime() > end)
        throw std::runtime_error("the game never came to what is waited for");
      // Until there is a first picture, none stands still.
      if (!start || before == 0) start = _platform.FrameStart();
      if (_platform.PicturesShown() == before) continue;
      longest = std::max(longest, _platform.RealTime() - *std::exchange(start, std::nullopt));
    }
    return longest * 1000;
  }

  double LongestWithin(double seconds) {
    const double end = _platform.RealTime() + seconds;
    return LongestUntil([&] { return _platform.RealTime() > end; });
  }

 private:
  WindowPlatform _platform{"", Phone};
  SocketTransport _transport;
  std::optional<Server::LocalServer> _server;
  Game _game;
};

struct Longest {
  double OfStart = 0;
  double OfTravel = 0;
  double OfPlay = 0;
  double OfCrate = 0;
};

double Start(SeenGame& seen) {
  return std::max(seen.LongestUntil([] { return PreloaderScene::TimeWhenBootCompleted > 0; }),
                  seen.LongestWithin(1));
}

double Travel(SeenGame& seen) {
  constexpr std::string_view Destination = "3";
  TravelManager::Instance()->TravelTo(Destination, false);
  const double travel = seen.LongestUntil([] {
    return !TravelManager::Instance()->IsTraveling() && !Screens::IsVisible("PopupLocationLoading");
  });
  if (GameStateManager::State()->CurrentLocationId != Destination)
    throw std::runtime_error("the travel failed");
  return std::max(travel, seen.LongestWithin(1));
}

// A third of a minute: from end to end of the floor, with a look into its screens.
double Play(SeenGame& seen) {
  double longest = 0;
  const auto watch = [&](double seconds) { longest = std::max(longest, seen.LongestWithin(seconds)); };
  for (const float x : {0.0f, 1500.0f, 3000.0f, 4500.0f}) {
    TouchController::Instance()->draggableCamera->transform().SetPosition({x, 0});
    watch(2);
  }
  const Lifetime player;
  for (const char* screen : {"PopupStrains", "PopupManagers", "PopupIdleDetails"}) {
    // Within a frame, as by a tap.
    Routines::After(player, 0, [screen] { Screens::Show(screen); });
    watch(3);
    Routines::After(player, 0, Screens::HideAll);
    watch(1);
  }
  return longest;
}

// The first of the session, whose pictures have not been needed before: from its drop to the summary.
double OpenCrate(SeenGame& seen) {
  const Lifetime player;
  Routines::After(player, 0, [] { RewardManager::ShowPopupForRewards(SampleCrate("crate6", true)); });
  double longest = seen.LongestWithin(1);
  const PopupRewards& reveal = *PopupRewards::Instance();
  while (reveal.CurrentMoment() != PopupRewards::Moment::Summary) {
    if (reveal.CurrentMoment() == PopupRewards::Moment::CardRests)
      Routines::After(player, 0, [] { PopupRewards::Instance()->Tapped(); });
    longest = std::max(longest, seen.LongestWithin(0.5));
  }
  return std::max(longest, seen.LongestWithin(1));
}

std::string Prepare(const path& folder) {
  HeadlessPlatform platform;
  Server::ScriptedServer server(folder);
  Game game(platform, folder / "Player", server.Network, Server::ScriptedServer::Address);
  PlayUntilLateAndQuit(game, platform);
  return {};
}

// Or the figures would show what else the machine does. Where it is not allowed, they do.
void GoBeforeOtherPrograms() {
  if (TakesOneRound) return;
  const sched_param priority{.sched_priority = 1};
  sched_setscheduler(0, SCHED_FIFO, &priority);
}

std::string Run(const path& folder) {
  GoBeforeOtherPrograms();
  const TemporaryFolder data;
  std::filesystem::copy(folder / "Player", data.Path(), std::filesystem::copy_options::recursive);
  SeenGame seen(data.Path());
  std::ostringstream answer;
  answer << Start(seen) << ' ' << Travel(seen) << ' ' << Play(seen) << ' ' << OpenCrate(seen);
  return answer.str();
}

// The median of three, part by part.
const Longest& Measured() {
  static const Longest measured = [] {
    const TemporaryFolder folder;
    InNewProcess(folder.Path(), Prepare);
    std::array<std::vector<double>, 4> parts;
    for (int round = 0; round < Rounds(3); round++) {
      std::istringstream answer(InNewProcess(folder.Path(), Run));
      for (auto& part : parts) answer >> part.emplace_back();
    }
    const auto median = [&](int part) {
      std::ranges::sort(parts[part]);
      return parts[part][parts[part].size() / 2];
    };
    return Longest{median(0), median(1), median(2), median(3)};
  }();
  return measured;
}

// In milliseconds on the real clock.
const FigureRegistration LongestFrames[] = {
    FigureRegistration({"frames", "longest-of-a-start", 50, [] { return Measured().OfStart; }}),
    FigureRegistration({"frames", "longest-of-a-travel", 50, [] { return Measured().OfTravel; }}),
    FigureRegistration({"frames", "longest-of-play", 50, [] { return Measured().OfPlay; }}),
    FigureRegistration({"frames", "longest-of-a-crate", 50, [] { return Measured().OfCrate; }}),
};

}  // namespace
}  // namespace Bench
