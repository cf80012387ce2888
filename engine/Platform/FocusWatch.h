#pragma once

#include <optional>

namespace Engine {

// Notices when a player has turned to another window. A glance there, as at a dialog of the desktop or at the
// windows that he leafs through, is no leaving.
class FocusWatch {
 public:
  static constexpr double SecondsOfAGlance = 3;

  // Told each time, it is true once for each leaving. A window that never had the focus, as where nothing
  // hands it out, is not left.
  bool HasJustLeft(bool hasFocus, double now) {
    if (hasFocus) _lastFocus = now;
    if (!_lastFocus || now - *_lastFocus < SecondsOfAGlance) return false;
    _lastFocus.reset();
    return true;
  }

 private:
  std::optional<double> _lastFocus;
};

}  // namespace Engine
