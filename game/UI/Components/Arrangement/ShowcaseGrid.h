#pragma once

#include "engine/Arranging/LayoutGroup.h"

namespace Tovra {

// Shows a few things large and many small: its members grow for as long as all of them fit what is around
// their object, in lines of like length. More than fit at their own size are for a scroll view.
class ShowcaseGrid final : public Engine::LayoutGroup {
 public:
  void Fields(Engine::FieldList& f);

 private:
  struct Plan {
    int Columns = 1;
    int Rows = 1;
    float Scale = 1;
    // Of a cell as it shows.
    Engine::Vector2 Cell;
  };

  Plan MakePlan() const;
  float SpanOf(Engine::Axis axis, const Plan& plan, int cells) const;

  float MeasureMembers(Engine::Axis axis) const override;
  void ArrangeHorizontally() override { PlaceAll(Engine::Axis::Horizontal); }
  void ArrangeVertically() override { PlaceAll(Engine::Axis::Vertical); }
  void PlaceAll(Engine::Axis axis);

  Engine::Vector2 _cell{100, 100};
  Engine::Vector2 _spacing;
  // How many times their size members grow.
  float _largest = 1.6f;
  // How much longer than that a cell gets on an axis that has room left, for members that fill it.
  float _stretch = 1;
};

}  // namespace Tovra
