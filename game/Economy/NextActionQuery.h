#pragma once

#include <string>
#include <string_view>

// What wants the player next.
namespace Tovra::NextActionQuery {

// It weighs every open town of the country, so whoever shows the answer at several places asks once.
// The highest earner that is held back by a room which the country's cash can improve, or else the town whose
// renovation helps most. Empty when there is none, and for a while after the player has followed such a hint.
std::string FindLocation(std::string_view countryId);

}  // namespace Tovra::NextActionQuery
