#pragma once

#include <vector>

#include "game/Core/BaseComponent.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Can keep its children for concentrate events. Shortly after each arrival it switches further objects.
class ConcentrateVisibility final : public BaseComponent {
 public:
  void Refresh();

  void Started() override;
  void Fields(Engine::FieldList& f);

  bool ShowIfConcentrateEvent = false;
  std::vector<Engine::Ref<Engine::SceneObject>> ActivateExtraObjects;
  std::vector<Engine::Ref<Engine::SceneObject>> DeActivateExtraObjects;

 private:
  void ManageOtherEventsUI();
};

}  // namespace Tovra
