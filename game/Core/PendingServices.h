#pragma once

namespace Tovra {

// All that is asked of parts of the game that are not built yet. It does
// nothing. Each method goes when the class that its comment names arrives.
class PendingServices {
 public:
  virtual ~PendingServices() = default;

  static PendingServices& Current();

  // NotificationManager.
  virtual void RegisterForNotifications() {}

  // Answers in its place while it is set.
  static inline PendingServices* Replacement = nullptr;
};

}  // namespace Tovra
