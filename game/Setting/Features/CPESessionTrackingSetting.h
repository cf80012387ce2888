#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// A session number that is reported when a player reaches it soon enough after installing.
struct CPESessionTrackingSetting {
  void Fields(Engine::FieldList& f);

  std::string AnalyticsEventName;
  int SessionNumber = 0;
  int MaxTimeSinceInstall = 0;
  std::string AttributionEventCode;
};

}  // namespace Tovra
