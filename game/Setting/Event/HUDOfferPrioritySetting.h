#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// The rank of one offer on an event's HUD. The lowest comes first.
struct HUDOfferPrioritySetting {
  void Fields(Engine::FieldList& f);

  std::string Id;
  int Priority = 0;
  // Empty for everybody.
  std::string TestGroupId;
};

}  // namespace Tovra
