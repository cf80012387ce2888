#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/Core/RandomGenerator.h"
#include "engine/Core/Sole.h"
#include "engine/Tweens/Sequence.h"
#include "engine/Tweens/TweenKinds.h"

namespace Engine {

// Plays every tween, in the order of their making. This header brings all that it takes to make them.
class Tweens : public Sole<Tweens> {
 public:
  // Picks tweens by their id, or by their owner or target. An empty id and a missing target pick none.
  class Choice {
   public:
    Choice(const Mortal& target) : _target(&target) {}
    template <class T>
    Choice(const Ref<T>& target) : _target(target.Get()) {}
    template <std::convertible_to<std::string_view> Text>
    Choice(const Text& id) : _id(id) {}

    bool Picks(const RunningTween& tween) const;

   private:
    const Mortal* _target = nullptr;
    std::string_view _id;
  };

  Tweens();
  ~Tweens();

  // For the makers of tweens. It ends with its owner.
  static Tween Start(const Mortal& owner, std::unique_ptr<RunningTween> tween);
  // Apart from the game's generator: what shakes on the screen must not change what a crate holds.
  static RandomGenerator& ShakeGenerator() { return Current()._shakeGenerator; }

  // All three find the steps of sequences too.
  static bool IsTweening(Choice choice);
  static void Kill(Choice choice);
  // Those that its callbacks make are left to play.
  static void Complete(Choice choice, Callbacks callbacks = Callbacks::Run);

  void Step(float seconds);

 private:
  // Ended ones stay until the end of the next step, as their code may still be running.
  std::vector<std::unique_ptr<RunningTween>> _tweens;
  RandomGenerator _shakeGenerator{1};
};

}  // namespace Engine
