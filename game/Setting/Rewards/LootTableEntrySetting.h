#pragma once

#include <string>
#include <string_view>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Index/RememberedRecord.h"
#include "game/Setting/RarityLevels.h"
#include "game/Setting/Rewards/LootDropTypes.h"

namespace Tovra {

struct ConsumableBoostSetting;
struct ManagerSetting;
struct StrainSetting;

// One weighted entry of a loot table, which is all entries with one TableId.
struct LootTableEntrySetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  bool IsGemsCard() const { return DropType == LootDropTypes::Gems; }
  bool IsCashCard() const { return DropType == LootDropTypes::Cash; }
  bool IsStrainCard() const { return DropType == LootDropTypes::StrainCard; }
  bool IsGearsCard() const { return DropType == LootDropTypes::Gears; }
  bool IsBoostCard() const { return DropType == LootDropTypes::ConsumableBoost; }
  bool IsCrateCard() const { return DropType == LootDropTypes::Crate; }
  bool IsManagerCard() const { return DropType == LootDropTypes::ManagerCard; }
  bool IsSkillPointCard() const { return DropType == LootDropTypes::SkillPoints; }
  bool IsAvatar() const { return DropType == LootDropTypes::Avatar; }
  bool IsTokinsCard() const;
  bool IsResourceCard() const;

  int QuantityMinInt() const;
  int QuantityMaxInt() const;
  // The sum of so many quantities between the two.
  double RandomQuantities(int times) const;

  // Missing for an entry that drops no such card. An empty location is the current one.
  const Engine::Ptr<StrainSetting>& StrainSettingForLocation(std::string_view locationId) const;
  const Engine::Ptr<ManagerSetting>& ManagerSettingForLocation(std::string_view locationId) const;
  Engine::Ptr<StrainSetting> strainSetting() const { return StrainSettingForLocation({}); }
  Engine::Ptr<ManagerSetting> managerSetting() const { return ManagerSettingForLocation({}); }
  Engine::Ptr<ConsumableBoostSetting> BoostSetting() const;
  // Common for all but cards and boosts.
  RarityLevels CardRarityForLocation(std::string_view locationId) const;
  RarityLevels CardRarity() const { return CardRarityForLocation({}); }

  std::string EntryId;
  std::string TableId;
  std::string Title;
  LootDropTypes DropType = LootDropTypes::Gems;
  // The key of an item, a boost or an avatar, or the name of a crate.
  std::string ItemValue;
  float QuantityMin = 0;
  float QuantityMax = 0;
  float Weight = 0;
  // Not configured: where the home of its strain stood last among the player's locations.
  mutable std::uint32_t HomePosition = 0;

 private:
  RememberedRecord<StrainSetting> _strain;
  RememberedRecord<ManagerSetting> _manager;
};

}  // namespace Tovra
