/*
 * Names the fields of the web shop's rewards for the record system and derives a fingerprint by
 * which a repeated reward can be recognised. A reward holds its items, order and daily information
 * as records of their own, each with its own list of fields. The fingerprint draws on the order's
 * id and on three fields of the reward itself.
 */
#include "game/State/Store/LinkActionWebShopPendingRewardModel.h"

#include "engine/Core/Digests.h"
#include "engine/Records/FieldList.h"

namespace Tovra {

void LinkActionWebShopPendingItemModel::Fields(Engine::FieldList& f) {
  f("id", Id);
  f("quantity", Quantity);
  f("source", Source);
  f("is_bonus", IsBonus);
  // These entries bind the same members a second time under another name, and the Echo option sets
  // them apart from the first.
  f("Id", Id, Engine::FieldOption::Echo);
  f("Quantity", Quantity, Engine::FieldOption::Echo);
  f("Source", Source, Engine::FieldOption::Echo);
  f("IsBonus", IsBonus, Engine::FieldOption::Echo);
}

void LinkActionWebShopOrderInfo::Fields(Engine::FieldList& f) {
  f("id", Id);
  f("payment_currency", Currency);
  f("payment_amount", Price);
  f("Id", Id, Engine::FieldOption::Echo);
  f("Price", Price, Engine::FieldOption::Echo);
  f("Currency", Currency, Engine::FieldOption::Echo);
}

void LinkActionWebShopDailyRewardInfo::Fields(Engine::FieldList& f) {
  f("key", Key);
  f("day_number", DayNumber);
  f("Key", Key, Engine::FieldOption::Echo);
  f("DayNumber", DayNumber, Engine::FieldOption::Echo);
}

void LinkActionWebShopPendingRewardModel::Fields(Engine::FieldList& f) {
  f("items", Items);
  f("source", Source);
  f("sourceId", SourceId);
  f("requires_event", RequiresEvent);
  f("required_event_location", RequiredEventLocation);
  f("requires_main_game", RequiresMainGame);
  f("required_main_game_location", RequiredMainGameLocation);
  f("localization_key", LocalizationKey);
  f("sku", Sku);
  f("timestamp", Timestamp);
  f("order_info", OrderInfo);
  f("is_order", IsOrder);
  f("is_daily_reward", IsDailyReward);
  f("daily_reward_info", DailyRewardInfo);
  f("is_free_reward", IsFreeReward);
  // Only seven of the fifteen fields have a second name. What the reward requires, its kind and
  // its daily information go by the first name alone.
  f("Items", Items, Engine::FieldOption::Echo);
  f("Source", Source, Engine::FieldOption::Echo);
  f("SourceId", SourceId, Engine::FieldOption::Echo);
  f("LocalizationKey", LocalizationKey, Engine::FieldOption::Echo);
  f("Sku", Sku, Engine::FieldOption::Echo);
  f("Timestamp", Timestamp, Engine::FieldOption::Echo);
  f("OrderInfo", OrderInfo, Engine::FieldOption::Echo);
}

std::string LinkActionWebShopPendingRewardModel::Fingerprint() const {
  const std::string order = OrderInfo ? OrderInfo->Id : "";
  // With neither an order nor a time, two separate rewards of one product could hash alike and the
  // second would be refused as a repeat, so the result stays empty.
  if (order.empty() && Timestamp == 0) return "";
  // One order may come as a reward for each of its products.
  const std::string parts[] = {order, Sku, SourceId, std::to_string(Timestamp)};
  std::string text;
  // The line break after each part keeps the borders apart: order 12 with sku 3 does not give the
  // same text as order 1 with sku 23.
  for (const std::string& part : parts) text.append(part).push_back('\n');
  // WebShopManagerState stores this digest and compares it later, so a change to the parts, their
  // order or the separator would make rewards taken earlier look new.
  return Engine::Digests::Sha1(text);
}

}  // namespace Tovra
