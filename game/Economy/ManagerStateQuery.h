#pragma once

#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// Questions about the player's managers, in the configuration's order. In an event they are about the event's
// records, unless their name says otherwise.
class ManagerStateQuery final : public BaseGameManager<ManagerStateQuery> {
 public:
  using Managers = std::vector<Engine::Ptr<ManagerState>>;

  static RecordSpan<ManagerSetting> AllManagerSettings();
  static RecordSpan<ManagerSetting> ManagerSettingsByRarity(RarityLevels rarity);
  static int TotalManagerCount();

  // Those of locked countries are left out, here and in all that follows from these two.
  static Managers UnlockedManagers();
  static Managers UnlockedNonEventManagers();
  static int UnlockedNonEventManagerCountByRarity(RarityLevels rarity);
  static int TotalManagerLevelUps();
  // The first one.
  static Engine::Ptr<ManagerState> ManagersAvailableToUpgrade();

  // Also those for whose next level no boosts are configured.
  static int CountManagersWithRequiredCards();
  // 0 outside events.
  static int CountEventManagersWithRequiredCards();
  // As many of either as the player can raise where he is.
  static int CountManagersToRaise();
};

}  // namespace Tovra
