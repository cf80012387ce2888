/*
 * Picks the register's sprite from what the player owns and picks it again whenever an event may
 * have changed that. Refresh works the answer out from scratch each time, so the events can come
 * in any order or more than once.
 */
#include "game/Gameplay/Dispensary/DispensaryRegisterController.h"

#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/GameEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<DispensaryRegisterController> RegisteredDispensaryRegisterController;

void DispensaryRegisterController::Refresh() {
  if (!gameState()) return;
  bool isGold = gameState()->Commerce->HasPurchasedPermanentProfitMult ||
                GoldenChickenManager::IsGoldenChickenUnlocked(gameState()->CurrentCountryId());
  // At an event location the event's own boost decides alone, and the permanent purchase and the
  // golden chicken don't count. A multiplier of 2 gives gold; a multiplier of 1, or no active
  // event, gives the normal register.
  if (EventManager::IsCurrentLocationEvent()) {
    const auto& event = EventManager::ActivePlayerEvent();
    isGold = event && event->ProfitBoostMultiplier() > 1;
  }
  FindOn<SpriteRenderer>(Object())->SetSprite(isGold ? _goldRegisterSprite : _normalRegisterSprite);
}

// Whatever gilds it is bought on a screen.
void DispensaryRegisterController::Started() {
  GameEvents::OnLocationChanged.Subscribe(*this, &DispensaryRegisterController::Refresh);
  GameEvents::OnPopupStateChanged.Subscribe(*this, &DispensaryRegisterController::Refresh);
  GameEvents::OnPurchase.Subscribe(*this, &DispensaryRegisterController::Refresh);
  GameEvents::OnGoldenChickenUnlocked.Subscribe(*this, &DispensaryRegisterController::Refresh);
  // The events report only changes, so the sprite for the present state has to be set once here.
  Refresh();
}

void DispensaryRegisterController::Fields(FieldList& f) {
  f("NormalRegisterSprite", _normalRegisterSprite);
  f("GoldRegisterSprite", _goldRegisterSprite);
}

}  // namespace Tovra
