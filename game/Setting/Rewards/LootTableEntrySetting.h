#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Rewards/LootDropTypes.h"

namespace Tovra {

// One weighted entry of a loot table, which is all entries with one TableId.
struct LootTableEntrySetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  std::string EntryId;
  std::string TableId;
  std::string Title;
  LootDropTypes DropType = LootDropTypes::Gems;
  std::string ItemValue;
  float QuantityMin = 0;
  float QuantityMax = 0;
  float Weight = 0;
};

}  // namespace Tovra
