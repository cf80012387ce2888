#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Forward.h"
#include "game/Managers/LiveOps/ClientFacts.h"
#include "game/State/Ads/ConversionValueStateData.h"

namespace Tovra {

// What a server needs to know of a player to tell his segment.
struct LiveOpsClientInputData : ClientFacts {
  static LiveOpsClientInputData OfPlayer();

  void Fields(Engine::FieldList& f);

  std::string Platform;
  std::int64_t GameplayTimeSinceInstall = 0;
  std::int64_t InstallTimestamp = 0;
  std::vector<std::string> AssignedTestGroups;
  std::int64_t ClientTimestamp = 0;
  std::vector<PurchaseTimingData> PurchaseTiming;
};

}  // namespace Tovra
