#pragma once

#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class TransformToggle;

// A star for each renovation that a location offers. Each shows its child "Achieved", "Blinking" for the one
// that comes next, or "Hidden". Where there are many, their row is drawn smaller.
class RenovationStars final : public UIListController<TransformToggle, std::string_view> {
 public:
  // As after that many renovations.
  void Show(const GrowLocationState& location, int renovations);

 private:
  std::vector<std::string_view> GetDataItems() override { return _views; }
  void RefreshDisplayItem(TransformToggle& star, const std::string_view& view) override;

  std::vector<std::string_view> _views;
};

}  // namespace Tovra
