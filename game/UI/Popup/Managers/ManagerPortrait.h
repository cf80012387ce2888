#pragma once

#include <string>

#include "game/Core/BaseComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// A manager's whole figure on a screen, standing on its object's origin.
class ManagerPortrait final : public BaseComponent {
 public:
  void Show(const ManagerSetting& manager);
  void Celebrate();

 private:
  Engine::Ref<Engine::SceneObject> _figure;
  std::string _outfitName;
};

}  // namespace Tovra
