// The shop's own gift of the day, which the player fetches on its page.
#include <algorithm>

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Store/WebShopManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Store/WebShopItemSetting.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/LinkActionWebShopPendingRewardModel.h"
#include "game/State/Store/WebShopManagerState.h"

namespace Tovra {
namespace {

auto& Calendars() { return BaseNonComponent::gameState()->Commerce->WebShop->DailyRewards; }

}  // namespace

// The claim is rounded to its day of the clock, not counted as a span of 24 hours, so a gift
// fetched late in the evening is followed by the next one soon after. Zero also stands for a
// calendar that has never been fetched from.
std::int64_t WebShopManager::GetTimeUntilNextDailyReward(std::string_view key) {
  const auto& calendar = FindRecord(Calendars(), key);
  if (!calendar || calendar->LastDailyRewardClaimTimestamp <= 0) return 0;
  const std::int64_t now = TimeManager::Time();
  // One that a wrong date has left ahead counts as now.
  const double claimed = std::min(calendar->LastDailyRewardClaimTimestamp, static_cast<double>(now));
  // With 86400 seconds in a day, a claim at 90000 and a clock at 100000 give (1 + 1) * 86400 -
  // 100000 = 72800. On a later day the result is zero or negative, which HasDailyRewardAvailable
  // takes as ready.
  return (static_cast<std::int64_t>(claimed) / TrustedClock::SecondsOfDay + 1) * TrustedClock::SecondsOfDay -
         now;
}

const Engine::Ptr<WebShopItemSetting>& WebShopManager::GetNextDailyRewardWebShopItemSetting(
    std::string_view key) {
  const std::vector<std::string>& gifts = defaultSettings().WebShopDailyRewardItemIds;
  if (gifts.empty()) return NoRecord<WebShopItemSetting>;
  const auto& calendar = FindRecord(Calendars(), key);
  // A negative number would turn into a huge unsigned one in the remainder below and pick an
  // unrelated gift.
  const int day = calendar ? std::max(0, calendar->LastDailyRewardDayNumber) : 0;
  // The number of the last day serves as an index from zero, so it points to the gift after it:
  // with three gifts, day 1 gives the second, and day 3 gives 3 % 3 = 0, the first again.
  return ProductLookups::FindWebShopItem(gifts[day % gifts.size()]);
}

const Engine::Ptr<WebShopItemSetting>& WebShopManager::GetCurrentDailyRewardWebShopItemSetting(
    std::string_view key) {
  const auto& calendar = FindRecord(Calendars(), key);
  return ProductLookups::FindWebShopItem(calendar ? calendar->LastDailyRewardClaimed : "");
}

void WebShopManager::OpenWebShopDailyReward() {
  Presentation::Current().HideAllPopups();
  Engine::Platform::Current().device().OpenWebAddress(defaultSettings().WebShopUrl);
}

void WebShopManager::NoteDailyReward(const Order& order) {
  // No shop has more, nor longer names.
  constexpr std::size_t MostCalendars = 10;
  constexpr std::size_t MostLetters = 100;
  const std::string key = order.DailyRewardInfo ? order.DailyRewardInfo->Key : "";
  const bool isKnown = Calendars().Find(key);
  // A full list still takes news of a calendar that it knows. Only a new key is turned away.
  if (key.empty() || key.size() > MostLetters || (!isKnown && Calendars().size() >= MostCalendars)) return;
  // The old record is replaced as a whole, so an order without a usable first item does not keep
  // the name of an earlier gift.
  const auto& calendar = Calendars().FindOrAdd(key) = Engine::MakePtr<WebShopDailyRewardState>();
  const std::int64_t now = TimeManager::Time();
  // The player may have been on the page the evening before.
  const bool isKnownTime = 0 < order.Timestamp && order.Timestamp < now;
  // With a clock at 1000, a stamp of 900 is kept, while 0 or 1200 becomes 1000.
  calendar->LastDailyRewardClaimTimestamp = static_cast<double>(isKnownTime ? order.Timestamp : now);
  calendar->LastDailyRewardDayNumber = order.DailyRewardInfo->DayNumber;
  if (!order.Items.empty() && order.Items.front()->Id.size() <= MostLetters)
    calendar->LastDailyRewardClaimed = order.Items.front()->Id;
}

}  // namespace Tovra
