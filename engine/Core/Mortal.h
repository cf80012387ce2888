#pragma once

#include <cstdint>

namespace Engine {

class Mortal;

// Outlasts its mortal and serves another one later, so that a reference can always ask it.
struct Life {
  std::uint32_t Generation = 0;
  Mortal* Holder = nullptr;
  // While the holder is being copied: its copy.
  Mortal* Twin = nullptr;
};

// Something that belongs to a mortal and ends with it: a subscription, a routine, a tween.
class Dependent {
 public:
  Dependent(const Dependent&) = delete;
  Dependent& operator=(const Dependent&) = delete;

 protected:
  Dependent() = default;
  virtual ~Dependent() { Detach(); }

  // False, and nothing is attached, when the owner has ended already.
  bool AttachTo(const Mortal& owner);
  void Detach();

 private:
  friend class Mortal;

  // Called detached.
  virtual void OwnerEnded() = 0;

  Dependent* _next = nullptr;
  Dependent** _link = nullptr;
};

// The base of whatever a Ref can point at. Its life may end before its memory is freed. Main thread only.
class Mortal {
 public:
  Mortal(const Mortal&) = delete;
  Mortal& operator=(const Mortal&) = delete;

  bool IsAlive() const { return _life != nullptr; }
  Life* life() const { return _life; }

  // Visits the dependents of one kind, the latest first. The visit may detach the visited one and no other.
  template <class Kind, class Visit>
  void ForEachDependent(Visit&& visit) const {
    for (Dependent* dependent = _firstDependent; dependent;) {
      Dependent* next = dependent->_next;
      if (auto* match = dynamic_cast<Kind*>(dependent)) visit(*match);
      dependent = next;
    }
  }

 protected:
  Mortal();
  ~Mortal() { EndLife(); }

  void EndLife();

 private:
  friend class Dependent;

  Life* _life;
  mutable Dependent* _firstDependent = nullptr;
};

// Owns subscriptions, routines and tweens for code that is no part of the scene.
class Lifetime final : public Mortal {};

}  // namespace Engine
