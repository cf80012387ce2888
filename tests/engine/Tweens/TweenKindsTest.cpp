/*
 * Checks the ready-made tweens for positions, sizes, colours and the like against a real scene
 * object with an image and a fade group, moved by running frames. One test walks through the kinds
 * in a row, each starting where the last one left the object. The others cover what ends a tween
 * early and how punches and shakes return to rest.
 */
#include "engine/Drawing/FadeGroup.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/SceneObject.h"
#include "engine/Tweens/Tweens.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

class TweenKinds : public StageTest {
 protected:
  SceneObject& parent = Root().AddChild("Parent");
  SceneObject& object = parent.AddChild("Object");
  Transform& transform = object.transform();
  Image& image = object.Add<Image>();
  FadeGroup& group = object.Add<FadeGroup>();
};

TEST_F(TweenKinds, EachMovesItsOwnValueWithTheFrames) {
  parent.transform().SetPosition({100, 0});
  parent.transform().SetSize({20, 20});
  transform.SetAnchors({{0, 0}, {1, 0}});
  // The tween is made before the starting value is read, which works because it changes nothing
  // until frames run. After 30 of its 60 frames, the default easing has covered three quarters of
  // the way.
  const auto check = [&](Tween tween, auto read, float to) {
    const float from = read();
    RunFrames(30);
    EXPECT_NEAR(read(), std::lerp(from, to, 0.75f), 0.01) << to;
    RunFrames(30);
    EXPECT_EQ(read(), to);
    EXPECT_FALSE(tween.IsPlaying());
  };
  const auto x = [&] { return transform.Position().X; };
  const auto y = [&] { return transform.Position().Y; };
  const auto width = [&] { return transform.Size().X; };
  const auto rotation = [&] { return transform.Rotation(); };
  const auto scale = [&] { return transform.Scale().Y; };
  const auto green = [&] { return image.color().G; };
  const auto alpha = [&] { return image.Alpha(); };
  const auto groupAlpha = [&] { return group.Alpha(); };
  const auto fill = [&] { return image.FillAmount(); };
  check(TweenPosition(object, {1, 2}, 1), y, 2);
  // The anchors lie on the lower edge of the parent, which is 20 high and centred on its position,
  // so y is 2 - 10 = -8.
  check(TweenAnchoredPosition(image, {1, 2}, 1), y, -8);
  // With the parent at x = 100, the world position 30 is -70 within it.
  check(TweenWorldPosition(Ref<Image>(image), {30, 0}, 1), x, -70);
  check(TweenX(object, 5, 1), x, 5);
  check(TweenY(object, 6, 1), y, 6);
  check(TweenScale(object, 3, 1), scale, 3);
  check(TweenRotation(object, 360, 1), rotation, 360);
  // The rotation still reads 360 from the line before, as full turns are not folded back to 0, so
  // -90 relative to it gives 270.
  check(TweenRotation(object, -90, 1).Relative(), rotation, 270);
  check(TweenSize(object, {50, 60}, 1), width, 50);
  check(TweenWidth(object, 70, 1), width, 70);
  check(TweenColor(image, {1, 0.5f, 1}, 1), green, 0.5f);
  check(TweenAlpha(image, 0.25f, 1), alpha, 0.25f);
  check(TweenAlpha(group, 0, 1), groupAlpha, 0);
  check(TweenFill(image, 0.125f, 1), fill, 0.125f);
}

TEST_F(TweenKinds, TheyEndWithTheirComponentAndWithOneKillOfTheObject) {
  const Tween fill = TweenFill(image, 0, 1), fade = TweenAlpha(group, 0, 1), move = TweenX(group, 1, 1);
  image.Destroy();
  RunFrames(2);
  EXPECT_TRUE(!fill.IsPlaying() && fade.IsPlaying());
  Tweens::Kill(object);
  // Both tweens were started through the group, yet killing by the object reaches them.
  EXPECT_FALSE(fade.IsPlaying() || move.IsPlaying());
  EXPECT_FALSE(TweenScale(Ref<Image>(), 1, 1).IsPlaying());

  // Destroying the parent takes the object, and with it the sequence's owner, along in the middle
  // of the sequence. Neither the later step nor the last call may run, and the fixture's
  // references are dead from here on.
  Sequence(object).Call([&] { parent.Destroy(); }).Append(TweenX(object, 1, 1)).Call([] { ADD_FAILURE(); });
  RunFor(2);
}

TEST_F(TweenKinds, PunchSwingsBackAsFarAsItIsElastic) {
  for (const float elasticity : {0.0f, 0.5f}) {
    float least = 1, most = 1;
    for (const Tween punch = PunchScale(object, 1, 2, {2, elasticity}); punch.IsPlaying(); RunFrames()) {
      least = std::min(least, transform.Scale().X);
      most = std::max(most, transform.Scale().X);
    }
    // The peaks are sampled once per pass, hence the tolerance. Elasticity 0.5 swings back to 1 -
    // 0.75 * 0.5 = 0.625, while 0 does not go below 1.
    EXPECT_NEAR(most, 2, 0.02);
    EXPECT_NEAR(least, 1 - 0.75f * elasticity, 0.02);
  }
}

TEST_F(TweenKinds, PunchesAndShakesEndExactlyAtRestEvenWhenTheyOverlap) {
  // Fractions that floats cannot hold exactly would reveal rounding left behind by adding and
  // removing offsets.
  transform.SetPosition({0.1f, 7.3f});
  transform.SetScale({0.7f, 1.1f});
  transform.SetRotation(0.3f);
  const auto pose = [&] { return std::tuple(transform.Position(), transform.Scale(), transform.Rotation()); };
  const auto rest = pose();
  const std::function<void()> kinds[] = {[&] {
                                           PunchPosition(object, {3, 15}, 0.15f);
                                         },
                                         [&] { PunchScale(object, 0.2f, 0.25f).WithEase(Ease::OutBounce); },
                                         [&] { PunchRotation(object, 20, 0.5f); },
                                         [&] { ShakePosition(object, 20, 0.5f, {.Vibrato = 100}); },
                                         [&] { ShakeScale(object, 0.25f, 0.15f); },
                                         [&] { ShakeRotation(object, 90, 0.5f, {.FadesOut = false}); }};
  for (const auto& start : kinds) {
    for (int i = 0; i < 3; ++i) {
      start();
      // Four frames are less than half of the shortest duration, 0.15 seconds or 9 frames, so all
      // three runs overlap.
      RunFrames(4);
      EXPECT_NE(pose(), rest);
    }
    RunFor(1);
    EXPECT_EQ(pose(), rest);
  }
}

}  // namespace
}  // namespace Engine
