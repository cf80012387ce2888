/*
 * Turns loot drops, card texts and configured rows of types and ids into RewardModels, and picks
 * pictures for rewards and web shop items. A card text is rolled through a loot box made for the
 * occasion, and its drops then take the same path as those of any other roll. Web shop items,
 * pending ones included, end in the row reader. The models are returned to the caller without
 * being booked, and input that cannot be matched is left out.
 */
#include "game/Managers/Rewards/RewardUtils.h"

#include <algorithm>

#include "engine/Records/EnumNames.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Store/WebShopManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Store/WebShopItemSetting.h"
#include "game/State/Rewards/LootDropData.h"
#include "game/State/Rewards/SpareResearch.h"
#include "game/State/Store/LinkActionWebShopPendingRewardModel.h"
#include "game/Util/Strings.h"

namespace Tovra::RewardUtils {
namespace {

using enum ERewardType;

// One step down: "Strains_L" gives "Strains_E", and "Strains_E" gives "Strains_C". Tables without
// a step give an empty text. The views point to literals, so they outlive the call.
std::string_view CommonerTable(std::string_view tableId) {
  constexpr std::string_view Steps[][2] = {{"Strains_L", "Strains_E"},
                                           {"Strains_E", "Strains_C"},
                                           {"Managers_L", "Managers_E"},
                                           {"Managers_E", "Managers_C"}};
  for (const auto& [rare, commoner] : Steps) {
    if (rare == tableId) return commoner;
  }
  return {};
}

// All draws land on one entry.
LootDropController RollCards(std::string_view cards, std::string_view tableId, int quantity,
                             std::string_view locationId) {
  // A box for this roll alone. Its single line draws the quantity from tableId, and the card text
  // serves as the id of both.
  const auto box = Engine::MakePtr<LootBoxSetting>();
  box->Id = cards;
  const auto& line = box->BoxEntries.emplace_back(
      LootBoxEntrySetting::Create(cards, tableId, quantity, CrateSkinType::Crate1));
  line->UniqueLimit = 1;
  line->DropChance = 100;
  return LootDropController::ForLootBox(box, locationId, false);
}

// Cards without a record of the strain or manager are kept as they are.
std::pair<ERewardType, std::string> KindOfCards(const LootTableEntrySetting& entry, const ItemSetting& item) {
  // The id must fit the type: a StrainCard goes by the item's Source, an InventoryStrainCard by
  // the item's own key. Managers follow the same rule.
  if (entry.IsStrainCard())
    return item.ItemType == "StrainCard" ? std::pair(StrainCard, item.Source)
                                         : std::pair(InventoryStrainCard, entry.ItemValue);
  return item.ItemType == "ManagerCard" ? std::pair(ManagerCard, item.Source)
                                        : std::pair(InventoryManagerCard, entry.ItemValue);
}

}  // namespace

Engine::Ptr<RewardModel> CreateRewardModelFromLootboxDrop(const LootDropData& drop,
                                                          std::string_view locationId) {
  const auto& entry = drop.LootEntry();
  // Found by the drop type's name, so that drop types with different names can share a kind. A
  // drop without an entry or a known name gives no reward.
  const RewardKind* kind = entry ? RewardKind::Find(Engine::EnumName(entry->DropType)) : nullptr;
  if (!kind) return {};
  const auto reward = Engine::MakePtr<RewardModel>();
  reward->RewardType = kind->Type;
  reward->Amount = drop.DroppedValueCeil();
  reward->IsFromLeaderboard = drop.IsLeaderboardReward;
  // Such tokins have the same kind as ordinary ones, so this flag is what still tells them apart.
  reward->IsConverted = entry->DropType == LootDropTypes::EventToMainTokins;
  if (kind->IsCurrency()) {
    // Currencies of one type all get the same id, which RewardManager::GetCacheForReward relies on
    // when it compares ids.
    reward->Id = Engine::EnumName(kind->Type);
  } else if (kind->IsCard()) {
    const auto& item = GameSettingsManager::FindItem(entry->ItemValue, locationId);
    // Without the item there is no telling which kind of card it is, so the drop is left out.
    if (!item) return {};
    // Replaces the type set above: a strain drop may turn out to be an InventoryStrainCard here.
    std::tie(reward->RewardType, reward->Id) = KindOfCards(*entry, *item);
  } else if (entry->IsAvatar()) {
    reward->Id = entry->ItemValue;
    reward->HasUnlocked = drop.DidUnlockAvatar;
  } else if (entry->IsCrateCard()) {
    // Store chests are keyed with this prefix, and booking looks the chest up by the full key.
    reward->Id = "chest-" + entry->ItemValue;
  } else {
    // Cash is a boost of instant income that goes by the entry's name.
    reward->Id = entry->IsCashCard() ? entry->EntryId : entry->ItemValue;
  }
  return reward;
}

// Keeps the order of the drops, but may return fewer rewards than there were drops.
RewardModels CreateRewardModelsFromLootDrop(const LootDropController& roll, std::string_view locationId) {
  RewardModels rewards;
  for (const auto& drop : roll.DropsAvailable) {
    if (auto reward = CreateRewardModelFromLootboxDrop(*drop, locationId))
      rewards.push_back(std::move(reward));
  }
  return rewards;
}

RewardModels CreateCardRewards(std::string_view cards, std::optional<int> quantity,
                               std::string_view locationId) {
  // "3:Strains_E" has its colon at 1, which gives a count of 3 and the table "Strains_E". A given
  // quantity takes the place of the 3, and a number that cannot be read counts as 1. Without a
  // colon the position is the text's length.
  const std::size_t colon = std::min(cards.find(':'), cards.size());
  const int count = quantity.value_or(Strings::ToNumber<int>(cards.substr(0, colon)).value_or(1));
  // Capped at the length, as substr throws for a start beyond the end. A text without a colon
  // gives an empty table id.
  const std::string_view tableId = cards.substr(std::min(colon + 1, cards.size()));
  const auto roll = RollCards(cards, tableId, count, locationId);
  // When the table yields nothing, one commoner table is tried with the same count. There is no
  // second step: "Strains_L" falls back to "Strains_E" and no further.
  const std::string_view commoner = roll.HasDropAvailable() ? std::string_view() : CommonerTable(tableId);
  return CreateRewardModelsFromLootDrop(
      commoner.empty() ? roll : RollCards(cards, commoner, count, locationId), locationId);
}

RewardModels CreateRewardsFromRows(const std::vector<std::string>& types, const std::vector<std::string>& ids,
                                   std::optional<int> quantity, std::string_view locationId) {
  RewardModels rewards;
  // The lists are read in pairs, and what the longer one has left over is ignored.
  for (std::size_t row = 0; row < std::min(types.size(), ids.size()); row++) {
    const std::string& id = ids[row];
    const auto type = Engine::ParseEnum<ERewardType>(types[row]);
    // A value without a name is refused too, because RewardKind::Of uses the type as an index. The
    // other rows still count.
    if (!type || Engine::EnumName(*type).empty()) {
      Quelmar::Dev::LogError("Couldnt parse reward type " + types[row]);
      continue;
    }
    const RewardKind& kind = RewardKind::Of(*type);
    if (kind.IsCurrency()) {
      // For a currency the id column holds the amount: "50" with a quantity of 3 makes 150. A text
      // that is no number makes 0.
      const double amount = Strings::ToNumber<double>(id).value_or(0) * quantity.value_or(1);
      rewards.push_back(Engine::MakePtr<RewardModel>(std::string(Engine::EnumName(*type)), *type, amount));
    } else if (kind.IsCard()) {
      std::ranges::copy(CreateCardRewards(id, quantity, locationId), std::back_inserter(rewards));
    } else {
      // The id is taken as it is; booking is where an unknown crate or avatar is refused.
      rewards.push_back(Engine::MakePtr<RewardModel>(id, *type, quantity.value_or(1)));
    }
  }
  return rewards;
}

RewardModels CreateRewardsFromWebShopSetting(const WebShopItemSetting& item, int quantity,
                                             std::string_view locationId) {
  return CreateRewardsFromRows(item.RewardTypes, item.RewardIds, quantity,
                               Sources::OrCurrentLocation(locationId));
}

// Empty when the item's id has no setting.
RewardModels CreateRewardsFromWebShopPendingItem(const LinkActionWebShopPendingItemModel& item,
                                                 std::string_view locationId) {
  const auto& setting = WebShopManager::FindWebShopItemSetting(item.Id);
  return setting ? CreateRewardsFromWebShopSetting(*setting, item.Quantity, locationId) : RewardModels();
}

const Engine::Sprite* GetSpriteForReward(const RewardModel& reward, std::string_view locationId) {
  return RewardKind::Of(reward.RewardType).Icon(reward.Id, Sources::OrCurrentLocation(locationId));
}

// The first row stands for the whole item. Null when either list is empty or the type is unknown.
const Engine::Sprite* GetSpriteForWebShopItemSetting(const WebShopItemSetting& item) {
  if (item.RewardTypes.empty() || item.RewardIds.empty()) return nullptr;
  auto type = Engine::ParseEnum<ERewardType>(item.RewardTypes.front());
  if (!type || Engine::EnumName(*type).empty()) return nullptr;
  double amount = 1;
  // Runs before the icon is chosen, so that the picture follows the type as it stands after the
  // exchange. The amount is needed for the call and not used afterwards.
  SpareResearch::Exchange(*type, amount, {});
  return RewardKind::Of(*type).Icon(item.RewardIds.front(), Sources::OrCurrentLocation({}));
}

}  // namespace Tovra::RewardUtils
