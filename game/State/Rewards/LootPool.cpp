/*
 * Draws entries by weight with running sums: each row's End is the total so far, and a draw takes
 * the first row whose End lies above a random target.
 */
#include "game/State/Rewards/LootPool.h"

#include "engine/Core/Random.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"

namespace Tovra {

// The pool must not be empty. Weights 1 and 3 give Ends 1 and 4, so a target of 2.5 picks the
// second row.
int LootPool::Draw() const {
  const int last = Count() - 1;
  if (last == 0) return 0;
  const double target = Engine::Random::Value() * _rows[last].End;
  int position = 0;
  while (position < last && _rows[position].End <= target) position++;
  return position;
}

void LootPool::Narrow(int count) {
  std::vector<const Engine::Ptr<LootTableEntrySetting>*> kept;
  while (std::ssize(kept) < count && !_rows.empty()) {
    const auto drawn = _rows.begin() + Draw();
    const auto& entry = *kept.emplace_back(drawn->Entry);
    // Later rows lose the drawn weight: from Ends 1, 4 and 6, taking the middle one leaves 1 and
    // 3.
    for (auto later = _rows.erase(drawn); later != _rows.end(); ++later) later->End -= entry->Weight;
  }
  _rows.clear();
  for (const auto* entry : kept) Add(*entry);
}

void LootPool::Add(const Engine::Ptr<LootTableEntrySetting>& entry) {
  _rows.push_back({&entry, (_rows.empty() ? 0 : _rows.back().End) + entry->Weight});
}

}  // namespace Tovra
