/*
 * Plays a scripted player's whole schedule of visits and judges whether the world gives him
 * something new often enough. During play the observers of shops, contests, lessons and pictures
 * look at the game after each step; tables and faults are printed when it is over. Faults of pace
 * make the run fail only in the built-in world with no habit left out. With an event named, the
 * event's own run takes the place of all this.
 */
#include <algorithm>
#include <cstdio>
#include <iterator>
#include <optional>
#include <stdexcept>
#include <string>

#include "engine/Core/Arguments.h"
#include "engine/Storage/Files.h"
#include "tools/lab/Timeline/Contests.h"
#include "tools/lab/Timeline/EventTrack.h"
#include "tools/lab/Timeline/Extras.h"
#include "tools/lab/Timeline/Habits.h"
#include "tools/lab/Timeline/Keyframes.h"
#include "tools/lab/Timeline/LessonDiary.h"
#include "tools/lab/Timeline/ScriptedGame.h"
#include "tools/lab/Timeline/Shopping.h"
#include "tools/lab/Timeline/StatsSheet.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

constexpr int MinutesToSecondLocation = 20;
constexpr int DaysToSecondCountry = 7;
// Bad luck with cards, not the world, makes a single one.
constexpr std::size_t MostDaysWithoutNews = 1;

std::vector<std::string> FindFaultsOfPace(const Journal& journal, int days) {
  std::vector<std::string> faults;
  // The journal leaves out the tutorial, and the country in which the game begins.
  const auto location = journal.When(Journal::Kind::Location, 2);
  if (!location || location->SecondsPlayed > MinutesToSecondLocation * 60) {
    faults.push_back("The second location takes more than " + std::to_string(MinutesToSecondLocation) +
                     " minutes of play.");
  }
  const auto country = journal.When(Journal::Kind::Country, 1);
  // A country never reached counts as the day after the last: a run of 7 days gives 8 and is a
  // fault, one of 3 days gives 4 and is none.
  if ((country ? country->Day() : days + 1) > DaysToSecondCountry) {
    faults.push_back("The second country is not reached in the first week.");
  }
  const auto emptyDays = journal.DaysWithoutNews(days);
  // One empty day is forgiven. With two, both are listed, not just the one too many.
  if (emptyDays.size() <= MostDaysWithoutNews) return faults;
  for (const int day : emptyDays) faults.push_back("Day " + std::to_string(day) + " brings nothing new.");
  return faults;
}

void PlayTimeline(Engine::Arguments& arguments, Keyframes& keyframes, const std::optional<std::string>& csv) {
  const bool showsLessons = arguments.TakeFlag("--lessons");
  const std::string without = arguments.TakeText("--without").value_or("");
  Habits::LeaveOut(without);
  Extras extras(arguments);
  ScriptedGame game(arguments);
  // The lambda holds extras and game by reference, so both have to outlive the visits.
  game.player().SetWelcome([&] { extras.ComeBack(game.player().Now()); });
  Shopping shopping;
  Contests contests;
  LessonDiary lessons;
  StatsSheet stats;
  for (const Visit& visit : game.Visits()) {
    shopping.NoteWeek(visit);
    // Before the play, so that what this visit brings counts for its own week.
    contests.NoteWeek(visit);
    game.player().Play(visit, [&] {
      contests.Look();
      shopping.PassBy(visit, game.player().Now());
      lessons.Look(game.player().Now());
      keyframes.Watch(game.player().Now());
    });
    shopping.WalkThrough();
    if (csv) stats.NoteVisit(visit, game.player().Now());
  }
  // Whoever has spoilt the pace wants to see where.
  if (csv) Engine::Files::Write(*csv, stats.Text());

  game.journal().Print(game.Days());
  shopping.PrintWeeks();
  contests.Print();
  std::vector<std::string> faults = FindFaultsOfPace(game.journal(), game.Days());
  if (showsLessons) lessons.Print();
  std::ranges::move(lessons.FindFaults(), std::back_inserter(faults));
  for (std::string& fault : shopping.FindFaults()) faults.push_back(std::move(fault));
  for (const std::string& fault : faults) std::puts(fault.c_str());
  // Flushed before the checks below, which may throw, so the report is out by then.
  std::fflush(stdout);
  game.ExpectNoErrors();
  if (!faults.empty() && game.IsBuiltInWorld() && without.empty())
    throw std::runtime_error("the world does not keep its pace");
}

}  // namespace

void Timeline(Engine::Arguments& arguments) {
  if (const auto eventId = arguments.TakeText("--event")) return PlayEvent(*eventId, arguments);
  const auto pictures = arguments.TakeText("--pictures");
  const auto csv = arguments.TakeText("--csv");
  Keyframes keyframes;
  PlayTimeline(arguments, keyframes, csv);
  // Drawn last, from what was watched during play; a run that throws draws none.
  if (pictures) keyframes.Draw(*pictures);
}

}  // namespace Tools::Lab
