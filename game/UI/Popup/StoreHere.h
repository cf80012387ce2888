#pragma once

#include <string_view>

#include "game/Managers/Events/EventManager.h"

namespace Tovra {

// The screen that sells where the player stands: an event has a store of its own.
inline std::string_view StoreHere() {
  return EventManager::IsCurrentLocationEvent() ? "PopupEventStore" : "PopupStore";
}

}  // namespace Tovra
