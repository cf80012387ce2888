#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/OrderedMap.h"
#include "game/Setting/Index/RecordIndex.h"

// Searches among records, where a saved game may hold a null in any place. A miss is an empty Ptr.
namespace Tovra {

template <class T>
const Engine::Ptr<T>& FindRecord(const Engine::OrderedMap<std::string, Engine::Ptr<T>>& records,
                                 std::string_view key) {
  const Engine::Ptr<T>* record = records.Find(key);
  return record ? *record : NoRecord<T>;
}

// A new record is made from its key.
template <class T>
const Engine::Ptr<T>& FindOrCreateRecord(Engine::OrderedMap<std::string, Engine::Ptr<T>>& records,
                                         std::string_view key) {
  Engine::Ptr<T>& record = records.FindOrAdd(key);
  if (!record) record = Engine::MakePtr<T>(key);
  return record;
}

template <class T, class Condition>
const Engine::Ptr<T>& FirstRecord(const std::vector<Engine::Ptr<T>>& records, Condition condition) {
  for (const Engine::Ptr<T>& record : records) {
    if (record && std::invoke(condition, *record)) return record;
  }
  return NoRecord<T>;
}

}  // namespace Tovra
