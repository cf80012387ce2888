#include <stdexcept>

#include "bench/figures/Figure.h"
#include "game/Economy/Money.h"
#include "game/Managers/GameStateManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr int PurchasesPerRound = 2000;

// Pricing, affording and adding 1,000 levels against 10 in the shipped world, with the milestones on the way.
double MeasureRoomLevels() {
  const auto state = Engine::MakePtr<GameState>();
  GameStateManager::SetState(state);
  state->SetCurrentLocationId(FirstLocationId);
  state->CurrentCountryState()->SetCash(Money::MostCash);
  DispensaryState& room = *state->CurrentLocationState()->Dispensary;

  const auto buy = [&](int levels) {
    for (int purchase = 0; purchase < PurchasesPerRound; purchase++) {
      room.LoadDefaults();
      room.Level += purchase % 50;
      const int target = room.Level + levels;
      if (!(room.GetUpgradeCostToLevel(target) > 0) || !room.CanAffordUpgradeToLevel(target)) {
        throw std::logic_error("The levels are not for sale");
      }
      room.AddLevels(levels);
    }
  };
  const double ratio = MedianRatio([&] { buy(1000); }, [&] { buy(10); });
  GameStateManager::SetState(nullptr);
  return ratio;
}

const FigureRegistration RoomLevels({"economy", "room-levels", 1.5, MeasureRoomLevels});

}  // namespace
}  // namespace Bench
