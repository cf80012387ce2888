#include "game/Setting/Event/EventOfferSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Util/Strings.h"

namespace Tovra {

void EventOfferSetting::Fields(Engine::FieldList& f) {
  IAPInfoSetting::Fields(f);
  f("sg", Segment);
  f("o", OfferSlot);
  f("t", Title);
  f("rp", RequiredPurchase);
  f("pl", PurchaseLimit);
  f("rpl", RequiredPlotIndex);
  f("oo", mOverrideOffer);
  f("co", CalloutText);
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

std::string EventOfferSetting::Callout() const {
  const bool isLowerCase = CalloutText.find("value") != std::string::npos;
  return Strings::ReplaceAll(CalloutText, isLowerCase ? "value" : "Value",
                             Language::Lookup("value", "value"));
}

Engine::Ptr<EventOfferSetting> EventOfferSetting::OfferSetting() const {
  const auto copy = Engine::MakePtr<EventOfferSetting>(*this);
  copy->PurchaseLimit = 1;
  copy->GemCost = 0;
  return copy;
}

bool EventOfferSetting::IsManagerOrStrain(std::string_view name) {
  return GameSettingsManager::FindManager(name) || GameSettingsManager::FindStrain(name);
}

const Engine::Sprite* EventOfferSetting::GetManagerOrStrainIcon(std::string_view name, bool fullSize) {
  if (const auto& manager = GameSettingsManager::FindManager(name)) return manager->HeadSprite();
  if (const auto& strain = GameSettingsManager::FindStrain(name))
    return fullSize ? strain->PlantImageSprite() : strain->BudSprite();
  Quelmar::Dev::LogError(
      "EventOfferSetting::GetManagerOrStrainIcon Unknown Manager or Strain Sprite requested: " +
      std::string(name));
  return nullptr;
}

}  // namespace Tovra
