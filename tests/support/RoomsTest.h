#pragma once

#include <string_view>

#include "game/Gameplay/Dispensary/CustomerQueue.h"
#include "game/Gameplay/Dispensary/DispensaryController.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "tests/support/EconomyTest.h"

// The processing room and the dispensary of the shipped world, without the rest of the floor.
class RoomsTest : public EconomyTest {
 protected:
  // Builds the rooms and waits for their skin.
  void Open(std::string_view locationId = "1");
  void GoTo(std::string_view locationId);
  // In the room of the manager's role, with the boost running.
  Tovra::ManagerLocationState& Boost(std::string_view managerKey, int level = 1);
  void RunFor(double seconds);

  double Cash() const { return location->countryState()->Cash(); }
  Tovra::ProcessingRoomState& Bottler() const { return *location->ProcessingRoom; }
  Tovra::DispensaryState& Shop() const { return *location->Dispensary; }

  Engine::Ptr<Tovra::GrowLocationState> location;
  Engine::Ref<Tovra::ProcessingRoomController> processing;
  Engine::Ref<Tovra::DispensaryController> dispensary;
};
