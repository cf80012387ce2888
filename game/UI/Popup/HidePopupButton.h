#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// Closes the screen in which it stands; outside any, it closes all.
class HidePopupButton final : public BaseComponent {
 public:
  void OnButtonClicked();

  void Fields(Engine::FieldList& f);
};

// Closes all screens.
class DeselectObjectButton final : public BaseComponent {
 public:
  void ButtonClicked();

  void Fields(Engine::FieldList& f);
};

}  // namespace Tovra
