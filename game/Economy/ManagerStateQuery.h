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
  static Managers UnlockedManagersByRarity(RarityLevels rarity);
  static int UnlockedNonEventManagerCountByRarity(RarityLevels rarity);
  static int GetHighestLevelByRarity(RarityLevels rarity);
  static int TotalManagerLevelUps();
  // Of those that have the cards, whatever tokins the player has.
  static double GetManagerUpgradeTokenCostByRarity(RarityLevels rarity);
  // The first one.
  static Engine::Ptr<ManagerState> ManagersAvailableToUpgrade();
  static bool HasManagerAvailableToUpgrade() { return static_cast<bool>(ManagersAvailableToUpgrade()); }
  static bool CanAffordUpgrade() { return HasManagerAvailableToUpgrade(); }

  static Managers LockedNonEventManagers();
  static int TotalManagersUnlocked();
  static int ManagersReadyToUpgradeByRarity(RarityLevels rarity);
  // The first one.
  static Engine::Ptr<ManagerState> ManagersWithRequiredCards();
  static bool HasManagerRequiredCards() { return static_cast<bool>(ManagersWithRequiredCards()); }
  static int GetEligibleCardUpgradeCount();
  // Also those for whose next level no boosts are configured.
  static int CountManagersWithRequiredCards();
  // 0 outside events.
  static int CountEventManagersWithRequiredCards();
  // As many of either as the player can raise where he is.
  static int CountManagersToRaise();
};

}  // namespace Tovra
