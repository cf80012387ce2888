#include "game/Util/DelayStart.h"
#include "tests/support/StageTest.h"

using namespace Engine;
using namespace Tovra;

namespace {

using SmallComponentsTest = StageTest;

TEST_F(SmallComponentsTest, DelaysShowAndDestroyOnTime) {
  const Ref<SceneObject> doomed = Build(R"(<DestroyAfterDelay delay="1.5"/>)");
  RunFor(1.4);
  EXPECT_TRUE(doomed);
  RunFor(0.2);
  EXPECT_FALSE(doomed);

  SceneObject& late = Build(R"(<DelayStart timer="2"/>)");
  for (const float time : {1.9f, 2.0f}) {
    FindOn<DelayStart>(late)->SetTime(time);
    EXPECT_EQ(late.IsActive(), time == 2);
  }
}

}  // namespace
