#pragma once

#include <cstdint>

#include "game/UI/Components/Freshness.h"

namespace Tovra {

// Leads to the inventory, and counts what waits there to be used.
class InventoryButtonController final : public FreshComponent {
 public:
  void OnClicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

  Engine::Ref<Engine::SceneObject> BadgeRoot;
  Engine::Ref<Engine::Label> BadgeLabel;

 private:
  void Refresh();

  // Looking it up costs too much for every frame.
  std::int64_t _nextCrateTime = 0;
};

}  // namespace Tovra
