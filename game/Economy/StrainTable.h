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
  class Entry {
   public:
    const TableFormula::StrainFactors& Factors(std::string_view locationId) {
      if (!_factors) _factors = TableFormula::StrainFactors::Of(_key, locationId);
      return *_factors;
    }

   private:
    friend StrainTable;

    std::string _key;
    std::optional<TableFormula::StrainFactors> _factors;
  };

  // Null for an empty key. The last answer for this table spares the search while it still fits.
  Entry* Find(std::string_view strainKey, Entry* last) {
    if (strainKey.empty()) return nullptr;
    if (last && last->_key == strainKey) return last;
    Entry& entry = _strains.FindOrAdd(strainKey);
    entry._key = strainKey;
    return &entry;
  }
  void Forget() {
    for (auto& [key, strain] : _strains) strain._factors.reset();
  }

 private:
  Engine::OrderedMap<std::string, Entry> _strains;
};

}  // namespace Tovra
