#pragma once

#include <functional>
#include <string>

#include "engine/Core/Ref.h"

namespace Tovra {

// What is to happen when the player agrees to a purchase. It lapses with its owner, and with a change of
// location.
class PendingPurchase {
 public:
  PendingPurchase() = default;
  PendingPurchase(const Engine::Mortal& owner, std::function<void()> action);

  bool IsOpen() const;
  void Run() const;

 private:
  Engine::Ref<const Engine::Mortal> _owner;
  std::string _locationId;
  std::function<void()> _action;
};

}  // namespace Tovra
