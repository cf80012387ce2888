/*
 * Holds the replanting switch; the flag is stored before it is announced, so a listener that asks
 * IsReplanting gets the new value.
 */
#include "game/Managers/Places/ReplantingModeManager.h"

#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ReplantingModeManager> RegisteredReplantingModeManager;

}  // namespace

void ReplantingModeManager::SetIsReplanting(bool isReplanting) {
  _isReplanting = isReplanting;
  GameEvents::Trigger_ReplantingModeChanged(isReplanting);
}

}  // namespace Tovra
