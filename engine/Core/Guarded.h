#pragma once

#include <string_view>
#include <type_traits>

namespace Engine {

// Logs the exception that is being handled as an error: "place: reason".
void ReportFailure(std::string_view place);

// A failure boundary: an exception ends the action alone and is reported. The place is a text, or a
// function that makes one only when it is needed. False after a failure.
template <class Place, class Action>
bool Guarded(const Place& place, Action&& action) {
  try {
    action();
    return true;
  } catch (...) {
    if constexpr (std::is_invocable_v<Place>) {
      ReportFailure(place());
    } else {
      ReportFailure(place);
    }
    return false;
  }
}

}  // namespace Engine
