/*
 * Keeps the figures that register themselves from other source files, and times work by the
 * processor time of the calling thread. Both median functions pass a closure to one helper, which
 * warms up, samples and sorts. Tidying runs inside that closure, but after the clock has been
 * read, so it adds nothing to the result.
 */
#include "bench/figures/Figure.h"

#include <algorithm>
#include <ctime>
#include <vector>

#include "engine/Platform/Platform.h"

namespace Bench {
namespace {

// A static inside the function exists from the first call on, so registrations may run before this
// file's own globals are initialised.
std::vector<Figure>& Registered() {
  static std::vector<Figure> figures;
  return figures;
}

double ThreadSeconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

double MedianOf(int rounds, const std::function<double()>& measure) {
  if (!TakesOneRound) measure();
  std::vector<double> values(Rounds(rounds));
  std::ranges::generate(values, measure);
  std::ranges::sort(values);
  // Of 31 sorted values this takes index 15, the middle one.
  return values[values.size() / 2];
}

}  // namespace

FigureRegistration::FigureRegistration(const Figure& figure) {
  Registered().insert(std::ranges::upper_bound(Registered(), figure.Name, {}, &Figure::Name), figure);
}

std::span<const Figure> Figures() { return Registered(); }

double SecondsOf(const std::function<void()>& work) {
  const double start = ThreadSeconds();
  work();
  return ThreadSeconds() - start;
}

double MedianRatio(const std::function<void()>& ours, const std::function<void()>& rival, int pairs,
                   const std::function<void()>& tidy) {
  return MedianOf(pairs, [&] {
    const double ourSeconds = SecondsOf(ours);
    const double ratio = ourSeconds / SecondsOf(rival);
    if (tidy) tidy();
    return ratio;
  });
}

double MedianFrames(const std::function<void()>& work, const std::function<void()>& tidy, int rounds) {
  return MedianOf(rounds, [&] {
    const double seconds = SecondsOf(work);
    tidy();
    return seconds * Engine::FramesPerSecond;
  });
}

}  // namespace Bench
