#pragma once

#include <string_view>

#include "game/Forward.h"

namespace Tovra {

// What manager, skills and power station do for the floor of one row just now.
struct RowBoosts {
  static RowBoosts Of(const GrowLocationState& location, std::string_view plotGroupId);

  bool IsManagerActive = false;
  bool HasSuperBuds = false;
  bool HasSuperTap = false;
  int ExtraSweepers = 0;
  // In units a second.
  float SweeperSpeed = 0;
  // How many seconds of a worker's output one tap is worth.
  double TapSeconds = 0;
};

}  // namespace Tovra
