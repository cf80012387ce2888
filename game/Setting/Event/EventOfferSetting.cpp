#include "game/Setting/Event/EventOfferSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Managers/GameSettingsManager.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"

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

Engine::Ptr<EventOfferSetting> EventOfferSetting::OfferSetting() const {
  const auto copy = Engine::MakePtr<EventOfferSetting>(*this);
  copy->PurchaseLimit = 1;
  copy->GemCost = 0;
  return copy;
}

bool EventOfferSetting::IsManagerOrStrain(std::string_view name) {
  return GameSettingsManager::FindManager(name) || GameSettingsManager::FindStrain(name);
}

}  // namespace Tovra
