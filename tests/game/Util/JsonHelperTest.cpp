/*
 * Checks how JSON is read into objects and lists, above all a converter that takes an array either
 * directly or as text inside a string. Reading gives an optional, so refused input can be told
 * from an empty list.
 */
#include <gmock/gmock.h>

#include "game/Util/JsonHelper.h"
#include "tests/support/CapturedLog.h"

namespace Tovra {
namespace {

using testing::ElementsAre;

struct Rewards {
  // Starts with a value, so an empty result shows that reading has replaced it.
  std::vector<int> Amounts = {9};
  void Fields(Engine::FieldList& f) { f("a", Amounts, JsonHelper::FlexibleJSONArrayConverter); }
};

TEST(JsonHelper, AFlexibleArrayMayStandInAStringAndIsEmptyWhenThatHoldsNone) {
  // Each case is read and written back. One wrong element, as in "[1,true]", empties the whole
  // list, and so does a string that holds a number instead of an array.
  const std::pair<const char*, const char*> cases[] = {{R"({"a":[1,2]})", R"({"a":[1,2]})"},
                                                       {R"({"a":"[1, 2]"})", R"({"a":[1,2]})"},
                                                       {R"({"a":"[1,true]"})", R"({"a":[]})"},
                                                       {R"({"a":"5"})", R"({"a":[]})"},
                                                       {R"({"a":""})", R"({"a":[]})"}};
  for (const auto& [given, written] : cases) {
    EXPECT_EQ(JsonHelper::Serialize(JsonHelper::Deserialize<Rewards>(given)), written) << given;
  }
}

TEST(JsonHelper, AnyOtherTokenForAFlexibleArrayGivesNothingAndOneWarning) {
  const std::pair<std::string, std::string> cases[] = {
      {"5", "number"}, {"{}", "object"}, {"true", "boolean"}, {"null", "null"}};
  for (const auto& [value, token] : cases) {
    // A new log for each token, so that exactly one warning per case can be expected.
    const CapturedLog log;
    EXPECT_FALSE(JsonHelper::Deserialize<Rewards>(R"({"a":)" + value + "}"));
    EXPECT_THAT(log.Lines,
                ElementsAre("Invalid json, exception while parsing: a (line 1): Unexpected token " + token +
                            " when parsing int[]"));
  }
}

TEST(JsonHelper, ARefusedListDiffersFromAnEmptyOne) {
  const CapturedLog log;
  EXPECT_EQ(JsonHelper::Deserialize<std::vector<int>>("[]"), std::vector<int>());
  EXPECT_EQ(JsonHelper::Deserialize<std::vector<int>>("[1,"), std::nullopt);
}

}  // namespace
}  // namespace Tovra
