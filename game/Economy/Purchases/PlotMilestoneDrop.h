#pragma once

#include <string>

#include "engine/Records/Ptr.h"

namespace Tovra {

struct LootTableEntrySetting;
struct PlotMilestoneSetting;

// What one milestone of a table paid out.
struct PlotMilestoneDrop {
  bool HasDrop() const { return !DropType.empty(); }

  Engine::Ptr<PlotMilestoneSetting> Milestone;
  // The table's level before the purchase began.
  int StartLevel = 0;
  // One of the MilestoneDropTypes.
  std::string DropType;
  int Amount = 0;
  std::string LootTableId;
  // Only where the loot table was rolled at once.
  Engine::Ptr<LootTableEntrySetting> LootReward;
  int LootQuantity = 0;
};

}  // namespace Tovra
