#include "game/UI/Hud/Events/EventVisibility.h"

#include "engine/Scene/Registrations.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<ConcentrateEventVisibility, SkillEventVisibility>
    RegisteredConcentrateEventVisibility;

}  // namespace

void ConcentrateEventVisibility::Started() {
  const auto show = [this] {
    const bool isConcentrate = EventManager::CurrentKind().MakesConcentrates;
    const bool isOther = !isConcentrate && EventManager::IsCurrentLocationEvent();
    if (VisibleIfConcentrateEvent == VisibleIfEvent) return Root->SetActive(!isConcentrate && !isOther);
    Root->SetActive(VisibleIfConcentrateEvent ? isConcentrate : isOther);
  };
  KeepFresh(show, {GameEvents::OnLocationChanged});
}

void ConcentrateEventVisibility::Fields(Engine::FieldList& f) {
  f("VisibleIfConcentrateEvent", VisibleIfConcentrateEvent);
  f("VisibleIfEvent", VisibleIfEvent);
  f("Root", Root);
}

void SkillEventVisibility::Started() {
  KeepFresh([this] { Root->SetActive(EventManager::CurrentKind().HasOwnSkillTree == VisibleIfSkillEvent); },
            {GameEvents::OnLocationChanged});
}

void SkillEventVisibility::Fields(Engine::FieldList& f) {
  f("VisibleIfSkillEvent", VisibleIfSkillEvent);
  f("Root", Root);
}

}  // namespace Tovra
