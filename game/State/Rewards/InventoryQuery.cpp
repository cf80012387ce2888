/*
 * Adds up the player's boosts of one type, going through the event's store boosts where the place
 * has an event balance and through the main document's boosts otherwise.
 */
#include "game/State/Rewards/InventoryQuery.h"

#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

int InventoryQuery::CountBoostsByType(ConsumableBoostType type, std::string_view locationId) {
  const std::string_view place = Sources::OrCurrentLocation(locationId);
  const auto& event = Sources::EventAt(place);
  const auto& balance = event ? event->BalanceSettings() : NoRecord<EventBalanceSetting>;
  int count = 0;
  for (const auto& boost : balance ? balance->EventStoreBoosts : Sources::Document().ConsumableBoosts) {
    // Boosts from an event's balance need no further check. One from the main document counts if
    // it is limited to no location or to exactly this one.
    const bool isOfUse = balance || boost->LocationLimited.empty() || boost->LocationLimited == place;
    if (boost->BoostType == type && isOfUse)
      count = SafeConvert::SaturatingAdd(count, InventoryManager::CountItem(boost->Key));
  }
  return count;
}

}  // namespace Tovra
