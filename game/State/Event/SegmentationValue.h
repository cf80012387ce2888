#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// The scores for recency, frequency and money that choose a live event's offers.
struct SegmentationValue : BaseNonComponent {
  std::string GetRFMString() const;

  void Fields(Engine::FieldList& f);

  int R = 0;
  int F = 0;
  int M = 0;
};

}  // namespace Tovra
