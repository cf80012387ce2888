/*
 * Stands the player at a place, builds the two rooms there from their layouts, and puts boosted
 * managers in them. Open has to come before Boost, which reaches the rooms' states through the
 * controllers. GoTo can be called again later to move the player while the rooms stay.
 */
#include "tests/support/RoomsTest.h"

#include "engine/Application/Application.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Core/GameEvents.h"
#include "game/Core/RateMarks.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"

using namespace Engine;
using namespace Tovra;

void RoomsTest::Open(std::string_view locationId) {
  state->Account->Options = MakePtr<OptionsState>();
  // The place is set before the rooms are built, so they start out with a current location.
  GoTo(locationId);
  SceneObject& root = World::Current().Root();
  processing = FindOn<ProcessingRoomController>(Layouts::Instantiate("Floor/ProcessingRoom", root));
  dispensary = FindOn<DispensaryController>(Layouts::Instantiate("Floor/Dispensary", root));
  // Gives up after 60 frames, with or without a worker.
  for (int frame = 0; frame < 60 && !dispensary->Worker(); frame++) RunFrames();
}

void RoomsTest::GoTo(std::string_view locationId) {
  // This event goes out while the old place is still current, and the one at the end when the new
  // one has taken over.
  GameEvents::Trigger_BeforeLocationChange();
  StandAt(locationId).IsUnlocked = true;
  location = state->FindLocationState(locationId);
  RateMarks::EverythingChanged();
  GameEvents::Trigger_LocationChanged();
}

ManagerLocationState& RoomsTest::Boost(std::string_view managerKey, int level) {
  state->FindOrCreateManagerState(managerKey, {})->Level = level;
  ManagerLocationState& manager = *location->FindOrCreateManager(*Lookups::FindManager(managerKey));
  // Any role other than StockRoom goes to the dispensary.
  RoomState& room =
      manager.Role() == ManagerRoles::StockRoom ? processing->roomState() : dispensary->roomState();
  room.SetManagerId(manager.ManagerId);
  manager.ActivateBoost();
  return manager;
}

void RoomsTest::RunFor(double seconds) { Application::Current().RunFor(seconds); }
