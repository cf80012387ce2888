/*
 * Arranges the concentrates of a balance file by key, by level and by bin, where the bins of each
 * are read from a comma-separated text.
 */
#include "game/Setting/Index/ConcentrateIndex.h"

#include <algorithm>

#include "engine/Core/ParseNumber.h"
#include "game/Setting/ConcentrateSettings.h"
#include "game/Setting/ConcentratesLevel.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Util/Strings.h"

namespace Tovra {

ConcentrateIndex::ConcentrateIndex(const EventBalanceSetting& balance)
    : Concentrates(balance.ConcentratesSettings, &ConcentrateSettings::ConcentrateKey),
      Levels(balance.concentratesLevel, &ConcentratesLevel::ConcentrateKey,
             &ConcentratesLevel::ConcentrateLevel) {
  for (const auto& row : balance.concentratesLevel) {
    int& highest = MaxLevels.FindOrAdd(row->ConcentrateKey);
    // A new entry starts at 0, so the highest level is never negative.
    highest = std::max(highest, row->ConcentrateLevel);
  }
  for (const auto& concentrate : balance.ConcentratesSettings) {
    if (concentrate->DispensaryBinsVisuals.empty()) continue;
    const auto bins = Strings::Split(concentrate->DispensaryBinsVisuals, ',');
    // Of several rows with one key, only the one that the look-up returns sets the count. Repeated
    // and unreadable bins count too: "3,3,x" gives 3.
    if (Concentrates.Find(concentrate->ConcentrateKey) == concentrate) {
      BinCounts.FindOrAdd(concentrate->ConcentrateKey) = static_cast<int>(bins.size());
    }
    for (const std::string_view text : bins) {
      const int bin = Engine::ParseNumber<int>(Strings::Trim(text)).value_or(0);
      // A bin stays with the first concentrate that names it; a text that is no number stands for
      // bin 0.
      if (ByBin.Find(bin)) continue;
      ByBin.Add(concentrate, bin);
      KeyOfLastBin = concentrate->ConcentrateKey;
    }
  }
}

}  // namespace Tovra
