#pragma once

#include <memory>

#include "game/Setting/Index/ConcentrateIndex.h"
#include "game/Setting/Index/LocationIndex.h"
#include "game/Setting/Index/PlotMilestoneIndex.h"
#include "game/Setting/ManagerRoles.h"
#include "game/Setting/RarityLevels.h"

namespace Tovra {

// The location that an event makes from its balance file, with its tables and rooms under their new keys.
struct EventLocationIndex : LocationIndex {
  explicit EventLocationIndex(const Engine::Ptr<LocationGameSettings>& location);

  ByKey<PlotSetting> Plots;
  ByKey<PlotGroupSetting> PlotGroups;
};

// A balance file and its lists, arranged for the look-ups.
struct EventBalanceIndex {
  explicit EventBalanceIndex(const EventBalanceSetting& balance);

  // Indexes each location when it first comes.
  const EventLocationIndex& IndexOf(const Engine::Ptr<LocationGameSettings>& location);

  const EventBalanceSetting& Balance;
  ByKey<ManagerSetting> Managers;
  GroupIndex<ManagerSetting, ManagerRoles> ManagersByRole;
  RecordIndex<ManagerLevelSettings, RarityLevels, int> ManagerLevels;
  ByKeyAndLevel<ManagerUpgradeSettings> ManagerUpgrades;
  ByKey<StrainSetting> Strains;
  RecordIndex<StrainLevelSettings, RarityLevels, int> StrainLevels;
  ByKeyAndLevel<StrainPropertySetting> StrainProperties;
  ByKey<SkillTreeSetting> Skills;
  ByTwoKeys<SkillTreeSetting> SkillsByType;
  ByKeyAndLevel<SkillUpgradeLevelSetting> SkillLevels;
  RecordIndex<LocationPrestigeSetting, int> Prestiges;

  ByKey<EventOfferSetting> Offers;
  ByKey<EventStoreChestSetting> StoreChests;
  ByKey<ConsumableBoostSetting> Boosts;
  RecordIndex<StoreDailyDealSlotSetting, int> DealSlots;
  ByKey<StoreDailyDealSetting> Deals;
  ByKey<AdOfferSetting> AdOffers;
  ByKey<ItemSetting> Items;
  AllByKey<LootBoxEntrySetting> LootBoxes;
  AllByKey<LootTableEntrySetting> LootTables;
  ByKey<LootTableEntrySetting> LootEntries;
  ConcentrateIndex Concentrates;
  PlotMilestoneIndex PlotMilestones;
  LocationMilestones CardPlotMilestones;

  // The event whose id and looks the strains and managers carry at present, since several may share a file.
  const EventSetting* DressedFor = nullptr;
  std::string_view DressedStrainVisualKey;

 private:
  KeyTable<std::unique_ptr<EventLocationIndex>, std::intptr_t> _locations;
};

}  // namespace Tovra
