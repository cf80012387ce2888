/*
 * Shows the seconds left of the assigned manager's boost and offers a button that starts the next
 * one. Step polls while the button is in view and leaves the work to Refresh, which asks the panel
 * above for its manager anew. A tap tests the same condition that shows the button, then passes
 * the panel's post and the manager on to the hiring code.
 */
#include "game/Gameplay/Managers/ManagerBoostButton.h"

#include <cmath>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Gameplay/Managers/RoomManagerController.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/Cards/ManagerLocationState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ManagerBoostButton> RegisteredManagerBoostButton;

// Who asks for gems does so on the hiring screen.
bool CanStart(const Engine::Ptr<ManagerLocationState>& manager) {
  return manager && manager->IsReady() && manager->IsUnlocked() && !ManagerHiring::IsReused(*manager);
}

}  // namespace

Engine::Ptr<ManagerLocationState> ManagerBoostButton::State() const {
  // The panel is looked up on the first call and kept, hence the mutable field in a const method.
  if (!_panel) _panel = Engine::FindAbove<RoomManagerController>(Object());
  return _panel->GetAssignedManager();
}

void ManagerBoostButton::Refresh() {
  using namespace Quelmar::QuelmarTimespanExtensions;
  const auto manager = State();
  // Rounded up, so that 0.2 seconds left still count as 1 and the countdown stays until nothing is
  // left.
  const double seconds = manager ? std::ceil(manager->ActiveTimeLeft()) : 0;
  _activateBoostButton->SetActive(CanStart(manager));
  _showIfBoostActive->SetActive(seconds > 0);
  if (!(seconds > 0)) return;
  _progressFilledImage->SetFillAmount(manager->ActivePercentCompleted());
  // The text is built only when the whole second changes. The field starts at -1, which no count
  // equals, so the first one is written.
  if (std::exchange(_shownSeconds, seconds) != seconds)
    _timerLabel->SetText(ToReadableString(Quelmar::Duration(seconds)));
}

void ManagerBoostButton::Tapped() {
  if (const auto manager = State(); IsClickMeant() && CanStart(manager))
    ManagerHiring::Hire(_panel->Post(), *manager);
}

void ManagerBoostButton::Step() {
  // Nothing announces that time has passed.
  if (IsInView()) Refresh();
}

void ManagerBoostButton::Fields(Engine::FieldList& f) {
  f("TimerLabel", _timerLabel);
  f("ProgressFilledImage", _progressFilledImage);
  f("ActivateBoostButton", _activateBoostButton);
  f("ShowIfBoostActive", _showIfBoostActive);
  f("Tapped", &ManagerBoostButton::Tapped);
}

}  // namespace Tovra
