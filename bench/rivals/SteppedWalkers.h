#pragma once

#include <memory>
#include <span>
#include <vector>

namespace Bench {

// Walks a hundred frames to the right and fifty down, over and over.
struct Walker {
  float X = 0;
  float Y = 0;
  float Time = 0;

  friend bool operator==(const Walker&, const Walker&) = default;
};

// Moves each walker by a state machine behind a virtual call.
class SteppedWalkers {
 public:
  struct Machine {
    virtual ~Machine() = default;
    virtual void Step() = 0;
  };

  explicit SteppedWalkers(std::span<Walker> walkers);

  void RunFrame() const {
    for (const std::unique_ptr<Machine>& machine : _machines) machine->Step();
  }

 private:
  std::vector<std::unique_ptr<Machine>> _machines;
};

}  // namespace Bench
