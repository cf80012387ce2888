#pragma once

#include <map>
#include <string>

#include "game/Forward.h"

namespace Tools::Lab {

// What no player ever loses, in figures that only grow: a balance counts together with all that was spent.
class Keepsakes {
 public:
  // Throws when a balance is below 0 or no number.
  explicit Keepsakes(Tovra::GameState& game);

  // Throws, naming the first figure that is smaller there or missing.
  void ExpectIn(const Keepsakes& later) const;

 private:
  void Add(const std::string& name, double balance, double spent = 0);

  std::map<std::string, double> _figures;
};

}  // namespace Tools::Lab
