/*
 * Reads and writes records as JSON through their Fields lists and checks exact values, text and
 * messages. Farm has fields of many kinds, and FullFarm is a text for it full of extreme values
 * that must come out of a round trip byte for byte; several tests start from it. Parse makes a new
 * record and Read changes an existing one. Both throw Json::Error on a bad text, and FailureOf
 * turns that into its message.
 */
#include <gmock/gmock.h>

#include <limits>

#include "bench/samples/Allocations.h"
#include "engine/Records/Json.h"
#include "engine/Records/JsonValue.h"

namespace Engine {
namespace {

using namespace std::string_literals;
using testing::ElementsAre;

enum class Rarity { Common, Rare };
constexpr auto EnumNames(Rarity) { return "Common, Rare"; }

struct Plant {
  // The defaults here and in Farm differ from zero in places, so a missing key can be told from a
  // zero.
  int Level = 1;
  void Fields(FieldList& f) { f("l", Level); }
};

struct Farm : Plant {
  std::string Id = "new";
  bool IsOpen = true;
  std::int64_t Time = 0;
  float Growth = 1;
  double Cash = 0;
  Rarity rarity = Rarity::Common;
  std::optional<int> Goal;
  std::optional<std::vector<std::string>> Tags;
  std::vector<Plant> Plants;
  OrderedMap<int, int> Stations;
  // Farms inside farms let a text nest to any depth, which the test of deep nesting needs.
  OrderedMap<std::string, Ptr<Farm>> Branches;

