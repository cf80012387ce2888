#pragma once

#include <string>

#include "engine/Core/Ref.h"
#include "engine/Forward.h"

namespace Tovra {

// Pairs a tab's button with its page, and makes the button larger while the page shows.
struct TabSettings {
  static constexpr float ActiveTabButtonScale = 1.2f;
  static constexpr float InactiveTabButtonScale = 1;

  bool Active() const;
  void SetActive(bool isActive) const;

  void Fields(Engine::FieldList& f);

  std::string TabId;
  bool DoScale = true;
  Engine::Ref<Engine::Button> Button;
  Engine::Ref<Engine::SceneObject> Container;
};

}  // namespace Tovra
