#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// A strain that an event hands out at its start.
struct EventAssignedStrain : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string StrainId;
  int SeedCount = 0;
  int StrainLevel = 0;
};

}  // namespace Tovra
