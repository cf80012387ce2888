#pragma once

namespace Tovra {

// The occasion of a reward.
enum class ERewardSourceType {
  IN_APP,
  VIP,
  CRATE,
  AD_OFFER,
  DAILY_GOAL,
  DAILY_REWARD,
  INVENTORY,
  DAILY_DEAL,
  MILESTONE,
  TRADE,
  FREE_CRATE,
  WEEKLY_GOAL,
  PREMIUM_PASS_FREE_VAULT,
  PREMIUM_PASS_GOLDEN_VAULT,
  EVENT_LEADERBOARD,
  WEB_SHOP,
  PINATA_TEAM,
  PINATA_BUST,
  UNKNOWN
};

}  // namespace Tovra
