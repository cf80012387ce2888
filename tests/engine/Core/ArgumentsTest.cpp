/*
 * Checks how command-line words are taken apart. Each Take call removes what it reads, so IsEmpty
 * and ExpectEnd can tell what is left over. The tests take options first, with their values, which
 * leaves the plain words to TakeWord in their order.
 */
#include "engine/Core/Arguments.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

TEST(Arguments, OptionsMayStandAnywhereAmongTheWords) {
  Arguments arguments({"boot", "--size", "1440x1080", "out.png", "--headless", "--seconds", "2.5"});
  EXPECT_EQ(arguments.TakeSize("--size"), (PixelSize{1440, 1080}));
  EXPECT_EQ(arguments.TakeNumber("--seconds"), 2.5);
  EXPECT_EQ(arguments.TakeText("--shot"), std::nullopt);
  EXPECT_TRUE(arguments.TakeFlag("--headless"));
  EXPECT_EQ(arguments.TakeWord("subject"), "boot");
  EXPECT_EQ(arguments.TakeWord("file"), "out.png");
  EXPECT_TRUE(arguments.IsEmpty());
}

TEST(Arguments, EdgesAreReadFromTheLeftAroundToTheTop) {
  EXPECT_EQ(Arguments({"--safe-area", "90,40.5,0,7"}).TakeEdges("--safe-area"), (Edges{90, 40.5f, 0, 7}));
  // Too few or too many numbers, a gap, a trailing comma and a negative edge all end in the same
  // message.
  for (const char* text : {"", "1,2,3", "1,2,3,4,", "1,2,3,4,5", "1,,3,4", "1,-2,3,4"}) {
    const auto take = [&] { Arguments({"--safe-area", text}).TakeEdges("--safe-area"); };
    EXPECT_THAT(take, FailsWith("--safe-area needs left,bottom,right,top")) << text;
  }
}

TEST(Arguments, AMistakeIsNamed) {
  // The message depends on the order in takeAll: size, seconds, word, end. With "a", "b" the file
  // takes a, and b is left to be named as unknown. An option that follows --size is not taken for
  // its value.
  const std::pair<std::vector<std::string>, const char*> cases[] = {
      {{"a", "--size"}, "--size needs a value"},
      {{"a", "--size", "--seconds", "1"}, "--size needs a value"},
      {{"a", "--size", "1920"}, "--size needs a size"},
      {{"a", "--size", "0x10"}, "--size needs a size"},
      {{"a", "--seconds", "5s"}, "--seconds needs a number"},
      {{"a", "--seconds", "nan"}, "--seconds needs a number"},
      {{"--sise"}, "unknown argument --sise"},
      {{"a", "b"}, "unknown argument b"},
      {{}, "missing file"},
  };
  for (const auto& [words, message] : cases) {
    Arguments arguments(words);
    const auto takeAll = [&] {
      arguments.TakeSize("--size");
      arguments.TakeNumber("--seconds");
      arguments.TakeWord("file");
      arguments.ExpectEnd();
    };
    EXPECT_THAT(takeAll, FailsWith(message));
  }
}

}  // namespace
}  // namespace Engine
