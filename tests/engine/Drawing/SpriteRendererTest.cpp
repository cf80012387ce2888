/*
 * Checks that what a sprite renderer draws follows its state. After each change the frame's quad
 * and material are compared with those that DrawSprite gives for the renderer's present sprite,
 * bounds and colour.
 */
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

using SpriteRendererTest = StageTest;

TEST_F(SpriteRendererTest, ShowsEveryChangeOfSpriteColourAndQuality) {
  SpriteLibrary& sprites = SpriteLibrary::Current();
  SpriteRenderer& renderer = *FindOn<SpriteRenderer>(Build(R"(<SpriteRenderer sprite="Circle"/>)"));
  // The changes add up from step to step; the first, empty one checks the renderer as built.
  const std::function<void()> changes[] = {
      [] {},
      [&] { renderer.SetSprite(&sprites.Get("Cash-Pile")); },
      [&] { renderer.SetAlpha(0.5f); },
      [&] { sprites.SetQuality(Quality::Standard); },
  };
  for (const auto& change : changes) {
    change();
    RunFrames();
    DrawList expected;
    DrawSprite(expected, *renderer.sprite(), renderer.Bounds(), {renderer.color().Bytes()});
    const DrawList& drawn = application.Drawing();
    ASSERT_EQ(drawn.Quads().size(), 1u);
    // Compares bytes, so places, texture coordinates and colour must agree exactly.
    EXPECT_EQ(std::memcmp(drawn.Quads().data(), expected.Quads().data(), sizeof(Quad)), 0);
    EXPECT_EQ(drawn.Batches()[0].material, expected.Batches()[0].material);
  }
}

}  // namespace
}  // namespace Engine
