#pragma once

#include <string>

namespace Tovra {

// Where the player is.
struct GeoLocationManager {
  // Two letters: by what the game server has said last, or else by how the device is set up.
  static std::string CountryCodeIso2();
  static bool IsUserFromUSA() { return CountryCodeIso2() == "US"; }
};

}  // namespace Tovra
