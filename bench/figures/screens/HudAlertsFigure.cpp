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

// A prime number, or what the floor and the HUD do at regular intervals would always fall to the same side.
constexpr int FramesPerTurn = 113;
constexpr int Turns = 151;

void AskAll() {
  for (const HUDAlertKind& kind : HUDAlertKinds())
    if (kind.Condition) kind.Condition();
}

// But for trades: as long as nobody could make one, another is drawn each time.
void ExpectNoAllocation() {
  std::string guilty;
  for (const HUDAlertKind& kind : HUDAlertKinds()) {
    if (kind.Condition && kind.Type != "TradeOffer" && AllocationsDuring(kind.Condition) != 0)
      guilty.append(" ").append(kind.Type);
  }
  if (!guilty.empty()) throw std::logic_error("these alerts allocate:" + guilty);
}

// Frames of the late game with a sale each. In every tenth one the conditions of all alerts are asked, which
// is more than ten times as often as the HUD asks, against frames without.
double MeasureHudAlerts() {
  PlayedGame played;
  FurnishLateFloor(played);
  played.LookAt(AmongTheTables);
  const auto frame = [&] {
    GameStateManager::State()->CurrentCountryState()->AddCash(1);
    played.game.RunFrame();
  };
  for (int count = 0; count < 60; count++) frame();
  AskAll();
  ExpectNoAllocation();
  const auto run = [&](bool asks) {
    for (int count = 0; count < FramesPerTurn; count++) {
      if (asks && count % 10 == 0) AskAll();
      frame();
    }
  };
  return MedianRatio([&] { run(true); }, [&] { run(false); }, Turns);
}

const FigureRegistration HudAlerts({"screens", "hud-alerts-add-percent", 10,
                                    [] { return PercentAdded(MeasureHudAlerts()); }});

}  // namespace
}  // namespace Bench