  void Fields(FieldList& f) {
    // The fields of the base are listed first, so "l" opens the written text.
    Plant::Fields(f);
    f("id", Id);
    f("o", IsOpen);
    f("t", Time);
    f("g", Growth);
    f("c", Cash);
    f("r", rarity);
    f("goal", Goal);
    f("tags", Tags);
    f("p", Plants);
    f("s", Stations);
    f("b", Branches);
  }
};

// The whole number in "t" is 2^53 + 1, which a double cannot hold, so it must not pass through
// one. "c" has the largest double and then the smallest, 1.07 must not grow the extra digits of a
// float, and 7 is a Rarity without a name. Null and an empty list stay different for "tags", and
// the keys of "s" and "b" keep their unsorted order.
constexpr std::string_view FullFarm =
    R"({"l":-3,"id":"a\"\\\n\u0000é","o":false,"t":9007199254740993,"g":1.07,"c":1.7976931348623157e+308,"r":7,)"
    R"("goal":0,"tags":[],"p":[{"l":2},{"l":3}],"s":{"9":1,"-2":0},"b":{"z":null,"a":{"l":1,"id":"","o":true,)"
    R"("t":0,"g":3.0,"c":5e-324,"r":0,"goal":null,"tags":null,"p":[],"s":{},"b":{}}}})";

std::string FailureOf(std::string_view text) {
  try {
    Json::Parse<Farm>(text);
    return "none";
  } catch (const Json::Error& error) {
    return error.what();
  }
}

TEST(Json, EveryKindOfFieldIsWrittenAsItWasRead) {
  const auto farm = Json::Parse<Farm>(FullFarm);
  // The s suffix keeps the zero character and what follows it; a plain literal would end there.
  EXPECT_EQ(farm.Id, "a\"\\\n\0é"s);
  EXPECT_EQ(farm.Time, 9007199254740993);
  EXPECT_EQ(farm.Growth, 1.07f);
  EXPECT_EQ(Json::Write(farm), FullFarm);
}

TEST(Json, WritingIntoAKeptBufferAllocatesNothing) {
  const auto farm = Json::Parse<Farm>(FullFarm);
  std::string buffer = "older text";
  // The first call replaces the older text and lets the buffer grow; the measured one finds enough
  // room.
  Json::Write(farm, buffer);
  EXPECT_EQ(AllocationsDuring([&] { Json::Write(farm, buffer); }), 0);
  EXPECT_EQ(buffer, FullFarm);
}

TEST(Json, KeysMatchInAnyCaseAndUnknownOnesAreSkippedAndHeard) {
  std::vector<std::string> unknown;
  // The text starts with a byte order mark, which is skipped.
  const auto farm = Json::Parse<Farm>(
      "\xef\xbb\xbf"
      R"({"x":{"l":[5,{}]},"R":"rare","T":2e3,"p":[{},{"y":1,"L":4}]})",
      [&](std::string_view path) { unknown.emplace_back(path); });
  // The "l" inside the unknown "x" must not reach the farm. The listener hears of "x" once and of
  // nothing within it.
  EXPECT_EQ(farm.Level, 1);
  EXPECT_EQ(farm.rarity, Rarity::Rare);
  // An exponent is fine for a whole number as long as the value is whole.
  EXPECT_EQ(farm.Time, 2000);
  EXPECT_EQ(farm.Plants.at(1).Level, 4);
  EXPECT_THAT(unknown, ElementsAre("x", "p[1].y"));
}

TEST(Json, NullKeepsNumbersAndEmptiesEverythingElse) {
  auto farm = Json::Parse<Farm>(FullFarm);
  // Read starts from the values of FullFarm, so the level is still -3 after its null, while the
  // goal of 0 becomes no goal at all.
  Json::Read(R"({"l":null,"o":null,"id":null,"goal":null,"p":null,"b":null})", farm);
  EXPECT_EQ(farm.Level, -3);
  EXPECT_FALSE(farm.IsOpen);
  EXPECT_TRUE(farm.Id.empty() && !farm.Goal && farm.Plants.empty() && farm.Branches.empty());
}

TEST(Json, ListsAndMapsReceiveEntriesBesideTheirOwn) {
  Farm farm;
  farm.Plants = {{5}};
  farm.Stations = {{1, 1}, {2, 2}};
  Json::Read(R"({"p":[{"l":6}],"s":{"3":3,"1":4}})", farm);
  // List entries are appended. In the map, the value of key 1 is replaced in its place and key 3
  // goes to the end.
  EXPECT_EQ(Json::Write(farm.Plants), R"([{"l":5},{"l":6}])");
  EXPECT_EQ(Json::Write(farm.Stations), R"({"1":4,"2":2,"3":3})");
  // Replacing an entry from before is fine, but one text may not give the same key twice.
  EXPECT_THROW(Json::Read(R"({"1":1,"1":2})", farm.Stations), Json::Error);
}

TEST(Json, WhatIsNotFiniteIsReadButNeverWritten) {
  const auto numbers = Json::Parse<std::vector<float>>(R"([NaN,"NaN",Infinity,"-Infinity"])");
  constexpr float Infinity = std::numeric_limits<float>::infinity();
  EXPECT_THAT(numbers, ElementsAre(testing::IsNan(), testing::IsNan(), Infinity, -Infinity));
  // JSON has no form for these numbers, so NaN is written as zero and an infinity as the largest
  // float of its sign.
  EXPECT_EQ(Json::Write(numbers), "[0.0,0.0,3.4028235e+38,-3.4028235e+38]");
}

TEST(Json, EchoesAreWrittenLastAndNotReadBack) {
  struct Reward {
    std::string Code;
    int Count = 0;
    std::string Sku() const { return Code + "!"; }
    void Fields(FieldList& f) {
      // The echo is listed first but written after "sku". Both keys differ only in case, so
      // reading has to tell them apart: "a" goes to Code, and "b" is dropped.
      f.Echo("Sku", &Reward::Sku);
      f("Count", Count, FieldOption::Echo);
      f("sku", Code);
    }
  };
  // An echo in the text is no unknown key, so the listener must stay silent. Count keeps its 0
  // although the text says 2.
  const auto reward = Json::Parse<Reward>(R"({"sku":"a","Sku":"b","Count":2})",
                                          [](std::string_view path) { ADD_FAILURE() << path; });
  EXPECT_EQ(Json::Write(reward), R"({"sku":"a","Sku":"a!","Count":0})");
}

TEST(Json, AFreeValueKeepsItsKindAndText) {
  using Kind = JsonValue::Kind;
  using Members = OrderedMap<std::string, JsonValue>;
  // A string is kept with its escapes resolved, everything else as its text, so that 1.50 does not
  // lose its last zero.
  constexpr std::string_view Text = R"({"a":{"b":["\"NaN",{}]},"c":"\n","d":1.50,"e":null,"f":true,"g":[]})";
  const auto members = Json::Parse<Members>(Text);
  EXPECT_EQ(*members.Find("a"), (JsonValue{Kind::Object, R"({"b":["\"NaN",{}]})"}));
  EXPECT_EQ(*members.Find("c"), (JsonValue{Kind::String, "\n"}));
  EXPECT_EQ(Json::Write(members), Text);
  // The text of a nested value is written back as it stood, so it must be proper JSON, whereas a
  // float field may read NaN.
  EXPECT_THROW(Json::Parse<Members>(R"({"a":[NaN]})"), Json::Error);
}

