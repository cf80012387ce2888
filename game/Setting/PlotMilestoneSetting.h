#pragma once

#include <string>

#include "game/Setting/MilestoneSetting.h"

namespace Tovra {

// A milestone of a table, which may also drop something and change the table's look.
struct PlotMilestoneSetting : MilestoneSetting {
  void Fields(Engine::FieldList& f);

  // 1 for a loot table, and 0 for a text that is no whole number.
  int DropValue() const;

  std::string Country;
  std::string BalanceKey;
  int PlotIndex = 0;
  std::string MilestoneDropType;
  std::string mDropValueString;
  std::string MilestoneTable;
  bool MilestoneTableEnabled = false;
};

}  // namespace Tovra
