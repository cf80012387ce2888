#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/Managers/Rewards/RewardModel.h"
#include "game/Setting/Forward.h"

namespace Tovra {

struct LootDropController;
struct LootDropData;
struct LinkActionWebShopPendingItemModel;
struct WebShopItemSetting;

// Makes rewards of what loot tables and configured rows say. A row that cannot be read is logged and left
// out.
namespace RewardUtils {

// Missing for an item that does not exist. An avatar is the player's already.
Engine::Ptr<RewardModel> CreateRewardModelFromLootboxDrop(const LootDropData& drop,
                                                          std::string_view locationId);
RewardModels CreateRewardModelsFromLootDrop(const LootDropController& roll, std::string_view locationId);
// Cards of one strain or manager from "3:Strains_E". Without a quantity the text's own counts. A table
// that has nothing for the player is replaced by the next commoner one.
RewardModels CreateCardRewards(std::string_view cards, std::optional<int> quantity,
                               std::string_view locationId);
// Types, named as in ERewardType in any case, and ids side by side.
RewardModels CreateRewardsFromRows(const std::vector<std::string>& types, const std::vector<std::string>& ids,
                                   std::optional<int> quantity, std::string_view locationId);
RewardModels CreateRewardsFromWebShopSetting(const WebShopItemSetting& item, int quantity,
                                             std::string_view locationId = {});
RewardModels CreateRewardsFromWebShopPendingItem(const LinkActionWebShopPendingItemModel& item,
                                                 std::string_view locationId = {});

const Engine::Sprite* GetSpriteForReward(const RewardModel& reward, std::string_view locationId = {});
// That of its first reward. Draws nothing from any table.
const Engine::Sprite* GetSpriteForWebShopItemSetting(const WebShopItemSetting& item);

}  // namespace RewardUtils
}  // namespace Tovra
