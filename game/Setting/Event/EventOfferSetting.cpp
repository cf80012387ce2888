/*
 * Reads an event offer and answers what the shop needs to show it. The main path runs from Callout
 * through GemsFor, which prices each reward by look-ups in GameSettingsManager, and ends in a text
 * that says how many times its price the bundle is worth. The static look-ups at the end need no
 * offer, just the key of a manager or a strain.
 */
#include "game/Setting/Event/EventOfferSetting.h"

#include <cmath>

#include "engine/Core/NumberText.h"
#include "engine/Records/FieldList.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// What it costs elsewhere; 0 for what is not sold for gems.
double GemsFor(const EventOfferRewardSetting& reward) {
  using enum EventOfferRewardTypes;
  // A key that finds nothing yields 0, so one unknown chest or boost lowers the sum and does not
  // fail the whole offer.
  const auto costOf = [](const auto& goods) { return goods ? static_cast<double>(goods->GemCost) : 0; };
  switch (reward.Type) {
    case Gems:
      return reward.Quantity;
    case Tokins:
      return GameSettingsManager::FindGemCostFromTokins(reward.Quantity);
    case Chest:
      return costOf(GameSettingsManager::FindEventStoreChest(reward.Value));
    case Boost:
      return costOf(GameSettingsManager::FindConsumableBoost(reward.Value)) * reward.Quantity;
    case Strain:
      if (const auto& strain = GameSettingsManager::FindStrain(reward.Value))
        return GameSettingsManager::FindGemCostForStrainCard(*strain) * reward.Quantity;
      return 0;
    case Manager:
      if (const auto& manager = GameSettingsManager::FindManager(reward.Value))
        return GameSettingsManager::FindGemCostForManagerCard(*manager) * reward.Quantity;
      return 0;
    default:
      // AdBoost, ProfitMult, SkillPoints and Gears end here, so they add nothing to the multiple
      // that the callout shows.
      return 0;
  }
}

}  // namespace

void EventOfferSetting::Fields(Engine::FieldList& f) {
  IAPInfoSetting::Fields(f);
  f("sg", Segment);
  f("o", OfferSlot);
  f("t", Title.English);
  f("rp", RequiredPurchase);
  f("pl", PurchaseLimit);
  f("rpl", RequiredPlotIndex);
  f("oo", mOverrideOffer);
  f("co", CalloutText.English);
  f("rnr", RequiredRenovation);
  f("gc", GemCost);
  f("iapc", IAPPrice);
  f("iapk", IAPProductId);
  f("d", Duration);
  f("hico", HudIconName);
  f("rws", Rewards);
}

bool EventOfferSetting::IsSingleItemOffer() const {
  return Rewards.size() == 1 && Rewards.front()->Type != EventOfferRewardTypes::Chest;
}

// Translates the word "value" first, then fills "{0}" with the multiple. Rewards worth 299 gems at
// a GemCost of 100 give 29.9, rounded down to 29, and so "2.9"; rewards worth 300 give "3",
// without a decimal.
std::string EventOfferSetting::Callout() const {
  std::string text = CalloutText;
  const bool isLowerCase = text.find("value") != std::string::npos;
  text = Strings::ReplaceAll(text, isLowerCase ? "value" : "Value", Language::Lookup("value", "value"));
  // This return also guards the division below against a GemCost of 0.
  if (GemCost < 1 || text.find("{0}") == std::string::npos) return text;
  double gems = 0;
  for (const auto& reward : Rewards) gems += GemsFor(*reward);
  // Rounded down, so that it never promises too much.
  const double times = std::floor(gems / GemCost * 10) / 10;
  return Strings::ReplaceAll(text, "{0}", Engine::FixedText(times, times == std::floor(times) ? 0 : 1));
}

Engine::Ptr<EventOfferSetting> EventOfferSetting::OfferSetting() const {
  // The copy has its own list but points to the same reward records, so a change to a reward would
  // show in both offers.
  const auto copy = Engine::MakePtr<EventOfferSetting>(*this);
  copy->PurchaseLimit = 1;
  copy->GemCost = 0;
  return copy;
}

bool EventOfferSetting::IsManagerOrStrain(std::string_view name) {
  return GameSettingsManager::FindManager(name) || GameSettingsManager::FindStrain(name);
}

const Engine::Sprite* EventOfferSetting::GetManagerOrStrainIcon(std::string_view name, bool fullSize) {
  // Managers are asked first, so a key known to both gives the manager's head. The size matters
  // for strains alone.
  if (const auto& manager = GameSettingsManager::FindManager(name)) return manager->HeadSprite();
  if (const auto& strain = GameSettingsManager::FindStrain(name))
    return fullSize ? strain->PlantImageSprite() : strain->BudSprite();
  Quelmar::Dev::LogError(
      "EventOfferSetting::GetManagerOrStrainIcon Unknown Manager or Strain Sprite requested: " +
      std::string(name));
  return nullptr;
}

}  // namespace Tovra
