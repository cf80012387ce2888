/*
 * Expect judges each pair at once and keeps only two tallies for its kind, so the amounts of a
 * broken promise are printed there or not at all. Close needs nothing but the tallies.
 */
#include "tools/lab/Promises/Ledger.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <stdexcept>

namespace Tools::Lab {

void Ledger::Expect(const std::string& kind, const std::string& what, double promised, double arrived,
                    double slack) {
  // A few of each kind tell enough.
  constexpr int MostPrinted = 4;
  constexpr double LeastSize = 1e-9;
  // With a slack of 0.02, 100 against 98.5 is kept and 100 against 97 is broken. An amount that is
  // no number fails the comparison and counts as broken.
  const double size = std::max({std::abs(promised), std::abs(arrived), LeastSize});
  Count& count = _kinds[kind];
  if (std::abs(promised - arrived) <= slack * size) {
    count.Kept++;
  } else if (++count.Broken <= MostPrinted) {
    std::printf("    %-18s %-58s promised %-10.6g arrived %.6g\n", kind.c_str(), what.c_str(), promised,
                arrived);
  }
}

void Ledger::Close() const {
  int compared = 0;
  int broken = 0;
  for (const auto& [kind, count] : _kinds) {
    std::printf("    %-18s %5d kept, %d broken\n", kind.c_str(), count.Kept, count.Broken);
    compared += count.Kept + count.Broken;
    broken += count.Broken;
  }
  if (broken > 0)
    throw std::runtime_error(std::to_string(broken) + " of " + std::to_string(compared) +
                             " promises are broken");
}

}  // namespace Tools::Lab
