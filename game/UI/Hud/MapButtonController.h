#pragma once

#include "game/UI/Components/Freshness.h"

namespace Tovra {

// Leads to the map.
class MapButtonController final : public BaseComponent {
 public:
  void OnClicked();

  void Step() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> MapButtonRoot;
  Engine::Ref<Engine::Button> Button;
};

// Shows a badge on the map's button while a town can be renovated.
class PrestigeMapButtonController final : public FreshComponent {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> BadgeRoot;
};

}  // namespace Tovra
