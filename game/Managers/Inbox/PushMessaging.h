#pragma once

#include <functional>

namespace Tovra {

// Brings a server's messages to a phone while the game is closed.
class PushMessaging {
 public:
  virtual ~PushMessaging() = default;

  // Null where there is none, as is the case here.
  static PushMessaging* Current() { return Replacement; }

  // From the answer on, which may come on any thread, the device can be reached.
  virtual void RequestToken(std::function<void()> answer) = 0;

  static inline PushMessaging* Replacement = nullptr;
};

}  // namespace Tovra
