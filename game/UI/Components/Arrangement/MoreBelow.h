#pragma once

#include "game/Core/BaseComponent.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

// Shows a sign for as long as a scroll view hides something below what it shows.
class MoreBelow final : public BaseComponent {
 public:
  void LateStep() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::ScrollView> _view;
  Engine::Ref<Engine::SceneObject> _sign;
};

}  // namespace Tovra
