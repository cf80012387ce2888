#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// Names the segment of the players who have these three segmentation values.
struct EventSegmentValueSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  int R = 0;
  int F = 0;
  int M = 0;
  std::string SegmentName;
};

}  // namespace Tovra
