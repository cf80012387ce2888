/*
 * Switches an object between its VIP and its ads look, whenever it is enabled or the VIP
 * subscription changes.
 */
#include "game/UI/Widgets/AdsVIPToggleComponent.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<AdsVIPToggleComponent> RegisteredAdsVIPToggleComponent;

}  // namespace

void AdsVIPToggleComponent::RefreshToggle() {
  // Without a game state the last choice stays until the next refresh.
  if (!gameState()) return;
  const bool skipsVideos = VIPManager::AdsFree() && !gameState()->Commerce->IsHighValueViewer;
  Engine::FindOn<TransformToggle>(Object())->Show(skipsVideos ? "VIP" : "Ads");
}

void AdsVIPToggleComponent::Created() {
  // A change of IsHighValueViewer alone raises nothing here and is seen only at the next refresh.
  GameEvents::OnVIPSubscriptionChanged.Subscribe(*this, &AdsVIPToggleComponent::RefreshToggle);
}

}  // namespace Tovra
