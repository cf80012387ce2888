#pragma once

#include "game/UI/Doobers/DooberButton.h"

namespace Tovra {

// Leads to the inventory, and counts what waits there to be used.
class InventoryButtonController final : public DooberButton {
 public:
  void OnClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> BadgeRoot;
  Engine::Ref<Engine::Label> BadgeLabel;

 private:
  void Refresh();
};

}  // namespace Tovra
