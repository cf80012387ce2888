/*
 * Plays out an absence through the platform's events and clock, and grants VIP time through the
 * manager's own call.
 */
#include "bench/samples/Absence.h"

#include "bench/samples/PlayedGame.h"
#include "game/Managers/Store/VIPManager.h"

namespace Bench {

using Tovra::VIPManager;

void StayAway(PlayedGame& played, double seconds) {
  constexpr double SecondsToComeBack = 2;
  played.platform.Events().Pause();
  // This frame lets the game meet the pause before the clock jumps.
  played.game.RunFrame();
  played.platform.JumpClock(seconds);
  played.platform.Events().Resume();
  played.game.RunFor(SecondsToComeBack);
}

void BecomeVip() { VIPManager::AddPaidPeriod(*VIPManager::GetActiveVIPSetting()); }

}  // namespace Bench
