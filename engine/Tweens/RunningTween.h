#pragma once

#include <list>
#include <string>

#include "engine/Tweens/Ticks.h"
#include "engine/Tweens/Tween.h"

namespace Engine {

// What all tweens share: delay, passes, calls and the ways to end. Any call that it makes may kill or
// complete it, so it notes its progress before each and asks afterwards whether it still lives.
class RunningTween : public Mortal {
 public:
  enum class Moment : std::uint8_t { Start, Loop, Complete };

  virtual ~RunningTween() = default;

  const std::string& Id() const { return _id; }
  bool BelongsTo(const Mortal& mortal) const {
    return _owner.Holder.Get() == &mortal || _target.Holder.Get() == &mortal;
  }
  const Mortal& Owner() const { return *_owner.Holder; }
  // The sequence of which it is a step.
  const RunningTween* Parent() const { return _parent; }
  // With its delay and all passes.
  Ticks Duration() const;
  // Reports the attempt when its timing is fixed already.
  bool MayChangeTiming() const;

  void SetDelay(Ticks delay);
  void SetPasses(std::int64_t passes, Looping looping);
  void SetId(std::string id) { _id = std::move(id); }
  void SetTarget(const Mortal& target) { _target.Bind(target); }
  void AddHook(Moment moment, TweenAction action) { _hooks.push_back({moment, std::move(action)}); }

  void Advance(Ticks time) { PlayUntil(_now + time); }
  void Complete(Callbacks callbacks);
  virtual void Kill();

 protected:
  // Ends the tween with a mortal.
  class Tie final : public Dependent {
   public:
    explicit Tie(RunningTween& tween) : _tween(tween) {}
    void Bind(const Mortal& mortal);
    RunningTween& tween() const { return _tween; }

    Ref<const Mortal> Holder;

   private:
    void OwnerEnded() override { _tween.Kill(); }

    RunningTween& _tween;
  };

  // A place in a pass at which not even a step without length has acted.
  static constexpr Ticks BeforeStart = -1;

  RunningTween();

  static std::string Describe(std::source_location place);

  // Of one pass, within which all places below lie.
  virtual Ticks Length() const = 0;
  // The next place at which a step starts, ends or makes a call.
  virtual Ticks NextPlace() const { return Forever; }
  // Forwards, and never beyond the next place.
  virtual void PlayTo(Ticks place) = 0;
  // In either direction and without calls.
  virtual void Pose(Ticks place) = 0;
  virtual void RewindSteps() {}
  virtual void LimitEndless();

 private:
  friend class Timeline;
  friend class Tweens;

  struct Hook {
    Moment When;
    TweenAction Action;
  };

  Ticks PassLength() const { return std::max(Length(), _shortestPass); }
  bool RunsBackwards(std::int64_t pass) const { return _looping == Looping::BackAndForth && pass % 2 == 1; }
  Ticks PlaceIn(std::int64_t pass, Ticks time) const;
  bool IsUnfinished() const { return IsAlive() && !_hasFinished; }
  bool WillPlayAgain() const;
  bool IsMuted() const { return _isMuted || (_parent && _parent->IsMuted()); }

  // These times count from where its delay begins.
  Ticks NextMoment() const;
  void PlayUntil(Ticks time);
  void PoseAt(Ticks time);
  void PlayNow();
  void PlayPass();
  void Finish();
  void Rewind();
  void Raise(Moment moment);

  Tie _owner{*this};
  Tie _target{*this};
  const RunningTween* _parent = nullptr;
  std::string _id;
  // A list, because a running hook may add another.
  std::list<Hook> _hooks;
  Ticks _delay = 0;
  Ticks _shortestPass = 0;
  std::int64_t _passes = 1;
  Looping _looping = Looping::Restart;

  Ticks _now = 0;
  Ticks _passStart = 0;
  std::int64_t _passesDone = 0;
  bool _hasStarted = false;
  bool _isInPass = false;
  bool _hasFinished = false;
  bool _isCompleting = false;
  bool _isMuted = false;
};

}  // namespace Engine
