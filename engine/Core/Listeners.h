#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "engine/Core/Ref.h"

namespace Engine {

class Listeners;

// One handler's place in an event. It lives while it is subscribed.
class Listener : public Mortal, public Dependent {
 public:
  void Unsubscribe();

 private:
  friend class Listeners;

  void OwnerEnded() override;

  Listeners* _list = nullptr;
  // Once unsubscribed: the last round that may still call it.
  std::uint64_t _lastRound = 0;
};

// Holds one subscription and ends it when it is given another, told to, or destroyed.
class Subscription {
 public:
  Subscription() = default;
  Subscription(Ref<Listener> listener) : _listener(listener) {}
  Subscription(Subscription&& other) noexcept : _listener(std::exchange(other._listener, {})) {}
  Subscription& operator=(Subscription&& other) noexcept {
    const Ref<Listener> listener = std::exchange(other._listener, {});
    End();
    _listener = listener;
    return *this;
  }
  ~Subscription() { End(); }

  bool IsActive() const { return static_cast<bool>(_listener); }
  void End() {
    if (_listener) _listener->Unsubscribe();
  }

 private:
  Ref<Listener> _listener;
};

// What all events share, whatever their payload: a list that may change while it is walked.
class Listeners {
 public:
  // One raise.
  class Round {
   public:
    explicit Round(Listeners& list);
    Round(const Round&) = delete;
    Round& operator=(const Round&) = delete;
    ~Round();

    Listener* Next();

   private:
    friend class Listeners;

    Listeners* _list;
    Round* _outer;
    std::uint64_t _number;
    std::size_t _next = 0;
    std::size_t _end;
    // The entries of an event that a handler destroyed, kept until that handler has returned.
    std::vector<std::unique_ptr<Listener>> _orphans;
  };

  Listeners() = default;
  Listeners(const Listeners&) = delete;
  Listeners& operator=(const Listeners&) = delete;
  ~Listeners();

  bool IsEmpty() const { return _entries.empty(); }
  Ref<Listener> Add(const Mortal& owner, std::unique_ptr<Listener> listener);

 private:
  friend class Listener;

  void DropEnded();

  std::vector<std::unique_ptr<Listener>> _entries;
  Round* _innermost = nullptr;
  std::uint64_t _rounds = 0;
  bool _hasEnded = false;
};

}  // namespace Engine
