/*
 * Switches parts of the scene on and off by replanting mode or by the kind of event at the current
 * location. Each component builds its condition in Started and hands it to KeepFresh with the
 * events that can change the answer. The public flags come from the layout and are weighed against
 * the game's state, so one type can serve both a place and its opposite.
 */
#include "game/UI/Hud/Events/EventVisibility.h"

#include "engine/Scene/Registrations.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

using Quelmar::QuelmarTransformExtensions::SetChildrenActive;

const Engine::ComponentRegistrations<GamemodeVisibility, EventVisibility, CardEventVisibility,
                                     ConcentrateEventVisibility, SkillEventVisibility>
    RegisteredEventVisibility;

}  // namespace

void GamemodeVisibility::Started() {
  const auto show = [this] {
    const bool isInTheWay = HideWhenPopupShowing && Screens::IsAnyVisible();
    // Each flag stands for one mode. With both set, only a popup can hide the children, and with
    // neither they stay hidden.
    SetChildrenActive(&Object(),
                      !isInTheWay && (ReplantingModeManager::IsReplanting() ? Replanting : Gameplay));
  };
  KeepFresh(show, {GameEvents::OnPopupStateChanged, GameEvents::OnReplantingModeChanged});
}

void GamemodeVisibility::Fields(Engine::FieldList& f) {
  f("Gameplay", Gameplay);
  f("Replanting", Replanting);
  f("HideWhenPopupShowing", HideWhenPopupShowing);
}

void EventVisibility::Started() {
  const auto show = [this] {
    // Comparing the two covers both uses: with the flag false and no event here, false == false
    // shows it.
    const bool isShown = EventManager::IsCurrentLocationEvent() == VisibleIfEvent;
    Target ? Target->SetActive(isShown) : SetChildrenActive(&Object(), isShown);
  };
  KeepFresh(show, {GameEvents::OnLocationChanged});
}

void EventVisibility::Fields(Engine::FieldList& f) {
  f("VisibleIfEvent", VisibleIfEvent);
  f("Target", Target, Engine::FieldOption::MayBeAbsent);
}

void CardEventVisibility::Started() {
  const auto show = [this] {
    const EventKind& kind = EventManager::CurrentKind();
    // The two kinds are joined before the comparison. At a concentrate event with ShowIfCardEvent
    // false, true == false hides the children.
    SetChildrenActive(&Object(), (kind.IsCardBased || kind.MakesConcentrates) == ShowIfCardEvent);
  };
  KeepFresh(show, {GameEvents::OnLocationChanged});
}

void CardEventVisibility::Fields(Engine::FieldList& f) { f("ShowIfCardEvent", ShowIfCardEvent); }

void ConcentrateEventVisibility::Started() {
  const auto show = [this] {
    const bool isConcentrate = EventManager::CurrentKind().MakesConcentrates;
    // Leaves three cases that exclude each other: a concentrate event, another event, or none.
    const bool isOther = !isConcentrate && EventManager::IsCurrentLocationEvent();
    // Both flags set means the same as neither: it shows only where there is no event.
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
  // Only the kind is asked, not whether there is an event here. Any place whose kind has no tree
  // of its own therefore shows the root when the flag is false.
  KeepFresh([this] { Root->SetActive(EventManager::CurrentKind().HasOwnSkillTree == VisibleIfSkillEvent); },
            {GameEvents::OnLocationChanged});
}

void SkillEventVisibility::Fields(Engine::FieldList& f) {
  f("VisibleIfSkillEvent", VisibleIfSkillEvent);
  f("Root", Root);
}

}  // namespace Tovra
