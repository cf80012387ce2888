#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class TransformToggle;
struct ConsumableBoostSetting;

// The card of one boost. Its owner sets the boost and refreshes it; "Cards/BoostCard" is the usual layout.
class ConsumableBoostInfoComponent final : public BaseComponent {
 public:
  void Refresh();

  void Fields(Engine::FieldList& f);

  Engine::Ptr<ConsumableBoostSetting> Boost;

 private:
  Engine::Ref<Engine::Image> _coinBackground, _iconImage;
  bool _iconNativeSize = false;
  Engine::Ref<Engine::SceneObject> _profitMultiplierRoot, _instantIncomeRoot, _growthMultiplierRoot;
  Engine::Ref<TransformToggle> _backgroundToggle;
  Engine::Ref<UILabel> _titleLabel, _durationLabel, _cashDurationLabel, _multiplierLabel, _growthLabel;
  Engine::Ref<UILabel> _coinDropLabel, _growthDescriptionLabel;
};

}  // namespace Tovra
