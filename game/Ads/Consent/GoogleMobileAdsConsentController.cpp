/*
 * Leads the player through the consent service's forms and raises Consent::OnChanged when what the
 * game may tell can have changed. GatherConsent is a chain: the service updates, shows its form if
 * ads still may not be requested, and then the caller's onComplete hears the result. The state
 * stays with the service, which is asked afresh each time.
 */
#include "game/Ads/Consent/GoogleMobileAdsConsentController.h"

#include <utility>

#include "engine/Scene/Registration.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Ads/Consent/ConsentService.h"
#include "game/Managers/Time/CoroutineManager.h"
#include "game/Quelmar/Util/DevLog.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<GoogleMobileAdsConsentController>
    RegisteredGoogleMobileAdsConsentController;

}  // namespace

std::optional<bool> GoogleMobileAdsConsentController::IsInGDPRRegion() {
  using enum ConsentService::Status;
  const ConsentService::Status status = ConsentService::Current().status();
  if (status == Unknown) return std::nullopt;
  return status == Required || status == Obtained;
}

bool GoogleMobileAdsConsentController::IsMissing() {
  const ConsentService& service = ConsentService::Current();
  return service.status() == ConsentService::Status::Required && !service.CanRequestAds();
}

void GoogleMobileAdsConsentController::ShowConsentPopup() {
  Quelmar::Dev::Log("Showing privacy options form.");
  ConsentService::Current().ShowPrivacyOptionsForm(
      [](const std::string&) { CoroutineManager::ExecuteOnMainThread([] { Consent::OnChanged.Raise(); }); });
}

void GoogleMobileAdsConsentController::ResetConsentInformation() {
  ConsentService::Current().Reset();
  Consent::OnChanged.Raise();
}

bool GoogleMobileAdsConsentController::CanRequestAds() const {
  return ConsentService::Current().CanRequestAds();
}

void GoogleMobileAdsConsentController::GatherConsent(
    std::function<void(const std::string& error)> onComplete) {
  Quelmar::Dev::Log("Gathering consent.");
  // The consent from before the update is kept for comparison. Going from unknown to true raises
  // OnChanged, while true before and after does not.
  const auto answer = [onComplete = std::move(onComplete),
                       before = Consent::ToReports()](const std::string& error) {
    onComplete(error);
    // onComplete has already run on whichever thread the service answered. Only the comparison and
    // the event move to the main thread, where OnChanged is to be raised.
    CoroutineManager::ExecuteOnMainThread([before] {
      if (Consent::ToReports() != before) Consent::OnChanged.Raise();
    });
  };
  ConsentService::Current().Update([answer](const std::string& error) {
    ConsentService& service = ConsentService::Current();
    // Either case ends the chain without a form: an error is passed on, and a service that already
    // permits ads passes on the empty one.
    if (!error.empty() || service.CanRequestAds()) return answer(error);
    service.ShowFormIfRequired(answer);
  });
}

void GoogleMobileAdsConsentController::Created() {
  BaseGameManager::Created();
  Service<AdConsent>::Register({*this, *this});
}

}  // namespace Tovra
