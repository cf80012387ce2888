#pragma once

#include <string_view>

#include "game/Core/BaseComponent.h"

namespace Tovra {

// A figure now and at the next level, in a row of the layout Kit/ChangeRow. A tap tells what it means.
class ChangeRow final : public BaseComponent {
 public:
  struct Texts {
    // What cannot rise any further has no next figure.
    std::string_view Now, Next;
    // Without these it keeps its layout's.
    std::string_view Meaning, Caption;
  };

  void Show(const Texts& texts);
  void SetIcon(const Engine::Sprite* icon);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Label> _caption, _now, _next, _meaning;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::SceneObject> _arrow;
};

}  // namespace Tovra
