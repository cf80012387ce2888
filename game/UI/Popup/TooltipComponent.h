#pragma once

#include <string>

#include "game/Core/BaseComponent.h"

namespace Tovra {

// A panel within a screen that a button opens and closes. Its first child holds what closes it.
class TooltipComponent : public BaseComponent {
 public:
  bool IsVisible() const;
  Engine::Ref<Engine::SceneObject> HideButtonRoot() const;

  // Hides one that is showing.
  void Show();
  void Hide();

  void Fields(Engine::FieldList& f);

  std::string ShowSoundName = "Pop-In";
  std::string HideSoundName = "Pop-Out";
};

}  // namespace Tovra
