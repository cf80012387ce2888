#pragma once

#include "game/Setting/Forward.h"
#include "game/Setting/Index/RememberedRecord.h"
#include "game/State/Cards/CardState.h"

namespace Tovra {

// The player's card of one strain.
struct StrainState : CardState {
  using CardState::CardState;

  const Engine::Ptr<StrainSetting>& strainSetting() const;
  std::string StrainCardItemKey() const { return "sc" + Key; }
  std::string LootEntryKey() const;
  int StrainCardCount() const { return CardCount(); }
  // Still locked, and of the kind that no crate or deal may unlock.
  bool AwaitsUnlocking() const;

  const Engine::Ptr<StrainLevelSettings>& CurrentLevelSettingsForLocation(std::string_view locationId) const;
  const Engine::Ptr<StrainLevelSettings>& NextLevelSettingsForLocation(std::string_view locationId) const;
  const Engine::Ptr<StrainLevelSettings>& CurrentLevelSettings() const {
    return CurrentLevelSettingsForLocation({});
  }
  const Engine::Ptr<StrainLevelSettings>& NextLevelSettings() const {
    return NextLevelSettingsForLocation({});
  }
  const Engine::Ptr<StrainPropertySetting>& CurrentPropertyLevelSettings() const;
  const Engine::Ptr<StrainPropertySetting>& NextPropertyLevelSettings() const;
  bool isMaxLevel() const { return !NextLevelSettings(); }
  bool isMaxPropertyLevel() const { return !NextPropertyLevelSettings(); }
  double ProfitMultiplier() const;
  double BaseProductionPPS() const;

  // A seed is the right to grow on one table.
  virtual int CurrentSeedsAvailable() const;
  virtual int SeedsAvailableAtNextLevel() const;
  virtual int MaxSeedsAvailable() const;
  // Over the card event in which the player stands, else over the main game.
  virtual int CurrentPlacementCount() const;
  int PlacementCountInMainGame() const;
  bool IsUnderPlacementLimit() const { return CurrentPlacementCount() < MaxSeedsAvailable(); }
  int CurrentPlacementCountByCountry(std::string_view countryId) const;
  int CurrentPlacementCountByLocation(std::string_view locationId) const;
  // Over the main game.
  double CurrentProductionByCountry(std::string_view countryId) const;
  double CurrentProductionByLocation(std::string_view locationId) const;

  std::optional<RarityLevels> Rarity() const override;
  std::string ItemKey() const override { return StrainCardItemKey(); }
  std::optional<LevelCost> NextLevelCost(std::string_view locationId = {}) const override;

  bool LevelUp();

 private:
  void RecordAward(int cardCount, std::string_view source, bool didUnlock, EventState* event) const override;

  RememberedRecord<StrainPropertySetting> _properties;
};

}  // namespace Tovra
