#pragma once

#include <string_view>

#include "game/Managers/Events/EventManager.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {

// The screen that sells where the player stands.
inline std::string_view StoreHere() {
  return EventManager::IsCurrentLocationEvent() ? "PopupEventStore" : "PopupStore";
}

}  // namespace Tovra
