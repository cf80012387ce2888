#pragma once

#include "engine/Drawing/DrawScope.h"

namespace Engine {

// Gives its branch a layer and an order. Not enabled, it hides the branch, which stays active.
class Canvas : public DrawScope {
 public:
  Sorting& sorting() { return _sorting; }
  // Its own, or what it inherits.
  SortKey Key() const { return Sorting::InheritedAt(Object()); }

  void Arrange(Arrangement& arrangement) const override;
  void Apply(DrawState& state) const override { state.TakesTouches = state.TakesTouches && TakesTouches; }
  void Fields(FieldList& f);

  bool TakesTouches = true;

 private:
  Sorting _sorting;
  // A promise that the first thing it draws fills the screen, so that nothing behind need be drawn.
  bool _coversScreen = false;
};

}  // namespace Engine
