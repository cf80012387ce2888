#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "engine/Application/Application.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Scene/Search.h"
#include "tests/support/CapturedLog.h"

// The engine with the game's resources and layers and an empty world, at 1920x1080, where a pixel is a unit.
// A test fails when it leaves something in the log that it has not taken.
class StageTest : public testing::Test {
 protected:
  StageTest();
  explicit StageTest(Engine::Application::Settings settings);
  ~StageTest() override;

  static Engine::SceneObject& Root();
  // A new root from the text of a layout file.
  Engine::SceneObject& Build(std::string layout);
  // The component of the first object of that name, active or not. Throws when there is none.
  template <class T>
  static T& Get(std::string_view name) {
    return *Engine::FindOn<T>(Object(name));
  }
  static Engine::SceneObject& Object(std::string_view name);

  void RunFrames(int count = 1);
  void RunFor(double seconds) { application.RunFor(seconds); }
  std::vector<std::string> TakeLog() { return std::exchange(log.Lines, {}); }

  CapturedLog log;
  Engine::HeadlessPlatform platform;
  Engine::Application application;

 private:
  int _layoutCount = 0;
};
