/*
 * Gives a daily reward its text and its icon. Both ask for a crate first and then for the kind of
 * reward, and the text goes on to a consumable boost and at last to a general word. Names are
 * taken as for the first location, wherever the player is.
 */
#include "game/Economy/CountryQueries.h"
#include "game/Economy/HomeCountry.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationIds.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CrateSkinsPrefab.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"

namespace Tovra {

std::string DailyRewardSetting::RewardText() const {
  if (const auto crate = Crate()) return CrateSettingsQuery::GetName(*crate, FirstLocationId);
  const RewardKind* kind = RewardKind::Find(RewardType);
  if (kind && kind->IsCurrency())
    return std::to_string(Quantity) + ' ' + kind->Name({}, Quantity, FirstLocationId);
  // Reached by a kind that is unknown or no currency; RewardValue is then taken as the key of a
  // boost.
  const auto& boost = GameSettingsManager::FindConsumableBoost(RewardValue);
  if (!boost) return Language::Lookup("reward", "Reward");
  // It waits at home, where an event's income counts for nothing.
  const auto home = CountryQueries::FindCountryState(HomeCountryId());
  // Without a state for the home country, the income is passed as 0.
  return boost->ShortDescription(home && boost->IsInstantIncome() ? home->BaseProfitPerSecond() : 0);
}

const Engine::Sprite* DailyRewardSetting::IconSprite() const {
  // A name that is set decides alone: crate and kind are not tried after it.
  if (!IconName.empty()) return AssetManager::FindSprite(IconName);
  if (const auto crate = Crate()) return CrateSkinsPrefab::IconOf(*crate);
  const RewardKind* kind = RewardKind::Find(RewardType);
  return kind ? kind->LargeIcon(RewardValue, RewardValueInt(), FirstLocationId) : nullptr;
}

}  // namespace Tovra
