#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Setting/Forward.h"
#include "game/Setting/Index/KeyTable.h"

namespace Tovra {

// What a look-up answers when it finds nothing.
template <class T>
inline const Engine::Ptr<T> NoRecord;

// The first record of a list with each key.
template <class T, class... Keys>
class RecordIndex {
 public:
  RecordIndex() = default;
  // RecordIndex(settings.Strains, &StrainSetting::Key)
  template <class List, class... Members>
  RecordIndex(const List& records, Members... keys) {
    Reserve(records.size());
    for (const auto& record : records) Add(record, (*record).*keys...);
  }

  const Engine::Ptr<T>& Find(Keys... keys) const {
    const Engine::Ptr<T>* record = _table.Find(keys...);
    return record ? *record : NoRecord<T>;
  }

  void Add(Engine::Ptr<T> record, Keys... keys) {
    if (Engine::Ptr<T>& first = _table.FindOrAdd(keys...); !first) first = std::move(record);
  }
  void Reserve(std::size_t count) { _table.Reserve(count); }

 private:
  KeyTable<Engine::Ptr<T>, Keys...> _table;
};

// All records of a list with each key, in the list's order.
template <class T, class... Keys>
class GroupIndex {
 public:
  GroupIndex() = default;
  template <class List, class... Members>
  GroupIndex(const List& records, Members... keys) {
    for (const auto& record : records) Add(record, (*record).*keys...);
  }

  RecordSpan<T> Find(Keys... keys) const {
    const std::vector<Engine::Ptr<T>>* group = _table.Find(keys...);
    return group ? *group : RecordSpan<T>();
  }

  void Add(Engine::Ptr<T> record, Keys... keys) { _table.FindOrAdd(keys...).push_back(std::move(record)); }

 private:
  KeyTable<std::vector<Engine::Ptr<T>>, Keys...> _table;
};

template <class T>
using ByKey = RecordIndex<T, std::string_view>;
template <class T>
using ByKeyAndLevel = RecordIndex<T, std::string_view, int>;
template <class T>
using ByTwoKeys = RecordIndex<T, std::string_view, std::string_view>;
template <class T>
using AllByKey = GroupIndex<T, std::string_view>;

// Finds each record by any of those members that is not empty.
template <class T, class... Members>
ByKey<T> IndexByAnyOf(const std::vector<Engine::Ptr<T>>& records, Members... keys) {
  ByKey<T> index;
  for (const Engine::Ptr<T>& record : records) {
    for (const std::string_view key : {std::string_view((*record).*keys)...}) {
      if (!key.empty()) index.Add(record, key);
    }
  }
  return index;
}

}  // namespace Tovra
