#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "engine/Core/Listeners.h"

namespace Engine {

// Calls its handlers in the order in which they subscribed, inside the raising call. It isolates nothing: a
// handler's failure reaches the raiser. Subscribing and unsubscribing during a raise count from the next
// one, but a handler whose owner has ended is never called.
template <class... Payload>
class Event {
 public:
  using Handler = std::function<void(Payload...)>;

  // Lasts as long as the owner, or as the Subscription that the result is assigned to if that ends sooner.
  Ref<Listener> Subscribe(const Mortal& owner, Handler handler) {
    return _listeners.Add(owner, std::make_unique<Entry>(std::move(handler)));
  }

  // The method may leave out the payload.
  template <class Owner, class Class, class... Parameters>
  Ref<Listener> Subscribe(Owner& owner, void (Class::*method)(Parameters...)) {
    return Subscribe(owner, [&owner, method]([[maybe_unused]] Payload... payload) {
      if constexpr (sizeof...(Parameters) == 0) {
        (owner.*method)();
      } else {
        (owner.*method)(payload...);
      }
    });
  }

  void Raise(Payload... payload) {
    if (_listeners.IsEmpty()) return;
    Listeners::Round round(_listeners);
    while (Listener* listener = round.Next()) static_cast<Entry*>(listener)->Call(payload...);
  }

 private:
  struct Entry final : Listener {
    explicit Entry(Handler handler) : Call(std::move(handler)) {}
    Handler Call;
  };

  Listeners _listeners;
};

}  // namespace Engine
