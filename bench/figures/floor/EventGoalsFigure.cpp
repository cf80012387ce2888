/*
 * Finds what the goals of an event add to a frame. Both sides run in the same game at the same
 * place, and only the list of goal states is swapped out of the event and back, so nothing else
 * has to be built twice. Before the timing, 600 frames of each side are searched for allocations,
 * and the figure fails if the goals bring more than six additional allocating frames.
 */
#include <stdexcept>
#include <utility>

#include "bench/figures/Figure.h"
#include "bench/samples/Allocations.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/TimeManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr std::string_view Fair = "eventFair";
constexpr int Goals = 40;
constexpr int FramesPerTurn = 60;

// The same rewards over and over, each for ten times as much as the one before.
void SetGoals(EventBalanceSetting& balance) {
  // Built beside the old rows, which are still being copied from until the last one is done. Order
  // 0 asks for 10^4 and order 39 for 10^43.
  std::vector<Engine::Ptr<EventRewardSetting>> rows;
  for (int order = 0; order < Goals; order++) {
    const auto row = Engine::MakePtr<EventRewardSetting>(
        *balance.EventRewardSettings[order % balance.EventRewardSettings.size()]);
    row->Key = "goal" + std::to_string(order);
    row->Order = order;
    row->RewardTier = "1";
    row->GoalTarget = std::pow(10, order + 4);
    rows.push_back(row);
  }
  balance.EventRewardSettings = std::move(rows);
}

// A frame on the fair's floor with a sale, against one without the goals.
double MeasureEventGoals() {
  PlayedGame played;
  const auto& setting = EventManager::FindEventSetting(Fair);
  // Start time and goals are set before StartEvent, so that the event begins with them.
  setting->SetStartTimestamp(TimeManager::Time());
  SetGoals(*setting->BalanceSettings());
  EventManager::StartEvent(Fair, setting->EventType(), false);
  const Engine::Ptr<EventState> event = EventManager::FindEventState(Fair);
  event->AssignedRewardTier = "1";
  Furnish(played, {.LocationId = std::string(Fair),
                   .Rooms = 8,
                   .Level = 200,
                   .Strains = {"FairStrain1", "FairStrain2", "FairStrain3"}});
  played.LookAt(AmongTheTables);
  played.game.RunFor(60);
  if (event->RewardGoalState.size() != Goals) throw std::logic_error("the event has other goals");

  const auto frame = [&] {
    GameStateManager::State()->CurrentCountryState()->AddCash(1);
    played.game.RunFrame();
  };
  const auto turn = [&] {
    for (int count = 0; count < FramesPerTurn; count++) frame();
  };
  // Empty now, but it holds the goals while the event goes without them. Each swap needs its
  // counterpart, or the two sides would change places.
  std::vector<Engine::Ptr<EventRewardGoalState>> none;
  const auto countAllocating = [&] {
    // One turn goes uncounted, so that what the swap itself sets off is not taken for the cost of
    // a usual frame.
    turn();
    int allocating = 0;
    for (int count = 0; count < 600; count++) allocating += AllocationsDuring(frame) > 0;
    return allocating;
  };
  const int withGoals = countAllocating();
  event->RewardGoalState.swap(none);
  const int without = countAllocating();
  event->RewardGoalState.swap(none);
  // A label may have changed.
  if (withGoals > without + 6)
    throw std::logic_error("of 600 frames " + std::to_string(withGoals) + " allocate, and " +
                           std::to_string(without) + " without the goals");
  return MedianRatio(turn, [&] {
    // Both swaps fall within the measured time, but they only exchange the insides of two vectors,
    // whatever their length, against 60 whole frames.
    event->RewardGoalState.swap(none);
    turn();
    event->RewardGoalState.swap(none);
  });
}

const FigureRegistration EventGoals({"floor", "event-goals", 1.1, MeasureEventGoals});

}  // namespace
}  // namespace Bench
