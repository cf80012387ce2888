#pragma once

#include <vector>

#include "game/Setting/Forward.h"

namespace Tovra {

// Entries of loot tables, ready for many draws by weight. It only points to them, so it must not outlive the
// call that fills it.
class LootPool {
 public:
  template <class Condition>
  void Fill(RecordSpan<LootTableEntrySetting> entries, Condition condition) {
    _rows.clear();
    _rows.reserve(entries.size());
    for (const auto& entry : entries) {
      if (condition(*entry)) Add(entry);
    }
  }

  bool IsEmpty() const { return _rows.empty(); }
  int Count() const { return static_cast<int>(_rows.size()); }
  const Engine::Ptr<LootTableEntrySetting>& EntryAt(int position) const { return *_rows[position].Entry; }
  // The position of one entry, which stays. When all weights are 0 that is the last.
  int Draw() const;
  // Keeps so many entries, drawn by weight.
  void Narrow(int count);

 private:
  struct Row {
    const Engine::Ptr<LootTableEntrySetting>* Entry;
    // The weights so far, with its own.
    double End;
  };

  void Add(const Engine::Ptr<LootTableEntrySetting>& entry);

  std::vector<Row> _rows;
};

}  // namespace Tovra
