/*
 * Leads from a first question to a review, to support or to a thank-you, as pages of one popup.
 * Each showing is counted and timed in the saved guidance. Any answer, also a no or a plain close,
 * sets HasClickedReviewPopup there, so the flag means that the player has responded, not that a
 * review was written.
 */
#include "game/UI/Popup/Prompts/PopupRateUs.h"

#include "engine/Scene/Registration.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/InAppReviewManager.h"
#include "game/Managers/Friends/ZendeskManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Messages/Say.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupRateUs> RegisteredPopupRateUs;

// Sends the event with the number of prompts so far, so the count has to be up to date before the
// call.
void Report(std::string_view event) {
  AnalyticsManager::Send(
      event, {{"prompt_count", std::int64_t{BaseComponent::gameState()->Guidance->ReviewPromptCount}}});
}

}  // namespace

void PopupRateUs::OnYesClicked() {
  // Where no review can be asked for, the player is thanked and the popup closes instead of
  // leading to a page that cannot go on.
  if (InAppReviewManager::CanReview()) return Answer("Review");
  Say("rate-thanks", "Thank you! That makes our day.");
  CloseRateUsPopup();
}

void PopupRateUs::OnReviewClicked() {
  Report("review_prompt_click");
  gameState()->Guidance->HasClickedReviewPopup = true;
  InAppReviewManager::RequestInAppReview();
}

void PopupRateUs::OnSupportClicked() { ZendeskManager::OpenSupport(); }

void PopupRateUs::CloseRateUsPopup() {
  gameState()->Guidance->HasClickedReviewPopup = true;
  Hide();
}

void PopupRateUs::OnShow() {
  gameState()->Guidance->TimeLastReviewPrompt = TimeManager::Time();
  // Raised before the report, so the very first showing is sent with a count of 1.
  gameState()->Guidance->ReviewPromptCount++;
  Report("review_prompt_show");
  _supportButton->SetActive(ZendeskManager::HasSupport());
  // A popup opened again must not start on the page where the last one ended.
  _pages->Show("Prompt");
}

void PopupRateUs::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("Pages", _pages);
  f("SupportButton", _supportButton);
  f("OnYesClicked", &PopupRateUs::OnYesClicked);
  f("OnNoClicked", &PopupRateUs::OnNoClicked);
  f("OnReviewClicked", &PopupRateUs::OnReviewClicked);
  f("OnSupportClicked", &PopupRateUs::OnSupportClicked);
  f("CloseRateUsPopup", &PopupRateUs::CloseRateUsPopup);
}

void PopupRateUs::Answer(std::string_view nextPage) {
  gameState()->Guidance->HasClickedReviewPopup = true;
  _pages->Show(nextPage);
}

}  // namespace Tovra
