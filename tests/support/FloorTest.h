/*
 * Gives floor tests short ways to the running game's state, places and tables. They go through the
 * game's singletons, so they work only once the constructor has booted it.
 */
#pragma once

#include <string_view>

#include "engine/Scene/Search.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "tests/support/GameTest.h"

// The real floor, played by touch.
class FloorTest : public GameTest {
 protected:
  FloorTest();

  static Tovra::GameState& State();
  // The current place is looked up on each call, so ask again after a journey instead of keeping
  // the reference.
  static Tovra::GrowLocationState& Here() { return *State().CurrentLocationState(); }
  static Tovra::CountryState& Country() { return *State().CurrentCountryState(); }
  // The index must belong to a table on the floor.
  static Tovra::PlotComponent& Table(int index) { return *Tovra::GameScene::Instance()->FindPlot(index); }

  static void SetCash(double cash);
  // With that many tables planted, and strains for all.
  void OpenFirstLocation(int tables);

  void LookAt(const Engine::SceneObject& object);
  void Tap(const Engine::SceneObject& object);
};
