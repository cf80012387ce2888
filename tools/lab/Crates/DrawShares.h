#pragma once

#include <span>
#include <vector>

namespace Tools::Lab {

// What of a crate line's draws falls on an entry.
struct DrawShare {
  double Mean = 0;
  // The mean of its square, which says how far it strays.
  double MeanSquare = 0;
};

// Of each entry, by its weight, where at most so many different ones are drawn. 0 sets no limit.
std::vector<DrawShare> DrawShares(std::span<const double> weights, int mostDifferent);

}  // namespace Tools::Lab
