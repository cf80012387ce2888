/*
 * Keeps the orders that arrive through links in the saved game until their items can be handed
 * out. AddPendingRewardFromLinkAction only stores an order; Step watches the queue and calls
 * ClaimPendingRewards when a screen may be shown. That asks PlaceOf where an order belongs and
 * lets Take move its items into one common reward. A single claim serves a single place, and
 * whatever is left stays in its order for a later look.
 */
#include "game/Managers/Store/WebShopManager.h"

#include <algorithm>

#include "engine/Core/Guarded.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Attribution/AdjustController.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Inbox/BaseLinkAction.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Rewards/WebShopRewards.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/LinkActionWebShopPendingRewardModel.h"
#include "game/State/Store/WebShopManagerState.h"
#include "game/Util/JsonHelper.h"
#include "game/Util/Strings.h"
#include "game/Util/WebAddress.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<WebShopManager> RegisteredWebShopManager;

// More would be a long look at one reveal.
constexpr std::size_t MostRewardsAtOnce = 20;

WebShopManagerState& Shop() { return *BaseNonComponent::gameState()->Commerce->WebShop; }

}  // namespace

bool WebShopManager::IsAvailable() {
  const DefaultSettings& defaults = GameSettingsManager::Defaults();
  const auto& game = BaseNonComponent::gameState();
  // No game, a closed shop and an unusable address all end in an empty pointer, so the one test
  // below covers them together with an unknown location.
  const auto& location = game && defaults.WebShopEnabled && IsWebAddress(defaults.WebShopUrl)
                             ? game->FindLocationState(defaults.WebShopLocationRequirement)
                             : Engine::Ptr<GrowLocationState>();
  if (!location || !location->IsUnlocked) return false;
  const int renovations = defaults.WebShopLocationPrestigeCountRequirement;
  // The table counts only at exactly the required number. With 2 required, 3 renovations open the
  // shop whatever stands on the tables, 1 keeps it shut, and 2 leave it to the table.
  if (location->PrestigeCount != renovations) return location->PrestigeCount > renovations;
  const auto table = location->FindPlot(defaults.WebShopTableRequirement);
  return table && table->IsAssigned();
}

bool WebShopManager::HasRoom() {
  // Far beyond what anybody buys, so that no server fills the saved game.
  constexpr std::size_t MostOrders = 100;
  return Shop().LinkActionWebShopPendingRewardModels.size() < MostOrders;
}

void WebShopManager::AddPendingRewardFromLinkAction(std::string_view link, std::string_view reward,
                                                    std::string_view source) {
  constexpr std::size_t MostLetters = 200;
  constexpr std::size_t MostBytes = 16 << 10;
  // Text that is empty or longer than 16384 bytes is never parsed. It ends in the same error as
  // text that yields no record.
  const auto pending = reward.empty() || reward.size() > MostBytes
                           ? nullptr
                           : JsonHelper::Deserialize<LinkActionWebShopPendingRewardModel>(reward);
  if (!pending)
    return Quelmar::Dev::LogError(Strings::Format(
        "Could not add pending reward from link action with parameters: {0} {1} {2}",
        {Strings::Shorten(link, MostLetters), Strings::Shorten(reward, MostLetters), std::string(source)}));
  // An order that the state refuses goes no further, so it neither changes the calendar of daily
  // gifts nor counts as a purchase.
  if (!Shop().Take(pending)) return;
  if (pending->IsDailyReward) NoteDailyReward(*pending);
  if (pending->IsOrder) AdjustController::TrackWebShopOrderPurchase(*pending);
}

const Engine::Ptr<WebShopItemSetting>& WebShopManager::FindWebShopItemSetting(std::string_view id) {
  const auto& item = ProductLookups::FindWebShopItem(id);
  // The empty pointer is returned all the same, so the caller still has to test it.
  if (!item)
    Quelmar::Dev::LogError("Couldnt find web shop item setting with id " + Strings::Shorten(id, 100));
  return item;
}

void WebShopManager::Step() {
  // The game is tested first because Shop() goes through it without a check of its own.
  if (!gameState() || Shop().LinkActionWebShopPendingRewardModels.empty()) return;
  // The exchange stores the new time even if no screen can be shown, so the next attempt waits
  // until the clock has moved on.
  if (const std::int64_t now = TimeManager::Time(); std::exchange(_lastLook, now) == now) return;
  if (BaseLinkAction::MayShowScreen() &&
      Presentation::Current().MayGivePendingReward() == Presentation::Leave::Now)
    ClaimPendingRewards();
}

