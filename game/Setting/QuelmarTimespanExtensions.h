#pragma once

#include <chrono>
#include <string>

namespace Quelmar {

// Every standard duration converts to this, and so does a number of seconds: Duration(90).
using Duration = std::chrono::duration<double>;

// Durations as text, to the nearest millisecond. One that is not above zero gives the empty text.
namespace QuelmarTimespanExtensions {

// "2d 3h": the largest units that are not zero, at most maxParts of them.
std::string ToReadableString(Duration duration, int maxParts = 4);
// "2 days 3 hours"
std::string ToReadableStringLong(Duration duration, int maxParts = 4);
// "27:02:03", "05:00", "45", and "05s" in the last seconds.
std::string ToDigitalString(Duration duration);

std::string TimeToString(int count);
// With at least two digits.
std::string TimeToDigitalString(int count);

}  // namespace QuelmarTimespanExtensions
}  // namespace Quelmar
