#pragma once

#include <string>
#include <string_view>

#include "engine/Records/OrderedMap.h"
#include "game/Economy/TableFormula.h"

namespace Tovra {

// The factors of the strains that are planted, each derived once however many tables carry it.
class StrainTable {
 public:
  // Keeps its address, so that a table can remember it.
  struct Entry {
    std::string Key;
    TableFormula::StrainFactors Factors;
    bool IsCurrent = false;
  };

  // The entry is that of the last call for this table, or null.
  const TableFormula::StrainFactors& Find(std::string_view strainKey, std::string_view locationId,
                                          Entry*& entry) {
    if (!entry || entry->Key != strainKey) {
      entry = &_strains.FindOrAdd(strainKey);
      entry->Key = strainKey;
    }
    if (!entry->IsCurrent) {
      entry->Factors = TableFormula::StrainFactors::Of(strainKey, locationId);
      entry->IsCurrent = true;
    }
    return entry->Factors;
  }
  void Forget() {
    for (auto& [key, strain] : _strains) strain.IsCurrent = false;
  }

 private:
  Engine::OrderedMap<std::string, Entry> _strains;
};

}  // namespace Tovra
