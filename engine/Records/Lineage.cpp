#include "engine/Records/Lineage.h"

#include <algorithm>
#include <utility>

#include "engine/Core/Guid.h"
#include "engine/Records/FieldList.h"

namespace Engine {
namespace {

constexpr std::size_t LettersOfAName = 8;
// Whoever has worked through as many without a word from where the copies go is taken for a stranger there.
constexpr std::size_t MostStretches = 1000;
// Where the copies go, a backup from some weeks ago may take the place of the latest.
constexpr std::size_t RecentStretches = 300;

}  // namespace

bool Lineage::GoesOnFrom(const Lineage& copy) const {
  const auto& [name, copies] = copy.Latest();
  const std::int64_t* own = _stretches.Find(name);
  return own && *own >= copies;
}

void Lineage::BeginStretch() {
  _stretches.Set(NewGuid().substr(0, LettersOfAName), 0);
  KeepLatest(MostStretches);
}

void Lineage::CountCopy() {
  if (IsEmpty()) BeginStretch();
  _stretches.Set(Latest().first, Latest().second + 1);
}

void Lineage::TakeOver(const Lineage& other) {
  const std::string own = IsEmpty() ? "" : Latest().first;
  for (const auto& [name, copies] : other._stretches) MakeLatest(name, copies);
  // However many the other has, this one is not forgotten for them.
  if (!own.empty()) MakeLatest(own, 0);
  BeginStretch();
}

void Lineage::ForgetOldStretches() { KeepLatest(RecentStretches); }

void Lineage::MakeLatest(const std::string& name, std::int64_t copies) {
  const std::int64_t* known = _stretches.Find(name);
  copies = std::max(copies, known ? *known : 0);
  _stretches.Erase(name);
  _stretches.Set(name, copies);
}

void Lineage::KeepLatest(std::size_t most) {
  if (_stretches.size() <= most) return;
  Stretches latest;
  for (std::size_t position = _stretches.size() - most; position < _stretches.size(); position++) {
    const auto& [name, copies] = _stretches.EntryAt(position);
    latest.Set(name, copies);
  }
  _stretches = std::move(latest);
}

void Lineage::Fields(FieldList& f) { f("s", _stretches); }

}  // namespace Engine
