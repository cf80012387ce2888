/*
 * Reads one step of a reward track and sums up what its drops give. The free and the premium drops
 * lie in two lists, which Rewards joins. Value and the AwardsStrain pair look just at FirstDrop,
 * while the totals and the sprites go through whole lists.
 */
#include "game/Setting/Event/EventRewardSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Setting/Language.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// The search runs in the order of Rewards, so a free drop of this type wins over a premium one.
const Engine::Sprite* IconOfFirst(const EventRewardSetting& step, std::string_view rewardType) {
  for (const auto& drop : step.Rewards()) {
    if (drop->RewardType() == rewardType) return drop->IconSprite();
  }
  return nullptr;
}

}  // namespace

void EventRewardSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("o", Order);
  f("tph", TrophyName);
  f("gt", GoalTarget);
  f("mc", LocationMax);
  f("ao", AutoOpen);
  f("tr", RewardTier);
  f("r", FreeTierRewards);
  f("pr", PremiumTierRewards);
}

// Builds a new list on each call, but its entries point to the step's own drops. The order matters
// to callers: EventSetting::PremiumRewards takes entry 1, which is the premium drop of a step with
// one free drop.
std::vector<Engine::Ptr<EventRewardDrop>> EventRewardSetting::Rewards() const {
  auto drops = FreeTierRewards;
  drops.insert(drops.end(), PremiumTierRewards.begin(), PremiumTierRewards.end());
  return drops;
}

int EventRewardSetting::Value() const {
  return FirstDrop() ? Strings::ToNumber<int>(FirstDrop()->RewardValue()).value_or(0) : 0;
}

EEventRewardAutoOpenBehaviour EventRewardSetting::AutoOpenBehaviour() const {
  // Text that names no behaviour counts as NONE.
  return Engine::ParseEnum<EEventRewardAutoOpenBehaviour>(AutoOpen).value_or(
      EEventRewardAutoOpenBehaviour::NONE);
}

std::string EventRewardSetting::TitleFor(double cash) {
  return Strings::ReplaceAll(Language::Lookup("event-cash-goal", "Rake in {count}"), "{count}",
                             EngineExtensions::Readable(cash));
}

// A strain behind another drop does not count: with free gems and a premium strain this is false,
// though TotalStrain1Count still counts the strain.
bool EventRewardSetting::AwardsStrain() const {
  return FirstDrop() && FirstDrop()->RewardType() == RewardDropTypes::StrainReward1;
}

bool EventRewardSetting::AwardsStrain2() const {
  return FirstDrop() && FirstDrop()->RewardType() == RewardDropTypes::StrainReward2;
}

// With 10 free and 50 premium gems, the result is 50 for premium and 60 otherwise.
int EventRewardSetting::GetTotal(std::string_view rewardType, bool premium) const {
  int total = 0;
  // One branch is a member and the other a temporary, so the loop runs over a copy of the list in
  // both cases. The copy lives until the loop ends.
  for (const auto& drop : premium ? PremiumTierRewards : Rewards()) {
    if (drop->RewardType() == rewardType) total += drop->RewardValueInt();
  }
  return total;
}

int EventRewardSetting::TotalCardsForRarity(RarityLevels rarity, bool premium) const {
  int total = 0;
  for (const auto& drop : premium ? PremiumTierRewards : Rewards()) {
    if (drop->RewardType() == RewardDropTypes::Cards && drop->CardRarity() == rarity)
      total += drop->CardCount();
  }
  return total;
}

int EventRewardSetting::TotalPremiumGemCount() const { return GetTotal(RewardDropTypes::Gems, true); }

int EventRewardSetting::TotalPremiumTokinCount() const { return GetTotal(RewardDropTypes::Tokins, true); }

int EventRewardSetting::TotalPremiumSkillCount() const {
  return GetTotal(RewardDropTypes::SkillPoints, true);
}

// Premium drops alone, though the name does not say so; the same goes for the second strain.
int EventRewardSetting::TotalStrain1Count() const { return GetTotal(RewardDropTypes::StrainReward1, true); }

int EventRewardSetting::TotalStrain2Count() const { return GetTotal(RewardDropTypes::StrainReward2, true); }

const EventRewardDrop* EventRewardSetting::FirstDrop() const {
  // The premium list counts only when there are no free drops at all. Both branches are members,
  // so nothing is copied and the returned pointer does not outlive its list in a temporary.
  const auto& drops = FreeTierRewards.empty() ? PremiumTierRewards : FreeTierRewards;
  return drops.empty() ? nullptr : drops.front().Get();
}

const Engine::Sprite* EventRewardSetting::Strain1Sprite() const {
  return IconOfFirst(*this, RewardDropTypes::StrainReward1);
}

const Engine::Sprite* EventRewardSetting::Strain2Sprite() const {
  return IconOfFirst(*this, RewardDropTypes::StrainReward2);
}

}  // namespace Tovra
