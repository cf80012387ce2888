#pragma once

#include "game/Core/Service.h"
#include "game/Forward.h"

namespace Tovra {

// What both records and components know without asking a manager.
struct CommonServices {
  // The tunables of the current configuration.
  static const DefaultSettings& defaultSettings();
};

}  // namespace Tovra
