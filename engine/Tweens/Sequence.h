#pragma once

#include "engine/Tweens/Tween.h"

namespace Engine {

class Timeline;

// Names a tween that plays others, which are given to it before it starts. A step that has ended, as with its
// own owner, is skipped, and the others keep their times.
//
//   Sequence(*this).Append(TweenScale(card, 1, 0.2f)).Join(TweenAlpha(glow, 1, 0.2f)).Wait(1).Call([this] {
//   Hide(); });
class Sequence : public Tween {
 public:
  Sequence() = default;
  // A new, empty one.
  explicit Sequence(const Mortal& owner);

  // After all that it holds so far. An endless step takes no room, and keeps the sequence playing.
  Sequence Append(Tween step) const;
  Sequence Wait(float seconds) const;
  Sequence Call(TweenAction action) const;
  // Starts together with what the last Append, Wait or Call added.
  Sequence Join(Tween step) const;
  // In seconds from its start.
  Sequence Insert(float time, Tween step) const;
  Sequence CallAt(float time, TweenAction action) const;

  // As for any tween, but the chain stays a sequence.
  Sequence WithDelay(float seconds) const { return Sequence(Tween::WithDelay(seconds)._running); }
  Sequence Loop(int passes, Looping looping = Looping::Restart) const {
    return Sequence(Tween::Loop(passes, looping)._running);
  }
  Sequence LoopForever(Looping looping = Looping::Restart) const {
    return Sequence(Tween::LoopForever(looping)._running);
  }
  Sequence WithId(std::string id) const { return Sequence(Tween::WithId(std::move(id))._running); }
  Sequence WithTarget(const Mortal& target) const { return Sequence(Tween::WithTarget(target)._running); }
  Sequence OnStart(TweenAction action) const { return Sequence(Tween::OnStart(std::move(action))._running); }
  Sequence OnLoop(TweenAction action) const { return Sequence(Tween::OnLoop(std::move(action))._running); }
  Sequence OnComplete(TweenAction action) const {
    return Sequence(Tween::OnComplete(std::move(action))._running);
  }

  // These belong on its steps.
  void WithEase(Ease) const = delete;
  void Relative() const = delete;
  void From(Channels) const = delete;

 private:
  explicit Sequence(Ref<RunningTween> running) : Tween(running) {}

  Timeline& timeline() const;
  Tween CallStep(TweenAction action) const;
};

}  // namespace Engine
