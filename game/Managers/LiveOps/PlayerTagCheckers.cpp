/*
 * Registers the four tag checkers with the scene and answers the two that depend on purchases.
 */
#include "game/Managers/LiveOps/PlayerTagCheckers.h"

#include "engine/Scene/Registrations.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<AndroidPlayerTagChecker, IOSPlayerTagChecker, PayerPlayerTagChecker,
                                     NonPayerPlayerTagChecker>
    RegisteredPlayerTagCheckers;

bool HasPaid() {
  // Without a saved game nobody has paid, so the non-payer tag holds then. The two tags are always
  // opposites.
  return BaseComponent::gameState() && !BaseComponent::gameState()->Commerce->Purchases.empty();
}

}  // namespace

void BasePlayerTagChecker::Fields(Engine::FieldList& f) { f("playerTag", _playerTag); }

bool PayerPlayerTagChecker::HasTag() const { return HasPaid(); }

bool NonPayerPlayerTagChecker::HasTag() const { return !HasPaid(); }

}  // namespace Tovra
