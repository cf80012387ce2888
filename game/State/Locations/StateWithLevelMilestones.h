#pragma once

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// The base of the two rooms that are upgraded level by level.
struct StateWithLevelMilestones : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  int Level = 0;
};

}  // namespace Tovra
