#pragma once

#include <optional>

#include "engine/Forward.h"
#include "engine/Scene/Component.h"

namespace Tovra {

// Turns the button on its object grey while it cannot be afforded. It can still be pressed then.
class ButtonColor final : public Engine::Component {
 public:
  void SetAffordable(bool isAffordable);
  // Its price turns red too.
  void SetAffordable(bool isAffordable, Engine::Label& price);

  void Fields(Engine::FieldList& f);

 private:
  const Engine::Sprite* _face = nullptr;
  const Engine::Sprite* _pressedFace = nullptr;
  const Engine::Sprite* _greyFace = nullptr;
  // None before the first answer.
  std::optional<bool> _isAffordable;
};

}  // namespace Tovra
