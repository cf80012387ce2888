/*
 * Starts an application on the headless platform for each test, and lets the test build objects
 * from layout text, find them by name and run frames.
 */
#include "tests/support/StageTest.h"

#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Boot/Game.h"

using namespace Engine;

StageTest::StageTest() : StageTest({.SortingLayers = Tovra::Game::EngineSettings().SortingLayers}) {}

// The platform is declared before the application, so it already exists here and outlives it.
StageTest::StageTest(Application::Settings settings) : application(platform, std::move(settings)) {}

StageTest::~StageTest() { EXPECT_THAT(log.Lines, testing::IsEmpty()); }

SceneObject& StageTest::Root() { return World::Current().Root(); }

SceneObject& StageTest::Build(std::string layout) {
  // The counter gives each layout of a test its own name, so a later one does not redefine an
  // earlier one.
  const std::string name = "Test" + std::to_string(++_layoutCount);
  Layouts::Current().Define(name, std::move(layout));
  return Layouts::Instantiate(name, Root());
}

SceneObject& StageTest::Object(std::string_view name) { return *FindNamed(Root(), name, Among::All); }

void StageTest::RunFrames(int count) {
  for (int frame = 0; frame < count; frame++) application.RunFrame();
}
