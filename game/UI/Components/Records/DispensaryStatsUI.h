#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

// The figures of the current dispensary, with what further levels would add.
class DispensaryStatsUI final : public BaseComponent {
 public:
  void Refresh();

  void Started() override { Refresh(); }
  void Fields(Engine::FieldList& f);

  // How far ahead it looks.
  int NumberOfLevels = 0;

 private:
  Engine::Ref<UILabel> _levelLabel, _customerRateLabel, _valuePerSaleLabel, _profitPerSecondLabel;
};

}  // namespace Tovra
