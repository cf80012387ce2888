/*
 * Plays the device's haptic when a saved game is loaded and its options allow vibrations. The
 * permission lives in the saved account's options, so no copy of it is kept here.
 */
#include "game/Managers/Device/VibrationManager.h"

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/Registration.h"
#include "game/State/GameState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"

namespace Tovra {

const Engine::ComponentRegistration<VibrationManager> RegisteredVibrationManager;

void VibrationManager::HapticFeedback() {
  if (gameState() && gameState()->Account->Options->AllowVibrations)
    Engine::Platform::Current().device().PlayHaptic();
}

// Call this once a saved game with options is loaded, as it writes straight into them.
void VibrationManager::AllowVibrations(bool isAllowed) {
  gameState()->Account->Options->AllowVibrations = isAllowed;
}

}  // namespace Tovra
