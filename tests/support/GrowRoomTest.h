#pragma once

#include <string_view>

#include "engine/Scene/Search.h"
#include "game/Gameplay/GrowRoom/GrowRoomController.h"
#include "game/Gameplay/GrowRoom/PlotComponent.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "tests/support/EconomyTest.h"

// The grow room by itself. A cycle of the strain "Plain" takes 4 seconds, and a tap is worth 1.
class GrowRoomTest : public EconomyTest {
 protected:
  GrowRoomTest();

  void Enter(std::string_view id);
  void Plant(int tables, int extraWorkers, double durationFactor = 1);
  void Open();
  // The boost lasts until the test ends it.
  Tovra::ManagerLocationState& Boost(std::string_view key, int roomNumber = 1);
  void RunFor(double seconds) { RunFrames(static_cast<int>(seconds * framesPerSecond)); }
  Tovra::PlotComponent& Table(int index) { return *room->FindPlot(index); }
  template <class Area>
  void Tap(int table) {
    Engine::FindBelow<Area>(Table(table).Object())->TouchStarted({});
  }
  double Bin() const;
  double Sum(double Tovra::PlotState::*amount) const;
  double OnBelt(int table);
  double DeliveredShareOfRate();

  Tovra::GrowLocationState* location = nullptr;
  Engine::Ref<Tovra::GrowRoomController> room;
  int framesPerSecond = 60;
};
