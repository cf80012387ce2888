#pragma once

#include <optional>

#include "game/UI/Popup/Shortfall.h"

namespace Tovra {

struct CardState;

// What the player lacks for a purchase, and what it takes in gems to make up for it. It follows the balances.
struct Shortage {
  // Never below 0, and whole for all but cash.
  double Missing() const;
  // 0 when nothing is missing; none when gems cannot cover it.
  std::optional<int> GemCost() const;
  // Whether a video covers it, too.
  bool IsForVideo() const;
  // At today's income. None for what is not earned by itself, and for what takes a year or more.
  std::optional<double> SecondsToEarn() const;
  // Cash that the business earns before a video would be over.
  bool ComesByItself() const;

  // Credits what is missing.
  void Cover() const;
  // What is missing now, for a game that ends before it is covered.
  Engine::Ptr<AdRewardInfo> Record() const;
  // What the gems count as spent on.
  std::string_view Reason() const;

  Shortfall::Currency Type = Shortfall::Currency::Cash;
  // The whole price; for cards, the gems that one of them costs.
  double Cost = 0;
  Engine::Ptr<CountryState> Country{};
  // What waits in the country's towns helps to pay.
  bool IsForPlace = false;
  Engine::Ptr<CardState> Card{};
};

}  // namespace Tovra
