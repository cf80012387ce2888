#pragma once

#include <gmock/gmock.h>

#include <string_view>

#include "bench/samples/PlayedGame.h"
#include "engine/Input/ScriptedFinger.h"
#include "tests/support/CapturedLog.h"

namespace Tovra {

// The real game with two built towns, in the first of which the player stands. Nothing grows, so only the
// screens change the cash.
class TownsTest : public testing::Test {
 protected:
  TownsTest();
  ~TownsTest() override { EXPECT_THAT(log.Lines, testing::IsEmpty()); }

  static GameState& State();
  static GrowLocationState& Town(std::string_view id);
  // Of the country that the town belongs to.
  static void SetCash(std::string_view townId, double cash);
  static double Cash(std::string_view townId);
  // On the topmost screen.
  static Engine::SceneObject& Part(std::string_view name);

  void Run(double seconds = 0.5) { played.game.RunFor(seconds); }
  void Tap(std::string_view name);
  void Arrive();

  CapturedLog log{Engine::Log::Level::Warning};
  Bench::PlayedGame played;
  Engine::ScriptedFinger finger{played.platform, Engine::Application::Current()};
};

}  // namespace Tovra
