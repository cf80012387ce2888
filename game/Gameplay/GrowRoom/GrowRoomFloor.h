#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

// Keeps a skin's floor and windows as wide as the grow room. Both are anchored at their left ends.
class GrowRoomFloor final : public Engine::Component {
 public:
  // So that no screen is wide enough to show where they end.
  static constexpr float ROOM_WIDTH_PADDING = 2000;

  void RefreshFloor(float roomWidth);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _floor;
  Engine::Ref<Engine::SceneObject> _window;
};

}  // namespace Tovra
