#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// The rank of one offer slot on an event's HUD.
struct HUDOfferPrioritySetting {
  void Fields(Engine::FieldList& f);

  std::string Id;
  int Priority = 0;
  std::string TestGroupId;
};

}  // namespace Tovra