TEST(Json, ARefusalNamesThePathTheLineAndTheReason) {
  const std::pair<std::string, const char*> cases[] = {
      {"{\"b\":{\"x\":{\n\"p\":[{},\n{\"l\":\"5\"}]}}}", R"(b.x.p[1].l (line 3): expected int, found "5")"},
      {R"({"l":2147483648})", "l (line 1): expected int, found 2147483648"},
      {R"({"l":1.5})", "l (line 1): expected int, found 1.5"},
      {R"({"l":NaN})", "l (line 1): expected int, found NaN"},
      {R"({"t":9223372036854775808})", "t (line 1): expected long, found 9223372036854775808"},
      {R"({"g":1e39})", "g (line 1): expected float, found 1e39"},
      {R"({"c":1e999})", "c (line 1): expected double, found 1e999"},
      {R"({"o":1})", "o (line 1): expected bool, found 1"},
      {R"({"r":"Epic"})", R"(r (line 1): expected Rarity, found "Epic")"},
      {R"({"id":[1]})", "id (line 1): expected string, found an array"},
      {R"({"p":{}})", "p (line 1): expected Plant[], found an object"},
      {R"({"s":{"one":1}})", "s.one (line 1): the key is no whole number"},
      {R"({"s":{"1":1,"01":1}})", "s.01 (line 1): the key comes twice"},
      {R"({"l":1,"p":[{"l":1}],"L":1})", "L (line 1): the key comes twice"},
      {"null", "the document (line 1): expected Farm, found null"},
      {"[]", "the document (line 1): expected Farm, found an array"},
      {"{}\0{"s, "the document (line 1): something follows the document"}};
  for (const auto& [text, message] : cases) EXPECT_EQ(FailureOf(text), message) << text;
}

TEST(Json, WhatIsNoJsonIsRefusedEvenUnderAnUnknownKey) {
  for (const char* value : {"01",      "1.",        ".5",          "+1",          "-",
                            "1e",      "tru",       "nul",         "'a'",         "[1,]",
                            "[1 2]",   "{1:2}",     "{\"a\"}",     "{\"a\":1,}",  "\"\n\"",
                            R"("\x")", R"("\u12")", R"("\u-123")", R"("\ud83c")", R"("\ud83c\u0041")",
                            ""}) {
    EXPECT_THROW(Json::Parse<Farm>("{\"unknown\":"s + value + "}"), Json::Error) << value;
  }
}

TEST(Json, EscapesBecomeTheirCharacters) {
  EXPECT_EQ(Json::Parse<Farm>(R"({"\u0069d":"a\"\\\/\b\f\n\r\t\u0000\u00E9\u20ac\ud83c\udf3f z"})").Id,
            "a\"\\/\b\f\n\r\t\0é€🌿 z"s);
}

TEST(Json, EveryTruncationIsRefused) {
  // The brace that closes the document is its last character, so every shorter piece is
  // incomplete, even where the cut splits an é.
  for (std::size_t size = 0; size < FullFarm.size(); ++size) {
    EXPECT_THROW(Json::Parse<Farm>(FullFarm.substr(0, size)), Json::Error) << size;
  }
}

TEST(Json, DeepNestingIsRefusedUnderKnownAndUnknownKeys) {
  for (const char* opening : {R"("b":{)", R"("x":{)", R"("x":[{)"}) {
    std::string text = "{";
    // Nothing is closed again, so the limit on depth must strike before the end of the text is
    // reached.
    for (int level = 0; level < 10'000; ++level) text += opening;
    EXPECT_THAT(FailureOf(text), testing::EndsWith("nested too deeply"));
  }
}

}  // namespace
}  // namespace Engine
