#pragma once

#include <string>
#include <vector>

#include "engine/Core/Ref.h"
#include "engine/Forward.h"
#include "engine/Records/Ptr.h"

namespace Tovra {

struct LootBoxEntrySetting;

// The lines of one loot box, put together on demand.
struct LootBoxSetting {
  std::string Id;
  std::vector<Engine::Ptr<LootBoxEntrySetting>> BoxEntries;
  Engine::Ref<Engine::SceneObject> CratePrefab;
  std::string TargetLocationId;
};

}  // namespace Tovra
