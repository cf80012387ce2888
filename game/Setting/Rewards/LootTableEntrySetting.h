#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Rewards/LootDropTypes.h"

namespace Tovra {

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
  double RandomQuantity() const;

  std::string EntryId;
  std::string TableId;
  std::string Title;
  LootDropTypes DropType = LootDropTypes::Gems;
  // The key of an item, a boost or an avatar, or the name of a crate.
  std::string ItemValue;
  float QuantityMin = 0;
  float QuantityMax = 0;
  float Weight = 0;
};

}  // namespace Tovra
