#pragma once

#include "engine/Drawing/DrawScope.h"

namespace Engine {

// Sorts its branch by itself and has it drawn as one thing. Groups nest.
class SortingGroup final : public DrawScope {
 public:
  Sorting& sorting() { return _sorting; }
  // As its sorting does, but cheap enough for groups that pass each other all the time.
  void MoveToOrder(int order);

  void Arrange(Arrangement& arrangement) const override;
  void Fields(FieldList& f) { _sorting.Fields(f); }

 private:
  Sorting _sorting;
};

}  // namespace Engine
