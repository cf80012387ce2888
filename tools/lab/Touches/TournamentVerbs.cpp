/*
 * Puts the player into a tournament, lets him score, ends it, and reports where he stands. The
 * flags are handled in a fixed order, first --begin, then --steps, then --end and last the checks,
 * so that one call can walk through a whole tournament. After joining and after scoring the game
 * is run for a while, so that its own code reacts to the changed settings and goal.
 */
#include <cstdio>
#include <stdexcept>

#include "bench/samples/Rescheduling.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Tournament/TournamentEventManager.h"
#include "game/Setting/Features/TournamentEventSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Goals/GoalState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Tournament/TournamentEventState.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Touches/Session.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using TournamentManager = TournamentEventManager;

constexpr int SecondsToJoin = 12;

// Whatever its date, it is in its third day, and the player has the two towns that it takes. The next one
// follows an hour after it.
void Begin(TournamentEventSetting& tournament, TournamentEventSetting& next) {
  for (const char* town : {"1", "2"}) State().FindOrCreateLocationState(town)->IsUnlocked = true;
  constexpr std::int64_t Day = 86'400;
  // The end is now + 5 days and the start 7 days before that, so it began 2 days ago.
  const std::int64_t end = TimeManager::Time() + 5 * Day;
  ::Bench::Reschedule(tournament, end - 7 * Day, end);
  ::Bench::Reschedule(next, end + 3600, end + 3 * Day);
}

void Tournament(Session& session, Engine::Arguments& arguments) {
  TournamentEventSetting& setting = *GameSettingsManager::Settings().Tournaments.at(0);
  if (arguments.TakeFlag("--begin")) {
    Begin(setting, *GameSettingsManager::Settings().Tournaments.at(1));
    session.played.game.RunFor(SecondsToJoin);
  }
  if (const auto steps = arguments.TakeNumber("--steps")) {
    const auto& running = TournamentManager::ActiveTournamentState();
    if (!running) throw std::runtime_error("the player is in no tournament");
    // The goal's starting value is lowered instead of its present one being raised, and the game
    // then has a second to take up the difference.
    running->GoalSlots.at(0)->goalState->ValueAtStart -= *steps;
    session.played.game.RunFor(1);
  }
  // No frame is run after this; the lookup below also takes a tournament that is over but
  // uncollected.
  if (arguments.TakeFlag("--end")) setting.EndTimestamp = TimeManager::Time();
  const auto points = arguments.TakeNumber("--points");
  const bool isOut = arguments.TakeFlag("--none");
  const auto& tournament = TournamentManager::UncollectedOrActiveTournamentState();
  // With --none this passes only if no tournament is found, and without it only if one is.
  if (isOut == bool(tournament)) throw std::runtime_error(isOut ? "there is a tournament" : "there is none");
  if (!tournament) return;
  std::printf("    %s: place %d with %.0f points%s\n", tournament->Key.c_str(), tournament->PlayerRank(),
              tournament->Points, tournament->HasTournamentEnded() ? ", to be collected" : "");
  // Without --points the value is compared with itself, which passes.
  if (points.value_or(tournament->Points) != tournament->Points)
    throw std::runtime_error("he has other points");
}

const Session::Registration TournamentVerb("tournament", Tournament);

}  // namespace
}  // namespace Tools::Lab
