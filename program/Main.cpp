#include <cstdio>
#include <limits>
#include <memory>
#include <stdexcept>

#include "engine/Core/Arguments.h"
#include "engine/Graphics/Picture.h"
#include "engine/Network/SocketTransport.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Platform/WindowPlatform.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/Game.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Inbox/OutsideLinks.h"
#include "server/LocalServer.h"
#ifdef DEV_BUILD
#include "tools/panels/DeveloperPanels.h"
#endif

namespace {

using namespace Engine;

constexpr PixelSize PhoneHeldSideways{1300, 600};

constexpr const char* Usage = R"(./play [options] [tovra://...]
  --size 1300x600      the size of the screen in pixels
  --safe-area L,B,R,T  pixels to keep clear at the left, bottom, right and top, as for a notch
  --seconds N          quit after that long
  --shot FILE.png      keep a picture of the last frame
  --data FOLDER        keep the saved game there; without it a headless run keeps nothing
  --headless           no window, and a clock that runs as fast as it can; needs --seconds
A link that somebody has passed on opens in the game that runs, or else in this one.)";

std::unique_ptr<Platform> MakePlatform(bool headless, std::optional<PixelSize> size) {
  if (headless) return std::make_unique<HeadlessPlatform>(size.value_or(HeadlessPlatform::DefaultSize));
  return std::make_unique<WindowPlatform>("Tovra", size.value_or(PhoneHeldSideways));
}

void Play(Arguments& arguments) {
  if (arguments.TakeFlag("--help")) {
    std::puts(Usage);
    return;
  }
  const auto size = arguments.TakeSize("--size");
  const auto insets = arguments.TakeEdges("--safe-area");
  const auto seconds = arguments.TakeNumber("--seconds");
  const auto shot = arguments.TakeText("--shot");
  std::optional<std::filesystem::path> data = arguments.TakeText("--data");
  const bool headless = arguments.TakeFlag("--headless");
#ifdef DEV_BUILD
  const bool opensPanels = arguments.TakeFlag("--panels");
#endif
  std::optional<std::string> link;
  if (!arguments.IsEmpty()) link = arguments.TakeWord("link");
  arguments.ExpectEnd();
  if (headless && !seconds) throw std::invalid_argument("--headless needs --seconds, or it would never end");

  std::optional<TemporaryFolder> temporary;
  if (!data) data = headless ? temporary.emplace().Path() : DataFolder::OfPlayer("Tovra");
  if (link) {
    Tovra::OutsideLinks::Leave(*data, *link);
    if (Tovra::Game::IsRunningIn(*data)) return;
  }
  const auto platform = MakePlatform(headless, size);
  platform->SetSafeAreaInsets(insets.value_or(Edges{}));
  SocketTransport transport;
  std::optional<Server::LocalServer> ownServer;
  const Tovra::TutorialGates::FirstLesson lesson;
  Tovra::Game game(*platform, *data, transport,
                   [&] { return ownServer.emplace(*data, Resources::BuiltIn()).Address(); });
#ifdef DEV_BUILD
  Tools::Panels::DeveloperPanels::Attach().SetOpen(opensPanels);
#endif
  game.RunFor(seconds.value_or(std::numeric_limits<double>::infinity()));
  if (shot) Files::Write(*shot, game.Capture().ToPng());
  // As a player would, which saves the game.
  platform->RequestQuit();
  while (game.RunFrame()) continue;
}

}  // namespace

int main(int count, char** words) { return RunProgram(count, words, Play); }
