#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class TransformToggle;

// The badge over a customer who brings loot. Its template is the layout "Hud/LootDropCustomer", whose origin
// is the tip of the badge's tail.
class CustomerLootDropUI final : public BaseComponent {
 public:
  void Refresh();

  void Fields(Engine::FieldList& f);

  Engine::Ptr<LootDropData> LootDrop;
  Engine::Ref<TransformToggle> IconToggle;
  Engine::Ref<UILabel> ValueLabel;
};

}  // namespace Tovra
