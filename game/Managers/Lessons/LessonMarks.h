#pragma once

#include "game/Managers/Events/EventManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"

// What the lessons' rows say in common.
namespace Tovra {

// The lessons of the main game have no place at an event, nor in the garage, where others show the way.
inline bool IsInTown() {
  return !EventManager::IsCurrentLocationEvent() &&
         BaseComponent::gameState()->CurrentLocationId != TutorialLocationId;
}

template <auto Mark>
bool* InTown() {
  return IsInTown() ? &((*BaseComponent::gameState()->Guidance).*Mark) : nullptr;
}

// The lessons of an event are marked in its own record, for as long as it goes on.
template <bool SavedEvent::*Mark>
bool* AtEvent() {
  if (!EventManager::IsCurrentLocationEvent()) return nullptr;
  EventState& event = *EventManager::CurrentLocationEventState();
  return event.HasJoinedEvent() && !event.HasEventEnded() ? &(event.*Mark) : nullptr;
}

// Those of versions that had the buttons of the HUD from the first day on know them.
inline bool HasOldInstall() {
  return BaseComponent::gameState()->Account->InstallVersionInt() <
         BaseComponent::defaultSettings().HudTutorialButtonsHideMinVersion;
}
inline bool IsFromBeforeManagers() {
  constexpr int LastVersionWithout = 236;
  return BaseComponent::gameState()->Account->InstallVersionInt() <= LastVersionWithout;
}

}  // namespace Tovra
