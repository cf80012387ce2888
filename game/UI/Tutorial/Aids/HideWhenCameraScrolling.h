#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Keeps something of the first tutorial out of sight while its step moves the camera.
class HideWhenCameraScrolling final : public BaseComponent {
 public:
  void Created() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> Target;
};

}  // namespace Tovra
