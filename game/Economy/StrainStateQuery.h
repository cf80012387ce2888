#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// Questions about the player's strains, in the configuration's order. In an event they are about the event's
// records.
class StrainStateQuery final : public BaseGameManager<StrainStateQuery> {
 public:
  using Strains = std::vector<Engine::Ptr<StrainState>>;

  static RecordSpan<StrainSetting> AllMainGameStrainSettings();
  // In a card event, the event's own.
  static RecordSpan<StrainSetting> LocationEligibleStrainSettings();
  static RecordSpan<StrainSetting> StrainSettingsByRarity(RarityLevels rarity);
  static int AllNonEventStrainSettingsCount();
  static Strains StrainStatesByLocation(std::string_view locationId);

  // In a card event the event's own come first.
  static Strains UnlockedStrains();
  static Strains UnlockedStrainsByRarity(RarityLevels rarity);
  static Strains UnlockedStrainsWithSeeds();
  static Strains UnlockedEventStrains();
  static Strains LockedStrains();
  static int TotalStrainsUnlocked();
  static int StrainsUnlockedByRarity(RarityLevels rarity);
  static int TotalStrainLevelUps();
  static int GetHighestLevelByRarity(RarityLevels rarity);

  static int TotalSeedsAvailable();
  // For those who ask in every frame.
  static bool HasSeeds();
  static bool HasSeedsAt(std::string_view locationId);
  static int MaxSeedsAvailable();
  // "3/9"
  static std::string SeedsAvailableByRarity(RarityLevels rarity);
  static int UnplantedStrainsCount();

  // These two name the first one.
  static Engine::Ptr<StrainState> StrainAvailableToUpgrade();
  static Engine::Ptr<StrainState> StrainsWithRequiredCards();
  static bool HasStrainAvailableToUpgrade() { return static_cast<bool>(StrainAvailableToUpgrade()); }
  static bool HasStrainRequiredCards() { return static_cast<bool>(StrainsWithRequiredCards()); }
  static int StrainsReadyToUpgradeByRarity(RarityLevels rarity);
  static int CountStrainsWithRequiredCards();
  // 0 outside events.
  static int CountEventStrainsWithRequiredCards();
  // As many of either as the player can raise where he is.
  static int CountStrainsToRaise();
  // Those that have the cards for a level that brings seeds.
  static int GetEligibleSeedsUpgradeCount();
  // Beyond those that the player has.
  static int CountTokinsNeededToUpgradeAll();
  static double GetStrainUpgradeTokenCostByRarity(RarityLevels rarity);

  static double HighestStrainPPS();
  static double LowestStrainPPS();
  static double HighestStrainToLowestPPSRatio();
  // On that table of the current location, whose record it creates.
  static double StrainProfitPerSecondAtPlot(std::string_view strainKey, const PlotSetting& plot);
  // Of the current location: an empty table of a built row while a seed is left, and a planted table.
  static Engine::Ptr<PlotSetting> FirstPlotPlayerCanAfford();
  static Engine::Ptr<PlotState> FirstPlotPlayerCanAffordUpgrade();
};

}  // namespace Tovra
