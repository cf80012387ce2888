#pragma once

#include <vector>

#include "engine/Tweens/Motion.h"

namespace Engine {

// A motion that swings around the value that it finds, and comes to rest exactly there. Its ease shapes each
// swing.
class Wobble final : public Motion {
 public:
  enum class Kind { Position, Rotation, Scale };

  // The turns are where the swings end, seen from the value at rest. One more swing leads back.
  Wobble(Kind kind, Access access, std::vector<Channels> turns, float seconds, bool slowsDown)
      : Motion(std::move(access), {}, seconds),
        _turns(std::move(turns)),
        _kind(kind),
        _slowsDown(slowsDown) {}

 private:
  Channels FindStart() const override;
  Channels ValueAt(const Channels& start, float share) const override;

  std::vector<Channels> _turns;
  Kind _kind;
  bool _slowsDown;
};

}  // namespace Engine
