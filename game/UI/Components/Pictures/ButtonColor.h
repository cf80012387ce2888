#pragma once

#include <optional>

#include "engine/Forward.h"
#include "engine/Scene/Component.h"

namespace Tovra {

// Turns the button on its object grey while it cannot be afforded, and dull while that would bring nothing.
// It can still be pressed then.
class ButtonColor final : public Engine::Component {
 public:
  enum class Look { Inviting, Dull, Grey };

  void SetLook(Look look);
  void SetAffordable(bool isAffordable) { SetLook(isAffordable ? Look::Inviting : Look::Grey); }
  // Its price turns red too.
  void SetAffordable(bool isAffordable, Engine::Label& price);

  void Fields(Engine::FieldList& f);

 private:
  const Engine::Sprite* _face = nullptr;
  const Engine::Sprite* _pressedFace = nullptr;
  const Engine::Sprite* _dullFace = nullptr;
  const Engine::Sprite* _pressedDullFace = nullptr;
  const Engine::Sprite* _greyFace = nullptr;
  // None before the first answer.
  std::optional<Look> _look;
};

}  // namespace Tovra
