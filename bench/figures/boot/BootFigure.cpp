#include <algorithm>
#include <ctime>
#include <set>

#include "bench/figures/Figure.h"
#include "bench/figures/NewProcess.h"
#include "bench/rivals/PlainPicture.h"
#include "bench/samples/ReturningPlayer.h"
#include "engine/Core/NumberText.h"
#include "engine/Graphics/AtlasPage.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Storage/Files.h"
#include "engine/Storage/TemporaryFolder.h"
#include "engine/Text/FontLibrary.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Saving/GameStateSaveManager.h"
#include "game/Saving/SavedGame.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/Index/LabelIndex.h"
#include "game/Setting/ResourceDataManager.h"
#include "server/Scripted/ScriptedServer.h"

namespace Bench {
namespace {

using namespace Engine;
using namespace Tovra;
using Path = std::filesystem::path;

constexpr double SecondsBeforeComingBack = 60;
constexpr double SecondsAway = 8 * 3600;

// Of all threads.
double ProcessorSeconds() { return static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }

// Up to and with the first frame that the boot screen does not cover.
void RunBoot(Game& game, const std::function<void(const DrawList&)>& present) {
  for (int frame = 0; frame < 10 * FramesPerSecond; frame++) {
    const bool isUncovered = frame > 0 && !PreloaderScene::Instance();
    game.RunFrame();
    present(Application::Current().Drawing());
    if (isUncovered) return;
  }
  throw std::runtime_error("the boot does not end");
}

// Leaves the player's folder and the text of the save.
std::string Prepare(const Path& folder) {
  HeadlessPlatform platform;
  Server::ScriptedServer server(folder);
  {
    Game game(platform, folder / "Player", server.Network, Server::ScriptedServer::Address);
    PlayUntilLateAndQuit(game, platform);
    Files::Write(folder / "Save.json", GameStateSaveManager::Instance()->GetLocalGameStateJson());
  }
  return {};
}

// Leaves the pictures that the player's boot draws, and on his device the skin of the place where he quit.
std::string ComeBackAtOnce(const Path& folder) {
  HeadlessPlatform platform;
  platform.JumpClock(SecondsBeforeComingBack);
  Server::ScriptedServer server(folder);
  Game game(platform, folder / "Player", server.Network, Server::ScriptedServer::Address);
  std::filesystem::create_directory(folder / "Pages");
  std::set<const AtlasPage*> pages;
  RunBoot(game, [&](const DrawList& list) {
    for (const Batch& batch : list.Batches()) {
      const auto* page = dynamic_cast<const AtlasPage*>(batch.material.texture);
      if (page && !page->File().empty() && pages.insert(page).second)
        Files::Write(folder / "Pages" / std::to_string(pages.size()), page->Encoded());
    }
  });
  return {};
}

std::string TimeBoot(const Path& folder) {
  const TemporaryFolder data;
  std::filesystem::copy(folder / "Player", data.Path(), std::filesystem::copy_options::recursive);
  HeadlessPlatform platform;
  platform.JumpClock(SecondsAway);
  Display display(Display::Kind::Offscreen, "", platform.ScreenSize());
  Server::ScriptedServer server(folder);

  const double start = ProcessorSeconds();
  Game game(platform, data.Path(), server.Network, Server::ScriptedServer::Address);
  RunBoot(game, [&](const DrawList& list) { display.Present(list); });
  return ShortestText(ProcessorSeconds() - start);
}

std::string TimeUnavoidableParts(const Path& folder) {
  const Display display(Display::Kind::Offscreen, "", HeadlessPlatform::DefaultSize);

  const double start = ProcessorSeconds();
  const auto document = GameConfigData::ConfigDataFromBuild();
  const LabelIndex labels(ResourceDataManager::LoadText("Config/Labels"));
  const auto save = SavedGame::Parse(Files::Read(folder / "Save.json"));
  const FontLibrary fonts(Resources::BuiltIn());
  const SpriteLibrary sprites(Resources::BuiltIn(), Quality::High);
  for (const auto& page : std::filesystem::directory_iterator(folder / "Pages"))
    UploadPlainPicture(Files::Read(page.path()));
  return ShortestText(ProcessorSeconds() - start);
}

// The work of a boot. What it waits for, the screen's refresh and the second that the map loader lets pass,
// costs no processor time; the frames that are drawn meanwhile do. lab boot shows the waits.
double MeasureBoot() {
  const TemporaryFolder folder;
  InNewProcess(folder.Path(), Prepare);
  InNewProcess(folder.Path(), ComeBackAtOnce);
  std::vector<double> ratios(Rounds(15));
  for (double& ratio : ratios) {
    const double boot = std::stod(InNewProcess(folder.Path(), TimeBoot));
    ratio = boot / std::stod(InNewProcess(folder.Path(), TimeUnavoidableParts));
  }
  std::ranges::sort(ratios);
  return ratios[ratios.size() / 2];
}

const FigureRegistration Booting({"boot", "boot-work", 1.5, MeasureBoot});

}  // namespace
}  // namespace Bench
