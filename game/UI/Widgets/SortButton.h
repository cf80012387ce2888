#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Tells in which order a list is, on the button that turns it round: "Screens/Parts/Sort".
class SortButton final : public BaseComponent {
 public:
  void Show(bool isHighToLow);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _arrow;
  Engine::Ref<Engine::Label> _label;
};

}  // namespace Tovra
