#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Tovra {

// The way to those who help players: their page of answers, and a letter to them. Either needs its address in
// the configuration.
struct ZendeskManager {
  static bool HasHelpCenter();
  static bool HasSupport();

  static void OpenHelpCenter();
  // The letter ends with what they have to know of the player's game.
  static void OpenSupport();
  static std::vector<std::pair<std::string_view, std::string>> CustomFields();
};

}  // namespace Tovra
