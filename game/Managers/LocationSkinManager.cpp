/*
 * Turns a location id into a skin id and starts a routine that loads that skin into _slot, from
 * where CurrentLocationSkin hands it out.
 */
#include "game/Managers/LocationSkinManager.h"

#include "engine/Routines/RunningRoutine.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Event/EventSetting.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<LocationSkinManager> Registered;

// An event id whose setting is missing falls through to the location id itself, just like an
// ordinary location.
std::string SkinIdOf(std::string_view locationId) {
  if (EventManager::IsEventId(locationId)) {
    if (const auto& event = EventManager::FindEventSetting(locationId)) return event->LocationSkinId();
  }
  return std::string(locationId);
}

}  // namespace

void LocationSkinManager::LoadForNextLocation(std::string_view locationId,
                                              AddressableLoadProgressReport::Callback report) {
  StartRoutine(_slot.Load(SkinIdOf(locationId), Object(), std::move(report)));
}

}  // namespace Tovra
