/*
 * Builds small components from markup and runs frames to see what they do to their objects. The
 * tests cover timed hiding, showing and destruction, random rotations that can be repeated, and
 * children that are removed, hidden or sorted.
 */
#include "engine/Core/Random.h"
#include "game/Util/DelayStart.h"
#include "game/Util/SortChildrenByName.h"
#include "tests/support/StageTest.h"

using namespace Engine;
using namespace Tovra;

namespace {

using SmallComponentsTest = StageTest;

TEST_F(SmallComponentsTest, DelaysHideShowAndDestroyOnTime) {
  const Ref<SceneObject> doomed = Build(R"(<DestroyAfterDelay delay="1.5"/>)");
  SceneObject& flash = Build(R"(<DisableAfterDelay delay="0.5"/>)");
  // Each round lasts 0.8 seconds, and the delay of 0.5 begins anew with each showing. The doomed
  // object is still there at 0.4 and 1.2 seconds and is gone by 1.6, past its 1.5.
  for (int showing = 0; showing < 2; showing++) {
    flash.SetActive(true);
    RunFor(0.4);
    EXPECT_TRUE(flash.IsActive() && doomed);
    RunFor(0.4);
    EXPECT_FALSE(flash.IsActive());
  }
  EXPECT_FALSE(doomed);

  SceneObject& late = Build(R"(<DelayStart timer="2"/>)");
  for (const float time : {1.9f, 2.0f}) {
    FindOn<DelayStart>(late)->SetTime(time);
    EXPECT_EQ(late.IsActive(), time == 2);
  }
}

TEST_F(SmallComponentsTest, RandomRotationsRepeatAndLeaveTheSharedGeneratorAlone) {
  Random::Seed(7);
  // Seeding again with 7 must bring this value back at the end; a component that drew from the
  // shared generator would have used it up.
  const double next = Random::Value();
  Random::Seed(7);
  const auto build = [this](const std::string& salt) -> SceneObject& {
    return Build(R"(<RandomizeChildRotation randomizeNow="true" randomSalt=")" + salt +
                 R"("><Object/><Object/></RandomizeChildRotation>)");
  };
  SceneObject &first = build("4"), &second = build("5");
  RunFrames();
  // Salt and index add up to 5 for both of these children, and they turn alike. The first
  // children, with 4 and 5, differ.
  EXPECT_EQ(first.Child(1).transform().Rotation(), second.Child(0).transform().Rotation());
  EXPECT_NE(first.Child(0).transform().Rotation(), second.Child(0).transform().Rotation());
  EXPECT_EQ(Random::Value(), next);
}

TEST_F(SmallComponentsTest, MarkedObjectsLeaveOrHideAndTheRestCanBeSorted) {
  SceneObject& parent = Build(R"(
    <SortChildrenByName>
      <HideIfNotPlatform name="B" platform="IOS"/><DevOnlyComponent><Object/></DevOnlyComponent>
      <AdminJSHook/><HideIfNotPlatform name="A" platform="Android"/>
    </SortChildrenByName>)");
  // Of the four children only the two with HideIfNotPlatform remain. After sorting, A comes first
  // and is active, while B is hidden.
  ASSERT_EQ(parent.ChildCount(), 2);
  FindOn<SortChildrenByName>(parent)->Sort();
  EXPECT_EQ(TakeLog().size(), 1u);
  EXPECT_TRUE(parent.Child(0).IsActive());
  EXPECT_FALSE(parent.Child(1).IsActive());
}

}  // namespace
