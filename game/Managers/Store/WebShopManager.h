#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"

namespace Tovra {

struct LinkActionWebShopPendingItemModel;
struct LinkActionWebShopPendingRewardModel;
struct RewardsSource;

// The shop outside the game. Whoever runs one names its page in the configuration; the shipped one keeps it
// shut. What it sells or gives comes by a link, and is the player's as soon as he can be shown it.
class WebShopManager final : public BaseGameManager<WebShopManager> {
 public:
  // It is open, and the player has come far enough.
  static bool IsAvailable();

  // Whatever finds no room waits with its link.
  static bool HasRoom();
  // A reward comes as the JSON of its record.
  static void AddPendingRewardFromLinkAction(std::string_view link, std::string_view reward,
                                             std::string_view source);
  // Gives all that the player can have now and look at in one go, and saves.
  void ClaimPendingRewards();

  // The shop's gift of the day, by its calendar's key.
  static constexpr std::string_view DailyRewardKey = "dailywebrewards";
  // In seconds: each day of UTC has one.
  static std::int64_t GetTimeUntilNextDailyReward(std::string_view key);
  static bool HasDailyRewardAvailable(std::string_view key) { return GetTimeUntilNextDailyReward(key) <= 0; }
  static std::string_view DailyRewardStatus() {
    return HasDailyRewardAvailable(DailyRewardKey) ? "claimable" : "cooldown";
  }
  // Missing where the configuration has none.
  static const Engine::Ptr<WebShopItemSetting>& GetNextDailyRewardWebShopItemSetting(std::string_view key);
  // The last that the player has fetched.
  static const Engine::Ptr<WebShopItemSetting>& GetCurrentDailyRewardWebShopItemSetting(std::string_view key);
  // Its page, in place of all screens.
  static void OpenWebShopDailyReward();

  // A miss is reported.
  static const Engine::Ptr<WebShopItemSetting>& FindWebShopItemSetting(std::string_view id);

  void Step() override;

 private:
  using Order = LinkActionWebShopPendingRewardModel;
  using Item = LinkActionWebShopPendingItemModel;

  // Where its items are booked: where the player stands for an empty text. Nothing while he has yet to join
  // the event for which they are.
  static std::optional<std::string> PlaceOf(const Order& order);
  static void NoteDailyReward(const Order& order);
  // Moves what can be given out of the order. False where that is nothing.
  bool Take(Order& order, RewardsSource& rewards);

  // This game has nothing for them. The next version may, so they wait for another start.
  std::vector<Engine::Ptr<Item>> _unknownItems;
  std::int64_t _lastLook = 0;
};

}  // namespace Tovra
