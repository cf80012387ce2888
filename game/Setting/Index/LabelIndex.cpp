/*
 * Reads a labels file and gathers its rows by key, in lists that keep the order of the file.
 */
#include "game/Setting/Index/LabelIndex.h"

#include "engine/Core/IgnoringCase.h"
#include "engine/Records/Json.h"

namespace Tovra {

LabelIndex::LabelIndex(std::string_view json) {
  // The loop below reads each row's key without a check, so null rows must be dropped here.
  Engine::Json::Read(json, _file, {}, Engine::Json::NullRecords::Dropped);
  _rowsByKey.reserve(_file.Labels.size());
  for (const Engine::Ptr<LabelSetting>& row : _file.Labels) {
    if (!row->Key.empty()) _rowsByKey[row->Key].push_back(row);
  }
}

RecordSpan<LabelSetting> LabelIndex::Find(std::string_view key) const {
  const auto found = _rowsByKey.find(key);
  if (found == _rowsByKey.end()) return {};
  return found->second;
}

std::size_t LabelIndex::Hash::operator()(std::string_view key) const {
  // Setting this bit turns 'A' (65) into 'a' (97), so keys that differ only in case hash alike, as
  // the map requires. Unequal signs such as '[' and '{' also fall together, but Equal still tells
  // them apart.
  constexpr unsigned char LowerCaseBit = 'a' - 'A';
  std::size_t hash = 0;
  for (const unsigned char letter : key) hash = hash * 131 + (letter | LowerCaseBit);
  return hash;
}

bool LabelIndex::Equal::operator()(std::string_view a, std::string_view b) const {
  return Engine::EqualIgnoringCase(a, b);
}

}  // namespace Tovra
