#pragma once

#include <string_view>

#include "game/Core/BaseComponent.h"

namespace Tovra {

// One line of a manager's details: what it is now, what the next level makes of it, and what it means.
class ManagerBoostRow final : public BaseComponent {
 public:
  struct Texts {
    std::string_view Name, Current, Next, Tooltip;
  };

  // Without an icon it keeps that of its layout.
  void Show(const Texts& texts, const Engine::Sprite* icon = nullptr);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _name, _currentValue, _nextValue, _toolTip;
  Engine::Ref<Engine::Image> _icon;
};

}  // namespace Tovra
