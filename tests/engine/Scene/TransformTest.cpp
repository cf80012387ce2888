/*
 * Checks where transforms put things in the world. Points go through every ancestor's position,
 * rotation, scale and mirroring, rectangles follow their anchors when the parent's size changes,
 * and a work counter shows that only moved and visible transforms are computed again. The scenes
 * are built from short pieces of XML.
 */
#include "engine/Core/Counters.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

using TransformTest = StageTest;

MATCHER_P2(IsAt, x, y, "") { return (arg - Vector2(x, y)).Length() < 0.01f; }

TEST_F(TransformTest, AWorldPointFollowsEveryAncestorAtOnce) {
  Build(R"(<Object name="Outer" position="100 0" rotation="90" scale="2">
             <Object name="Mirror" mirrored="true"><Object name="Inner" position="10 5"/></Object></Object>)");
  Transform& inner = Object("Inner").transform();
  // Mirroring turns (10, 5) into (-10, 5), the scale makes it (-20, 10), the quarter turn (-10,
  // -20), and adding (100, 0) gives (90, -20).
  EXPECT_THAT(inner.WorldPosition(), IsAt(90, -20));
  Object("Outer").transform().SetPosition({0, 50});
  EXPECT_THAT(inner.WorldPosition(), IsAt(-10, 30));
  inner.SetWorldPosition({7, 8});
  EXPECT_THAT(inner.WorldPosition(), IsAt(7, 8));
  EXPECT_THAT(inner.ToLocal(inner.ToWorld({3, 4})), IsAt(3, 4));

  const Vector2 position = inner.Position();
  // With a scale of zero no local position can lead to the wanted world point, so the old one has
  // to stay.
  Object("Outer").transform().SetScale({});
  inner.SetWorldPosition({1, 1});
  EXPECT_EQ(inner.Position(), position);
}

TEST_F(TransformTest, ARectangleFollowsItsAnchorsWhenTheParentGrows) {
  const std::pair<const char*, Rect> cases[] = {
      {R"(size="20 10" position="5 5")", {{195, 100}, {215, 110}}},
      {R"(anchor="top-right" size="20 10" position="-5 -5")", {{375, 185}, {395, 195}}},
      {R"(inset="1 2 3 4" anchor="fill")", {{1, 2}, {397, 196}}},
      {R"(anchor="fill-bottom" size="-20 30")", {{10, 0}, {390, 30}}},
      {R"(anchor="0.25 0 0.5 1" pivot="0 0")", {{100, 0}, {200, 200}}},
  };
  for (const auto& [attributes, bounds] : cases) {
    SceneObject& parent =
        Build(std::string(R"(<Object size="50" pivot="0 0"><Object )") + attributes + "/></Object>");
    // The parent grows from 50 by 50 only after the child exists. In the first case the centre
    // (200, 100) plus (5, 5) is the middle of a 20 by 10 box, hence 195 to 215 across.
    parent.transform().SetSize({400, 200});
    EXPECT_EQ(parent.Child(0).transform().WorldBounds(), bounds) << attributes;
  }
}

TEST_F(TransformTest, OnlyWhatHasMovedAndIsSeenIsComputed) {
  Build(R"(<Object><SpriteRenderer name="Still" sprite="Circle"/>
             <Object name="Mover"><SpriteRenderer sprite="Circle"/><SpriteRenderer sprite="Circle" active="false"/></Object>
           </Object>)");
  RunFrames();
  Counters::Work = {};
  Object("Still").transform().SetPosition({});
  Object("Mover").transform().SetPosition({1, 1});
  RunFrames(3);
  // Two stands for Mover and its visible sprite, once each in three frames. Still was set to where
  // it already was, and the inactive sprite isn't seen.
  EXPECT_EQ(Counters::Work.Transforms, 2);
}

}  // namespace
}  // namespace Engine
