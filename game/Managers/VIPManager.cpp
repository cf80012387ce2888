/*
 * Works out whether the player counts as a VIP and announces when that changes. IsVipUser asks the
 * saved subscription afresh, AdsFree adds the terms of the active offer, and Step compares the
 * answer with the last one it saw.
 */
#include "game/Managers/VIPManager.h"

#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Economy/RateMarks.h"
#include "game/Managers/Lookups/ProductLookups.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Store/VIPSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/LocationIds.h"
#include "game/State/Store/VIPState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<VIPManager> RegisteredVIPManager;

}  // namespace

bool VIPManager::IsVipUser() {
  const VIPState* vip = gameState() ? gameState()->mVIPState.Get() : nullptr;
  if (!vip || !vip->SubscriptionInfo) return false;
  const DefaultSettings& defaults = defaultSettings();
  // Where no grace is allowed, a duration of zero is passed on.
  return vip->IsSubscribedWithGracePeriod(defaults.VIPAllowGracePeriod ? defaults.VIPGracePeriodDuration : 0);
}

bool VIPManager::AdsFree() {
  if (!IsVipUser()) return false;
  const auto& offer = ProductLookups::FindActiveVIPSetting();
  return offer && offer->AdFree;
}

bool VIPManager::ShowInWorld() { return gameState() && gameState()->CurrentLocationId != TutorialLocationId; }

void VIPManager::Step() {
  if (IsVipUser() == _wasVipUser) return;
  // The flag starts as false, so a player who is a VIP already causes an announcement at the first
  // step that sees it.
  _wasVipUser = !_wasVipUser;
  RateMarks::ProfitMultipliersChanged();
  GameEvents::Trigger_OnVIPSubscriptionChanged();
}

}  // namespace Tovra
