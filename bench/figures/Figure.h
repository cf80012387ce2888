#pragma once

#include <functional>
#include <span>
#include <string_view>

namespace Bench {

// A measurement with the limit that it must not pass.
struct Figure {
  std::string_view Suite;
  std::string_view Name;
  double Limit = 0;
  double (*Measure)() = nullptr;
};

// A constant of this type beside a measuring function makes its figure known to lab.
struct FigureRegistration {
  explicit FigureRegistration(const Figure& figure);
};

// By name.
std::span<const Figure> Figures();

// Set by who only wants to know whether every figure can still be taken, whatever it says: then one round
// does.
inline bool TakesOneRound = false;
inline int Rounds(int wanted) { return TakesOneRound ? 1 : wanted; }

// Of the processor, on this thread.
double SecondsOf(const std::function<void()>& work);
// The processor time of ours over that of the rival: the median of ratios taken pair by pair, because a
// machine's speed drifts within a run. Each runs once unmeasured first; the tidying after a pair is not
// measured.
double MedianRatio(const std::function<void()>& ours, const std::function<void()>& rival, int pairs = 31,
                   const std::function<void()>& tidy = {});

// What a thing adds to the frames that run without it, from the ratio of both.
constexpr double PercentAdded(double ratio) { return 100 * (ratio - 1); }

// The median processor time of the work in frames at 60 a second. The tidying in between is not measured.
double MedianFrames(const std::function<void()>& work, const std::function<void()>& tidy, int rounds = 31);

}  // namespace Bench
