#include "engine/Storage/Files.h"
#include "tests/support/Matchers.h"

namespace Engine {
namespace {

TEST(Files, AFullDiskIsAFailure) {
  EXPECT_THAT([] { Files::Write("/dev/full", "short enough to sit in a buffer"); },
              FailsWith("cannot write /dev/full"));
}

}  // namespace
}  // namespace Engine
