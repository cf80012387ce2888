#pragma once

#include <cstdint>
#include <string_view>

#include "game/Forward.h"

namespace Tovra {

struct Timestep;

// Tells the analytics how the player is welcomed back. Only a run's first closings are told of.
class IdleIncomeReports {
 public:
  void Opened(const Timestep& timeAway, const CountryState& country);
  // The action is "watch_ad", "vip", "gems" or "closed".
  void Closed(std::string_view action);

 private:
  int _closingsSent = 0;
  std::int64_t _showTime = 0;
};

}  // namespace Tovra
