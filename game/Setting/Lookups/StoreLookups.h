#pragma once

#include <string_view>

#include "game/Setting/Forward.h"

namespace Tovra {

// What is sold for gems, tokins or a video.
struct StoreLookups {
  // An event's own, else one of the main game's.
  static Engine::Ptr<StoreChestSetting> FindStoreChest(std::string_view key,
                                                       std::string_view locationId = {});
  static const Engine::Ptr<EventStoreChestSetting>& FindEventStoreChest(std::string_view key);
  static const Engine::Ptr<ConsumableBoostSetting>& FindConsumableBoost(std::string_view key);
  static const Engine::Ptr<ConsumableBoostSetting>& FindConsumableBoostForEvent(
      std::string_view key, const Engine::Ptr<EventSetting>& event);
  // The balance of the event where the player stands, if it has daily deals of its own; else null, and the
  // main game's are on offer there.
  static const EventBalanceSetting* DealsOfEventHere();
  static const Engine::Ptr<StoreDailyDealSlotSetting>& FindDailyDealSlot(int index);
  static const Engine::Ptr<StoreDailyDealSetting>& FindDailyDeal(std::string_view key);
  static const Engine::Ptr<AdOfferSetting>& FindAdOffer(std::string_view key);
};

}  // namespace Tovra
