/*
 * Checks that an OrderedMap keeps the order of insertion, that its values stay at their addresses,
 * and that it can be changed while it is walked through. Entries are set, erased and found by key,
 * and the order is read back through iterators or EntryAt.
 */
#include <gmock/gmock.h>

#include "bench/samples/Allocations.h"
#include "engine/Records/OrderedMap.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::Pair;

TEST(OrderedMap, EntriesKeepTheirOrderThroughReplacingErasingAndCopying) {
  OrderedMap<std::string, int> map = {{"c", 1}, {"a", 2}, {"b", 3}};
  map.Set("c", 4);
  EXPECT_TRUE(map.Erase("a"));
  EXPECT_FALSE(map.Erase("a"));
  // Setting "c" again left it in first place, but "a" was erased before, so it now goes to the
  // end.
  map.Set("a", 5);
  const OrderedMap<std::string, int> copy = map;
  map.Clear();

  EXPECT_THAT(std::vector(copy.begin(), copy.end()), ElementsAre(Pair("c", 4), Pair("b", 3), Pair("a", 5)));
  EXPECT_FALSE(map.Contains("c"));
}

TEST(OrderedMap, EntriesAreFoundAtTheSameAddressAfterGrowingAndErasing) {
  OrderedMap<int, int> map;
  std::vector<int*> addresses;
  // Set returns a reference to the stored value; its address must survive both growing and the
  // erasing of every third key.
  for (int key = 0; key < 300; ++key) addresses.push_back(&map.Set(key * 64, key));
  for (int key = 0; key < 300; key += 3) map.Erase(key * 64);
  for (int key = 0; key < 300; ++key) EXPECT_EQ(map.Find(key * 64), key % 3 == 0 ? nullptr : addresses[key]);
}

TEST(OrderedMap, EntriesMayBeAddedDuringAWalk) {
  enum class Slot {};
  OrderedMap<Slot, int> map = {{Slot{1}, 1}, {Slot{2}, 2}};
  for (const auto& [key, value] : map) map.Set(Slot{value * 10}, value);
  EXPECT_EQ(map.size(), 4);
  // New entries go to the end, so the order is 1, 2, 10, 20.
  EXPECT_EQ(map.EntryAt(3).first, Slot{20});
}

TEST(OrderedMap, EntriesMayBeRemovedDuringAWalkWhichLeavesOutNoOther) {
  const struct {
    std::vector<int> Removed;
    std::vector<int> Walked;
  } cases[] = {{{2}, {1, 2, 3, 4}}, {{1}, {1, 2, 3, 4}}, {{1, 2}, {1, 2, 3, 4}},
               {{3}, {1, 2, 4}},    {{4}, {1, 2, 3}},    {{1, 2, 3, 4}, {1, 2}}};
  for (const auto& expected : cases) {
    OrderedMap<int, int> map = {{1, 0}, {2, 0}, {3, 0}, {4, 0}};
    std::vector<int> walked;
    for (auto& [key, value] : map) {
      walked.push_back(key);
      // All changes happen while the walk stands at key 2. Erasing entries already reached must
      // not make it skip 3 or 4, and those erased ahead do not come up. Key 6 stays in the map but
      // is not walked, because it was added on the way.
      if (key != 2) continue;
      map.Set(5, 0);
      map.Set(6, 0);
      map.Erase(5);
      for (const int removed : expected.Removed) map.Erase(removed);
    }
    EXPECT_EQ(walked, expected.Walked);
  }
}

TEST(OrderedMap, ALookUpAllocatesNothing) {
  constexpr std::string_view Key = "a key too long to fit inside a string";
  OrderedMap<std::string, int> map;
  map.Set(Key, 1);
  // The key is looked up as a string_view. Making a std::string of it would allocate, since it is
  // too long for the string's own buffer.
  EXPECT_EQ(AllocationsDuring([&] { map.FindOrAdd(Key) += *map.Find(Key); }), 0);
  EXPECT_EQ(*map.Find(Key), 2);
}

}  // namespace
}  // namespace Engine
