#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/Input/Touch.h"

namespace Engine {

// What tells one finger from another while it is down.
struct Finger {
  std::int64_t Number = 0;
  std::int64_t Surface = 0;

  friend constexpr bool operator==(Finger, Finger) = default;
};

// Turns presses, moves and releases, which come at any time, into a list of touches for each frame.
// Every touch has one frame in which it begins and a later one in which it is over, and taps that followed
// one another never share a frame.
class TouchTracker {
 public:
  // In the order in which they began.
  std::span<const Touch> Touches() const { return _touches; }

  void Press(Finger finger, Vector2 position, double time = 0, TouchKind kind = TouchKind::Direct);
  // A finger that is not down is ignored by both.
  void Move(Finger finger, Vector2 position);
  void Release(Finger finger, Vector2 position);
  // Finished taps that still wait for their frames are kept.
  void CancelHeld();

  void BeginFrame();

 private:
  struct Contact {
    Finger finger;
    Touch touch;
    Vector2 Latest;
    std::int64_t Number = 0;
    // Once lifted: contacts from this number on came afterwards.
    std::optional<std::int64_t> FirstSuccessor = std::nullopt;
    bool IsCanceled = false;
    bool HasBegun = false;
  };

  Contact* FindHeld(Finger finger);
  bool MustWait(const Contact& contact) const;
  int FreeId() const;
  void Cancel(Contact& contact) const;
  static void Continue(Contact& contact);

  std::vector<Contact> _contacts;
  std::vector<Touch> _touches;
  std::int64_t _nextNumber = 0;
};

}  // namespace Engine
