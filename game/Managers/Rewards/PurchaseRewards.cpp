/*
 * Turns what was bought into a source of rewards, and tells beforehand whether all of it can be
 * delivered. The CanDeliver checks follow the same branches as the builders, because a builder
 * skips what it cannot find, and the buyer would go without it. BesidesCrate gathers the fixed
 * part of a package, and OfPackage and OfLocationPackage add the rolled box to it. Booking is left
 * to the caller; a new kind of content needs both a check and a builder step.
 */
#include "game/Managers/Rewards/PurchaseRewards.h"

#include <algorithm>

#include "engine/Records/EnumNames.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardUtils.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/Store/StoreLocationPackageSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"

namespace Tovra::PurchaseRewards {
namespace {

using enum ERewardType;

RewardsSource SourceOf(const IAPInfoSetting& product, std::string_view locationId) {
  return RewardsSource(ERewardSourceType::IN_APP, product.Key, ERewardDisplayType::POPUP, locationId);
}

void AddBoost(RewardsSource& source, const std::string& key) {
  if (!key.empty()) source.Add({key, Boost, 1});
}

void AddSpecified(RewardsSource& source, const SpecifiedReward& reward) {
  const RewardKind* kind = RewardKind::Find(reward.RewardType);
  if (!kind) return Quelmar::Dev::LogError("No reward defined for " + reward.RewardType);
  if (kind->IsCurrency()) {
    // A currency needs only its amount, while other kinds are found by their key in Value. A crate
    // counts once whatever its quantity says, so 5 still adds one.
    source.Add(kind->Type, reward.Quantity);
  } else {
    source.Add({reward.Value, kind->Type, kind->Type == Crate ? 1.0 : reward.Quantity});
  }
}

bool Exists(const SpecifiedReward& reward) {
  const RewardKind* kind = RewardKind::Find(reward.RewardType);
  if (!kind) return false;
  if (kind->IsCurrency()) return Keeper::IsThereFor(kind->Type, FirstLocationId);
  // The name serves as the test for existence: a key that yields none has nothing behind it.
  return !kind->Name(reward.Value, 1, FirstLocationId).empty();
}

bool HasCrate(const BasePackageSetting& package) {
  // A package without a chest key passes, since it promises no crate. Otherwise the chest must be
  // found before its type is asked for, and that type needs a box in the main game.
  return package.StoreChestKey.empty() ||
         (package.StoreChest() &&
          !CrateSettingsQuery::LootBoxIdByType(package.StoreChestType(), FirstLocationId).empty());
}

bool HasBoost(const std::string& key) { return key.empty() || GameSettingsManager::FindConsumableBoost(key); }

}  // namespace

bool CanDeliver(const StorePackageSetting& package) {
  if (!package.StrainKey.empty() && !package.strainSetting()) return false;
  if (!package.ManagerKey.empty() && !package.managerSetting()) return false;
  // Specified rewards replace the fields for crate, boost and gears, so those are not checked
  // here, just as OfPackage does not read them.
  if (package.UsesSpecifiedRewards) return std::ranges::all_of(package.SpecifiedRewards(), Exists);
  return HasCrate(package) && HasBoost(package.BoostKey) &&
         (package.Gears < 1 || Keeper::IsThereFor(Gears, FirstLocationId));
}

bool CanDeliver(const StoreLocationPackageSetting& package) {
  // The second chest key is looked up directly among the loot boxes, not by way of a store chest
  // and its type like the first.
  return HasCrate(package) && HasBoost(package.BoostKey) && HasBoost(package.BoostKey2) &&
         (package.StoreChestKey2.empty() || !Sources::Main().LootBoxes.Find(package.StoreChestKey2).empty());
}

bool CanDeliver(const EventOfferSetting& offer, std::string_view eventId) {
  // An offer is refused as a whole if one reward fails. A multiplier must be above 0, a currency
  // passes, other items need a name in this event, and a crate needs both its chest and a box for
  // the chest's type.
  return Keeper(eventId).GoesOn() && std::ranges::all_of(offer.Rewards, [&](const auto& reward) {
           const RewardKind* kind = RewardKind::Find(Engine::EnumName(reward->Type));
           // The others are multipliers.
           if (!kind) return reward->ValueFloat() > 0;
           if (kind->Type != Crate)
             return kind->IsCurrency() || !kind->Name(reward->Value, 1, eventId).empty();
           const auto chest = GameSettingsManager::FindStoreChest(reward->Value, eventId);
           return chest && !CrateSettingsQuery::LootBoxIdByType(chest->CrateType, eventId).empty();
         });
}

RewardsSource BesidesCrate(const StorePackageSetting& package) {
  RewardsSource source = SourceOf(package, FirstLocationId);
  if (package.UsesSpecifiedRewards) {
    for (const SpecifiedReward& reward : package.SpecifiedRewards()) AddSpecified(source, reward);
    return source;
  }
  source.Add(Gems, package.Gems).Add(Tokins, package.Tokins).Add(Gears, package.Gears);
  source.Add(SkillPoints, package.SkillPoints);
  AddBoost(source, package.BoostKey);
  return source;
}

RewardsSource BesidesCrate(const StoreLocationPackageSetting& package) {
  RewardsSource source = SourceOf(package, FirstLocationId);
  source.Add(Gems, package.Gems).Add(Tokins, package.Tokins).Add(SkillPoints, package.SkillPoints);
  AddBoost(source, package.BoostKey);
  AddBoost(source, package.BoostKey2);
  return source;
}

RewardsSource OfPackage(const StorePackageSetting& package) {
  RewardsSource source = BesidesCrate(package);
  // Specified rewards bring their own crates, so the box of the package is opened only without
  // them.
  return package.UsesSpecifiedRewards ? source : source.OpenLootBox(package.GetLootBox(false), true);
}

RewardsSource OfLocationPackage(const StoreLocationPackageSetting& package) {
  return BesidesCrate(package).OpenLootBox(package.GetLocationLootBox(false), true);
}

RewardsSource OfEventOffer(const EventOfferSetting& offer, std::string_view eventId) {
  RewardsSource source = SourceOf(offer, eventId);
  for (const auto& reward : offer.Rewards) {
    // The rest of an offer works for as long as it is owned.
    const RewardKind* kind = RewardKind::Find(Engine::EnumName(reward->Type));
    if (!kind) continue;
    if (kind->IsCurrency()) {
      source.Add(kind->Type, reward->Quantity);
    } else if (kind->Type != Crate) {
      source.Add({reward->Value, kind->Type, static_cast<double>(reward->Quantity)});
    } else if (const auto chest = GameSettingsManager::FindStoreChest(reward->Value, eventId)) {
      // The source carries the event's id as its location, and the chest was looked up with the
      // same id, as in CanDeliver.
      source.OpenCrate(chest->CrateType);
    }
  }
  return source;
}

void AddAdditional(RewardsSource& source, const IAPInfoSetting& product) {
  if (product.AdditionalRewardType.empty()) return;
  // The helper takes columns of types and values, so the single reward goes in as lists of one. It
  // uses the location of the source, which must therefore be built first.
  source.AddExtra(RewardUtils::CreateRewardsFromRows({product.AdditionalRewardType},
                                                     {product.AdditionalReward}, {}, source.Location()));
}

}  // namespace Tovra::PurchaseRewards
