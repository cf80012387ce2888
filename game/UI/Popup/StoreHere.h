#pragma once

#include <string_view>

#include "game/Managers/Events/EventManager.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {

// The screen that sells where the player stands. The main store stands in at an event until that has its own.
inline std::string_view StoreHere() {
  constexpr std::string_view ofEvents = "PopupEventStore";
  return EventManager::IsCurrentLocationEvent() && Screens::Exists(ofEvents) ? ofEvents : "PopupStore";
}

}  // namespace Tovra
