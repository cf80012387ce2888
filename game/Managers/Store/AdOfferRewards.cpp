/*
 * Books the reward of an offer and tells the player about it. Give looks up the kind of the reward
 * and hands the offer to one helper, for a currency, cards, a crate or a boost. All but the boost
 * go through a RewardsSource to RewardManager; the boost goes through the inventory. A type, crate
 * or boost that cannot be resolved is logged and nothing is booked, and the caller gets no sign of
 * it.
 */
#include "game/Managers/Store/AdOfferRewards.h"

#include <string>

#include "engine/Records/EnumNames.h"
#include "game/Core/Presentation.h"
#include "game/Core/RewardFlight.h"
#include "game/Core/RewardPresentation.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Rewards/RewardUtils.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/InventoryManager.h"

namespace Tovra::AdOfferRewards {
namespace {

using enum ERewardType;

void Say(const std::string& text) { Presentation::Current().ShowMessage(text); }

void GiveCurrency(const AdOfferSetting& offer, ERewardType type) {
  // Only some events have skill points that can be spent there.
  const bool isForMainGame = type == SkillPoints && !EventManager::CurrentKind().HasOwnSkillTree;
  // Skill points won at an event without a skill tree of its own are booked under FirstLocationId.
  RewardManager::GiveRewards(RewardsSource(ERewardSourceType::AD_OFFER, offer.Key, ERewardDisplayType::DOOBER,
                                           isForMainGame ? FirstLocationId : std::string_view())
                                 .Add(type, offer.RewardValueInt()));
  Say("+" + offer.Label());
}

void GiveCards(const AdOfferSetting& offer) {
  // Has to exist before the cards are drawn, because they are drawn for the location that it
  // names.
  RewardsSource source(ERewardSourceType::AD_OFFER, offer.Key);
  // As the sheet has it for whoever can win none of the rarity yet.
  const std::string cards = std::to_string(offer.CardCount()) + ":" + std::string(offer.CardLootTable());
  source.Add(RewardUtils::CreateCardRewards(cards, std::nullopt, source.Location()));
  RewardManager::GiveRewards(source);
}

void GiveCrate(const AdOfferSetting& offer) {
  const auto type = Engine::ParseEnum<CrateSkinType>(offer.RewardValue());
  if (!type) return Quelmar::Dev::LogError("No crate of the type " + std::string(offer.RewardValue()));
  RewardManager::GiveRewards(RewardsSource(ERewardSourceType::AD_OFFER, "AdOffer").OpenCrate(*type));
}

// It works at once. Where it cannot, it stays in the inventory.
void GiveBoost(const AdOfferSetting& offer) {
  const auto& boost = GameSettingsManager::FindConsumableBoost(offer.RewardValue());
  if (!boost) return Quelmar::Dev::LogError("No boost " + std::string(offer.RewardValue()));
  // Added before the attempt to use it, so a boost that cannot start now is still held by the
  // player.
  InventoryManager::AddItem(boost->Key, 1, "ad_offer");
  const bool isUsed = HeldItems::UseBoost(*boost);
  // Only a profit multiplier that has really started flies. The message below comes for the other
  // boosts too, and for one that stayed in the inventory.
  if (isUsed && boost->BoostType == ConsumableBoostType::ProfitMultiplier)
    Presentation::Current().Rewards().FlyReward(
        {.Kind = DooberKind::Boosts, .Icon = boost->IconSprite(), .Id = boost->Key, .Amount = 1});
  Say(offer.Label());
}

}  // namespace

void Give(const AdOfferSetting& offer) {
  const RewardKind* kind = RewardKind::Find(offer.RewardType());
  // An unknown type leaves the kind null, falls through each test and ends in the log.
  if (kind && kind->IsCurrency()) return GiveCurrency(offer, kind->Type);
  if (kind && kind->IsCard()) return GiveCards(offer);
  if (kind && kind->Type == Crate) return GiveCrate(offer);
  if (kind && kind->Type == Boost) return GiveBoost(offer);
  Quelmar::Dev::LogError("Not sure how to award AdOffer type = " + std::string(offer.RewardType()));
}

}  // namespace Tovra::AdOfferRewards
