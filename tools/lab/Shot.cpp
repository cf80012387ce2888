/*
 * Reads what is to be pictured from the arguments, draws it without a window and writes one PNG
 * file. Screens, features, the floor, events, the map and panels are handed over to their own
 * functions with the remaining arguments. For the other subjects Shot makes a headless platform
 * itself, and for the boot it runs a whole game against a scripted server. An exception on the way
 * means that no picture is written.
 */
#include <map>
#include <stdexcept>

#include "engine/Core/Arguments.h"
#include "engine/Graphics/Picture.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/Game.h"
#include "game/Boot/PreloaderScene.h"
#include "server/Scripted/ScriptedServer.h"
#include "tools/lab/FigureSheets.h"
#include "tools/lab/FloorPictures.h"
#include "tools/lab/Gallery.h"
#include "tools/lab/HudPictures.h"
#include "tools/lab/MapPictures.h"
#include "tools/lab/PanelPictures.h"
#include "tools/lab/Screens/EventSheets.h"
#include "tools/lab/Screens/ScreenSheets.h"
#include "tools/lab/TakeLanguage.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

// Layouts that show what there is of a kind.
const std::map<std::string, std::string_view> Sheets{{"gallery", "Lab/Gallery"},
                                                     {"components", "Lab/Components"},
                                                     {"drawing", "Lab/Drawing"},
                                                     {"rewards", "Lab/Rewards"}};

void RunToMidBootOrError(Tovra::Game& game) {
  // A limit of one minute in game time. The loop also ends when RunFrame returns false, and both
  // ways lead to the exception below.
  constexpr int MostFrames = 60 * Engine::FramesPerSecond;
  const auto screen = Tovra::PreloaderScene::Instance();
  for (int frame = 0; frame < MostFrames && game.RunFrame(); frame++) {
    // A second more lets the panel come to rest.
    if (screen->ErrorRoot->IsActive()) return game.RunFor(1);
    if (screen->ProgressBarProgress() >= 0.5f) return;
  }
  throw std::runtime_error("the boot does not get on");
}

Engine::Picture DrawBoot(Engine::HeadlessPlatform& platform, std::optional<double> seconds,
                         const std::optional<std::string>& data) {
  // Made even when a data folder is given. The order of these objects matters, as they are
  // destroyed in reverse: the game goes first, then the server whose network it uses, and the
  // folder last.
  const Engine::TemporaryFolder temporary;
  const std::filesystem::path folder = data.value_or(temporary.Path());
  Server::ScriptedServer server(folder);
  Tovra::Game game(platform, folder, server.Network, Server::ScriptedServer::Address);
  // With a given time the game runs just that long, whatever the boot has reached by then.
  seconds ? game.RunFor(*seconds) : RunToMidBootOrError(game);
  return game.Capture();
}

}  // namespace

void Shot(Engine::Arguments& arguments) {
  // Comes before TakeLanguage, so a language among the arguments is still there for ShootScreens
  // to deal with.
  if (arguments.TakeFlag("screens")) return ShootScreens(arguments);
  for (const char* feature : {"store", "friends", "videos", "pinata"}) {
    if (arguments.TakeFlag(feature)) return ShootScreens(arguments, feature);
  }
  TakeLanguage(arguments);
  if (arguments.TakeFlag("floor")) return ShootFloor(arguments);
  if (arguments.TakeFlag("event")) return ShootEvents(arguments);
  if (arguments.TakeFlag("map")) return ShootMap(arguments);
  if (arguments.TakeFlag("panels")) return ShootPanels(arguments);
  const auto size = arguments.TakeSize("--size");
  const auto insets = arguments.TakeEdges("--safe-area").value_or(Engine::Edges{});
  const auto seconds = arguments.TakeNumber("--seconds");
  const auto data = arguments.TakeText("--data");
  // The two words are taken in this order, after the flags and options.
  const std::string subject = arguments.TakeWord("subject");
  const std::string file = arguments.TakeWord("picture file");
  // Checked before anything is built or drawn, so that a mistyped option does not cost a whole
  // run.
  arguments.ExpectEnd();

  Engine::HeadlessPlatform platform(
      size.value_or(subject == "figures" ? FigureSheetSize : Engine::HeadlessPlatform::DefaultSize));
  platform.SetSafeAreaInsets(insets);
  Engine::Picture picture;
  if (subject == "boot" || subject == "boot-error") {
    // Set before DrawBoot, because the game starts and looks for its server in there.
    if (subject == "boot-error") platform.device().SetReachability(Engine::Reachability::NotReachable);
    picture = DrawBoot(platform, seconds, data);
  } else if (const auto sheet = Sheets.find(subject); sheet != Sheets.end()) {
    picture = DrawGallery(platform, sheet->second, seconds.value_or(1));
  } else if (subject == "hud") {
    picture = DrawHud(platform);
  } else if (subject == "figures") {
    picture = DrawFigureSheet(platform);
  } else {
    // An unknown subject is noticed only here, but still before the file is written.
    throw std::invalid_argument("there is no subject " + subject);
  }
  Engine::Files::Write(file, picture.ToPng());
}

}  // namespace Tools::Lab
