/*
 * Adds a row of comma-separated values for each day's last visit, from a snapshot of the game
 * state; outside the developers' build it throws instead.
 */
#include "tools/lab/Timeline/StatsSheet.h"

#include <stdexcept>

#ifdef DEV_BUILD
#include "tools/lab/SavedGame.h"
#include "tools/playtest/PlayerStatsSnapshot.h"
#endif

namespace Tools::Lab {

#ifdef DEV_BUILD
void StatsSheet::NoteVisit(const Visit& visit, const Moment& now) {
  _visits++;
  const int day = Moment{.Seconds = visit.Start}.Day();
  // Another visit follows today, so no row yet; it has been counted above all the same, for
  // SessionNumber.
  if (Moment{.Seconds = visit.NextStart}.Day() == day) return;
  auto stats = Playtest::PlayerStatsSnapshot::FromGameState(State(), "EndOfDay", std::to_string(day));
  // A scripted game counts these two by itself.
  stats.SessionNumber = _visits;
  stats.GameplayTime = now.SecondsPlayed;
  if (_text.empty()) _text = stats.CsvHeaderRow() + '\n';
  _text += stats.ToCsvRow() + '\n';
}
#else
void StatsSheet::NoteVisit(const Visit&, const Moment&) {
  throw std::runtime_error("only the developers' build writes statistics");
}
#endif

}  // namespace Tools::Lab
