/*
 * Checks where the texts of the game come from: the built-in labels, a stored copy that goes
 * before them, or newer ones from the server. Most tests look up one key whose built-in text
 * differs from the one in NewLabels, so the text alone tells which source is in use. Labels may
 * arrive after the boot, unlike the world document.
 */
#include "bench/samples/Allocations.h"
#include "engine/Records/Json.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Managers/Documents/LabelDataLoadManager.h"
#include "game/Setting/Language.h"
#include "game/UI/Components/Text/UILabel.h"
#include "tests/support/DownloadTest.h"

namespace Tovra {
namespace {

constexpr const char* NewLabels = R"({"labels":[{"k":"preloader-load-map","en":"Unfolding the map"}]})";

struct LabelDataLoadManagerTest : DownloadTest {
  static std::string MapText() { return Language::Lookup("preloader-load-map"); }

  const DocumentCopies storedLabels{"Labels", "Labels_modified", "Config/Labels"};
};

TEST_F(LabelDataLoadManagerTest, TheBootScreenSpeaksThePlayersLanguageFromTheBuiltInLabels) {
  Language::SetSelectedLanguage("German");
  RunUntil([] { return PreloaderScene::Instance()->ProgressText->Text() == "Wir schließen auf"; });
  EXPECT_FALSE(preferences.HasKey("Labels")) << "a stored copy would hide the next version's labels";
  // Looking up a key in mixed case must not cost an allocation, for instance for a copy in lower
  // case.
  EXPECT_EQ(AllocationsDuring([] { LabelDataLoadManager::FindLabels("Preloader-Remote-Assets"); }), 0);
}

TEST_F(LabelDataLoadManagerTest, SlowLabelsDoNotHoldUpTheBootAndAreUsedOnceTheyCome) {
  Serve("/Labels.json", NewLabels);
  // The boot has to be over before this answer comes, or the old text could not be seen after it.
  server.Network.Rules = {{.UrlPart = "/Labels.json", .Delay = 10}};
  Boot();
  EXPECT_EQ(MapText(), "Loading Map");
  RunFor(10);
  EXPECT_EQ(MapText(), "Unfolding the map");
  EXPECT_EQ(preferences.GetString("Labels"), NewLabels);
}

TEST_F(LabelDataLoadManagerTest, AStoredCopyComesBeforeTheBuiltInOne) {
  storedLabels.Store(NewLabels, "");
  RunFrames();
  EXPECT_EQ(MapText(), "Unfolding the map");
}

TEST_F(LabelDataLoadManagerTest, AMalformedStoredCopyIsReportedOnceAndTheBuiltInOneUsed) {
  // The text breaks off inside the first entry, which is why the message names labels[0].
  storedLabels.Store(R"({"labels":[{"k":"preloader-load-map","en":"Unf)", "");
  Boot();
  EXPECT_EQ(MapText(), "Loading Map");
  EXPECT_THAT(TakeLog(), testing::ElementsAre(testing::HasSubstr("the stored Labels: labels[0]")));
}

TEST_F(LabelDataLoadManagerTest, SavedLabelsAreInUseWhenTheReloadIsHeardAndBadOnesChangeNothing) {
  Boot();
  RunFor(1);
  EXPECT_EQ(MapText(), "Loading Map");
  std::string heard;
  Engine::Lifetime listener;
  // The text is read inside the event, so it shows that the labels were exchanged before the
  // announcement. It is appended, so a second announcement would show as a doubled text.
  GameEvents::OnGameConfigReloaded.Subscribe(listener, [&] { heard += MapText(); });

  LabelDataLoadManager::SaveLabels(NewLabels, "Monday");
  for (const char* bad : {"", "{}", "<html>"}) {
    EXPECT_THROW(LabelDataLoadManager::SaveLabels(bad, "Tuesday"), Engine::Json::Error) << bad;
  }

  EXPECT_EQ(heard, "Unfolding the map");
  EXPECT_EQ(MapText(), "Unfolding the map");
  EXPECT_EQ(preferences.GetString("Labels"), NewLabels);
  EXPECT_EQ(preferences.GetString("Labels_modified"), "Monday");
}

}  // namespace
}  // namespace Tovra
