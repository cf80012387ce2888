#include "engine/Core/Counters.h"
#include "engine/Interface/Label.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

using LabelTest = StageTest;

TEST_F(LabelTest, IsSetAnewOnceAFrameAndOnlyForAChangeThatNeedsIt) {
  Label& label = *FindOn<Label>(Build(R"(<Label text="12" size="200 50"/>)"));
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

}  // namespace
}  // namespace Engine
