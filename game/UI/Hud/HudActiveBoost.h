#pragma once

#include "game/Setting/Features/ConsumableBoostType.h"
#include "game/UI/Components/Freshness.h"

namespace Tovra {

// Tells by how much the player's boosts multiply the profit or, at an event, the growth, and leads to them.
class HudActiveBoost final : public FreshComponent {
 public:
  void Clicked();

  void Started() override;
  void Fields(Engine::FieldList& f);

  ConsumableBoostType BoostType = ConsumableBoostType::ProfitMultiplier;

 private:
  double Multiplier() const;
  bool IsOffered() const;
  void Refresh();

  Engine::Ref<Engine::SceneObject> _buttonRoot, _badgeRoot;
  Engine::Ref<Engine::Label> _boostLabel;
};

}  // namespace Tovra
