/*
 * Folds a long list of event rewards into a few display rows. A sorted map gathers the rewards
 * that share type, rarity and name and adds up their counts; walking it afterwards yields the rows
 * already in their final order.
 */
#include "game/UI/Popup/Events/Track/PremiumOfferSummary.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <utility>

#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/RarityLevels.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Setting/StrainSetting.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

using namespace RewardDropTypes;

// The position here is the first sort key; a type that is not listed gets place 9 and lands after
// the avatars.
constexpr std::string_view Order[] = {StrainReward1, StrainReward2, Gems,         Buds,  SkillPoints,
                                      Boost,         Cards,         ManagerCards, Avatar};

struct Sum {
  Engine::Ptr<EventRewardDrop> Reward;
  int Count = 0;
};

// Several goals bring the same strain, whose own label counts it.
std::string NameOf(const EventRewardDrop& reward, int count) {
  const auto& strain = GameSettingsManager::FindStrain(reward.StrainId());
  return reward.IsStrainReward() && strain ? std::string(strain->Name) : reward.LabelOf(count);
}

}  // namespace

std::vector<DealRewardInfo> PremiumOfferSummary::FromRewards(
    const std::vector<Engine::Ptr<EventRewardDrop>>& rewards) {
  // By the place of the type, the rarity, and the name of several.
  std::map<std::tuple<std::ptrdiff_t, int, std::string>, Sum> sums;
  for (const auto& reward : rewards) {
    const auto place = std::ranges::find(Order, reward->RewardType()) - std::begin(Order);
    // The rarity is negated because the map sorts upwards. The name is asked for with a fixed 2,
    // so that a single and a multiple reward of one kind share a key.
    Sum& sum = sums[{place, -static_cast<int>(reward->CardRarity()), NameOf(*reward, 2)}];
    sum.Reward = reward;
    // Counts of 50 and 70 under one key become 120.
    sum.Count = SafeConvert::SaturatingAdd(sum.Count, reward->CountFromReward(1));
  }
  std::vector<DealRewardInfo> infos;
  for (const auto& [key, sum] : sums)
    infos.push_back({sum.Reward->IconSprite(), NameOf(*sum.Reward, sum.Count), std::to_string(sum.Count)});
  return infos;
}

}  // namespace Tovra
