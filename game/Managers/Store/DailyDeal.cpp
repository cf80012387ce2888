/*
 * Copies a slot's deal into an object of its own, so that price, card and amount stay fixed while
 * the slot may be refilled. In makes that copy from a live slot; Record and From carry it through
 * a saved record while a video runs. Buy and TakeForVideo are the two ways to claim it, and both
 * end in Give, which checks nothing itself. The slot is shared, not copied: its HasPurchased mark
 * is what stops a second claim.
 */
#include "game/Managers/Store/DailyDeal.h"

#include "engine/Records/EnumNames.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "game/State/Store/GemSale.h"

namespace Tovra {
namespace {

bool Has(const auto& record) { return static_cast<bool>(record); }

}  // namespace

// Looks up whatever the type of the deal refers to: a strain, a manager, a boost or a chest. An
// amount below 1 is refused, and so is a place whose keeper no longer goes on. Whether the deal
// was already taken is not asked here; In does that.
bool DailyDeal::CanGive(const DailyDealSlotState& slot) {
  using enum DailyDealRewardType;
  const auto& setting = slot.AssignedOfferSetting();
  const Keeper keeper = Keeper::OfDealsHere();
  if (!setting || slot.AssignedOfferDropInt() < 1 || !keeper.GoesOn()) return false;
  if (setting->RewardType == Card) return Has(GameSettingsManager::FindStrain(slot.AssignedOfferValue));
  if (setting->RewardType == ManagerCard)
    return Has(GameSettingsManager::FindManager(slot.AssignedOfferValue));
  if (setting->RewardType == Boost)
    return Has(GameSettingsManager::FindConsumableBoost(setting->RewardValue));
  if (setting->RewardType == Gears) return keeper.Takes(ERewardType::Gears);
  // The remaining types refer to no other record, so there is nothing more to look up.
  if (setting->RewardType != Chest) return true;
  const auto chest = GameSettingsManager::FindStoreChest(setting->RewardValue, keeper.LocationId());
  // A chest needs its own record and also a loot box for its crate type at this location.
  return chest && !CrateSettingsQuery::LootBoxIdByType(chest->CrateType, keeper.LocationId()).empty();
}

std::optional<DailyDeal> DailyDeal::In(const Engine::Ptr<DailyDealSlotState>& slot) {
  if (!slot || slot->HasPurchased || !slot->IsUnlocked() || !CanGive(*slot)) return {};
  DailyDeal deal;
  deal._slot = slot;
  deal._setting = slot->AssignedOfferSetting();
  deal._value = slot->AssignedOfferValue;
  deal._count = slot->AssignedOfferDropInt();
  deal._gemCost = slot->AssignedOfferGemCost();
  deal._tokinCost = slot->AssignedOfferBudCost();
  deal._locationId = Keeper::OfDealsHere().LocationId();
  return deal;
}

// The record names the slot by its index and the deal by its key. It holds no price, so both costs
// stay 0 in a deal restored here.
std::optional<DailyDeal> DailyDeal::From(const AdRewardTradeInfo& record) {
  GameState& state = *BaseNonComponent::gameState();
  const Keeper keeper(record.LocationId);
  DailyDeal deal;
  deal._slot = keeper.IsHome() ? state.FindDailyDealSlot(record.InputValue)
                               : state.FindEventDailyDealSlot(record.InputValue);
  deal._setting = GameSettingsManager::FindDailyDeal(record.TradeKey);
  deal._value = record.OutputKey;
  deal._count = record.OutputCount;
  deal._locationId = record.LocationId;
  if (!deal._slot || !deal._setting || !keeper.GoesOn()) return {};
  return deal;
}

// From reads these same fields back, so a field added to one has to be added to the other.
Engine::Ptr<AdRewardTradeInfo> DailyDeal::Record() const {
  const auto record = Engine::MakePtr<AdRewardTradeInfo>();
  record->AdRewardType = EAdRewardType::DAILY_FREE_REWARD;
  record->TradeKey = _setting->Key;
  record->InputValue = _slot->Index;
  record->OutputKey = _value;
  record->OutputCount = _count;
  record->LocationId = _locationId;
  return record;
}

// The key alone would not do, as the same deal can be drawn again with another card or amount. A
// deal for 10 is not the one for 5.
bool DailyDeal::IsInSlot() const {
  return _slot->AssignedOffer == _setting->Key && _slot->AssignedOfferValue == _value &&
         _slot->AssignedOfferDropInt() == _count;
}

bool DailyDeal::IsOpen() const { return IsInSlot() && !_slot->HasPurchased && Keeper(_locationId).GoesOn(); }

Keeper DailyDeal::KeptBy() const {
  const ERewardType type = RewardKind::Find(Engine::EnumName(_setting->RewardType))->Type;
  return Keeper::Of(type, _setting->RewardValue, _locationId);
}

// Everything that can refuse the deal is asked before anything is spent. A price in gems goes
// first, and then no tokins are taken; with neither price the deal is simply taken.
bool DailyDeal::Buy() const {
  if (_setting->RequiresAdView() || !IsOpen()) return false;
  const std::string spentOn = "DailyDeal-" + _setting->Key;
  if (_gemCost > 0) return GemSale::Sell(_gemCost, spentOn, "DailyDealPurchase", [this] { Take(); });
  const bool isPaid = _tokinCost < 1 ||
                      BaseNonComponent::gameState()->DeductTokinsAtLocation(_tokinCost, _locationId, spentOn);
  return isPaid && Take();
}

bool DailyDeal::TakeForVideo() const {
  if (IsInSlot()) {
    _slot->AdsChecked = true;
    return Take();
  }
  // The slot holds another deal by now, so its marks are left alone and the new deal can still be
  // taken.
  Give();
  return true;
}

bool DailyDeal::Take() const {
  if (!IsOpen()) return false;
  // Set before Give, which saves: otherwise the save would hold the reward beside a deal that
  // still looks open.
  _slot->HasPurchased = true;
  Give();
  return true;
}

void DailyDeal::Give() const {
  using enum DailyDealRewardType;
  const DailyDealRewardType type = _setting->RewardType;
  const RewardKind& kind = *RewardKind::Find(Engine::EnumName(type));
  // These three fly to their place; the other types are shown in a popup.
  const bool flies = type == DailyDealRewardType::Gems || type == Buds || type == DailyDealRewardType::Boost;
  RewardsSource source(ERewardSourceType::DAILY_DEAL,
                       type == Chest ? "StoreDailyDeal" : "DailyDeal-" + _setting->Key,
                       flies ? ERewardDisplayType::DOOBER : ERewardDisplayType::POPUP, _locationId);
  if (type == Chest) {
    const auto chest = GameSettingsManager::FindStoreChest(_setting->RewardValue, _locationId);
    // An amount of 3 opens three crates of the chest's type.
    for (int crate = 0; chest && crate < _count; crate++) source.OpenCrate(chest->CrateType);
  } else if (kind.IsCurrency()) {
    source.Add(kind.Type, _count);
  } else {
    // A card is booked under the strain or manager that was drawn, anything else under the value
    // from the configuration.
    source.Add({kind.IsCard() ? _value : _setting->RewardValue, kind.Type, static_cast<double>(_count)});
  }
  BaseNonComponent::gameState()->Totals->TotalDailyDealsClaimed++;
  RewardManager::GiveRewards(source);
  // Comes after the mark, the total and the reward, so that one save holds them all, and before
  // the event, so that listeners hear of a deal already saved.
  SaveRequests::SaveLocally();
  GameEvents::Trigger_DailyDealClaimed(_setting);
}

}  // namespace Tovra
