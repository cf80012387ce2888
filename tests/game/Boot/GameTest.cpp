#include "tests/support/GameTest.h"

#include "engine/Layouts/Scenes.h"
#include "engine/Storage/Files.h"
#include "game/Boot/Game.h"
#include "game/Core/GameManagerController.h"
#include "game/LocalConfig.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

struct SavingManager : BaseGameManager<SavingManager> {
  void OnGamePaused() override { Engine::Preferences::Current().SetString("Save", "paused"); }
  void OnGameQuit() override { Engine::Preferences::Current().SetString("Save", "quit"); }
};

TEST_F(GameTest, WhatManagersWriteOnPauseAndQuitIsOnTheDiskWhenTheFrameEnds) {
  const auto isOnDisk = [&](std::string_view text) {
    for (const auto& file : std::filesystem::directory_iterator(dataFolder.Path() / "Preferences")) {
      if (Engine::Files::Read(file).find(text) != std::string::npos) return true;
    }
    return false;
  };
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

TEST_F(GameTest, AnswersLowMemoryAndEachTurnOfTheScreenOnce) {
  using enum Engine::ScreenOrientation;
  FakeServices services;
  Engine::Lifetime listener;
  std::vector<Engine::ScreenOrientation> turns;
  GameEvents::OnScreenOrientationChanged.Subscribe(listener, [&](auto turn) { turns.push_back(turn); });
  RunFrames(2);
  platform.Events().WarnOfLowMemory();
  platform.Events().TurnScreen(LandscapeRight);
  RunFrames(2);
  EXPECT_THAT(services.Calls, testing::ElementsAre("unload"));
  EXPECT_THAT(turns, testing::ElementsAre(LandscapeLeft, LandscapeRight));
}

}  // namespace
}  // namespace Tovra
