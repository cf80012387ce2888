/*
 * Checks that the price of many room levels takes hardly longer to work out than that of a few. A
 * hundred times the levels may cost at most 1.5 times as much, which leaves no room for adding up
 * level by level.
 */
#include <stdexcept>

#include "bench/figures/Figure.h"
#include "game/Core/Money.h"
#include "game/Managers/GameStateManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr int PricesPerRound = 2000;

// The price of 1,000 levels and whether the cash covers it, against the same for 10, in the shipped world.
double MeasureRoomLevels() {
  const auto state = Engine::MakePtr<GameState>();
  GameStateManager::SetState(state);
  state->SetCurrentLocationId(FirstLocationId);
  state->CurrentCountryState()->SetCash(Money::MostCash);
  DispensaryState& room = *state->CurrentLocationState()->Dispensary;

  const auto ask = [&](int levels) {
    for (int asked = 0; asked < PricesPerRound; asked++) {
      room.LoadDefaults();
      // Starting from the defaults keeps the offsets of 0 to 49 from adding up over the 2,000
      // questions.
      room.Level += asked % 50;
      const int target = room.Level + levels;
      // The negated comparison also rejects a cost that is not a number.
      if (!(room.GetUpgradeCostToLevel(target) > 0) || !room.CanAffordUpgradeToLevel(target)) {
        throw std::logic_error("The levels are not for sale");
      }
    }
  };
  const double ratio = MedianRatio([&] { ask(1000); }, [&] { ask(10); });
  GameStateManager::SetState(nullptr);
  return ratio;
}

const FigureRegistration RoomLevels({"economy", "room-levels-price", 1.5, MeasureRoomLevels});

}  // namespace
}  // namespace Bench
