#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// One thing drawn from a loot table.
struct LootDropData : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  double DroppedValue = 0;
  std::string LootTableEntryId;
  // Where the drop is booked.
  std::string LocationIdContext;

  // Not saved.
  std::string LootSource;
  bool DidUnlockManager = false;
  bool DidUnlockStrain = false;
  bool DidUnlockAvatar = false;
  bool IsLeaderboardReward = false;
  std::string PackageLocation;
};

}  // namespace Tovra
