/*
 * Holds what the two prompts share: a countdown, and a button that leads to the pinata and passes
 * on which prompt it was. They differ only in that source.
 */
#include "game/UI/Popup/SideGigs/PinataPrompts.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/UI/Popup/SideGigs/PinataEntrance.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<PopupPinataInvitation, PopupPinataFullBats> PinataPrompts;

}  // namespace

void PinataPrompt::OnGoClicked() {
  Hide();
  PinataEntrance::Enter(GigId(), Source());
}

void PinataPrompt::OnBeforeShow() {
  FollowGig();
  const auto showTime = [this] {
    // Checked at each refresh, so that a prompt closes instead of counting on past the end.
    if (Gig().HasEnded()) return Hide();
    _timeLabel->SetText(
        Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(Gig().SecondsRemaining()), 2));
  };
  KeepFresh(showTime, {TimeManager::Time});
}

void PinataPrompt::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("timeLabel", _timeLabel);
  f("OnGoClicked", &PinataPrompt::OnGoClicked);
}

}  // namespace Tovra
