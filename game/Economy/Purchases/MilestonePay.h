#pragma once

#include <string_view>

#include "game/Forward.h"

namespace Tovra {

struct PlotMilestoneSetting;

// What a table pays on reaching a milestone: at home its location's tokins, elsewhere what the milestone
// names.
struct MilestonePay {
  static MilestonePay Of(const PlotState& table, const PlotMilestoneSetting& milestone);

  // One of the MilestoneDropTypes; empty for nothing.
  std::string_view Type;
  int Amount = 0;
};

}  // namespace Tovra
