#include "game/Setting/Rewards/LootBoxEntrySetting.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"

namespace Tovra {

void LootBoxEntrySetting::Fields(Engine::FieldList& f) {
  f("i", BoxId);
  f("t", TableId);
  f("qm", QuantityMin);
  f("qx", QuantityMax);
  f("sl", UniqueLimit);
  f("cr", CrateRarity);
  f("dc", DropChance);
  f("s", crateSkinType);
}

Engine::Ptr<LootBoxEntrySetting> LootBoxEntrySetting::Create(std::string_view boxId, std::string_view tableId,
                                                             int quantity, CrateSkinType skin) {
  const auto line = Engine::MakePtr<LootBoxEntrySetting>();
  line->BoxId = boxId;
  line->TableId = tableId;
  line->QuantityMin = line->QuantityMax = quantity;
  line->crateSkinType = skin;
  return line;
}

Engine::Ptr<LootBoxEntrySetting> LootBoxEntrySetting::CreateForBoost(std::string_view boxId,
                                                                     const ConsumableBoostSetting& boost,
                                                                     int quantity, CrateSkinType skin) {
  const auto entry = Engine::MakePtr<LootTableEntrySetting>();
  entry->EntryId = entry->TableId = entry->ItemValue = boost.Key;
  entry->Title = boost.BoostName();
  entry->DropType = LootDropTypes::ConsumableBoost;
  entry->QuantityMin = entry->QuantityMax = entry->Weight = 1;

  const auto line = Create(boxId, boost.Key, quantity, skin);
  line->SetLootTable({entry});
  return line;
}

LootTableEntries LootBoxEntrySetting::LootTable(LootTableEntries eligible) const {
  if (IsAvatarEntry() || eligible.empty()) return _lootTable;
  return eligible;
}

}  // namespace Tovra
