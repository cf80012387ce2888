/*
 * Packs text into gzip within Base64 and unpacks it again, and checks that damaged input throws
 * with a message naming the layer that failed.
 */
#include "game/Util/StreamUtils.h"
#include "tests/support/Matchers.h"

namespace Tovra::StreamUtils {
namespace {

TEST(StreamUtils, UnpacksWhatItOrAnotherProgramPacked) {
  for (const std::size_t size : {0, 1, 2, 3, 65'536, 300'000}) {
    const std::string text(size, '\xc3');
    EXPECT_TRUE(DecompressString(CompressString(text)) == text) << size;
  }
  // The line break within the Base64 text is skipped.
  EXPECT_EQ(DecompressString("H4sIAAAA\r\nAAAAAwvJLytKBAAbJzQfBQAAAA=="), "Tovra");
  // Empty input means that there is nothing, unlike a packed empty text, which unpacks to an empty
  // string.
  EXPECT_EQ(DecompressString(""), std::nullopt);
}

TEST(StreamUtils, RefusesWhatIsMalformedOrCutShort) {
  for (const char* text : {"abc", "ab!d", "a=cd", "a===", "abcd----"}) {
    EXPECT_THAT([&] { DecompressString(text); }, FailsWith("not Base64")) << text;
  }
  // The second text is the one unpacked above without its last eight characters, so the gzip data
  // ends too early.
  for (const char* text : {"VG92cmE=", "H4sIAAAAAAAAAwvJLytKBAAbJzQf"}) {
    EXPECT_THAT([&] { DecompressString(text); }, FailsWith("not gzip")) << text;
  }
}

}  // namespace
}  // namespace Tovra::StreamUtils
