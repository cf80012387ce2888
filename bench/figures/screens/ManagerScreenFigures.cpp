#include <algorithm>

#include "bench/figures/Figure.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Records/Json.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Popup/Screens.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr std::size_t ManagerCount = 100;
constexpr std::size_t FirstCountrysManagers = 12;
constexpr int FramesPerTurn = 60;

// All that are added work in the first country, whose lists so grow to twenty cards and more.
void FillUpManagers() {
  const auto world = GameConfigData::Parse(Engine::Json::Write(GameConfigData::CurrentData()));
  auto& settings = world->Settings;
  const auto upgrades = settings.ManagerUpgrades;
  for (std::size_t number = 0; settings.Managers.size() < ManagerCount; number++) {
    const auto manager = Engine::MakePtr<ManagerSetting>(*settings.Managers[number % FirstCountrysManagers]);
    const std::string model = std::exchange(manager->Key, "Extra" + std::to_string(number));
    settings.Managers.push_back(manager);
    for (const auto& upgrade : upgrades) {
      if (upgrade->ManagerId != model) continue;
      settings.ManagerUpgrades.push_back(Engine::MakePtr<ManagerUpgradeSettings>(*upgrade));
      settings.ManagerUpgrades.back()->ManagerId = manager->Key;
    }
  }
  GameConfigData::Replace(GameConfigData::Parse(Engine::Json::Write(world)));
  for (const auto& manager : settings.Managers)
    GameStateManager::State()->FindOrCreateManagerState(manager->Key)->Level = 2;
}

struct Stage {
  Stage() {
    FurnishLateFloor(played);
    FillUpManagers();
    RunFrames(FramesPerTurn);
  }

  // Each with a sale.
  void RunFrames(int count) {
    for (int frame = 0; frame < count; frame++) {
      GameStateManager::State()->CurrentCountryState()->AddCash(1);
      played.RunUntil([] { return true; });
    }
  }
  // Only the details read the key.
  void Open(std::string_view screen, int frames = 1) {
    Screens::Show(screen, {.Key = screen == "PopupManagers" ? "" : "Manager11"});
    RunFrames(frames);
  }
  void Close(int frames = 1) {
    Screens::HideAll();
    RunFrames(frames);
  }

  PlayedGame played;
};

double MeasureOpenScreen(std::string_view screen) {
  constexpr int Turns = 15;
  Stage stage;
  std::vector<double> ratios;
  for (int turn = 0; turn < Turns; turn++) {
    stage.Open(screen, FramesPerTurn);
    const double open = SecondsOf([&] { stage.RunFrames(FramesPerTurn); });
    stage.Close(FramesPerTurn);
    ratios.push_back(open / SecondsOf([&] { stage.RunFrames(FramesPerTurn); }));
  }
  std::ranges::sort(ratios);
  return ratios[Turns / 2];
}

double MeasureFirstOpening() {
  Stage stage;
  return 60 * SecondsOf([&] { stage.Open("PopupManagers"); });
}

double MeasureSecondOpening() {
  Stage stage;
  return MedianFrames([&] { stage.Open("PopupManagers"); }, [&] { stage.Close(); });
}

const FigureRegistration List({"screens", "managers-open", 1.2,
                               [] { return MeasureOpenScreen("PopupManagers"); }});
const FigureRegistration Details({"screens", "manager-details-open", 1.2,
                                  [] { return MeasureOpenScreen("PopupManagerDetails"); }});
const FigureRegistration First({"screens", "managers-first-opening", 3, MeasureFirstOpening});
const FigureRegistration Second({"screens", "managers-second-opening", 1, MeasureSecondOpening});

}  // namespace
}  // namespace Bench
