/*
 * Moves a tree of nodes kept as parallel arrays, where one index means the same node in each. Plan
 * makes the tree, the constructor splits it into arrays, and RunFrame first steps the nodes kind
 * by kind and then works out world matrices from the root down. That second pass relies on every
 * parent having a lower index than its children.
 */
#include "bench/rivals/FlatScene.h"

#include <algorithm>
#include <numbers>
#include <random>

namespace Bench {

using Engine::Matrix;

std::vector<FlatScene::Node> FlatScene::Plan(int count) {
  // Left at its default seed, so the same count gives the same plan each time.
  std::minstd_rand random;
  std::vector<Node> plan(1, {.kind = Walker});
  std::vector<int> ancestors{0};
  for (int index = 1; index < count; index++) {
    // One time in three, climbs up to three levels before the next node is hung on. The root is
    // never taken off.
    for (auto up = random() % 3 == 0 ? random() % 4 : 0; up > 0 && ancestors.size() > 1; up--)
      ancestors.pop_back();
    if (ancestors.size() > 6) ancestors.pop_back();
    // Of the eight values, 0 to 3 are the moving kinds and 4 to 7 all become Passenger, which
    // gives the half that is carried.
    plan.push_back({ancestors.back(), std::min(static_cast<Kind>(random() % 8), Passenger),
                    Engine::Vector2(index % 13, index % 7), index % 10 == 0 ? 6.0f : 0.0f});
    ancestors.push_back(index);
  }
  return plan;
}

FlatScene::FlatScene(const std::vector<Node>& plan)
    : _times(plan.size()), _looks(plan.size()), _hasMoved(plan.size(), true), _worlds(plan.size()) {
  for (const Node& node : plan) {
    // The size of _parents before the push is this node's index. Passengers have no list, as
    // _byKind ends just before them.
    if (node.kind != Passenger) _byKind[node.kind].push_back(static_cast<int>(_parents.size()));
    _parents.push_back(node.Parent);
    _positions.push_back(node.Position);
    _radians.push_back(node.Degrees * std::numbers::pi_v<float> / 180);
  }
}

float FlatScene::RunFrame(float seconds) {
  for (const int index : _byKind[Walker]) {
    _times[index] += seconds;
    _positions[index].X += seconds;
    _hasMoved[index] = true;
  }
  for (const int index : _byKind[Bobber]) {
    _times[index] += seconds * 2;
    if (_times[index] > 6) _times[index] -= 6;
    _positions[index].Y += _times[index] * 0.01f;
    _hasMoved[index] = true;
  }
  for (const int index : _byKind[Flipper]) {
    _times[index] += seconds;
    // Takes one step at most in a frame; what is left of a longer time stays for the next ones.
    if (_times[index] > 0.1f) {
      _times[index] -= 0.1f;
      _looks[index] = (_looks[index] + 1) & 15;
    }
    _positions[index].X += 0.5f;
    _hasMoved[index] = true;
  }
  for (const int index : _byKind[Filler]) {
    _times[index] += seconds;
    _looks[index] = static_cast<int>(_times[index] * 255);
    _positions[index].Y += 0.5f;
    _hasMoved[index] = true;
  }

  const auto local = [this](std::size_t index) -> Matrix {
    if (_radians[index] == 0) return {.Origin = _positions[index]};
    const float cosine = std::cos(_radians[index]);
    const float sine = std::sin(_radians[index]);
    return {{cosine, sine}, {-sine, cosine}, _positions[index]};
  };
  // The root has no parent, so it is done apart and in every frame. There must be at least one
  // node.
  _worlds[0] = local(0);
  float sum = _worlds[0].Origin.X;
  for (std::size_t index = 1; index < _worlds.size(); index++) {
    const int parent = _parents[index];
    // A node also counts as moved when its parent has, and passes that on to its own children. In
    // a tree from Plan the root is a Walker, so this reaches every node in each frame.
    if (_hasMoved[index] |= _hasMoved[parent]) _worlds[index] = _worlds[parent] * local(index);
    sum += _worlds[index].Origin.X;
  }
  // Cleared only after the pass, since children read their parents' flags. The constructor sets
  // them all, so the first frame leaves no world unset.
  std::ranges::fill(_hasMoved, false);
  return sum;
}

}  // namespace Bench
