#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Tools::Lab {

inline constexpr double SecondsPerHour = 3600;
inline constexpr double SecondsPerDay = 86400;
inline constexpr double SecondsPerWeek = 7 * SecondsPerDay;

// A point in a scripted game.
struct Moment {
  // From 1.
  int Day() const { return static_cast<int>(Seconds / SecondsPerDay) + 1; }
  std::string TimeOfDay() const;

  // Since the midnight before the first visit.
  double Seconds = 0;
  double SecondsPlayed = 0;
};

struct Visit {
  double Start = 0;
  double End = 0;
  double NextStart = 0;
};

// When a "light", a "casual" or a "keen" player opens the game, or one who stays for an "hour" in the morning
// and at night, or for one each "evening", give or take some minutes drawn at random.
std::vector<Visit> ScheduleVisits(std::string_view style, int days);

}  // namespace Tools::Lab
