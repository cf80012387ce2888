/*
 * Builds rewards for show from the current document, with fixed amounts instead of rolled ones.
 * Both functions take their cards from the settings and throw where these have too few or none of
 * a rarity.
 */
#include "bench/samples/SampleRewards.h"

#include <algorithm>
#include <stdexcept>

#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"

namespace Bench {

using namespace Tovra;

namespace {

// The first in the order of the document, so the same document gives the same card.
template <class Settings>
const std::string& KeyOf(const Settings& settings, RarityLevels rarity) {
  const auto found = std::ranges::find_if(settings, [&](const auto& each) { return each->Rarity == rarity; });
  if (found == settings.end()) throw std::runtime_error("nothing has that rarity");
  return (*found)->Key;
}

}  // namespace

RewardsSource SampleCrate(std::string_view lootBoxId, bool isLegendary) {
  using enum ERewardType;
  using enum RarityLevels;
  const GameSettings& settings = GameSettingsManager::Settings();
  RewardsSource source(ERewardSourceType::FREE_CRATE, "sample");
  source.OpenLootBox(GameSettingsManager::FindLootBox(lootBoxId), false);
  // The box is opened for the crate that this leaves in the source. What was rolled is thrown away
  // in favour of the fixed rewards below.
  source.Rewards.clear();
  source.Add(Gems, 25);
  if (isLegendary) {
    source.Add({KeyOf(settings.Strains, Legendary), StrainCard, 1});
    source.Add({KeyOf(settings.Managers, Epic), ManagerCard, 4});
  } else {
    source.Add({settings.ConsumableBoosts.front()->Key, Boost, 1});
    source.Add({KeyOf(settings.Strains, Rare), StrainCard, 4});
  }
  // The crate has a list of its own, which would otherwise still show the roll.
  source.Crates.at(0).Rewards = source.Rewards;
  return source;
}

RewardsSource SampleRewards(int count) {
  using enum ERewardType;
  const GameSettings& settings = GameSettingsManager::Settings();
  RewardsSource source(ERewardSourceType::DAILY_REWARD, "sample");
  for (int index = 0; index < count; index++) {
    const auto position = static_cast<std::size_t>(index);
    // The index picks the card as well: a count of 6 takes strains 0 and 4 in amounts of 1 and 5,
    // and managers 1 and 5 in amounts of 2 and 6.
    if (index % 4 == 0) source.Add({settings.Strains.at(position)->Key, StrainCard, index + 1.0});
    if (index % 4 == 1) source.Add({settings.Managers.at(position)->Key, ManagerCard, index + 1.0});
    if (index % 4 == 2) source.Add(Gems, index);
    if (index % 4 == 3) source.Add(Tokins, index);
  }
  return source;
}

}  // namespace Bench
