#pragma once

#include "engine/Forward.h"
#include "game/Core/CommonServices.h"

namespace Tovra {

// The base of configuration and state records, which reach the managers by name.
struct BaseNonComponent : CommonServices {
  void Fields(Engine::FieldList&) {}
};

}  // namespace Tovra
