#include "tools/lab/Timeline/StatsSheet.h"

#include "tools/lab/SavedGame.h"
#include "tools/playtest/PlayerStatsSnapshot.h"

namespace Tools::Lab {

void StatsSheet::NoteVisit(const Visit& visit, const Moment& now) {
  _visits++;
  const int day = Moment{.Seconds = visit.Start}.Day();
  if (Moment{.Seconds = visit.NextStart}.Day() == day) return;
  auto stats = Playtest::PlayerStatsSnapshot::FromGameState(State(), "EndOfDay", std::to_string(day));
  // A scripted game counts these two by itself.
  stats.SessionNumber = _visits;
  stats.GameplayTime = now.SecondsPlayed;
  if (_text.empty()) _text = stats.CsvHeaderRow() + '\n';
  _text += stats.ToCsvRow() + '\n';
}

}  // namespace Tools::Lab
