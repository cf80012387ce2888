#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// A player as others see him: an avatar as it is drawn, or the head of a manager before a plate in the colour
// of its rarity.
class PlayerFace final : public BaseComponent {
 public:
  // What a player has chosen: of somebody else it may be anything, and what is unknown shows the default
  // face.
  void Show(std::string_view avatar);
  void Show(const ManagerSetting& manager);

  void Created() override;
  void Fields(Engine::FieldList& f);

 private:
  // Its picture may still be on its way.
  std::string _avatar;
  Engine::Ref<Engine::Image> _picture, _plate, _head;
};

}  // namespace Tovra
