/*
 * Congratulates on an event's finished goals and, while the premium pass is unbought, offers a way
 * to it. Open keeps the event and shows nothing without one, so the button can rely on it.
 */
#include "game/UI/Popup/Events/Track/PopupEventMilestonesCompleted.h"

#include "engine/Scene/Registrations.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/State/Event/EventState.h"
#include "game/UI/Popup/Events/Track/EventOfRequest.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<PopupEventMilestonesCompleted, PopupPremiumInfo> MilestonePopups;

}  // namespace

void PopupEventMilestonesCompleted::Open(const ScreenRequest& request) {
  _event = EventOfRequest(request);
  if (_event) Show();
}

void PopupEventMilestonesCompleted::OnUnlockButtonClicked() {
  Hide();
  Screens::Show("PopupPremiumVaultOffer", {.Key = _event->Key, .Source = "milestone_completed"});
}

void PopupEventMilestonesCompleted::OnBeforeShow() {
  if (!_event) return;
  // PopupPremiumEventRewards reads this flag: once it is set, that popup no longer asks for the
  // congratulation and shows its confetti from the start.
  _event->HasSeenMilestonesCompletedPopup = true;
  KeepFresh([this] { _locked->SetActive(!_event->HasPurchasedPremiumPass()); },
            {GameEvents::OnEventPremiumPassBought});
}

void PopupEventMilestonesCompleted::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Locked", _locked);
  f("OnUnlockButtonClicked", &PopupEventMilestonesCompleted::OnUnlockButtonClicked);
}

}  // namespace Tovra
