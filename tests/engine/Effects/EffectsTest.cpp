#include "bench/samples/Allocations.h"
#include "engine/Clips/Clips.h"
#include "engine/Clips/ClipPlayer.h"
#include "engine/Drawing/ViewCulling.h"
#include "engine/Effects/BezierPath.h"
#include "engine/Effects/ParticleSystem.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

using EffectsTest = StageTest;

TEST_F(EffectsTest, APathIsWalkedAtAnEvenPaceFromEndToEnd) {
  Build(R"(<BezierPath name="Path" position="10 0"><field of="points">
             <item position="0 0" handle="90 0"/><item position="100 0"/><item position="100 300"/>
           </field></BezierPath>)");
  const BezierPath& path = Get<BezierPath>("Path");
  EXPECT_NEAR(path.Length(), 400, 0.01);
  for (const auto& [share, point] : {std::pair{-1.0f, Vector2{10, 0}}, {0.1f, {50, 0}}, {0.5f, {110, 100}}, {7.0f, {110, 300}}}) {
    EXPECT_LT((path.PointAt(share) - point).Length(), 0.01) << share;
  }
}

TEST_F(EffectsTest, ParticlesAreBornAtTheirRateWithinTheirLimitAndEndWithoutAllocating) {
  Build(R"(<ParticleSystem name="Dust" sprite="White" burst="5" rate="10" duration="1" lifetime="2 2" limit="12"/>)");
  ParticleSystem& dust = Get<ParticleSystem>("Dust");
  RunFor(0.55);
  EXPECT_EQ(dust.Count(), 10);
  EXPECT_EQ(application.Drawing().Quads().size(), 10u);
  EXPECT_EQ(AllocationsDuring([&] { RunFor(1); }), 0);
  EXPECT_EQ(dust.Count(), 12);
  RunFor(1.5);
  EXPECT_FALSE(dust.IsPlaying());
}

TEST_F(EffectsTest, WhatIsOffScreenIsNeitherDrawnNorPosedButKeepsItsTime) {
  Clips::Current().Define("Slide", R"(<Clip><Track path="Part" x="0: 0, 10: -4000"/></Clip>)");
  SceneObject& far = Build(R"(<ViewCulling position="2000 0">
      <ClipPlayer name="Player"><SpriteRenderer name="Part" sprite="White"/></ClipPlayer></ViewCulling>)");
  RunFrames();
  Get<ClipPlayer>("Player").Play("Slide");
  RunFor(5);
  EXPECT_EQ(Object("Part").transform().Position().X, 0);
  EXPECT_TRUE(application.Drawing().Quads().empty());

  far.transform().SetPosition({1050, 0});
  RunFrames();
  EXPECT_NEAR(Object("Part").transform().Position().X, -2000, 10);
  EXPECT_EQ(application.Drawing().Quads().size(), 1u);
}

}  // namespace
}  // namespace Engine