// The first order that yields something fixes the place for the whole claim. With orders for the
// places A, B and A, one call gives both of A, and B waits for a later one.
void WebShopManager::ClaimPendingRewards() {
  auto& orders = Shop().LinkActionWebShopPendingRewardModels;
  std::optional<RewardsSource> rewards;
  AnalyticsManager::WebOrders given;
  for (const auto& order : orders) {
    const std::optional<std::string> place = PlaceOf(*order);
    if (!place || (rewards && rewards->TargetLocationId != *place)) continue;
    // Take works on a copy, which is kept only if something was added. Otherwise an order with
    // nothing to give would fix the place and the source for those behind it.
    RewardsSource source = rewards.value_or(
        RewardsSource(ERewardSourceType::WEB_SHOP, order->SourceId, ERewardDisplayType::POPUP, *place));
    if (!Take(*order, source)) continue;
    rewards = std::move(source);
    given.IdempotencyKeys.push_back(order->SourceId);
    given.ProductIds.push_back(order->Sku);
    if (given.OrderId.empty() && order->OrderInfo) given.OrderId = order->OrderInfo->Id;
  }
  // An order that was given only in part still has items and stays. One that arrived without any
  // goes here too.
  std::erase_if(orders, [](const auto& order) { return order->Items.empty(); });
  if (!rewards) return;
  // From here on no save has both the order and what it brings.
  RewardManager::GiveRewards(*rewards);
  SaveRequests::SaveEverywhere();
  given.TargetLocationId = rewards->Location();
  AnalyticsManager::SendWebShopRewardView({"web_shop_reward", "popup", {}}, given);
  AnalyticsManager::SendWebShopRewardCollect({"web_shop_reward", "popup", {}}, given);
}

// An empty text and a missing value differ: the first is a valid place, the second makes the claim
// pass over the order and keep it.
std::optional<std::string> WebShopManager::PlaceOf(const Order& order) {
  if (!order.RequiresEvent) return order.RequiresMainGame ? std::string(FirstLocationId) : "";
  const auto& event = order.RequiredEventLocation.empty()
                          ? EventManager::LiveOrActiveEventSetting()
                          : EventManager::FindEventSetting(order.RequiredEventLocation);
  // It has been paid for, so what comes too late for the event is good for something at home.
  if (!event || event->HasEventEnded()) return std::string(FirstLocationId);
  const auto& record = EventManager::FindEventState(event->Key);
  // The order stays in the queue, and a later look finds the player joined or the event over, when
  // the items go to the first location.
  if (!record || !record->HasJoinedEvent()) return {};
  return event->Key;
}

// Each item ends either in the rewards or in the list that replaces the order's items, so calling
// this again for the same order gives nothing twice.
bool WebShopManager::Take(Order& order, RewardsSource& rewards) {
  bool hasTaken = false;
  std::vector<Engine::Ptr<Item>> left;
  for (const auto& item : order.Items) {
    // The rewards are carried from order to order, so the limit holds for the whole claim: with 19
    // in them another item is tried, with 20 it waits.
    if (rewards.Rewards.size() < MostRewardsAtOnce && std::ranges::count(_unknownItems, item) == 0) {
      // Added to a copy, so that an item that fails halfway leaves no part of itself in the
      // rewards.
      RewardsSource more = rewards;
      // This value stands if Add ends without returning one, and the item is then set aside like
      // an unknown one.
      auto outcome = WebShopRewards::Outcome::HoldsNothing;
      Engine::Guarded("An item of the web shop", [&] { outcome = WebShopRewards::Add(*item, more); });
      if (outcome == WebShopRewards::Outcome::Added) {
        rewards = std::move(more);
        hasTaken = true;
        continue;
      }
      // An item with any other outcome is not noted, so it is tried again at the next look.
      if (outcome == WebShopRewards::Outcome::HoldsNothing) _unknownItems.push_back(item);
    }
    left.push_back(item);
  }
  order.Items = std::move(left);
  return hasTaken;
}

}  // namespace Tovra
