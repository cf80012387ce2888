/*
 * Extends the common card with what is particular to managers: boosts, durations, cool-downs and
 * the reporting of awards. Level, card count and purchase come from CardState, which reaches back
 * into this type through the overrides for rarity, item key, cost and award. Values for the
 * current level treat a locked card as level 1, while those for the next level start from the real
 * one.
 */
#pragma once

#include "game/Setting/Forward.h"
#include "game/Setting/Index/RememberedRecord.h"
#include "game/State/Cards/BoosterPair.h"
#include "game/State/Cards/CardState.h"

namespace Tovra {

// The player's card of one manager. While it is locked it has the boosts of level 1.
struct ManagerState : CardState {
  using CardState::CardState;

  const Engine::Ptr<ManagerSetting>& managerSetting() const;
  std::string ManagerCardInventoryKey() const { return "mc_" + Key; }
  std::string LootEntryKey() const;
  int ManagerCardCount() const { return CardCount(); }
  // Always true for an event's manager.
  bool IsCountryUnlocked() const;

  // An empty location, as the two shorthands below pass, asks for no particular place.
  const Engine::Ptr<ManagerLevelSettings>& CurrentLevelSettingsForLocation(std::string_view locationId) const;
  const Engine::Ptr<ManagerLevelSettings>& NextLevelSettingsForLocation(std::string_view locationId) const;
  const Engine::Ptr<ManagerLevelSettings>& CurrentLevelSettings() const {
    return CurrentLevelSettingsForLocation({});
  }
  const Engine::Ptr<ManagerLevelSettings>& NextLevelSettings() const {
    return NextLevelSettingsForLocation({});
  }
  const Engine::Ptr<ManagerUpgradeSettings>& CurrentUpgradeLevelSettings() const;
  const Engine::Ptr<ManagerUpgradeSettings>& NextUpgradeLevelSettings() const;
  // The two limits come from different rows, price and upgrade, and may differ. LevelUp itself
  // tests the second.
  bool IsMaxLevel() const { return !NextLevelSettings(); }
  bool IsMaxUpgradeLevel() const { return !NextUpgradeLevelSettings(); }

  Engine::Ptr<Booster> Boost() const;
  Engine::Ptr<Booster> Boost2() const;
  Engine::Ptr<Booster> NextBoost() const;
  Engine::Ptr<Booster> NextBoost2() const;
  BoosterPair AllBoosts() const;
  bool HasBoostType(BoosterTypes boosterType) const;
  // In seconds; the cool-downs with the skills that apply at that location, or where the player stands.
  int Duration() const;
  int NextDuration() const;
  int Cooldown(std::string_view locationId = {}) const;
  int NextCooldown(std::string_view locationId = {}) const;

  std::optional<RarityLevels> Rarity() const override;
  std::string ItemKey() const override { return ManagerCardInventoryKey(); }
  // The default argument is chosen by the static type of the caller's pointer, so keep it equal to
  // the one in CardState.
  std::optional<LevelCost> NextLevelCost(std::string_view locationId = {}) const override;
  bool CanAffordLevelUp() const override;

  bool LevelUp();

  void Fields(Engine::FieldList& f);

  int ActivatedCount = 0;

 private:
  // Private here, as it is meant to be reached through CardState and not called on a manager
  // directly.
  void RecordAward(int cardCount, std::string_view source, bool didUnlock, EventState* event) const override;

  RememberedRecord<ManagerUpgradeSettings> _upgrade;
  // Empty until the first report, so that level 0 is reported too.
  mutable std::optional<int> _levelReportedAsFree;
};

}  // namespace Tovra
