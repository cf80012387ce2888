#pragma once

#include <vector>

#include "game/Core/BaseComponent.h"

namespace Tovra {

class DispensaryBinComponent;

// Shows the dispensary's stock as jars in the bins below it, which fill one after another.
class DispensaryBinController final : public BaseComponent {
 public:
  // 1 fills every bin.
  float Fill() const { return _fill; }
  double MaxFill() const;

  // After the room's art has changed.
  void AssignActiveBins();

  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  void RefreshProducts();

  std::vector<Engine::Ref<Engine::SceneObject>> _defaultBinRoots;

  std::vector<Engine::Ref<DispensaryBinComponent>> _activeBins;
  float _fill = 0;
  double _balanceLastRefresh = -1;
};

}  // namespace Tovra
