/*
 * Turns a place in a pass into an eased value between start and end, and writes it through the
 * given access.
 */
#include "engine/Tweens/Motion.h"

#include "engine/Core/Guarded.h"

namespace Engine {

std::optional<Channels> Motion::StartWhileUnderWay() const {
  return IsAlive() && _shown != BeforeStart && _shown < _length ? _start : std::nullopt;
}

Channels Motion::ValueAt(const Channels& start, float share) const {
  return start.Towards(_isRelative ? start + _end : _end, Eased(_ease, share));
}

void Motion::Pose(Ticks place) {
  place = std::clamp(place, BeforeStart, _length);
  if (std::exchange(_shown, place) == place) return;
  // The ends are tested before the division, so a length of 0 goes straight to 1.
  const float share = place < 0          ? 0
                      : place == _length ? 1
                                         : static_cast<float>(place) / static_cast<float>(_length);
  const auto write = [&] {
    if (!_start) _start = FindStart();
    // Asked again, because finding the start may have ended the tween.
    if (IsAlive()) _access.Write(ValueAt(*_start, share));
  };
  // Left alive, it would fail again in every frame.
  if (!Guarded([&] { return Describe(_access.Place); }, write)) Kill();
}

}  // namespace Engine
