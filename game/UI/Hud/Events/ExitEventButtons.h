#pragma once

#include <string>

#include "game/UI/Components/Freshness.h"

// The ways out of a live event.
namespace Tovra {

// Stands in for the map's button as long as the map would show a single town to go to.
class ButtonExitEvent final : public FreshComponent {
 public:
  void OnExitEventClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::SceneObject> _buttonRoot, _mapButton;
};

// Leads back to where the player came from.
class ButtonExitEventLastLocation final : public BaseComponent {
 public:
  static std::string PreviousLocationId();
  void OnExitEventClicked();

  void Fields(Engine::FieldList& f);
};

}  // namespace Tovra
