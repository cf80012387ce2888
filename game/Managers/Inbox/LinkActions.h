#pragma once

#include <memory>

#include "game/Managers/Inbox/BaseLinkAction.h"

namespace Tovra {

// In the order in which one link's actions have their turn.
std::vector<std::unique_ptr<BaseLinkAction>> MakeLinkActions();

// Makes the player a friend of whoever has passed his code on.
struct RefByLinkAction final : BaseLinkAction {
  std::vector<std::string_view> ActionIds() const override { return {"refBy"}; }
  bool ReadyToProcess() const override;
  bool SupportDynamicLinkSource() const override { return true; }
  void Process(const std::string& url, const LinkParams& params, const std::string& source) const override;
};

struct RefreshFriendsAction final : BaseLinkAction {
  std::vector<std::string_view> ActionIds() const override { return {"refreshFriends"}; }
  bool ReadyToProcess() const override;
  void Process(const std::string& url, const LinkParams& params, const std::string& source) const override;
};

// Somebody has accepted the player's invitation.
struct InviteClaimedAction final : BaseLinkAction {
  std::vector<std::string_view> ActionIds() const override { return {"inviteClaimed"}; }
  bool ReadyToProcess() const override { return MayShowScreen(); }
  void Process(const std::string& url, const LinkParams& params, const std::string& source) const override;
};

// A message from those who run the server.
struct AlertLinkAction final : BaseLinkAction {
  std::vector<std::string_view> ActionIds() const override { return {"alert"}; }
  bool ReadyToProcess() const override { return MayShowScreen(); }
  void Process(const std::string& url, const LinkParams& params, const std::string& source) const override;
};

// A gift from them.
struct AdminRewardAction final : BaseLinkAction {
  std::vector<std::string_view> ActionIds() const override { return {"adminReward"}; }
  bool ReadyToProcess() const override;
  void Process(const std::string& url, const LinkParams& params, const std::string& source) const override;
};

struct TestGroupLinkAction final : BaseLinkAction {
  std::vector<std::string_view> ActionIds() const override { return {"testGroup"}; }
  bool ReadyToProcess() const override;
  void Process(const std::string& url, const LinkParams& params, const std::string& source) const override;
};

struct TournamentBanLinkAction final : BaseLinkAction {
  std::vector<std::string_view> ActionIds() const override { return {"tournamentBan"}; }
  bool ReadyToProcess() const override;
  void Process(const std::string& url, const LinkParams& params, const std::string& source) const override;
};

struct CouponClaimLinkAction final : BaseLinkAction {
  std::vector<std::string_view> ActionIds() const override { return {"coupon"}; }
  bool ReadyToProcess() const override;
  bool SupportDynamicLinkSource() const override { return true; }
  void Process(const std::string& url, const LinkParams& params, const std::string& source) const override;
};

// Puts another saved game in place of the player's, and starts anew.
struct RestoreAccountLinkAction final : BaseLinkAction {
  std::vector<std::string_view> ActionIds() const override { return {"restore"}; }
  bool ReadyToProcess() const override;
  void Process(const std::string& url, const LinkParams& params, const std::string& source) const override;
};

struct ViewLiveEventsLinkAction final : BaseLinkAction {
  std::vector<std::string_view> ActionIds() const override { return {"viewevent"}; }
  bool ReadyToProcess() const override { return MayShowScreen(); }
  bool SupportDynamicLinkSource() const override { return true; }
  void Process(const std::string& url, const LinkParams& params, const std::string& source) const override;
};

struct MarkUserAsDevLinkAction final : BaseLinkAction {
  std::vector<std::string_view> ActionIds() const override { return {"markPlayer"}; }
  bool ReadyToProcess() const override;
  void Process(const std::string& url, const LinkParams& params, const std::string& source) const override;
};

struct WebShopLinkAction final : BaseLinkAction {
  std::vector<std::string_view> ActionIds() const override { return {"webShop"}; }
  bool ReadyToProcess() const override;
  void Process(const std::string& url, const LinkParams& params, const std::string& source) const override;
};

}  // namespace Tovra
