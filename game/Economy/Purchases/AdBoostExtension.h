#pragma once

#include <string_view>

// How a video or gems extend the profit boost: that of an event, or of all open locations of a country.
namespace Tovra::AdBoostExtension {

// Not within an hour of the longest time.
bool IsPossible(std::string_view countryId);
// False, with nothing changed, where it is not.
bool Extend(std::string_view countryId);
// In gems. It rises with what a bought deal makes of the boost, so that an hour of income costs what it does
// elsewhere; what research adds is for nothing.
int GemPrice(std::string_view countryId);

}  // namespace Tovra::AdBoostExtension
