#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "game/Setting/Forward.h"

namespace Tovra {

class CurveSums;

// One of a room's curves: that of its location, or of its event's balance file. A missing one is named once.
class RoomCurve {
 public:
  explicit RoomCurve(std::string_view prefix) : _prefix(prefix) {}

  // 0 without the curve.
  double At(int level, std::string_view locationId) const;
  // Both ends included. Infinite without the curve.
  double Sum(int first, int last, std::string_view locationId) const;

 private:
  struct Point {
    const CurveSetting* Curve = nullptr;
    int Level = 0;
    double Value = 0;
  };

  std::span<const CurveSetting> Find(std::string_view locationId) const;

  std::string_view _prefix;
  mutable std::string _id;
  mutable int _document = 0;
  mutable std::span<const CurveSetting> _segments;
  mutable Point _last;
  // Shared with the copies that preview other levels.
  mutable std::shared_ptr<CurveSums> _sums;
};

}  // namespace Tovra
