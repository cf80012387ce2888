#include <optional>
#include <stdexcept>

#include "bench/figures/Figure.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Records/FieldList.h"
#include "engine/Records/Json.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/MilestoneSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/OptionsState.h"
#include "game/UI/Popup/Details/UpgradeScreen.h"
#include "game/UI/Popup/PopupController.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr int FramesPerTurn = 30;
constexpr const char* Table = "PopupTableDetails";
constexpr const char* Shop = "PopupDispensaryDetails";
constexpr const char* Welcome = "PopupIdleIncome";

// A business whose player buys with Max.
struct Stage {
  explicit Stage(bool isLate) {
    if (isLate) FurnishLateFloor(played);
    if (!isLate) Furnish(played, {});
    BaseComponent::gameState()->Options->LevelUpgradeOption = LevelUpgradeOptions::Max;
  }

  // Each with a cash event.
  void RunFrames(int count) {
    for (int frame = 0; frame < count; frame++) {
      BaseComponent::gameState()->CurrentCountryState()->AddCash(1);
      played.game.RunFrame();
    }
  }
  void Open(const char* screen) {
    Screens::Show(screen, {.PlotIndex = 1});
    RunFrames(1);
  }
  void Close() {
    Screens::HideAll();
    RunFrames(1);
  }

  PlayedGame played;
};

// Frames with the screen open over frames without it.
template <const char* const& Screen>
double MeasureOpenScreen() {
  Stage stage(true);
  const auto turn = [&] { return SecondsOf([&] { stage.RunFrames(FramesPerTurn); }); };
  std::vector<double> ratios;
  for (int pair = 0; pair < 31; pair++) {
    const double without = turn();
    stage.Open(Screen);
    stage.RunFrames(FramesPerTurn);
    ratios.push_back(without > 0 ? turn() / without : 1);
    stage.Close();
  }
  std::ranges::sort(ratios);
  return ratios[ratios.size() / 2];
}

template <const char* const& Screen>
double MeasureFirstOpening() {
  std::optional<Stage> stage(std::in_place, false);
  return MedianFrames([&] { stage->Open(Screen); }, [&] { stage.emplace(false); }, 5);
}

template <const char* const& Screen>
double MeasureSecondOpening() {
  Stage stage(true);
  return MedianFrames([&] { stage.Open(Screen); }, [&] { stage.Close(); });
}

// The room's screen drawn anew for a changed count, 100 levels before a milestone against 10 before it. The
// cash never reaches the milestone, which would spare the search.
double MeasureMax() {
  constexpr int Changes = 200;
  Stage stage(false);
  DispensaryState& room = *BaseComponent::gameState()->CurrentLocationState()->Dispensary;
  // In a copy of the world, whose last two milestones are moved far enough apart.
  GameConfigData::Replace(GameConfigData::Parse(Engine::Json::Write(GameConfigData::CurrentData())));
  const int milestone = room.MilestoneSettings().back()->Level;
  for (const auto& other : room.MilestoneSettings()) {
    if (other->Level < milestone) other->Level = std::min(other->Level, milestone - 100);
  }
  stage.Open(Shop);
  auto& screen = dynamic_cast<UpgradeScreen&>(*PopupController::Instance()->Find(Shop));

  const auto refresh = [&](int distance) {
    room.Level = milestone - distance;
    if (room.LevelsToNextMilestone() != distance) throw std::logic_error("The milestone is elsewhere");
    for (int change = 0; change < Changes; change++) {
      BaseComponent::gameState()->CurrentCountryState()->SetCash(
          room.GetUpgradeCostToLevel(milestone - 1 - change % (distance - 1)));
      screen.Refresh();
    }
  };
  return MedianRatio([&] { refresh(100); }, [&] { refresh(10); });
}

const FigureRegistration Registrations[] = {
    FigureRegistration({"screens", "table-details-open", 1.2, MeasureOpenScreen<Table>}),
    FigureRegistration({"screens", "room-details-open", 1.2, MeasureOpenScreen<Shop>}),
    FigureRegistration({"screens", "idle-income-open", 1.2, MeasureOpenScreen<Welcome>}),
    FigureRegistration({"screens", "idle-income-first-opening", 3, MeasureFirstOpening<Welcome>}),
    FigureRegistration({"screens", "table-details-first-opening", 3, MeasureFirstOpening<Table>}),
    FigureRegistration({"screens", "table-details-second-opening", 1, MeasureSecondOpening<Table>}),
    FigureRegistration({"screens", "room-details-max", 1.5, MeasureMax})};

}  // namespace
}  // namespace Bench
