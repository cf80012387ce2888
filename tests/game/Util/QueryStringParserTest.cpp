/*
 * Parses addresses into maps of parameters, and checks what odd text gives and which text is
 * refused.
 */
#include <gmock/gmock.h>

#include "game/Util/QueryStringParser.h"

namespace Tovra {
namespace {

TEST(QueryStringParser, DecodesValuesAndToleratesAnyText) {
  // Only values are decoded, so the key stays x%20. A second equals sign leaves the value empty.
  const std::pair<const char*, Engine::StringMap<std::string>> cases[] = {
      {"", {}},
      {"tovra://open?a=1&b", {{"a", "1"}, {"b", ""}}},
      {"x%20=%20z+%C3%a9", {{"x%20", " z \xC3\xA9"}}},
      {"?a=1=2&b=?", {{"a", ""}, {"b", "?"}}},
      {"a=%zz%-1%4&", {{"a", "%zz%-1%4"}, {"", ""}}},
  };
  for (const auto& [url, expected] : cases)
    EXPECT_EQ(QueryStringParser::ParseUrlParams(url), expected) << url;
  // A key that comes twice throws; in the second text it is the empty key.
  for (const char* url : {"a=1&b&a=2", "alert=Hi&&"})
    EXPECT_THROW(QueryStringParser::ParseUrlParams(url), std::invalid_argument) << url;
}

}  // namespace
}  // namespace Tovra
