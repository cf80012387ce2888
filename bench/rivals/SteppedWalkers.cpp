/*
 * Gives each walker a machine that holds a reference to it, so the walkers must outlive the
 * machines and stay in place.
 */
#include "bench/rivals/SteppedWalkers.h"

namespace Bench {
namespace {

class Walk final : public SteppedWalkers::Machine {
 public:
  explicit Walk(Walker& walker) : _walker(walker) {}

  void Step() override {
    if (_goesDown) {
      _walker.Y -= 0.5f;
    } else {
      _walker.X += 0.5f;
      _walker.Time += 1 / 60.0f;
    }
    // One round moves 50 to the right, then 25 down; Time stands still on the way down.
    if (++_frames < (_goesDown ? 50 : 100)) return;
    _goesDown = !_goesDown;
    _frames = 0;
  }

 private:
  Walker& _walker;
  bool _goesDown = false;
  int _frames = 0;
};

}  // namespace

SteppedWalkers::SteppedWalkers(std::span<Walker> walkers) {
  for (Walker& walker : walkers) _machines.push_back(std::make_unique<Walk>(walker));
}

}  // namespace Bench
