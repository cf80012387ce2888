#include "bench/samples/Allocations.h"
#include "engine/Clips/ClipDriver.h"
#include "engine/Core/Counters.h"
#include "engine/Graphics/DrawList.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "game/Setting/Language.h"
#include "game/UI/Components/Text/UISheetLabel.h"
#include "tests/support/StageTest.h"

namespace Engine {
namespace {

using LayoutFilesTest = StageTest;

// A missing class, field, handler, sprite, id or binding is logged, which fails the test.
TEST_F(LayoutFilesTest, EveryLayoutBuildsAndFindsAllThatItAndItsClipsName) {
  const std::vector<std::string> files = application.resources().List("layouts");
  ASSERT_THAT(files, testing::Contains("layouts/Scenes/Boot.xml"));
  for (const std::filesystem::path file : files) {
    // Such a fragment binds to what encloses it, and is built with the layouts that use it.
    if (application.resources().Read(file.string()).find(R"(needsOwner="true")") != std::string::npos)
      continue;
    SceneObject& layout =
        Layouts::Current().Template(file.lexically_relative("layouts").replace_extension().string());
    for (const Ref<Tovra::UISheetLabel>& fixed : FindAllBelow<Tovra::UISheetLabel>(layout, Among::All)) {
      const Ref<Label> label = FindOn<Label>(fixed->Object());
      if (!label || fixed->LabelKey.empty()) continue;
      EXPECT_EQ(Tovra::Language::Lookup(fixed->LabelKey), label->Text()) << fixed->LabelKey << " in " << file;
    }
    for (const Ref<ClipDriver>& player : FindAllBelow<ClipDriver>(layout, Among::All)) {
      EXPECT_THAT(player->Problems(), testing::IsEmpty()) << file;
    }
  }
}

// Below 22 units a text is too small for a phone. What shrinks to fit may still end up lower.
TEST_F(LayoutFilesTest, EveryTextIsLargeEnoughToRead) {
  constexpr float SmallestSize = 22;
  for (const std::filesystem::path file : application.resources().List("layouts")) {
    // The laboratory's sheets shrink what they show.
    if (file.parent_path().filename() == "Lab" ||
        application.resources().Read(file.string()).find(R"(needsOwner="true")") != std::string::npos)
      continue;
    SceneObject& layout =
        Layouts::Current().Template(file.lexically_relative("layouts").replace_extension().string());
    for (const Ref<Label>& label : FindAllBelow<Label>(layout, Among::All)) {
      float size = label->Style().Size;
      for (Ref<SceneObject> object = label->Object(); object; object = object->Parent())
        size *= std::abs(object->transform().Scale().Y);
      EXPECT_GE(size, SmallestSize - 0.01f) << label->Object().Path();
    }
  }
}

TEST_F(LayoutFilesTest, AnIdleFrameOfTheWholeKitAllocatesAndRebuildsNothing) {
  Layouts::Instantiate("Lab/Gallery", Root());
  RunFrames(3);
  ASSERT_GT(application.Drawing().Quads().size(), 500u);

  Counters::Work = {};
  EXPECT_EQ(AllocationsDuring([&] { RunFrames(60); }), 0);
  // The one step is that of the canvas, which follows the camera.
  EXPECT_EQ(Counters::Work, (Counters::WorkCounts{.Steps = 60}));
}

TEST_F(LayoutFilesTest, AHiddenScreenHasNoStepNoTransformAndNoQuad) {
  SceneObject& screen = Layouts::Instantiate("Lab/Drawing", Root());
  RunFrames(3);
  screen.SetActive(false);
  RunFrames();

  Counters::Work = {};
  screen.transform().SetPosition({5, 5});
  platform.SetScreenSize({2400, 1080});
  RunFrames(60);
  EXPECT_EQ(Counters::Work, Counters::WorkCounts{});
  EXPECT_TRUE(application.Drawing().Quads().empty());
}

}  // namespace
}  // namespace Engine
