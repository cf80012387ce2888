#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Setting/Check/Place.h"

namespace Tovra::Check {

// A record together with its place: -> leads to its members, [] to the places of its keys.
template <class T>
struct Row : Place {
  const T* operator->() const { return Record; }

  const T* Record = nullptr;
};

// The records of a list together with its place.
template <class T>
struct Rows : Place {
  // A null in the list is reported and left out.
  Rows(const Place& place, const std::vector<Engine::Ptr<T>>& records) : Place(place) {
    for (std::size_t i = 0; i < records.size(); i++) {
      if (records[i]) {
        All.push_back({Element(i), records[i].Get()});
      } else {
        Element(i).Report("null stands in place of a row");
      }
    }
  }

  auto begin() const { return All.begin(); }
  auto end() const { return All.end(); }
  bool empty() const { return All.empty(); }

  template <class Predicate>
  Rows Where(Predicate predicate) const {
    Rows chosen(*this, {});
    for (const Row<T>& row : All) {
      if (std::invoke(predicate, *row.Record)) chosen.All.push_back(row);
    }
    return chosen;
  }
  template <class Member, class Value>
  Rows Where(Member member, const Value& value) const {
    return Where([&](const T& record) { return record.*member == value; });
  }

  template <class Member>
  Ids IdsOf(Member id) const {
    Ids ids;
    for (const Row<T>& row : All) ids.insert(row.Record->*id);
    return ids;
  }

  template <class Member>
  void ExpectUnique(std::string_view key, Member id) const {
    Ids seen;
    for (const Row<T>& row : All) {
      if (!seen.insert(row.Record->*id).second) row[key].Report(Quoted(row.Record->*id) + " is used twice");
    }
  }

  template <class Member>
  void ExpectRange(std::string_view leastKey, Member least, std::string_view greatestKey,
                   Member greatest) const {
    for (const Row<T>& row : All) {
      row[greatestKey].Expect(row.Record->*greatest >= row.Record->*least,
                              "must not be below " + Quoted(leastKey));
    }
  }

  // Each number from the first to the highest, and at least to the last, must be there once, in any order.
  // Answers the highest. The noun reads like "level", the owner like " of Strain1".
  template <class Member>
  int ExpectNumbered(std::string_view key, Member number, int first, int last, const std::string& noun,
                     const std::string& owner = {}) const {
    const auto name = [&](long long value) { return noun + " " + std::to_string(value) + owner; };
    std::set<int> seen;
    for (const Row<T>& row : All) {
      const int value = row.Record->*number;
      if (value < first) {
        row[key].Report("must be at least " + std::to_string(first));
      } else if (!seen.insert(value).second) {
        row[key].Report(name(value) + " is there twice");
      }
    }
    long long next = first;
    for (const int value : seen) {
      if (value != next) Report(name(next) + " is missing");
      next = value + 1LL;
    }
    if (next <= last) Report(name(next) + " is missing");
    return seen.empty() ? 0 : *seen.rbegin();
  }

  std::vector<Row<T>> All;
};

}  // namespace Tovra::Check
