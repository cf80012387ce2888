#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Managers/Rewards/ERewardSourceType.h"
#include "game/Managers/Rewards/RewardModel.h"
#include "game/Setting/Forward.h"
#include "game/Setting/Rewards/CrateSkinType.h"
#include "game/State/Rewards/Keeper.h"

namespace Tovra {

struct LootDropController;

enum class ERewardDisplayType {
  // The caller shows the rewards itself.
  NONE,
  DOOBER,
  POPUP
};

// What one occasion hands out, for RewardManager::GiveRewards. It books nothing itself.
//
//   RewardsSource(ERewardSourceType::CRATE, "StoreCrate").OpenCrate(CrateSkinType::Crate2)
//   RewardsSource(ERewardSourceType::TRADE, "strain-card-trade-offer").Add({key, ERewardType::StrainCard, 5})
struct RewardsSource {
  // A crate as it was rolled, with those of the rewards that it reveals. The cards of one place that a
  // package adds are shown beside it.
  struct Crate {
    Engine::Ptr<LootDropController> Roll;
    RewardModels Rewards;
  };

  explicit RewardsSource(ERewardSourceType type = ERewardSourceType::UNKNOWN, std::string_view id = {},
                         ERewardDisplayType display = ERewardDisplayType::POPUP,
                         std::string_view targetLocationId = {})
      : SourceType(type), SourceId(id), DisplayType(display), TargetLocationId(targetLocationId) {}

  RewardsSource& Add(RewardModel reward);
  // Of a currency. Nothing is added for 0.
  RewardsSource& Add(ERewardType currency, double amount);
  RewardsSource& Add(const RewardModels& rewards);
  // The bonus on top, which comes before everything else.
  RewardsSource& AddExtra(const RewardModels& rewards);
  void Remove(const Engine::Ptr<RewardModel>& reward);
  // These three roll a crate here and now, and for good. A kind or an id without a box adds nothing.
  RewardsSource& OpenCrate(CrateSkinType type);
  RewardsSource& OpenLootBox(std::string_view lootBoxId);
  RewardsSource& OpenLootBox(const Engine::Ptr<LootBoxSetting>& box, bool isCounted);

  // As a crate does whose tables have nothing for this player yet.
  bool HoldsNothing() const;
  bool IsPaid() const { return SourceType <= ERewardSourceType::VIP; }
  bool IsExtraReward(const Engine::Ptr<RewardModel>& reward) const;
  bool IsCrateReward(const Engine::Ptr<RewardModel>& reward) const;
  // As the reveal shows them: the extra ones, the loose ones and those out of crates, each by type.
  RewardModels OrderRewardsForUI() const;
  // Where the player stands, unless there is a target.
  std::string_view Location() const;
  // Of that one of its rewards.
  Keeper KeeperOf(const RewardModel& reward) const;

  ERewardSourceType SourceType;
  // For analytics.
  std::string SourceId;
  ERewardDisplayType DisplayType;
  // An event, or any location of the main game.
  std::string TargetLocationId;
  // All of them, in the order in which they are booked.
  RewardModels Rewards;
  RewardModels ExtraRewards;
  std::vector<Crate> Crates;

 private:
  // Whoever has learned everything gets tokins.
  void ExchangeSpareResearch(RewardModel& reward) const;
};

}  // namespace Tovra
