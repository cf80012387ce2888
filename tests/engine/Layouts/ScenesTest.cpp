/*
 * Checks that loading a scene takes several frames while the old one stays usable, and that a
 * newer load replaces one under way. The fixture defines two scenes and runs a frame, after which
 * the first of them is active.
 */
#include "engine/Layouts/Layouts.h"
#include "engine/Layouts/Scenes.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

class ScenesTest : public StageTest {
 protected:
  ScenesTest() : StageTest({.SceneNames = {"Small", "Large"}}) {
    std::string many;
    // Enough objects that the load cannot finish within a few frames.
    for (int index = 0; index < 3000; index++) many += "<Object/>";
    Layouts::Current().Define("Scenes/Small",
                              R"(<Scene><Object name="Kept"/><Object name="Replaced"/></Scene>)");
    Layouts::Current().Define("Scenes/Large",
                              R"(<Scene><Object name="Arrived">)" + many + "</Object></Scene>");
    RunFrames();
  }

  Scenes& scenes = Scenes::Current();
};

TEST_F(ScenesTest, ALoadSpreadsOverFramesAndThenReplacesAllButTheSurvivors) {
  Object("Kept").SetSurvivesScenes(true);
  scenes.LoadAsync("Large");
  std::vector<float> progress;
  while (scenes.IsLoading()) {
    // Until the load is complete, the old scene stays active and whole.
    ASSERT_EQ(scenes.ActiveIndex(), 0);
    ASSERT_TRUE(FindChild(Root(), "Replaced"));
    progress.push_back(scenes.Progress());
    RunFrames();
  }
  EXPECT_GT(progress.size(), 3u);
  // Looks for a value that is not below its successor; finding none means progress grew in every
  // frame.
  EXPECT_EQ(std::ranges::adjacent_find(progress, std::greater_equal()), progress.end());
  EXPECT_EQ(scenes.ActiveIndex(), 1);
  EXPECT_TRUE(FindChild(Root(), "Kept"));
  EXPECT_FALSE(FindChild(Root(), "Replaced"));
  EXPECT_EQ(Object("Arrived").ChildCount(), 3000);
}

TEST_F(ScenesTest, ANewLoadEndsTheOneUnderWay) {
  const Ref<SceneObject> old = Object("Replaced");
  scenes.LoadAsync("Large");
  RunFrames();
  scenes.Load(0);
  // Time enough for the dropped load to show up if it were still running.
  RunFrames(20);
  // The scene was built anew, so the old object is gone although one of the same name exists.
  EXPECT_FALSE(old);
  EXPECT_TRUE(FindChild(Root(), "Replaced"));
  EXPECT_EQ(scenes.ActiveIndex(), 0);
  EXPECT_THROW(scenes.LoadAsync("Lost"), std::out_of_range);
}

}  // namespace
}  // namespace Engine
