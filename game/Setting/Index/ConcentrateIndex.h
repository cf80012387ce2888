#pragma once

#include "game/Setting/Index/RecordIndex.h"

namespace Tovra {

// The concentrates of one balance file, their levels and their bins in the dispensary.
struct ConcentrateIndex {
  ConcentrateIndex() = default;
  explicit ConcentrateIndex(const EventBalanceSetting& balance);

  ByKey<ConcentrateSettings> Concentrates;
  ByKeyAndLevel<ConcentratesLevel> Levels;
  KeyTable<int, std::string_view> MaxLevels;
  KeyTable<int, std::string_view> BinCounts;
  RecordIndex<ConcentrateSettings, int> ByBin;
  // Stands in for the concentrate of a bin that none names.
  std::string_view KeyOfLastBin;
};

}  // namespace Tovra
