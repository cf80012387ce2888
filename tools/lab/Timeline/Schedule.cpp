/*
 * Turns a style's name and a number of days into a list of visits in order of time. A day's visits
 * are spread evenly between the style's first hour and 22:00, and each is then put off by a random
 * delay.
 */
#include "tools/lab/Timeline/Schedule.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>

#include "engine/Core/Random.h"

namespace Tools::Lab {
namespace {

constexpr double LastVisit = 22 * 3600;

struct Style {
  std::string_view Name;
  int VisitsPerDay;
  double VisitSeconds;
  double FirstVisit = 8 * 3600;
};

constexpr Style Styles[] = {{"light", 3, 3 * 60},
                            {"casual", 5, 4 * 60},
                            {"keen", 12, 10 * 60},
                            {"hour", 2, 60 * 60},
                            {"evening", 1, 60 * 60, 20 * 3600}};
constexpr int MostMinutesLate = 20;

}  // namespace

std::string Moment::TimeOfDay() const {
  const int minutes = static_cast<int>(Seconds / 60) % (24 * 60);
  char text[16];
  std::snprintf(text, sizeof text, "%02d:%02d", minutes / 60, minutes % 60);
  return text;
}

std::vector<Visit> ScheduleVisits(std::string_view styleName, int days) {
  const auto style = std::ranges::find(Styles, styleName, &Style::Name);
  if (style == std::end(Styles))
    throw std::invalid_argument("--style is light, casual, keen, hour or evening");

  // A style with one visit a day has no pauses; the 1 avoids a division by zero.
  const int pauses = std::max(1, style->VisitsPerDay - 1);
  std::vector<Visit> visits;
  for (int day = 0; day < days; day++) {
    for (int number = 0; number < style->VisitsPerDay; number++) {
      // The second of five casual visits starts at 8:00 + 14 h * 1 / 4 = 11:30, plus the delay.
      const double start = day * SecondsPerDay + style->FirstVisit +
                           (LastVisit - style->FirstVisit) * number / pauses +
                           60 * Engine::Random::Range(0, MostMinutesLate);
      if (!visits.empty()) visits.back().NextStart = start;
      // The next visit overwrites this NextStart; the very last one keeps it.
      visits.push_back({start, start + style->VisitSeconds, (day + 1) * SecondsPerDay + style->FirstVisit});
    }
  }
  return visits;
}

}  // namespace Tools::Lab
