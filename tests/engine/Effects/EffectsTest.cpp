/*
 * Runs paths, particles, view culling, puppets and sorting groups on a test stage and judges them
 * by positions, counts and drawn quads. Two tests hold a shortcut against the full way: a puppet
 * against a posed rig, and groups moved within the present draw order against an order made anew.
 */
#include "bench/samples/Allocations.h"
#include "engine/Clips/Animator.h"
#include "engine/Clips/ClipPlayer.h"
#include "engine/Clips/Clips.h"
#include "engine/Core/Counters.h"
#include "engine/Core/Random.h"
#include "engine/Drawing/SortingGroup.h"
#include "engine/Drawing/ViewCulling.h"
#include "engine/Effects/BezierPath.h"
#include "engine/Effects/ParticleSystem.h"
#include "engine/Scene/World.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

using EffectsTest = StageTest;

TEST_F(EffectsTest, APathIsWalkedAtAnEvenPaceFromEndToEnd) {
  Build(R"(<BezierPath name="Path" position="10 0"><field of="points">
             <item position="0 0" handle="90 0"/><item position="100 0"/><item position="100 300"/>
           </field></BezierPath>)");
  const BezierPath& path = Get<BezierPath>("Path");
  // The legs are 100 and 300 long. The handle lies on the first leg, so it leaves the line
  // straight but would make the pace uneven. A share of 0.5 is 200 along: 100 across and 100 up,
  // which the path's own position turns into 110, 100.
  EXPECT_NEAR(path.Length(), 400, 0.01);
  for (const auto& [share, point] :
       {std::pair{-1.0f, Vector2{10, 0}}, {0.1f, {50, 0}}, {0.5f, {110, 100}}, {7.0f, {110, 300}}}) {
    EXPECT_LT((path.PointAt(share) - point).Length(), 0.01) << share;
  }
}

TEST_F(EffectsTest, ParticlesAreBornAtTheirRateWithinTheirLimitAndEndWithoutAllocating) {
  Build(
      R"(<ParticleSystem name="Dust" sprite="White" burst="5" rate="10" duration="1" lifetime="2 2" limit="12"/>)");
  ParticleSystem& dust = Get<ParticleSystem>("Dust");
  RunFor(0.55);
  // Five come from the burst and five from 0.55 seconds at ten a second.
  EXPECT_EQ(dust.Count(), 10);
  EXPECT_EQ(application.Drawing().Quads().size(), 10u);
  EXPECT_EQ(AllocationsDuring([&] { RunFor(1); }), 0);
  // The full second would give 5 + 10 = 15, but the limit stops at 12.
  EXPECT_EQ(dust.Count(), 12);
  RunFor(1.5);
  // At 3.05 seconds the last births, at 1 second or before, are past their lifetime of 2.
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
  // The clip moves by -400 a second and has run for 5 seconds unseen, so the part must jump
  // straight to -2000. The 10 leaves room for the time of the frames run here.
  EXPECT_NEAR(Object("Part").transform().Position().X, -2000, 10);
  EXPECT_EQ(application.Drawing().Quads().size(), 1u);
}

TEST_F(EffectsTest, APuppetDrawsWhatItsRigWouldIfItWerePosed) {
  const auto quadsOf = [&](const std::string& differences, const char* trigger, float x) {
    // Seeded before each build, so that both figures draw the same random clothes.
    Random::Seed(1);
    SceneObject& figure =
        Build(R"(<Use file="Figures/Figure" Clothes="Figures/Wardrobes/Workers" randomizeOnStart="true" )" +
              differences + R"(<set of="Scissors" active="true"/></Use>)");
    figure.transform().SetPosition({x, 0});
    FindOn<Animator>(figure)->Play(trigger);
    RunFrames(22);
    // Copied before the figure goes, since the list is filled again by later frames.
    const std::vector<Quad> quads(application.Drawing().Quads().begin(), application.Drawing().Quads().end());
    figure.Destroy();
    return quads;
  };
  for (const auto& [state, x] : {std::pair{"Trim", 0.0f}, {"Hire", 0.0f}, {"Walk", 965.0f}}) {
    // The posed figure only closes its opening tag here; the other turns posing off, adds a Puppet
    // and switches its Rig off.
    const std::vector<Quad> posed = quadsOf(">", state, x);
    const std::vector<Quad> drawn = quadsOf(
        R"(poses="false"><with><Puppet kind="Test"/></with><set of="Rig" active="false" bind="rig"/>)", state,
        x);
    ASSERT_EQ(drawn.size(), posed.size()) << state;
    for (std::size_t index = 0; index < posed.size(); index++) {
      EXPECT_LT((drawn[index][2].Position - posed[index][2].Position).Length(), 0.05) << state << index;
      EXPECT_EQ(drawn[index][2].U, posed[index][2].U) << state << index;
    }
  }
}

TEST_F(EffectsTest, GroupsThatPassEachOtherAreDrawnAsIfTheOrderWereMadeAnew) {
  std::string layout = "<Object>";
  for (int x = 0; x < 6; x++) {
    const std::string sprite =
        R"(<SpriteRenderer sprite="White" position=")" + std::to_string(x * 10) + R"( 0"/>)";
    // Groups hold one or two sprites by turns, with a loose sprite after each, so a move has to
    // shift runs of unequal length.
    layout += "<SortingGroup>" + sprite + (x % 2 ? sprite : "") + "</SortingGroup>" + sprite;
  }
  const auto groups = FindAllBelow<SortingGroup>(Build(layout + "</Object>"));
  const auto drawn = [&] {
    RunFrames();
    std::vector<float> places;
    for (const Quad& quad : application.Drawing().Quads()) places.push_back(quad[0].Position.X);
    return places;
  };
  drawn();
  for (int round = 0; round < 200; round++) {
    Counters::Work = {};
    // Just five orders, -2 to 2, for six groups: ties are certain, and siblings must then keep
    // their place.
    groups[Random::Range(0, 6)]->MoveToOrder(Random::Range(-2, 3));
    const std::vector<float> moved = drawn();
    // Zero shows that the move was made within the present order.
    ASSERT_EQ(Counters::Work.DrawOrders, 0);
    // Forces a full new order, which the next frame gives as the reference.
    World::Current().NoteChange();
    ASSERT_EQ(moved, drawn());
  }
}

}  // namespace
}  // namespace Engine
