#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class PlotGroupComponent;
class TableBasket;

// Shows in the heap on its object what the baskets of a row hold.
class SweeperCart final : public BaseComponent {
 public:
  float Fill() const;
  // From 0 to 1.
  void SetFill(float fill);
  void Refresh();
  // An empty row leaves the buds as they are.
  void RefreshBudImages(const PlotGroupComponent& row);

  void Created() override;

  // What it carries. The heap does not follow it.
  double Balance = 0;

 private:
  Engine::Ref<TableBasket> _heap;
};

}  // namespace Tovra
