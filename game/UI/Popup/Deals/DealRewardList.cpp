/*
 * Turns the rewards of a deal into rows of icon, description and quantity. InfosOf makes the
 * entries, which are put into Rewards, and a refresh of the list then fills a row from each.
 */
#include "game/UI/Popup/Deals/DealRewardList.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<DealRewardList, DealRewardRow> RegisteredDealRewardList;

// A boost is known by what it does.
std::string Describe(const RewardModel& reward, int count, const Keeper& keeper) {
  // The lookup counts for boosts alone. A boost that isn't found gets the general name of its
  // kind.
  const auto& boost = GameSettingsManager::FindConsumableBoost(reward.Id);
  if (reward.RewardType != ERewardType::Boost || !boost)
    return RewardKind::Of(reward.RewardType).Name(reward.Id, count, keeper.LocationId());
  return keeper.IsHere() ? boost->Description() : boost->DescriptionAnywhere();
}

}  // namespace

void DealRewardRow::Show(const DealRewardInfo& reward) {
  _icon->SetSprite(reward.Icon);
  _descriptionLabel->SetText(reward.Description);
  _quantityLabel->SetText(reward.Quantity);
}

void DealRewardRow::Fields(Engine::FieldList& f) {
  f("Icon", _icon);
  f("DescriptionLabel", _descriptionLabel);
  f("QuantityLabel", _quantityLabel);
}

std::vector<DealRewardInfo> DealRewardList::InfosOf(const RewardsSource& source) {
  std::vector<DealRewardInfo> infos;
  for (const auto& reward : source.Rewards) {
    int count = 0;
    // An amount that can't be converted to an int drops the whole reward, so there may be fewer
    // rows than rewards.
    if (!SafeConvert::ConvertToInt(reward->Amount, count)) continue;
    // Asked for each reward, since the location affects both its icon and its description.
    const Keeper keeper = source.KeeperOf(*reward);
    infos.push_back({RewardKind::Of(reward->RewardType).Icon(reward->Id, keeper.LocationId()),
                     Describe(*reward, count, keeper), std::to_string(count)});
  }
  return infos;
}

}  // namespace Tovra
