#include <stdexcept>

#include "bench/figures/Figure.h"
#include "bench/samples/Allocations.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "game/Managers/GameStateManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"

namespace Bench {
namespace {

using namespace Tovra;

void AskAllAlerts() {
  for (const HUDAlertKind& kind : HUDAlertKinds()) kind.Condition();
}

// A frame of the late game with a sale, in which the conditions of all alerts are asked, against one without.
double MeasureHudAlerts() {
  PlayedGame played;
  FurnishLateFloor(played);
  played.LookAt(AmongTheTables);
  const auto frame = [&] {
    GameStateManager::State()->CurrentCountryState()->AddCash(1);
    played.game.RunFrame();
  };
  for (int count = 0; count < 60; count++) frame();
  AskAllAlerts();
  if (AllocationsDuring(AskAllAlerts) != 0) throw std::logic_error("asking for the alerts allocates");
  return MedianRatio(
      [&] {
        frame();
        AskAllAlerts();
      },
      frame);
}

const FigureRegistration HudAlerts({"screens", "hud-alerts", 1.1, MeasureHudAlerts});

}  // namespace
}  // namespace Bench
