/*
 * Decides when to ask for a review and opens either the platform's own sheet or the store's page.
 * The sheet takes two steps, a request and then a launch, each answered through a callback, and a
 * failure in either leads to the store's page instead.
 */
#include "game/Managers/Device/InAppReviewManager.h"

#include <utility>

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "game/Core/PlayedGame.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Device/ReviewService.h"
#include "game/Managers/Time/CoroutineManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"

namespace Tovra {
namespace {

const DefaultSettings& Defaults() { return GameSettingsManager::Defaults(); }

bool HasOwnSheet() { return Defaults().UseAndroidInAppReviews && ReviewService::Current(); }

void LaunchAndroidRedirectReview() {
  Engine::Platform::Current().device().OpenWebAddress(Defaults().AppStoreUrl());
}

ReviewService::Answer ThenOrRedirect(std::function<void(ReviewService&)> next) {
  // The follow-up and the error are copied into the task, since it may run after this answer has
  // returned.
  return [next = std::move(next)](const std::string& error) {
    CoroutineManager::ExecuteOnMainThread([next, error] {
      // The service is looked up again because it may be gone by the time the task runs; that
      // counts as a failure, even with an empty error.
      if (error.empty() && ReviewService::Current()) return next(*ReviewService::Current());
      Quelmar::Dev::Log("The review's sheet did not open: " + error);
      LaunchAndroidRedirectReview();
    });
  };
}

void LaunchAndroidInAppReview() {
  // The inner follow-up is empty, as nothing remains to be done once the sheet was launched.
  ReviewService::Current()->RequestReviewFlow(ThenOrRedirect(
      [](ReviewService& service) { service.LaunchReviewFlow(ThenOrRedirect([](ReviewService&) {})); }));
}

}  // namespace

bool InAppReviewManager::IsTimeToAsk() {
  const SavedGuidance& asked = *PlayedGame::State()->Guidance;
  return EconomyQueries::HighestAssignedPlotIndex() >= Defaults().ShowReviewRow &&
         !asked.HasClickedReviewPopup && asked.ReviewPromptCount < Defaults().MaxReviewPromptCount &&
         TimeManager::TimeSince(asked.TimeLastReviewPrompt) >= Defaults().MaxReviewPromptInterval;
}

bool InAppReviewManager::CanReview() { return HasOwnSheet() || !Defaults().AppStoreUrl().empty(); }

void InAppReviewManager::RequestInAppReview() {
  HasOwnSheet() ? LaunchAndroidInAppReview() : LaunchAndroidRedirectReview();
}

}  // namespace Tovra
