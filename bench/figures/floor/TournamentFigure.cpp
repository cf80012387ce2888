#include "bench/figures/Figure.h"
#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "bench/samples/Rescheduling.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Managers/Tournament/TournamentGoalManager.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"

namespace Bench {
namespace {

using namespace Tovra;

// Of a frame on the late floor, with cash coming in in each.
double PercentOfFrame() {
  PlayedGame played;
  FurnishLateFloor(played);
  played.LookAt(AmongTheTables);
  Reschedule(*GameSettingsManager::Settings().Tournaments.at(0), TimeManager::Time() - 1,
             TimeManager::Time() + 1'000'000);
  played.RunUntil([] { return bool(TournamentEventManager::ActiveTournamentState()); });

  constexpr int Frames = 60;
  const auto goals = [&] {
    for (int frame = 0; frame < 100 * Frames; frame++) {
      GameEvents::Trigger_CashAdded("1", 1);
      TournamentGoalManager::Instance()->Step();
    }
  };
  const auto frames = [&] {
    for (int frame = 0; frame < Frames; frame++) played.game.RunFrame();
  };
  return MedianRatio(goals, frames, 15);
}

// A hundred times the work, so that the ratio is in percent.
const FigureRegistration OfFrame({"floor", "tournament-frame-percent", 5, PercentOfFrame});

}  // namespace
}  // namespace Bench
