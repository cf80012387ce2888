/*
 * Collects what a scripted player reaches, with its moment, and sums it up by day and by quarter
 * of a visit. News and long waits share one list in the order they were noted, so each count of
 * news has to leave out Kind::Lull.
 */
#include "tools/lab/Timeline/Journal.h"

#include <algorithm>
#include <cstdio>

#include "engine/Core/NumberText.h"
#include "tools/lab/TextTable.h"

namespace Tools::Lab {
namespace {

constexpr double LongestWait = 3 * 60;

std::string Minutes(double seconds) { return Engine::FixedText(seconds / 60, 1) + " min"; }

}  // namespace

void Journal::Reach(const Moment& moment, Kind kind, const std::string& what) {
  // The text alone decides whether something is new, whatever its kind, so different things need
  // different texts.
  if (_reached.insert(what).second) _entries.push_back({moment, kind, what});
}

void Journal::NoteLull(const Moment& end, double seconds) {
  if (seconds > LongestWait)
    _entries.push_back({end, Kind::Lull, "! nothing to buy for " + Minutes(seconds)});
}

std::optional<Moment> Journal::When(Kind kind, int number) const {
  for (const Entry& entry : _entries) {
    // The number only goes down on an entry of the right kind, and it reaches zero at the one
    // asked for. A number below 1 finds nothing.
    if (entry.Type == kind && --number == 0) return entry.When;
  }
  return {};
}

std::vector<int> Journal::DaysWithoutNews(int days) const {
  std::vector<int> empty;
  for (int day = 1; day <= days; day++) {
    const auto isNews = [day](const Entry& entry) {
      return entry.Type != Kind::Lull && entry.When.Day() == day;
    };
    if (std::ranges::none_of(_entries, isNews)) empty.push_back(day);
  }
  return empty;
}

std::array<double, 4> Journal::NewsByQuarter(std::span<const Visit> visits) const {
  std::array<double, 4> shares{};
  for (const Visit& visit : visits) {
    // A visit from 0 to 1200 seconds has quarters of 300. News at 300 belongs to the second, and
    // news at exactly 1200 to none.
    const double length = (visit.End - visit.Start) / static_cast<double>(shares.size());
    double start = visit.Start;
    for (double& share : shares) {
      const double end = start + length;
      const auto isNews = [=](const Entry& entry) {
        return entry.Type != Kind::Lull && entry.When.Seconds >= start && entry.When.Seconds < end;
      };
      // A quarter counts once per visit however much it brings: news in three of four visits gives
      // 0.75.
      if (std::ranges::any_of(_entries, isNews)) share += 1.0 / static_cast<double>(visits.size());
      start = end;
    }
  }
  return shares;
}

void Journal::Print(int days) const {
  const std::vector<int> emptyDays = DaysWithoutNews(days);
  TextTable table({">Day", "Time", ">Played", "Reached"});
  for (int day = 1; day <= days; day++) {
    for (const auto& [when, kind, text] : _entries) {
      if (when.Day() == day)
        table.AddRow({std::to_string(day), when.TimeOfDay(), Minutes(when.SecondsPlayed), text});
    }
    // The search needs ascending days, which DaysWithoutNews delivers. A day with nothing but long
    // waits gets this row as well.
    if (std::ranges::binary_search(emptyDays, day))
      table.AddRow({std::to_string(day), "", "", "! nothing new"});
  }
  table.Print();
  std::printf("\nLong waits: %td. Days without anything new: %zu.\n",
              std::ranges::count(_entries, Kind::Lull, &Entry::Type), emptyDays.size());
}

}  // namespace Tools::Lab
