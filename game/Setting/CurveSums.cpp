/*
 * Sums runs of levels with a tree of partial sums, which is rebuilt larger when a higher level is
 * asked for.
 */
#include "game/Setting/CurveSums.h"

#include <bit>
#include <limits>

#include "game/Setting/CurveValue.h"

namespace Tovra {
namespace {

constexpr double Infinity = std::numeric_limits<double>::infinity();

}  // namespace

double CurveSums::Sum(int first, int last) {
  if (first < 0 || last > HighestLevel) return Infinity;
  if (last < first) return 0;
  // With 8 entries the tree covers levels 0 to 3, so level 4 makes it grow to 16.
  if (last >= std::ssize(_sums) / 2) Cover(last);

  double lower = 0;
  double upper = 0;
  const std::size_t levels = _sums.size() / 2;
  for (std::size_t begin = levels + first, end = levels + last + 1; begin < end; begin /= 2, end /= 2) {
    // An odd place is a right child, whose parent would also count a level before the run.
    if (begin % 2) lower += _sums[begin++];
    if (end % 2) upper += _sums[--end];
  }
  return lower + upper;
}

void CurveSums::Cover(int level) {
  const std::size_t levels = std::bit_ceil(static_cast<std::size_t>(level) + 1);
  _sums.resize(2 * levels);
  for (std::size_t each = 0; each < levels; each++) {
    const double price = CurveValue::Eval(_curve, static_cast<int>(each));
    // NaN fails this test too.
    _sums[levels + each] = price >= 0 ? price : Infinity;
  }
  for (std::size_t place = levels - 1; place > 0; place--)
    _sums[place] = _sums[2 * place] + _sums[2 * place + 1];
}

}  // namespace Tovra
