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
  static int TotalStrainsUnlocked();
  static int StrainsUnlockedByRarity(RarityLevels rarity);
  static int TotalStrainLevelUps();
  static int GetHighestLevelByRarity(RarityLevels rarity);

  static int TotalSeedsAvailable();
  // For those who ask in every frame.
  static bool HasSeeds();
  static bool HasSeedsAt(std::string_view locationId);
  static int MaxSeedsAvailable();
  static int UnplantedStrainsCount();

  // These two name the first one.
  static Engine::Ptr<StrainState> StrainAvailableToUpgrade();
  static int CountStrainsWithRequiredCards();
  // 0 outside events.
  static int CountEventStrainsWithRequiredCards();
  // As many of either as the player can raise where he is.
  static int CountStrainsToRaise();

  // On that table of the current location, whose record it creates.
  static double StrainProfitPerSecondAtPlot(std::string_view strainKey, const PlotSetting& plot);
};

}  // namespace Tovra
