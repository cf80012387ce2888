#pragma once

#include <optional>

#include "engine/Tweens/RunningTween.h"

namespace Engine {

// A tween that takes one value from where it finds it to an end value.
class Motion : public RunningTween {
 public:
  // How the value is reached. A failure in either function ends the tween, and is reported with the place.
  struct Access {
    std::function<Channels()> Read;
    std::function<void(const Channels&)> Write;
    std::source_location Place;
  };

  Motion(Access access, Channels end, float seconds)
      : _access(std::move(access)), _end(end), _length(ToTicks(seconds)) {}

  void SetEase(Ease ease) { _ease = ease; }
  void SetRelative() { _isRelative = true; }
  void SetStart(Channels start) { _start = start; }
  // For a component that may be destroyed apart from the object that owns the tween.
  void EndWith(const Mortal& subject) { _subject.Bind(subject); }

 protected:
  Ease ease() const { return _ease; }
  // The start value, while it is between its two ends.
  std::optional<Channels> StartWhileUnderWay() const;

  virtual Channels FindStart() const { return _access.Read(); }
  virtual Channels ValueAt(const Channels& start, float share) const;

 private:
  Ticks Length() const override { return _length; }
  void PlayTo(Ticks place) override { Pose(place); }
  void Pose(Ticks place) override;

  Access _access;
  Tie _subject{*this};
  // Read once: every pass starts at the same value.
  std::optional<Channels> _start;
  Channels _end;
  Ticks _length;
  Ticks _shown = BeforeStart;
  Ease _ease = Ease::OutQuad;
  bool _isRelative = false;
};

}  // namespace Engine
