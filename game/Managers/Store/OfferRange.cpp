/*
 * Reads the bounds as numbers and compares them inclusively. An unreadable one is replaced by the
 * location itself, which always passes: from "3" to "x", 3 and 50 are in, and 2 is out.
 */
#include "game/Managers/Store/OfferRange.h"

#include "game/Setting/Lookups/Sources.h"
#include "game/Util/Strings.h"

namespace Tovra::OfferRange {

bool Includes(int location, std::string_view least, std::string_view greatest) {
  return location >= Strings::ToNumber<int>(least).value_or(location) &&
         location <= Strings::ToNumber<int>(greatest).value_or(location);
}

bool IncludesPlayer(std::string_view least, std::string_view greatest) {
  return Includes(HighestLocation(), least, greatest);
}

int HighestLocation() {
  return Strings::ToNumber<int>(Sources::Player().HighestUnlockedLocation()).value_or(0);
}

}  // namespace Tovra::OfferRange
