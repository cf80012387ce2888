#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// A daily-deal slot and the location that opens it.
struct StoreDailyDealSlotSetting {
  void Fields(Engine::FieldList& f);

  int Slot = 0;
  std::string RequiredLocation;
};

}  // namespace Tovra
