/*
 * Picks the picture, the colour and the wording by which a reward drop is shown. The methods test
 * the drop's type in order: gems and cards are settled on the spot, and what is left falls through
 * to OwnIcon or the label helpers, which look the thing up in the settings or in RewardKind. Label
 * puts a number in front for currencies and cards and leaves the wording to LabelNoCount, while
 * LabelOf words the drop for a count it is handed. A crate, boost or strain that can't be found
 * ends in a null sprite or an empty text, not in an error.
 */
#include <algorithm>

#include "engine/Records/EnumNames.h"
#include "game/Managers/Rewards/CardSprites.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/Rewards/BaseRewardDropSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CrateSkinsPrefab.h"
#include "game/Skins/CurrencySkin.h"
#include "game/Skins/RarityColors.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/State/Rewards/LootQueries.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using namespace RewardDropTypes;

constexpr int GemsPerHeapSize = 166;
constexpr int LargestGemHeap = 6;

// Of the rewards that show a thing of their own, whatever the size.
const Engine::Sprite* OwnIcon(const BaseRewardDropSetting& reward, std::string_view instantIncomeIcon) {
  const std::string_view type = reward.RewardType();
  if (type == SkillPoints)
    return CurrencySkin::ResearchPointSpriteByQuantity(reward.RewardValueInt(), reward.GivenAt());
  if (type == Crate) {
    // A value that names no CrateSkinType ends here with null; the RewardKind below is not tried
    // for crates.
    const auto crate = Engine::ParseEnum<CrateSkinType>(reward.RewardValue());
    return crate ? CrateSkinsPrefab::IconOf(*crate) : nullptr;
  }
  // Looked up for whatever type gets this far, but heeded for boosts alone. A boost that isn't
  // instant income goes on to the icon of its RewardKind.
  const auto& boost = GameSettingsManager::FindConsumableBoost(reward.RewardValue());
  if (type == Boost && boost && boost->IsInstantIncome()) return AssetManager::FindSprite(instantIncomeIcon);
  // What comes beside other cards is shown by them.
  const RewardKind* kind = type == Cards2 ? nullptr : RewardKind::Find(type);
  // A reward tied to a strain is looked up by the strain's id, the others by their value.
  return kind ? kind->Icon(reward.IsStrainReward() ? reward.StrainId() : reward.RewardValue(),
                           reward.GivenAt())
              : nullptr;
}

std::string CardsLabel(const BaseRewardDropSetting& reward, int count) {
  const auto type = reward.RewardType() == Cards ? ERewardType::StrainCard : ERewardType::ManagerCard;
  const auto isManager = [](const auto& entry) { return entry->IsManagerCard(); };
  const auto cards = LootQueries::FindPlayerLootTable(reward.CardLootTable(), reward.GivenAt());
  // True only for a table that mixes both sorts of card, say three strain cards and one manager
  // card. Such a drop takes the name its RewardKind gives, as one sort would be wrong for some of
  // its cards. An empty table isn't mixed and goes on to NameOfCards.
  if (std::ranges::any_of(cards, isManager) && !std::ranges::all_of(cards, isManager))
    return RewardKind::Of(type).Name(reward.RewardValue(), count, reward.GivenAt());
  return NameOfCards(type, reward.CardRarity(), count);
}

std::string StrainLabel(std::string_view strainId, int count) {
  const auto& strain = GameSettingsManager::FindStrain(strainId);
  if (!strain) return {};
  const auto& state = BaseNonComponent::gameState();
  const auto card = state ? state->FindNonEventStrainState(strainId) : nullptr;
  // Without a loaded game or a state for the strain, it counts as locked. In both texts {0} is the
  // name and {1} the count, so a translation can order them freely: a count of 3 gives "Unlock
  // 3x", the name and "!".
  return Strings::Format(card && card->IsUnlocked()
                             ? Language::Lookup("unlock-strain-goal", "{1}x {0}")
                             : Language::Lookup("lock-strain-goal", "Unlock {1}x {0}!"),
                         {strain->Name, std::to_string(count)});
}

std::string BoostLabel(std::string_view key) {
  const auto& boost = GameSettingsManager::FindConsumableBoost(key);
  return boost ? boost->DescriptionAnywhere() : std::string();
}

}  // namespace

const Engine::Sprite* BaseRewardDropSetting::IconSprite() const {
  const std::string_view type = RewardType();
  if (type == Gems) {
    // Whole division, then held within 1 to 6: 100 gems give 0 and so heap 1, 500 give heap 3, and
    // from 996 on it stays at 6.
    const int size = std::clamp(RewardValueInt() / GemsPerHeapSize, 1, LargestGemHeap);
    return AssetManager::FindSprite("ui_item_gems_" + std::to_string(size));
  }
  if (type == Cards) return StrainCardSprite(CardRarity());
  if (type == ManagerCards) return ManagerCardSprite(CardRarity());
  return OwnIcon(*this, "ui_icon_cash");
}

const Engine::Sprite* BaseRewardDropSetting::IconLarge() const {
  const std::string_view type = RewardType();
  if (type == Cards) return AssetManager::FindSprite("ui_icon_card_group");
  if (type == ManagerCards) return AssetManager::FindSprite("Icon-Manager-Cards");
  const RewardKind* kind = RewardKind::Find(type);
  // Of the remaining types currencies alone have a large picture that depends on the amount; the
  // rest share OwnIcon with the small one.
  if (kind && kind->IsCurrency()) return kind->LargeIcon({}, RewardValueInt(), GivenAt());
  return OwnIcon(*this, "Clock");
}

Engine::Color BaseRewardDropSetting::IconColor() const {
  return RewardType() == Cards || RewardType() == ManagerCards ? RarityColors::Lookup(CardRarity())
                                                               : Engine::Color();
}

std::string BaseRewardDropSetting::Label() const {
  const std::string_view type = RewardType();
  const std::string count = std::to_string(CountFromReward(1));
  if (type == Gems || type == SkillPoints || type == Tokins) return count + " " + LabelNoCount();
  // Their name begins with a capital, which looks wrong behind a number in some languages.
  if (type == Cards || type == ManagerCards)
    return Strings::Format(Language::Lookup("counted-cards", "{0} {1}"), {count, LabelNoCount()});
  return LabelNoCount();
}

std::string BaseRewardDropSetting::LabelOf(int count) const {
  const std::string_view type = RewardType();
  // These three types must have a RewardKind, as the result is used at once.
  if (type == Gems || type == SkillPoints || type == Tokins)
    return RewardKind::Find(type)->Name({}, count, GivenAt());
  if (type == Cards || type == ManagerCards) return CardsLabel(*this, count);
  // Stands before the test for boosts, so a reward tied to a strain is worded by its strain
  // whatever its type.
  if (IsStrainReward()) return StrainLabel(StrainId(), count);
  if (type == Boost) return BoostLabel(RewardValue());
  if (type == Avatar) {
    const auto& avatar = GameSettingsManager::FindAvatarByKey(RewardValue());
    return avatar ? Strings::Format(Language::Lookup("avatar-reward", "{0} Avatar"), {avatar->Name}) : "";
  }
  // Types not handled above leave this empty, as do crates of an unknown skin, and the label is
  // then empty too.
  const auto crate = type == Crate ? Engine::ParseEnum<CrateSkinType>(RewardValue()) : std::nullopt;
  return crate ? CrateSettingsQuery::GetName(*crate) : "";
}

}  // namespace Tovra
