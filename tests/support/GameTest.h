#pragma once

#include <gmock/gmock.h>

#include <functional>

#include "engine/Input/ScriptedFinger.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Storage/TemporaryFolder.h"
#include "game/Boot/Game.h"
#include "server/Scripted/ScriptedServer.h"
#include "tests/support/CapturedLog.h"

// The real game without a window, before its first frame, with an empty data folder and a server of its own.
// A test fails when it leaves a warning or an error in the log that it has not taken.
class GameTest : public testing::Test {
 protected:
  ~GameTest() override;

  // Runs until the boot screen has left.
  void Boot();
  // Runs at least one frame. Throws when the condition does not hold within a minute.
  void RunUntil(const std::function<bool()>& condition);
  void RunFrames(int count = 1);
  void RunFor(double seconds) { game.RunFor(seconds); }
  std::vector<std::string> TakeLog() { return std::exchange(log.Lines, {}); }

  CapturedLog log{Engine::Log::Level::Warning};
  Engine::TemporaryFolder dataFolder;
  Engine::HeadlessPlatform platform;
  Server::ScriptedServer server{dataFolder.Path()};
  Tovra::Game game{platform, dataFolder.Path(), server.Network, Server::ScriptedServer::Address};
  Engine::ScriptedFinger finger{platform, Engine::Application::Current()};
};
