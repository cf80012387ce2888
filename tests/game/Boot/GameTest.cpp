/*
 * Checks the game as a whole at its border with the platform: pausing, quitting, low memory and
 * turns of the screen come in as platform events, and the results are read from the data folder,
 * from a texture or from the game's own events. Settings files have to be written before the first
 * frames run.
 */
#include "tests/support/GameTest.h"

#include "engine/Graphics/DrawList.h"
#include "engine/Graphics/SpriteLibrary.h"
#include "engine/Layouts/Scenes.h"
#include "engine/Storage/Files.h"
#include "game/Boot/Game.h"
#include "game/LocalConfig.h"
#include "game/Managers/GameManagerController.h"

namespace Tovra {
namespace {

// Both write under one key, so the later value replaces the earlier, and finding "quit" proves a
// second write to the disk.
struct SavingManager : BaseGameManager<SavingManager> {
  void OnGamePaused() override { Engine::Preferences::Current().SetString("Save", "paused"); }
  void OnGameQuit() override { Engine::Preferences::Current().SetString("Save", "quit"); }
};

TEST_F(GameTest, WhatManagersWriteOnPauseAndQuitIsOnTheDiskWhenTheFrameEnds) {
  // Searches the raw files and not the Preferences object, which would know the value even if it
  // had never been written.
  const auto isOnDisk = [&](std::string_view text) {
    for (const auto& file : std::filesystem::directory_iterator(dataFolder.Path() / "Preferences")) {
      if (Engine::Files::Read(file).find(text) != std::string::npos) return true;
    }
    return false;
  };
  // Opens the first scene, so that the manager's parent exists and the manager is in place before
  // the boot.
  Engine::Scenes::Current().Advance();
  GameManagerController::Instance()->Object().AddChild("Saver").Add<SavingManager>();
  Boot();

  platform.Events().Pause();
  RunFrames();
  EXPECT_TRUE(isOnDisk("paused"));
  platform.RequestQuit();
  RunFrames();
  EXPECT_TRUE(isOnDisk("quit"));
}

TEST_F(GameTest, ReadsItsSwitchesFromTheDataFolderAndKeepsItsErrorsThere) {
  dataFolder.Write("LiveConfig.txt", "debugApi=true");
  RunFrames();
  EXPECT_TRUE(LocalConfig::Instance()->GetBool("debugApi", false));

  Engine::Log::Write(Engine::Log::Level::Error, "out of seeds");
  TakeLog();
  EXPECT_THAT(Engine::Files::Read(dataFolder.Path() / "Errors.txt"), testing::HasSubstr("out of seeds"));
}

TEST_F(GameTest, GivesLargePicturesBackWhenMemoryIsLow) {
  auto& sprites = Engine::SpriteLibrary::Current();
  sprites.LoadAhead({"Places-"});
  Engine::Texture& page = *sprites.Get("Location-1").Page;
  Engine::DrawList list;
  list.Begin(platform.ScreenSize());
  list.Add({&page}, list.View(), {{0, 1}, {1, 0}}, {});
  platform.Capture(list);
  // Warns of low memory and answers whether the page outlived it. Just after being drawn it does;
  // after sixty frames without being drawn it is given back, and the next drawing loads it again
  // through the same reference.
  const auto isKept = [&] {
    platform.Events().WarnOfLowMemory();
    RunFrames();
    return page.IsReady();
  };
  EXPECT_TRUE(isKept()) << "though it may still be on the screen";
  RunFrames(60);
  EXPECT_FALSE(isKept());
  platform.Capture(list);
  EXPECT_TRUE(page.IsReady());
}

TEST_F(GameTest, TellsOfEachTurnOfTheScreenOnce) {
  using enum Engine::ScreenOrientation;
  Engine::Lifetime listener;
  std::vector<Engine::ScreenOrientation> turns;
  GameEvents::OnScreenOrientationChanged.Subscribe(listener, [&](auto turn) { turns.push_back(turn); });
  RunFrames(2);
  platform.Events().TurnScreen(LandscapeRight);
  RunFrames(2);
  // LandscapeLeft is told once at the start; the further frames before and after the turn add no
  // repeats.
  EXPECT_THAT(turns, testing::ElementsAre(LandscapeLeft, LandscapeRight));
}

}  // namespace
}  // namespace Tovra
