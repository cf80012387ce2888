#pragma once

#include <string_view>

// For whom an offer is: by the number of the player's highest location. A bound that is no number does not
// bind.
namespace Tovra::OfferRange {

bool Includes(int location, std::string_view least, std::string_view greatest);
bool IncludesPlayer(std::string_view least, std::string_view greatest);
// 0 before the first one.
int HighestLocation();

}  // namespace Tovra::OfferRange
