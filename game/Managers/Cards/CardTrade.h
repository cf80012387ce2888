#pragma once

#include <optional>
#include <string>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"

namespace Tovra {

struct AdRewardTradeInfo;
struct CardState;

enum class TradeGoods { Tokin, Strain, Manager };
constexpr auto EnumNames(TradeGoods) { return "Tokin, Strain, Manager"; }

// Surplus cards or tokins that are exchanged for others, by the rule that the TradeOfferManager has drawn.
struct CardTrade {
  struct Side {
    TradeGoods Goods = TradeGoods::Tokin;
    // Missing for tokins.
    Engine::Ptr<CardState> Card{};
    int Count = 0;
  };

  // The offer that stands where the player is, if there is one.
  static std::optional<CardTrade> Offered();
  // One that was recorded. None where the rule or a card no longer exists.
  static std::optional<CardTrade> From(const AdRewardTradeInfo& record);
  Engine::Ptr<AdRewardTradeInfo> Record() const;

  // The player still has what is asked for, in the place of the offer.
  bool IsCovered() const;
  // Both sides are booked together. False, with nothing changed, where it is not covered.
  bool Make() const;

  std::string RuleKey;
  Side Given;
  Side Received;
  bool RequiresAd = false;
  std::string LocationId;
};

}  // namespace Tovra
