#pragma once

#include "game/Managers/Events/EventManager.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {

// That of the request's key; without one the event in which the player stands, or else the one that he has
// joined.
inline Engine::Ptr<EventState> EventOfRequest(const ScreenRequest& request) {
  if (!request.Key.empty()) return EventManager::FindEventState(request.Key);
  return EventManager::IsCurrentLocationEvent() ? EventManager::CurrentLocationEventState()
                                                : EventManager::ActivePlayerEvent();
}

}  // namespace Tovra
