#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// One stretch of the gem price for skipping time.
struct TimeSkipCostSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string Key;
  double MinSeconds = 0;
  double MaxSeconds = 0;
  double MinGemTarget = 0;
  double MaxGemTarget = 0;
};

}  // namespace Tovra
