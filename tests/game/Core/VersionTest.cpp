#include <gtest/gtest.h>

#include "game/Core/Version.h"

namespace Tovra {
namespace {

TEST(VersionTest, IsTwoToFourWholeNumbersComparedPartByPart) {
  EXPECT_EQ(Version::Parse("1.42.3"), (Version{1, 42, 3}));
  EXPECT_LT(Version::Parse("1.9.9.9").value(), Version::Parse("1.10").value());
  for (const char* text : {"", "4", "1.2.3.4.5", "1..2", "1.-2", "1.2b", "1.99999999999"}) {
    EXPECT_FALSE(Version::Parse(text)) << text;
  }
}

}  // namespace
}  // namespace Tovra
