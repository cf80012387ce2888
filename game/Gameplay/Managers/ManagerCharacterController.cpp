/*
 * Keeps the figures below ManagerRoot in line with the managers whose boost runs at the current
 * location. An activation adds a single figure at once, and the figures go before the location
 * changes. After the change a flag is set, and the next Step rebuilds them all from the rows, the
 * dispensary and the processing room.
 */
#include "game/Gameplay/Managers/ManagerCharacterController.h"

#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Gameplay/Managers/ManagerCharacter.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/ProcessingRoomState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ManagerCharacterController> RegisteredManagerCharacterController;

}  // namespace

void ManagerCharacterController::SpawnManagers() {
  RemoveManagers();
  const auto location = locationState();
  if (!location) return;
  // Rows without a manager need no test here, as SpawnManager ignores null and managers whose
  // boost is not running.
  for (const auto& [id, row] : location->GrowRoom->AllPlotGroups()) SpawnManager(row->Manager());
  SpawnManager(location->Dispensary->Manager());
  SpawnManager(location->ProcessingRoom->Manager());
}

void ManagerCharacterController::SpawnManager(const Engine::Ptr<ManagerLocationState>& manager) {
  if (!manager || !manager->IsBoostActive() || manager->LocationId != gameState()->CurrentLocationId) return;
  for (const auto& figure : Engine::FindAllBelow<ManagerCharacter>(*ManagerRoot)) {
    // Removing the old figure first keeps it at one per manager, however often the same one is
    // announced.
    if (figure->Manager == manager) figure->Object().Destroy();
  }
  ManagerCharacter& figure = Engine::Instantiate(*ManagerCharacterPrefab, *ManagerRoot);
  // The figure's Started reads its walk area and outfit from the manager, so he is set before the
  // figure is made active.
  figure.Manager = manager;
  figure.Object().SetActive(true);
}

void ManagerCharacterController::RemoveManagers() {
  Quelmar::QuelmarTransformExtensions::DestroyChildrenImmediate(*ManagerRoot);
}

void ManagerCharacterController::Started() {
  GameEvents::OnManagerActivated.Subscribe(*this, &ManagerCharacterController::SpawnManager);
  GameEvents::OnBeforeLocationChange.Subscribe(*this, &ManagerCharacterController::RemoveManagers);
  // Several changes before the next Step lead to one rebuild. The flag is set from the beginning,
  // so the first Step spawns too.
  GameEvents::OnLocationChanged.Subscribe(*this, [this] { _spawnsNext = true; });
}

void ManagerCharacterController::Step() {
  if (std::exchange(_spawnsNext, false)) SpawnManagers();
}

void ManagerCharacterController::Fields(Engine::FieldList& f) {
  f("ManagerCharacterPrefab", ManagerCharacterPrefab);
  f("ManagerRoot", ManagerRoot);
}

}  // namespace Tovra
