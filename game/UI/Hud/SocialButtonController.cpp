/*
 * Shows the social button once its lesson has been reached, puts an alert on it when there is
 * news, and opens the friends screen. A player without a name is sent to choose one first, and the
 * same tap is then replayed.
 */
#include "game/UI/Hud/SocialButtonController.h"

#include "engine/Scene/Registration.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Friends/ReferralCrates.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<SocialButtonController> RegisteredSocialButtonController;

// The game state is tested before Guidance is read from it, so the order of the conditions
// matters.
bool ShouldShow() {
  return TutorialGates::HasCompletedTutorial() && BaseComponent::gameState() &&
         TutorialGates::HasCompleted(BaseComponent::gameState()->Guidance->HasCompletedSocialTutorial);
}

bool HasNews() { return ReferralCrates::IsAnyUncollected() || EconomyQueries::HasOpenedProfile(); }

}  // namespace

void SocialButtonController::OnClicked() {
  if (!gameState()->Account->PlayerName.empty()) {
    Screens::Show("PopupSocial");
    return;
  }
  // Once he has one, the tap counts again.
  Screens::Show("PopupChooseName",
                {.Source = "social", .OnChosen = [self = Engine::Ref<SocialButtonController>(*this)](auto) {
                   // The name screen may outlive this button, so the reference is tested before
                   // the call. OnClicked then checks the name again, and with one set it goes on
                   // to PopupSocial.
                   if (self) self->OnClicked();
                 }});
}

void SocialButtonController::Started() {
  // Button and alert are followed apart, each watching the very function that it draws, so a
  // change in one does not touch the other.
  KeepFresh([this] { _socialButtonRoot->SetActive(ShouldShow()); }, {ShouldShow});
  KeepFresh([this] { _alertIcon->SetActive(HasNews()); }, {HasNews});
}

void SocialButtonController::Fields(Engine::FieldList& f) {
  f("SocialButtonRoot", _socialButtonRoot);
  f("AlertIcon", _alertIcon);
  f("OnClicked", &SocialButtonController::OnClicked);
}

}  // namespace Tovra
