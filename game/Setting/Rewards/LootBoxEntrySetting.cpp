/*
 * Builds lines of a loot box and tells what they can yield. A line made from an event reward names
 * a currency or card table, and for a known strain or a boost it also carries a preset table with
 * a single entry. The queries on rarity and drop type go through LootTable(), so their answers
 * depend on TargetLocationId, which has to be set before they are asked.
 */
#include "game/Setting/Rewards/LootBoxEntrySetting.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Setting/StrainSetting.h"

namespace Tovra {
namespace {

// Maps a reward type to the table that pays it out, such as "Buds" to "buds". An empty result
// means that the reward is no currency, which sends CreateFromEventReward on to its card and boost
// cases.
std::string_view CurrencyTable(std::string_view rewardType) {
  if (rewardType == RewardDropTypes::Gems) return LootTableIds::Gems;
  if (rewardType == RewardDropTypes::SkillPoints) return LootTableIds::SkillPoints;
  if (rewardType == RewardDropTypes::Tokins) return LootTableIds::Tokins;
  if (rewardType == RewardDropTypes::Gear) return LootTableIds::Gears;
  return {};
}

// Both quantity bounds are 1, so each draw yields one item and the line's own quantity alone
// decides how many are handed out.
Engine::Ptr<LootTableEntrySetting> OnlyEntry(std::string_view key, std::string_view item,
                                             LootDropTypes type) {
  const auto entry = Engine::MakePtr<LootTableEntrySetting>();
  entry->EntryId = item;
  entry->TableId = key;
  entry->ItemValue = item;
  entry->DropType = type;
  entry->QuantityMin = entry->QuantityMax = entry->Weight = 1;
  return entry;
}

}  // namespace

void LootBoxEntrySetting::Fields(Engine::FieldList& f) {
  f("i", BoxId);
  f("t", TableId);
  f("qm", QuantityMin);
  f("qx", QuantityMax);
  f("sl", UniqueLimit);
  f("cr", CrateRarity);
  f("dc", DropChance);
  f("sf", StandsInFor);
  f("s", crateSkinType);
}

// UniqueLimit and DropChance stay at 0 here; callers that need them set them on the returned line.
Engine::Ptr<LootBoxEntrySetting> LootBoxEntrySetting::Create(std::string_view boxId, std::string_view tableId,
                                                             int quantity, CrateSkinType skin) {
  const auto line = Engine::MakePtr<LootBoxEntrySetting>();
  line->BoxId = boxId;
  line->TableId = tableId;
  line->QuantityMin = line->QuantityMax = quantity;
  line->crateSkinType = skin;
  return line;
}

// The boost's key doubles as the table id and the item value, and by that item value the entry's
// BoostSetting() finds the boost again.
Engine::Ptr<LootBoxEntrySetting> LootBoxEntrySetting::CreateForBoost(std::string_view boxId,
                                                                     const ConsumableBoostSetting& boost,
                                                                     int quantity, CrateSkinType skin) {
  const auto entry = OnlyEntry(boost.Key, boost.Key, LootDropTypes::ConsumableBoost);
  entry->Title = boost.Description();

  const auto line = Create(boxId, boost.Key, quantity, skin);
  line->SetLootTable({entry});
  return line;
}

// Currencies are tried first, then cards, then boosts. A "Gems" reward of 50 becomes a line on the
// "gems" table with both bounds at 50. The line stays null until one of the cases fills it.
Engine::Ptr<LootBoxEntrySetting> LootBoxEntrySetting::CreateFromEventReward(const EventRewardDrop& reward,
                                                                            std::string_view boxId,
                                                                            CrateSkinType skin) {
  Engine::Ptr<LootBoxEntrySetting> line;
  if (const std::string_view table = CurrencyTable(reward.RewardType()); !table.empty()) {
    line = Create(boxId, table, reward.RewardValueInt(), skin);
  } else if (reward.IsStrainReward() || reward.RewardType() == RewardDropTypes::Cards ||
             reward.RewardType() == RewardDropTypes::ManagerCards) {
    // A reward strain's value is only the number of cards. Whoever wins it gets it, though no table has it
    // yet.
    line = Create(boxId, reward.StrainId().empty() ? reward.CardLootTable() : reward.StrainId(),
                  reward.CardCount(), skin);
    // One different entry at most: a count of 10 gives ten copies of the same card, not a mix.
    line->UniqueLimit = 1;
    line->DropChance = 100;
    // For an unknown strain the line gets no preset and has only its table to draw from.
    if (const auto& strain = GameSettingsManager::FindStrain(reward.StrainId()))
      line->SetLootTable({OnlyEntry(strain->Key, strain->StrainCardItemKey(), LootDropTypes::StrainCard)});
  } else if (reward.RewardType() == RewardDropTypes::Boost) {
    // A boost reward's value is the key to search by, while the number of boosts comes from
    // BoostCount().
    const auto boost = GameSettingsManager::FindConsumableBoost(reward.RewardValue());
    if (boost) line = CreateForBoost(boxId, *boost, reward.BoostCount(), skin);
  }
  // These rewards are for the main game, wherever the player opens them.
  if (line) line->TargetLocationId = FirstLocationId;
  return line;
}

// Passes over entries that are neither a card nor a known boost. The first one left decides, even
// if later entries are rarer.
RarityLevels LootBoxEntrySetting::Rarity() const {
  for (const auto& entry : LootTable()) {
    if (entry->IsStrainCard() || entry->IsManagerCard() || (entry->IsBoostCard() && entry->BoostSetting()))
      return entry->CardRarityForLocation(TargetLocationId);
  }
  return RarityLevels::Common;
}

// One matching entry is enough, so a mixed table can answer yes to several types, and an empty one
// answers no to all.
bool LootBoxEntrySetting::CanDrop(LootDropTypes type) const {
  return std::ranges::any_of(LootTable(), [type](const auto& entry) { return entry->DropType == type; });
}

}  // namespace Tovra
