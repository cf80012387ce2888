#pragma once

#include <string_view>
#include <vector>

#include "game/Core/BaseComponent.h"
#include "game/UI/Messages/TooltipConfiguration.h"

namespace Tovra {

// A bubble as large as its text, with an arrow whose tip is the origin of its object.
class TooltipWidget final : public BaseComponent {
 public:
  void SetContent(std::string_view message, ETooltipArrow arrow);
  // Near an edge the bubble gives way and the arrow stays.
  void SetPosition(Engine::Vector2 tip);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _bubble;
  Engine::Ref<Engine::Label> _label;
  // In the order of ETooltipArrow.
  std::vector<Engine::Ref<Engine::SceneObject>> _arrows;
  float _arrowLength = 0;
  float _widestText = 520;
  ETooltipArrow _arrow = ETooltipArrow::DOWN;
};

}  // namespace Tovra
