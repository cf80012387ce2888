/*
 * Finds chests, boosts, daily deals and ad offers, each in the main game's index and in an event's
 * balance. Which source comes first varies: chests prefer the event, while boosts and ad offers
 * prefer the main game. Daily deals are different, as DealsHere picks one source for the player's
 * location and the other is not consulted.
 */
#include "game/Setting/Lookups/StoreLookups.h"

#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"

namespace Tovra {

using namespace Sources;

namespace {

// Card events never fall back on the main game's, which know nothing of their cards.
const EventBalanceIndex* DealsHere() {
  const auto& event = EventLookups::CurrentLocationEventSetting();
  const EventBalanceIndex* balance = BalanceOf(event);
  // The balance is tested first because it is null without an event, which makes it valid to ask
  // for the event's kind. An ordinary event with no slots gives null and so the main game's deals;
  // a card event with no slots still gives its own balance.
  return balance && (event->Kind().IsCardBased || !balance->Balance.EventDailyDealSlots.empty()) ? balance
                                                                                                 : nullptr;
}

}  // namespace

// Returned by value because the event's chest has another type and its pointer must be converted.
Engine::Ptr<StoreChestSetting> StoreLookups::FindStoreChest(std::string_view key,
                                                            std::string_view locationId) {
  // An empty id stands for the current location. For a main location there is no balance, so the
  // event search misses and the main game's chest is used.
  const EventBalanceIndex* balance = BalanceOf(EventAt(OrCurrentLocation(locationId)));
  if (const auto& chest = FindIn(balance, &EventBalanceIndex::StoreChests, key)) return chest;
  return Main().StoreChests.Find(key);
}

// Looks in the live event wherever the player stands, whereas FindStoreChest goes by location.
const Engine::Ptr<EventStoreChestSetting>& StoreLookups::FindEventStoreChest(std::string_view key) {
  return FindIn(LiveBalance(), &EventBalanceIndex::StoreChests, key);
}

const Engine::Ptr<ConsumableBoostSetting>& StoreLookups::FindConsumableBoost(std::string_view key) {
  const auto& boost = Main().Boosts.Find(key);
  // With the same key in both, the main game's boost hides the event's.
  return boost ? boost : FindConsumableBoostForEvent(key, EventLookups::LiveOrActiveEventSetting());
}

const Engine::Ptr<ConsumableBoostSetting>& StoreLookups::FindConsumableBoostForEvent(
    std::string_view key, const Engine::Ptr<EventSetting>& event) {
  return FindIn(BalanceOf(event), &EventBalanceIndex::Boosts, key);
}

const EventBalanceSetting* StoreLookups::DealsOfEventHere() {
  const EventBalanceIndex* balance = DealsHere();
  return balance ? &balance->Balance : nullptr;
}

// Slots and deals both choose their source through DealsHere, so they come from the same one and a
// slot is not paired with deals of the other.
const Engine::Ptr<StoreDailyDealSlotSetting>& StoreLookups::FindDailyDealSlot(int index) {
  const EventBalanceIndex* balance = DealsHere();
  return (balance ? balance->DealSlots : Main().DealSlots).Find(index);
}

const Engine::Ptr<StoreDailyDealSetting>& StoreLookups::FindDailyDeal(std::string_view key) {
  const EventBalanceIndex* balance = DealsHere();
  // The source is chosen before the search, so a key missing from the event's deals is not tried
  // in the main game's.
  return (balance ? balance->Deals : Main().Deals).Find(key);
}

const Engine::Ptr<AdOfferSetting>& StoreLookups::FindAdOffer(std::string_view key) {
  if (key.empty()) Quelmar::Dev::LogError("NullOrEmpty key given to FindHostOffer");
  const auto& offer = Main().AdOffers.Find(key);
  // The live event is asked only after the main game has no such offer. An empty key is logged but
  // still takes this path.
  return offer ? offer : FindIn(LiveBalance(), &EventBalanceIndex::AdOffers, key);
}

}  // namespace Tovra
