/*
 * Tells what a daily deal slot offers, what it costs and whether it is open. The slot saves only
 * an index, the offer's key and a few values, and looks up the settings at each call, so a saved
 * deal follows the settings in force. Both prices build on the rounded drop count, so that price
 * and count agree.
 */
#include "game/State/Store/DailyDealSlotState.h"

#include <cmath>

#include "engine/Records/FieldList.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/Setting/Store/StoreDailyDealSlotSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/Keeper.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// Any fraction counts as a whole: 2.1 becomes 3, while 3.0 stays 3.
int RoundUp(float value) { return SafeConvert::ToInt(std::ceil(value)); }

}  // namespace

void DailyDealSlotState::Fields(Engine::FieldList& f) {
  f("i", Index);
  f("o", AssignedOffer);
  f("oc", AssignedOfferDropCount);
  f("ov", AssignedOfferValue);
  f("hp", HasPurchased);
  f("ac", AdsChecked);
}

const Engine::Ptr<StoreDailyDealSlotSetting>& DailyDealSlotState::Setting() const {
  return GameSettingsManager::FindDailyDealSlot(Index);
}

bool DailyDealSlotState::IsUnlocked() const {
  if (!Setting()) return false;
  if (!Keeper::OfDealsHere().IsHome()) {
    // Away from home RequiredLocation is read as a number, and text that is none leaves the slot
    // locked. PrestigeCount is one behind the level, so a required 3 is met at a count of 2.
    const std::optional<int> renovationLevel = Strings::ToNumber<int>(Setting()->RequiredLocation);
    return renovationLevel && gameState()->CurrentLocationState()->PrestigeCount + 1 >= *renovationLevel;
  }
  // At home the same field is a location's id, and an unknown location counts as locked.
  const auto& location = gameState()->FindLocationState(Setting()->RequiredLocation);
  return location && location->IsUnlocked;
}

const Engine::Ptr<StoreDailyDealSetting>& DailyDealSlotState::AssignedOfferSetting() const {
  return GameSettingsManager::FindDailyDeal(AssignedOffer);
}

int DailyDealSlotState::AssignedOfferDropInt() const {
  return RoundUp(static_cast<float>(AssignedOfferDropCount));
}

int DailyDealSlotState::AssignedOfferGemCost() const {
  const auto& offer = AssignedOfferSetting();
  // Rounded twice: 2.5 drops become 3, which at 1.5 gems each make 4.5 and so cost 5. With the
  // unrounded count it would be 3.75 and so 4.
  return offer ? RoundUp(offer->CostGemsPerDrop * static_cast<float>(AssignedOfferDropInt())) : 0;
}

int DailyDealSlotState::AssignedOfferBudCost() const {
  const auto& offer = AssignedOfferSetting();
  return offer ? RoundUp(offer->CostBudsPerDrop * static_cast<float>(AssignedOfferDropInt())) : 0;
}

bool DailyDealSlotState::IsStrainLocked() const {
  // Without a value there is no card to look up. One that is not found counts as not locked
  // either.
  if (AssignedOfferValue.empty()) return false;
  const auto& card = gameState()->FindStrainState(AssignedOfferValue, {});
  return card && card->AwaitsUnlocking();
}

}  // namespace Tovra
