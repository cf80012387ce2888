#pragma once

#include <string>

namespace Tovra {

// The country in which the player is; from an event, the one that he has left for it.
std::string HomeCountryId();

}  // namespace Tovra
