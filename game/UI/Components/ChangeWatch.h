#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <optional>
#include <utility>
#include <vector>

#include "engine/Core/Event.h"

namespace Tovra {

// What can make something on the screen out of date: an event, whatever it tells, or a value that is asked
// for in every frame and compared. Lists of them are written as {Follow::Rates, GameEvents::OnPlotAssigned}.
class Change {
 public:
  template <class... Payload>
  Change(Engine::Event<Payload...>& event)
      : _subscribe([&event](const Engine::Mortal& owner, bool& hasChanged) {
          event.Subscribe(owner, [&hasChanged](const Payload&...) { hasChanged = true; });
        }) {}

  template <std::invocable Value>
  Change(Value value)
      : _isNew([value, last = LastOf(value)]() mutable {
          auto now = value();
          if (last == now) return false;
          last = std::move(now);
          return true;
        }) {}

 private:
  friend class ChangeWatch;

  template <class Value>
  static auto LastOf(const Value&) {
    return std::optional<std::invoke_result_t<Value&>>();
  }

  std::function<void(const Engine::Mortal& owner, bool& hasChanged)> _subscribe;
  std::function<bool()> _isNew;
};

// Tells whether any of the changes that it follows has come about since it was last asked.
class ChangeWatch {
 public:
  ChangeWatch();
  // The events know its address.
  ChangeWatch(const ChangeWatch&) = delete;
  ChangeWatch& operator=(const ChangeWatch&) = delete;

  void Follow(std::initializer_list<Change> changes);
  void Mark() { _hasChanged = true; }

  // True the first time.
  bool HasChanged();

 private:
  bool _hasChanged = true;
  std::vector<std::function<bool()>> _values;
  Engine::Lifetime _subscriptions;
};

// Values that many screens follow.
namespace Follow {

// All that the rates, with the boosts on top of them, and the prices of levels follow from.
std::uint64_t Rates();
int Tokins();

}  // namespace Follow

}  // namespace Tovra
