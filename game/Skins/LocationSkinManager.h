#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Skins/SkinSlot.h"

namespace Tovra {

class LocationSkin;

struct AddressableSkinProgress {
  Engine::Ref<LocationSkin> locationSkin;
  AddressableLoadProgressReport ProgressReport;
};

// Keeps the art of the location that the player is in or is travelling to. Where a location's skin cannot be
// had, its country's serves, and then the built-in one. An event's location has the skin that the event
// names.
class LocationSkinManager final : public BaseGameManager<LocationSkinManager> {
 public:
  using SkinCallback = std::function<void(LocationSkin&)>;

  // None while there is none, or no manager.
  static Engine::Ref<LocationSkin> CurrentLocationSkin();
  // Inside the call when there is a skin, else when it has come; never once the asker is gone.
  static void GetCurrentLocationSkinAsync(Engine::Component& asker, SkinCallback callback);

  // The skin becomes the current one.
  void LoadForNextLocation(std::string_view locationId, AddressableLoadProgressReport::Callback report);
  // The skins of these two never become the current one and stay loaded. Nothing serves in their place.
  void PreloadLocationSkin(std::string_view locationId,
                           std::function<void(const AddressableSkinProgress&)> report);
  Engine::Routine<> LoadSkinData(std::string locationId, std::function<void(Engine::Ref<LocationSkin>)> take);
  // Only brings the files onto the device.
  void PreloadLocationBundle(std::string_view locationId, std::function<void(bool)> done);

 private:
  struct Request {
    Engine::Ref<Engine::Component> Asker;
    SkinCallback Callback;
  };

  static bool IsSkin(Engine::SceneObject& object);

  Engine::Routine<> Load(std::string locationId, AddressableLoadProgressReport::Callback report);
  Engine::Routine<> Preload(std::string skinId, std::function<void(const AddressableSkinProgress&)> report);
  void AnswerRequests();

  SkinSlot _slot{AssetCatalogue::LocationSkinLabel, IsSkin};
  std::vector<Request> _requests;
};

}  // namespace Tovra
