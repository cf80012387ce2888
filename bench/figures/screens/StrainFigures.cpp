#include <algorithm>

#include "bench/figures/Figure.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Records/Json.h"
#include "game/Managers/GameStateManager.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Popup/Screens.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr std::size_t StrainCount = 150;
constexpr int FramesPerTurn = 60;
constexpr std::string_view Picker = "PopupPickStrainForPlot";

void FillUpStrains() {
  const auto world = GameConfigData::Parse(Engine::Json::Write(GameConfigData::CurrentData()));
  auto& settings = world->Settings;
  for (std::size_t number = 0; settings.Strains.size() < StrainCount; number++) {
    const auto strain = Engine::MakePtr<StrainSetting>(*settings.Strains[number]);
    const std::string model = std::exchange(strain->Key, "Extra" + std::to_string(number));
    settings.Strains.push_back(strain);
    for (const auto& level : std::vector(settings.StrainProperties)) {
      if (level->StrainKey != model) continue;
      settings.StrainProperties.push_back(Engine::MakePtr<StrainPropertySetting>(*level));
      settings.StrainProperties.back()->StrainKey = strain->Key;
    }
  }
  GameConfigData::Replace(GameConfigData::Parse(Engine::Json::Write(world)));
  for (const auto& strain : settings.Strains)
    GameStateManager::State()->FindOrCreateStrainState(strain->Key)->Level = 2;
}

// The late game with all its strains unlocked, and a sale in every frame.
struct Stage {
  Stage() {
    FurnishLateFloor(played);
    FillUpStrains();
    RunFrames(FramesPerTurn);
  }

  void RunFrames(int count) {
    for (int frame = 0; frame < count; frame++) {
      GameStateManager::State()->CurrentCountryState()->AddCash(1);
      played.RunUntil([] { return true; });
    }
  }
  void Open(std::string_view screen, int frames = 1) {
    Screens::Show(screen, {.PlotIndex = 1, .Key = "Strain9"});
    RunFrames(frames);
  }
  void Close(int frames = 1) {
    Screens::HideAll();
    RunFrames(frames);
  }

  PlayedGame played;
};

// A frame with the screen over one without.
double MeasureOpenScreen(std::string_view screen) {
  constexpr int Turns = 15;
  Stage stage;
  const auto turn = [&] { return SecondsOf([&] { stage.RunFrames(FramesPerTurn); }); };
  std::vector<double> ratios;
  while (ratios.size() < Turns) {
    stage.Open(screen, FramesPerTurn);
    const double open = turn();
    stage.Close(FramesPerTurn);
    ratios.push_back(open / turn());
  }
  std::ranges::sort(ratios);
  return ratios[Turns / 2];
}

double MeasureFirstOpening() {
  Stage stage;
  return 60 * SecondsOf([&] { stage.Open(Picker); });
}

double MeasureSecondOpening() {
  Stage stage;
  return MedianFrames([&] { stage.Open(Picker); }, [&] { stage.Close(); });
}

const FigureRegistration Registered[] = {
    FigureRegistration({"screens", "strain-picker-open", 1.2, [] { return MeasureOpenScreen(Picker); }}),
    FigureRegistration(
        {"screens", "strain-details-open", 1.2, [] { return MeasureOpenScreen("PopupStrainDetails"); }}),
    FigureRegistration(
        {"screens", "strain-sort-open", 1.2, [] { return MeasureOpenScreen("PopupAutoSort"); }}),
    FigureRegistration({"screens", "strain-picker-first-opening", 3, MeasureFirstOpening}),
    FigureRegistration({"screens", "strain-picker-second-opening", 1, MeasureSecondOpening})};

}  // namespace
}  // namespace Bench
