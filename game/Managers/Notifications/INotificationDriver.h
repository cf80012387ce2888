#pragma once

#include <optional>
#include <string>

#include "engine/Core/Sole.h"

namespace Tovra {

// Calls the player back at a time of its own, while he is away. Only the players' program has one; without it
// nothing is scheduled.
class INotificationDriver : public Engine::Sole<INotificationDriver> {
 public:
  virtual ~INotificationDriver() = default;

  // Each id once, until all are cancelled.
  virtual void Schedule(int seconds, const std::string& message, int id) = 0;
  // Those from earlier runs, too.
  virtual void CancelAll() = 0;
  // Asks the player for his permission, where the system wants it.
  virtual void Register() = 0;
  // He has been asked, whatever he answered.
  virtual bool IsRegistered() const = 0;
  // What is scheduled also comes once the game is closed.
  virtual bool OutlastsGame() const = 0;
  // By which a server reaches the device. Empty where none can.
  virtual std::string GetToken() const { return {}; }
  // The id of the notification by which he came back, once.
  virtual std::optional<int> TakePressed() = 0;
};

}  // namespace Tovra
