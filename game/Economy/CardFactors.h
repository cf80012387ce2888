#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Records/OrderedMap.h"
#include "game/Economy/TableFormula.h"

namespace Tovra {

// What the cards of one kind give, by key: derived once, however many tables or rows a card serves.
template <class Factors>
class CardTable {
 public:
  // Keeps its address, so that a table or row can remember it.
  class Entry {
   public:
    const Factors& Get(const auto& derive) {
      if (!_factors) _factors = derive();
      return *_factors;
    }

   private:
    friend CardTable;

    std::string _key;
    std::optional<Factors> _factors;
  };

  // Null for an empty key. The last answer to this asker spares the search while it still fits.
  Entry* Find(std::string_view key, Entry* last) {
    if (key.empty()) return nullptr;
    if (last && last->_key == key) return last;
    Entry& entry = _cards.FindOrAdd(key);
    entry._key = key;
    return &entry;
  }
  void Forget() {
    for (auto& [key, card] : _cards) card._factors.reset();
  }

 private:
  Engine::OrderedMap<std::string, Entry> _cards;
};

// The cards of the main game, or those of one event.
struct CardFactors {
  void Forget() {
    Strains.Forget();
    Managers.Forget();
  }

  CardTable<TableFormula::StrainFactors> Strains;
  CardTable<TableFormula::RowFactors> Managers;
};

}  // namespace Tovra
