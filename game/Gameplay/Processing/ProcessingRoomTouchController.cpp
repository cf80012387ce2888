/*
 * Turns each touch on the machine into a tap on the room controller above it, with a buzz and a
 * sound. The controller decides whether the stock is enough for a bottle.
 */
#include "game/Gameplay/Processing/ProcessingRoomTouchController.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/Processing/ProcessingRoomController.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Device/VibrationManager.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<ProcessingRoomTouchController> RegisteredProcessingRoomTouchController;

void ProcessingRoomTouchController::Bottle() {
  ProcessingRoomState& state = *locationState()->ProcessingRoom;
  if (!state.HasTappedToOpenRoom()) return;
  ProcessingRoomController& room = *FindAbove<ProcessingRoomController>(Object());
  // Counts only taps that made a bottle, and stops at the highest number instead of wrapping
  // round.
  if (room.StartBottler(true)) state.TapBottlesCount = SafeConvert::SaturatingAdd(state.TapBottlesCount, 1);
  VibrationManager::HapticFeedback();
  SoundManager::Play("Tap-Bottle-Machine");
  // Read after bottling, so the tap that takes the last buds shakes the hopper, too.
  if (!(state.Balance >= 1)) room.ShowEmptyHopper();
}

void ProcessingRoomTouchController::TouchStarted(const Touch& touch) {
  TouchableObject::TouchStarted(touch);
  Bottle();
}

}  // namespace Tovra
