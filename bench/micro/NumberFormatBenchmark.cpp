#include <benchmark/benchmark.h>

#include <cmath>

#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Util/EngineExtensions.h"

// Labels write these every frame, and an amount of the late game must cost no more than one of the first day.
namespace {

void Amount(benchmark::State& state) {
  const double amount = 1.234 * std::pow(10.0, state.range(0));
  for ([[maybe_unused]] auto round : state)
    benchmark::DoNotOptimize(Tovra::EngineExtensions::Readable(amount));
}
BENCHMARK(Amount)->ArgName("digits")->Arg(4)->Arg(300);

void Countdown(benchmark::State& state) {
  const Quelmar::Duration left(93784);
  for ([[maybe_unused]] auto round : state)
    benchmark::DoNotOptimize(Quelmar::QuelmarTimespanExtensions::ToReadableString(left));
}
BENCHMARK(Countdown);

}  // namespace
