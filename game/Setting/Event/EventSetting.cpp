#include "game/Setting/Event/EventSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/RewardDropTypes.h"

namespace Tovra {

void EventSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("n", Name);
  f("sts", _startTimestampFromConfig);
  f("ets", EndTimestampDeprecated);
  f("l", BalanceKeyDefault);
  f("bka", BalanceKeyAlt);
  f("lrg", LeaderboardRewardGroup);
  f("ls", _locationSkinId);
  f("svk", StrainVisualKey);
  f("asvk", AltStrainVisualKey);
  f("mvk", ManagerVisualKey);
  f("i", _iconName);
  f("cs", CashSkinName);
  f("dd", DurationDays);
  f("sr1", RewardStrain1Id);
  f("sr2", RewardStrain2Id);
  f("ar", AvatarReward);
  f("erl", EventRequiredLocationUnlocked);
  f("ert", _eventRequiredTableUnlocked);
  f("err", EventRequiredRenoUnlocked);
}

void EventSetting::SetBalanceSettings(Engine::Ptr<EventBalanceSetting> balance) {
  if (balance == _balance) return;
  _balance = std::move(balance);
  ClearCache();
}

std::string_view EventSetting::EventType() const {
  return _balance ? _balance->EventType : std::string_view();
}

const std::string& EventSetting::LocationSkinId() const {
  return _locationSkinId.empty() && _balance ? _balance->DefaultLocationSkin : _locationSkinId;
}

const std::string& EventSetting::IconName() const {
  return _iconName.empty() && _balance ? _balance->DefaultIcon : _iconName;
}

EventRewardSettings EventSetting::Rewards(std::string_view rewardTier) const {
  EventRewardSettings rows = RewardsOfTier(rewardTier);
  for (const auto& row : rows) {
    for (const auto& drop : row->Rewards()) BindStrain(*drop);
  }
  return rows;
}

EventRewardSettings EventSetting::PremiumRewards(std::string_view rewardTier) const {
  EventRewardSettings rows = RewardsOfTier(rewardTier);
  for (const auto& row : rows) {
    if (const auto drops = row->Rewards(); drops.size() > 1) BindStrain(*drops[1]);
  }
  return rows;
}

EventRewardSettings EventSetting::StrainRewards() const {
  EventRewardSettings rows;
  if (!_balance) return rows;
  for (const auto& row : _balance->EventRewardSettings) {
    if (!row->AwardsStrain() && !row->AwardsStrain2()) continue;
    for (const auto& drop : row->Rewards()) BindStrain(*drop);
    rows.push_back(row);
  }
  return rows;
}

Engine::Ptr<CountrySetting> EventSetting::countrySetting() const {
  if (_country || !_balance) return _country;
  _country = Engine::MakePtr<CountrySetting>();
  _country->Id = Key;
  _country->Name = Name;
  _country->Locations = {Key};
  _country->PlotMilestones = _balance->PlotMilestones;
  _country->DispensaryMilestones = _balance->DispensaryMilestones;
  _country->ProcessingMilestones = _balance->ProcessingMilestones;
  return _country;
}

Engine::Ptr<LocationGameSettings> EventSetting::LocationSetting() const {
  if (_location || !_balance) return _location;
  for (const auto& plot : _balance->AllPlots) {
    plot->LocationId = Key;
    plot->Key = "l" + Key + "p" + std::to_string(plot->Index);
  }
  for (const auto& group : _balance->AllPlotGroups) {
    group->LocationId = Key;
    group->PlotGroupId = Key + "_P" + std::to_string(group->Index);
  }
  _location = Engine::MakePtr<LocationGameSettings>();
  _location->LocationId = _location->CountryId = Key;
  _location->Name = Name;
  _location->ManagerCostMultiplier = 1;
  _location->ProcessingTapMultiplier = _balance->ProcessingTapMultiplier;
  _location->GrowRoomTapMulitplier = _balance->GrowRoomTapMultiplier;
  _location->LandmarkIconName = IconName();
  _location->AllPlots = _balance->AllPlots;
  _location->AllPlotGroups = _balance->AllPlotGroups;
  return _location;
}

void EventSetting::ClearCache() {
  _country = nullptr;
  _location = nullptr;
}

EventRewardSettings EventSetting::RewardsOfTier(std::string_view rewardTier) const {
  EventRewardSettings rows;
  if (!_balance) return rows;
  for (const auto& row : _balance->EventRewardSettings) {
    if (row->RewardTier == rewardTier) rows.push_back(row);
  }
  return rows;
}

void EventSetting::BindStrain(EventRewardDrop& drop) const {
  if (drop.RewardType() == RewardDropTypes::StrainReward1) drop.mRewardStrain = RewardStrain1Id;
  if (drop.RewardType() == RewardDropTypes::StrainReward2) drop.mRewardStrain = RewardStrain2Id;
}

}  // namespace Tovra
