/*
 * Checks when a label rebuilds its text mesh and how it measures text that wraps or shrinks.
 * Rebuilds are read from a global work counter, sizes from the label's own measurements, so no
 * expected size depends on the font.
 */
#include "engine/Core/Counters.h"
#include "engine/Interface/Label.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

using LabelTest = StageTest;

TEST_F(LabelTest, IsSetAnewOnceAFrameAndOnlyForAChangeThatNeedsIt) {
  Label& label = *FindOn<Label>(Build(R"(<Label text="12" size="200 50"/>)"));
  // The rows run in order on one label, so the first counts the mesh due after Build, and "12" in
  // the second is no change. Two texts set before a frame cost one mesh, and a label switched off
  // costs none.
  const std::pair<std::function<void()>, int> cases[] = {
      {[] {}, 1},
      {[&] { label.SetText("12"); }, 0},
      {[&] { label.SetAlpha(0.5f); }, 0},
      {[&] {
         label.transform().SetScale({2, 2});
       },
       0},
      {[&] { label.SetText("13"), label.SetText("14"); }, 1},
      {[&] { label.SetColor(Color::FromRgb(0x4fc06a)); }, 1},
      {[&] { label.transform().SetWidth(100); }, 1},
      {[&] { label.SetText("15"), label.Object().SetActive(false); }, 0},
  };
  for (int index = 0; const auto& [change, meshes] : cases) {
    Counters::Work = {};
    change();
    RunFrames(2);
    EXPECT_EQ(Counters::Work.TextMeshes, meshes) << "case " << index++;
  }
}

TEST_F(LabelTest, TheLinesOfACenteredTextAreAboutEquallyLong) {
  Build(R"(<Label name="Centered" wraps="true" size="400 200"/>)");
  Label& label = Get<Label>("Centered");
  for (const auto& [text, lines] : {std::pair{"nine ten nine ten nine ten", 2}, {"one two", 1}}) {
    label.SetText(text);
    const float height = label.PreferredSize(400).Y;
    EXPECT_EQ(label.Bounds().Height(), height) << text;
    // For two lines this allows 0.6 of the unwrapped width, which a full first line with a short
    // rest would exceed.
    EXPECT_LT(label.Bounds().Width() * static_cast<float>(lines), 1.2f * label.PreferredSize(4000).X);
  }
}

TEST_F(LabelTest, AWordThatShrinksToTheWidthAsksForOneLine) {
  Build(R"(<Label name="Sign" wraps="true" shrinks="true" text="Renovieren"/>)");
  const Label& label = Get<Label>("Sign");
  const Vector2 whole = label.PreferredSize(0);
  // Shrunk to 0.8 of its width, the word is also 0.8 as high; a second line would be far outside
  // the tolerance.
  EXPECT_NEAR(label.PreferredSize(0.8f * whole.X).Y, 0.8f * whole.Y, 0.05f * whole.Y);
}

}  // namespace
}  // namespace Engine
