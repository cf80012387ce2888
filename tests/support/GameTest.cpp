/*
 * Steps the game frame by frame until a condition holds, and expects an empty log at the end.
 */
#include "tests/support/GameTest.h"

#include "game/Boot/PreloaderScene.h"

GameTest::~GameTest() { EXPECT_THAT(TakeLog(), testing::IsEmpty()); }

void GameTest::Boot() {
  RunUntil([] { return !Tovra::PreloaderScene::Instance(); });
}

void GameTest::RunUntil(const std::function<bool()>& condition) {
  // When the game stops running, the wait ends early and throws as well.
  for (int frame = 0; frame < 60 * Engine::FramesPerSecond && game.RunFrame(); frame++) {
    if (condition()) return;
  }
  throw std::runtime_error("the game never came to what the test waits for");
}

void GameTest::RunFrames(int count) {
  for (int frame = 0; frame < count; frame++) game.RunFrame();
}
