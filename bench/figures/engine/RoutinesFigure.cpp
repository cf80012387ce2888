/*
 * Compares resuming 2,000 coroutines each frame with a rival that steps an equal set of walkers.
 * Both sides run the same number of frames, so their walkers must end exactly equal.
 */
#include <stdexcept>

#include "bench/figures/Figure.h"
#include "bench/rivals/SteppedWalkers.h"
#include "engine/Application/Application.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "engine/Routines/Routines.h"

namespace Bench {
namespace {

using namespace Engine;

constexpr int WalkerCount = 2000;
constexpr int FramesPerTurn = 300;

// A round takes 150 frames and moves the walker by 50 in X and -25 in Y.
Routine<> Walk(Walker& walker) {
  while (true) {
    for (int frame = 0; frame < 100; frame++) {
      walker.X += 0.5f;
      walker.Time += 1 / 60.0f;
      co_await NextFrame();
    }
    for (int frame = 0; frame < 50; frame++) {
      walker.Y -= 0.5f;
      co_await NextFrame();
    }
  }
}

double MeasureResuming() {
  HeadlessPlatform platform;
  Application application(platform, {});
  std::vector<Walker> ours(WalkerCount);
  std::vector<Walker> theirs(WalkerCount);
  // Declared after the walkers, so it is destroyed before the vectors that the routines refer to.
  const Lifetime owner;
  for (Walker& walker : ours) Routines::Start(owner, Walk(walker));
  const SteppedWalkers rival(theirs);
  // Starting a routine already carries out its first step, so the rival takes one here to stay
  // level.
  rival.RunFrame();

  const double ratio = MedianRatio(
      [&] {
        for (int frame = 0; frame < FramesPerTurn; frame++) application.RunFrame();
      },
      [&] {
        for (int frame = 0; frame < FramesPerTurn; frame++) rival.RunFrame();
      });
  if (ours != theirs) throw std::logic_error("the rival ended elsewhere");
  return ratio;
}

const FigureRegistration Registration({"engine", "routines", 5, MeasureResuming});

}  // namespace
}  // namespace Bench
