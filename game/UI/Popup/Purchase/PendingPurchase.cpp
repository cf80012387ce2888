/*
 * Ties an action to an owner and to the location that was current when it was made; Run quietly
 * does nothing once either has changed.
 */
#include "game/UI/Popup/Purchase/PendingPurchase.h"

#include "game/Core/BaseComponent.h"
#include "game/State/GameState.h"

namespace Tovra {

PendingPurchase::PendingPurchase(const Engine::Mortal& owner, std::function<void()> action)
    : _owner(owner, owner),
      _locationId(BaseComponent::gameState()->CurrentLocationId),
      _action(std::move(action)) {}

bool PendingPurchase::IsOpen() const {
  // One made by default has no owner and so is never open.
  return _owner && BaseComponent::gameState() && BaseComponent::gameState()->CurrentLocationId == _locationId;
}

void PendingPurchase::Run() const {
  if (_action && IsOpen()) _action();
}

}  // namespace Tovra
