#include <imgui.h>

#include "bench/samples/Furnishing.h"
#include "bench/samples/JoinedEvent.h"
#include "engine/Drawing/View.h"
#include "engine/Input/EventSystem.h"
#include "engine/Platform/EditingKeys.h"
#include "engine/Storage/Files.h"
#include "game/Util/Strings.h"
#include "tests/support/GameTest.h"
#include "tools/panels/DeveloperPanels.h"
#include "tools/panels/ProfilerPanel.h"
#include "tools/playtest/EventPlaytestStatsRecorder.h"

using namespace Engine;
using namespace testing;
using Recorder = Tools::Playtest::EventPlaytestStatsRecorder;

namespace {

class DeveloperPanelsTest : public GameTest {
 protected:
  void PressKey() {
    platform.Events().Type({&EditingKeys::Panels, 1});
    RunFrames(2);
  }

  bool Takes(Vector2 share) {
    const Vector2 pixel = View::WorldToPixel(View::ViewportToWorld(share));
    return EventSystem::Current().TopmostAt(pixel) == &panels.Object();
  }

  Tools::Panels::DeveloperPanels& panels = Tools::Panels::DeveloperPanels::Attach();
};

TEST_F(DeveloperPanelsTest, AKeyOpensThemOverTheGameWhichHearsOfNoTouchToThem) {
  Boot();
  constexpr Vector2 Page{0.7f, 0.3f};
  constexpr Vector2 Floor{0.2f, 0.3f};
  EXPECT_FALSE(Takes(Page));
  PressKey();
  EXPECT_TRUE(Takes(Page));
  EXPECT_FALSE(Takes(Floor));
  for (const auto& panel : panels.Panels()) {
    panels.Choose(panel->Title());
    RunFrames(3);
  }
  PressKey();
  EXPECT_FALSE(Takes(Page));
}

TEST_F(DeveloperPanelsTest, TheProfilerTellsOfFramesAndFiles) {
  Boot();
  Tools::Panels::ProfilerUtil profiler;
  const std::string file = dataFolder.Path() / "note";
  const auto step = [&] {
    RunFrames();
    profiler.Step();
    return profiler.Text();
  };
  EXPECT_THAT(step(), StartsWith("<color=red> FPS: 0 </color> - Frame Time: "));
  for (int frame = 0; frame < 60; frame++) step();
  const auto figureAfter = [](const std::string& text, std::string_view words) {
    return std::stod(text.substr(text.find(words) + words.size()));
  };
  const double opened = figureAfter(profiler.Text(), "Open ");
  Files::Write(file, "text");
  Files::Read(file);
  const std::string text = step();
  EXPECT_THAT(text, StartsWith("<color=black> FPS: 60 </color>"));
  EXPECT_GE(figureAfter(text, "Open "), opened + 2);
}

TEST_F(DeveloperPanelsTest, ARecordingOfAnEventIsKeptByTheServerToo) {
  Boot();
  Bench::JoinEvent("eventLemonade");
  Bench::BuildBusiness({.LocationId = "eventLemonade", .Rooms = 1, .HasBoosts = true});
  Recorder recorder;
  EXPECT_EQ(recorder.StartRecording("eventLemonade").size(), 40);
  RunUntil([] { return !Recorder::CurrentRunSheetName().empty(); });

  auto snapshot = Recorder::Snapshot();
  EXPECT_GT(snapshot->ProfitPerSecond, 0);
  EXPECT_EQ(std::min({snapshot->GromRoomProfitPerSecond, snapshot->BottlerProfitPerSecond,
                      snapshot->DispensaryProfitPerSecond}),
            snapshot->ProfitPerSecond)
      << "none of them counts what ends by itself";
  snapshot->IAPSpent = 1234.5;
  const std::string row = snapshot->ToTabSeparated();
  const auto columns = Tovra::Strings::Split(row, '\t');
  EXPECT_THAT(columns, SizeIs(26));
  EXPECT_EQ(columns.at(20), "1,234.50");
  EXPECT_TRUE(row.ends_with("\t\t"));
  recorder.RecordSnapshot(snapshot);
  RunFor(1);
  EXPECT_EQ(Recorder::CurrentSnapshotData(), row + "\n");
  EXPECT_TRUE(Recorder::IsRecording());
  recorder.StopRecording();
  EXPECT_EQ(Recorder::CurrentSnapshotData(), "");
}

struct FailingPanel final : Tools::Panels::Panel {
  const char* Title() const override { return "Failing"; }
  void Draw() override {
    ImGui::BeginDisabled();
    ImGui::BeginTable("Strains", 2);
    ImGui::TableNextColumn();
    ImGui::PushID("Mild");
    throw std::runtime_error("no such strain");
  }
};

TEST_F(GameTest, APageThatFailsEndsNoGame) {
  std::vector<std::unique_ptr<Tools::Panels::Panel>> pages;
  pages.push_back(std::make_unique<FailingPanel>());
  auto& window = Tools::Panels::DeveloperPanels::Attach(std::move(pages));
  Boot();
  for (int times = 0; times < 2; times++) {
    window.SetOpen(true);
    RunFrames(3);
    EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("no such strain")));
  }
}

}  // namespace
