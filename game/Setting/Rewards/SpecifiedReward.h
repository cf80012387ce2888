#pragma once

#include <string>

namespace Tovra {

// One of the rewards that a store package lists by type.
struct SpecifiedReward {
  std::string RewardType;
  int Quantity = 0;
  std::string Value;
};

}  // namespace Tovra
