/*
 * Draws loot entries by weight from rows that store running totals, and can cut itself down to a
 * few different entries.
 */
#include "game/Managers/Rewards/LootPool.h"

#include <algorithm>

#include "engine/Core/Random.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"

namespace Tovra {

int LootPool::Draw() const {
  if (_rows.size() == 1) return 0;
  const double target = Engine::Random::Value() * _rows.back().End;
  // Weights 5, 3 and 2 end at 5, 8 and 10, so a target of 6 hits the second row. A target equal to
  // the last end falls back to the last row.
  const auto row = std::ranges::upper_bound(_rows, target, {}, &Row::End);
  return static_cast<int>(std::min(row, _rows.end() - 1) - _rows.begin());
}

void LootPool::Narrow(int count) {
  std::vector<const Engine::Ptr<LootTableEntrySetting>*> kept;
  while (std::ssize(kept) < count && !_rows.empty()) {
    const auto drawn = _rows.begin() + Draw();
    const auto& entry = *kept.emplace_back(drawn->Entry);
    for (auto later = _rows.erase(drawn); later != _rows.end(); ++later) later->End -= entry->Weight;
  }
  _rows.clear();
  for (const auto* entry : kept) Add(*entry);
}

void LootPool::Add(const Engine::Ptr<LootTableEntrySetting>& entry) {
  _rows.push_back({&entry, (_rows.empty() ? 0 : _rows.back().End) + entry->Weight});
}

}  // namespace Tovra
