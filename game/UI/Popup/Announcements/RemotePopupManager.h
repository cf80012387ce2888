#pragma once

#include <string_view>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Skins/SkinSlot.h"

namespace Tovra {

// Fetches a popup that the server hands out, and keeps it below its own object. Like all that comes from
// there it is made of pictures and texts alone: whoever shows it brings the buttons.
class RemotePopupManager final : public BaseGameManager<RemotePopupManager> {
 public:
  static constexpr std::string_view Address = "remote-popup";

  // Takes the place of the one before.
  void DownloadRemotePopups(AddressableLoadProgressReport::Callback report);
  // Empty until it is there.
  std::vector<Engine::Ref<Engine::SceneObject>> RemotePopups() const;
  // Gives its texts, hidden ones too, the game's fonts of the same names.
  static void ReinitializeTextLabels(Engine::SceneObject& popup);

  void Created() override;

 private:
  // Nothing shows below it.
  Engine::Ref<Engine::SceneObject> _store;
  SkinSlot _slot{"", [](Engine::SceneObject&) { return true; }};
};

}  // namespace Tovra
