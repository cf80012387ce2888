/*
 * Shows or hides an object's children by the kind of the current event, at the start and again at
 * each change of location. Half a second after each such pass it also switches two lists of
 * further objects.
 */
#include "game/Gameplay/GrowRoom/Controls/ConcentrateVisibility.h"

#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ConcentrateVisibility> RegisteredConcentrateVisibility;

constexpr double ExtraObjectsDelay = 0.5;

}  // namespace

void ConcentrateVisibility::Refresh() {
  // Without the flag the children are shown in every event.
  const bool isShown = !ShowIfConcentrateEvent || EventManager::CurrentKind().MakesConcentrates;
  Quelmar::QuelmarTransformExtensions::SetChildrenActive(Object(), isShown);
  // The lists are switched whatever isShown says; only the children depend on the event.
  Engine::Routines::After(*this, ExtraObjectsDelay, [this] { ManageOtherEventsUI(); });
}

void ConcentrateVisibility::Started() {
  GameEvents::OnLocationChanged.Subscribe(*this, &ConcentrateVisibility::Refresh);
  Refresh();
}

void ConcentrateVisibility::Fields(Engine::FieldList& f) {
  f("ShowIfConcentrateEvent", ShowIfConcentrateEvent);
  f("ActivateExtraObjects", ActivateExtraObjects);
  f("DeActivateExtraObjects", DeActivateExtraObjects);
}

void ConcentrateVisibility::ManageOtherEventsUI() {
  for (const auto& object : ActivateExtraObjects) {
    if (object) object->SetActive(true);
  }
  // Runs second, so an object in both lists ends up inactive. Empty entries are skipped.
  for (const auto& object : DeActivateExtraObjects) {
    if (object) object->SetActive(false);
  }
}

}  // namespace Tovra
