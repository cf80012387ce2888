#pragma once

#include <array>
#include <vector>

#include "engine/Math/Matrix.h"

namespace Bench {

// A tree of moving things as flat arrays, parents before children, with one loop for each kind of step.
class FlatScene {
 public:
  enum Kind { Walker, Bobber, Flipper, Filler, Passenger };

  struct Node {
    int Parent = -1;
    Kind kind = Passenger;
    Engine::Vector2 Position;
    float Degrees = 0;
  };

  // Six levels deep. Half have a step that moves them, the others are carried; a tenth is turned.
  static std::vector<Node> Plan(int count);

  explicit FlatScene(const std::vector<Node>& plan);

  // Answers the sum of all world x.
  float RunFrame(float seconds);

 private:
  std::vector<int> _parents;
  std::array<std::vector<int>, Passenger> _byKind;
  std::vector<Engine::Vector2> _positions;
  std::vector<float> _radians;
  std::vector<float> _times;
  std::vector<int> _looks;
  std::vector<char> _hasMoved;
  std::vector<Engine::Matrix> _worlds;
};

}  // namespace Bench
