/*
 * Turns durations into translated text. Split first breaks a duration into whole counts; JoinParts
 * then builds the readable forms from them, taking a function that supplies either abbreviations
 * or full words, while ToDigitalString joins the same counts with colons.
 */
#include "game/Setting/QuelmarTimespanExtensions.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

#include "engine/Core/NumberText.h"
#include "game/Setting/Language.h"

namespace Quelmar::QuelmarTimespanExtensions {
namespace {

namespace Language = Tovra::Language;
using Language::Text;

struct Unit {
  Text Abbreviation;
  Text One;
  Text Many;
};

constexpr Unit Day{Text{"day-abbreviation", "d"}, Text{"day", " day"}, Text{"days", " days"}};
constexpr Unit Hour{Text{"hour-abbreviation", "h"}, Text{"hour", " hour"}, Text{"hours", " hours"}};
constexpr Unit Minute{Text{"minute-abbreviation", "m"}, Text{"minute", " minute"},
                      Text{"minutes", " minutes"}};
constexpr Unit Second{Text{"second-abbreviation", "s"}, Text{"second", " second"},
                      Text{"seconds", " seconds"}};

// Hours are not reduced to days and may exceed 23; JoinParts takes the days out of them.
struct Counts {
  int Hours = 0;
  int Minutes = 0;
  int Seconds = 0;
  int Milliseconds = 0;
};

Counts Split(Duration duration) {
  // The negated test also catches a NaN, for which "count <= 0" would be false.
  if (!(duration.count() > 0)) return {};
  // The time to earn something at a rate of nothing is endless, and must still read as very long.
  constexpr double LongestSeconds = std::numeric_limits<int>::max() * 3600.0;
  // The cap keeps the hours within an int. 93784.5 seconds become 93784500 milliseconds, which
  // split into 26 hours, 3 minutes, 4 seconds and 500 milliseconds.
  const std::int64_t total = std::llrint(std::min(duration.count(), LongestSeconds) * 1000);
  return {static_cast<int>(total / 3'600'000), static_cast<int>(total / 60'000 % 60),
          static_cast<int>(total / 1000 % 60), static_cast<int>(total % 1000)};
}

std::string Abbreviation(const Unit& unit) { return Language::Lookup(unit.Abbreviation); }

std::string Word(const Unit& unit, int count) {
  return Language::LookupPlural(unit.One.Key, unit.Many.Key, count, unit.One.English, unit.Many.English);
}

template <class UnitText>
std::string JoinParts(Duration duration, int maxParts, UnitText unitText) {
  const Counts counts = Split(duration);
  std::string text;
  int parts = 0;
  const auto add = [&](const Unit& unit, int count) {
    // A zero count uses up no part, so 2 days and 5 minutes with maxParts 2 give "2d 5m". Days
    // ignore the limit and appear even when maxParts is 0. The test compares addresses, so Day
    // itself must be passed, not a copy.
    if (count == 0 || (parts >= maxParts && &unit != &Day)) return;
    if (parts++ > 0) text += ' ';
    text.append(TimeToString(count)).append(unitText(unit, count));
  };
  add(Day, counts.Hours / 24);
  add(Hour, counts.Hours % 24);
  add(Minute, counts.Minutes);
  add(Second, counts.Seconds);
  // Half a second reads "0.5s" in English. The long form uses the abbreviation here too.
  if (parts == 0 && counts.Milliseconds > 0) {
    text = Engine::FixedText(counts.Milliseconds / 1000.0, 1) + Abbreviation(Second);
  }
  return text;
}

}  // namespace

std::string ToReadableString(Duration duration, int maxParts) {
  return JoinParts(duration, maxParts, [](const Unit& unit, int) { return Abbreviation(unit); });
}

std::string ToReadableStringLong(Duration duration, int maxParts) {
  return JoinParts(duration, maxParts, Word);
}

std::string ToDigitalString(Duration duration) {
  const Counts counts = Split(duration);
  std::string text;
  for (const int count : {counts.Hours, counts.Minutes, counts.Seconds}) {
    if (!text.empty()) text += ':';
    // Leading zero units are skipped, but once one is written the rest follow even at zero: 300
    // seconds give "05:00". Less than a whole second leaves the text empty.
    if (!text.empty() || count > 0) text += TimeToDigitalString(count);
  }
  if (!text.empty() && counts.Hours == 0 && counts.Minutes == 0 && counts.Seconds < 6)
    text += Abbreviation(Second);
  return text;
}

std::string TimeToString(int count) { return std::to_string(count); }

std::string TimeToDigitalString(int count) {
  // 7 becomes "07"; a negative count gets no zero in front.
  return (count >= 0 && count < 10 ? "0" : "") + TimeToString(count);
}

}  // namespace Quelmar::QuelmarTimespanExtensions
