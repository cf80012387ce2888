#include "game/Managers/Device/InAppReviewManager.h"

#include <utility>

#include "engine/Platform/Device.h"
#include "engine/Platform/Platform.h"
#include "game/Managers/Device/ReviewService.h"
#include "game/Managers/Time/CoroutineManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"

namespace Tovra {
namespace {

const DefaultSettings& Defaults() { return GameSettingsManager::Defaults(); }

bool HasOwnSheet() { return Defaults().UseAndroidInAppReviews && ReviewService::Current(); }

void LaunchAndroidRedirectReview() {
  Engine::Platform::Current().device().OpenWebAddress(Defaults().AppStoreUrl());
}

ReviewService::Answer ThenOrRedirect(std::function<void(ReviewService&)> next) {
  return [next = std::move(next)](const std::string& error) {
    CoroutineManager::ExecuteOnMainThread([next, error] {
      if (error.empty() && ReviewService::Current()) return next(*ReviewService::Current());
      Quelmar::Dev::Log("The review's sheet did not open: " + error);
      LaunchAndroidRedirectReview();
    });
  };
}

void LaunchAndroidInAppReview() {
  ReviewService::Current()->RequestReviewFlow(ThenOrRedirect(
      [](ReviewService& service) { service.LaunchReviewFlow(ThenOrRedirect([](ReviewService&) {})); }));
}

}  // namespace

bool InAppReviewManager::CanReview() { return HasOwnSheet() || !Defaults().AppStoreUrl().empty(); }

void InAppReviewManager::RequestInAppReview() {
  HasOwnSheet() ? LaunchAndroidInAppReview() : LaunchAndroidRedirectReview();
}

}  // namespace Tovra
