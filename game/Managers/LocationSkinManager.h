#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Managers/Skins/SkinSlot.h"

namespace Tovra {

// Keeps the art of the location that the player is in or is travelling to.
class LocationSkinManager final : public BaseGameManager<LocationSkinManager> {
 public:
  Engine::Ref<Engine::SceneObject> CurrentLocationSkin() const { return _slot.Skin(); }

  // An event's location has the skin that the event names.
  void LoadForNextLocation(std::string_view locationId, AddressableLoadProgressReport::Callback report);

 private:
  SkinSlot _slot{"skin", [](Engine::SceneObject&) { return true; }};
};

}  // namespace Tovra
