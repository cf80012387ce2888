#pragma once

#include <array>
#include <cstddef>

#include "game/Setting/Booster.h"

namespace Tovra {

// Those of a manager's two boosters that have a type and an effect, as a list that needs no memory.
class BoosterPair {
 public:
  BoosterPair() = default;
  BoosterPair(const Booster* first, const Booster* second) {
    for (const Booster* boost : {first, second}) {
      if (boost && boost->BoosterType != BoosterTypes::None && boost->BoosterEffect > 0)
        _boosts[_size++] = *boost;
    }
  }

  const Booster* begin() const { return _boosts.data(); }
  const Booster* end() const { return _boosts.data() + _size; }
  std::size_t size() const { return _size; }
  bool empty() const { return _size == 0; }

  // Of the effects of that type; 1 without any.
  float Product(BoosterTypes type) const {
    float product = 1;
    for (const Booster& boost : *this) {
      if (boost.BoosterType == type) product *= boost.BoosterEffect;
    }
    return product;
  }
  float Sum(BoosterTypes type) const {
    float sum = 0;
    for (const Booster& boost : *this) {
      if (boost.BoosterType == type) sum += boost.BoosterEffect;
    }
    return sum;
  }

 private:
  std::array<Booster, 2> _boosts;
  std::size_t _size = 0;
};

}  // namespace Tovra
