/*
 * Carries rewarded videos from the ad network to one listener. Permission to ask the network comes
 * first, from gathering consent or from a later change of it, and then the network is started. Its
 * answers are posted to the main thread before they touch any field. Each show clears what was
 * kept of the last video and takes a new number, by which late events of older videos are told
 * apart.
 */
#include "game/Ads/AdMobAdsProvider.h"

#include <array>
#include <type_traits>

#include "engine/Core/Guarded.h"
#include "engine/Core/Ref.h"
#include "engine/Routines/Routines.h"
#include "game/Ads/AdConsent.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Managers/Time/CoroutineManager.h"
#include "game/Quelmar/Util/DevLog.h"

namespace Tovra {
namespace {

// Five waits, 106 seconds together. The sixth failure finds none left.
constexpr std::array RetryBackoffSeconds{3, 8, 20, 30, 45};

// Without a consent service nothing holds requests back, so the answer is true.
bool MayAskNetwork() {
  const Service<AdConsent> consent;
  return !consent || consent->CanRequestAds();
}

}  // namespace

// The answers are captured by value, because the references that the network passes may be gone
// when the main thread gets to them. The provider may have ended by then too, so it is tested
// there and not on the calling thread.
template <class... Parameters>
auto AdMobAdsProvider::OnMainThread(void (AdMobAdsProvider::*step)(Parameters...)) {
  return [self = Engine::Ref<AdMobAdsProvider>(this), step](const std::decay_t<Parameters>&... answers) {
    CoroutineManager::ExecuteOnMainThread([self, step, answers...] {
      if (self) (*self.*step)(answers...);
    });
  };
}

void AdMobAdsProvider::Initialize(IAdsProviderEventListener& listener) {
  _listener = &listener;
  // Subscribed before consent is gathered, so that a change made by the gathering is heard. While
  // the network is still starting this loads nothing. Once it has started, permission that is
  // given back fetches a video if none is ready.
  Consent::OnChanged.Subscribe(*this, [this] {
    if (!MayAskNetwork()) return;
    StartNetwork();
    if (_start == Progress::Done && !IsRewardedReady()) LoadRewarded();
  });
  GatherConsent();
}

bool AdMobAdsProvider::IsRewardedReady() const {
  const AdNetwork* network = AdNetwork::Current();
  // Consent is asked again here, so a loaded video stops counting as ready when permission is
  // withdrawn.
  return network && _start == Progress::Done && MayAskNetwork() && network->HasVideo();
}

void AdMobAdsProvider::LoadRewarded() {
  AdNetwork* network = AdNetwork::Current();
  // Without a network or permission the listener hears neither success nor failure.
  if (network && MayAskNetwork()) network->Load(OnMainThread(&AdMobAdsProvider::HandleLoaded));
}

void AdMobAdsProvider::OpenDebug() {
  AdNetwork* network = AdNetwork::Current();
  if (!network) return;
  network->OpenDebug([](const std::optional<AdError>& error) {
    if (error)
      Quelmar::Dev::LogError("Error opening ad inspector " + std::to_string(error->Code) + ' ' +
                             error->Message);
  });
}

void AdMobAdsProvider::ShowRewarded(std::string_view source) {
  _source = source;
  _adValue = std::nullopt;
  _adError = std::nullopt;
  _rewarded = std::nullopt;
  _isRewarded = _isPaidRewardSent = false;
  // If video 4 is on show, an event that was bound to number 3 is dropped in Hear.
  const int number = ++_adNumber;
  const auto hear = [self = Engine::Ref<AdMobAdsProvider>(this), number](const AdEvent& event) {
    CoroutineManager::ExecuteOnMainThread([self, number, event] {
      if (self) self->Hear(number, event);
    });
  };
  Engine::Guarded("Showing a video", [&] {
    if (AdNetwork* network = AdNetwork::Current()) _rewarded = network->Show(hear);
  });
  // Nothing was taken for showing, so the listener hears of the failure inside this call.
  if (!_rewarded) _listener->OnRewardedAdDisplayFailed();
}

void AdMobAdsProvider::GatherConsent() {
  const Service<AdConsent> consent;
  // Permission that is already there starts the network without waiting for the gathering.
  if (MayAskNetwork()) StartNetwork();
  if (consent) consent->GatherConsent(OnMainThread(&AdMobAdsProvider::HandleGatherConsentComplete));
}

void AdMobAdsProvider::HandleGatherConsentComplete(const std::string& error) {
  // Permission counts more than an error. Without either, the player has answered and asking again
  // is no use, so only an error leads to a retry.
  if (MayAskNetwork()) return StartNetwork();
  if (error.empty()) return Quelmar::Dev::LogWarning("Without the player's consent there are no videos");
  if (Retry(_consentRetryAttempts, &AdMobAdsProvider::GatherConsent)) {
    Quelmar::Dev::LogWarning("Failed to gather consent with error: " + error);
  } else {
    Quelmar::Dev::LogError("Failed to gather consent with error: " + error);
  }
}

void AdMobAdsProvider::StartNetwork() {
  AdNetwork* network = AdNetwork::Current();
  // Consent changes, gathering and retries all lead here, and only the first of them may start the
  // network. A failed start sets this back.
  if (_start != Progress::NotRequested || !network) return;
  _start = Progress::Requested;
  network->Start(OnMainThread(&AdMobAdsProvider::HandleStarted));
}

void AdMobAdsProvider::HandleStarted(const std::optional<AdError>& error) {
  if (_start != Progress::Requested) return;
  _start = error ? Progress::NotRequested : Progress::Done;
  if (!error) return _listener->OnAdsProviderInitialized();
  if (Retry(_adsInitRetryAttempts, &AdMobAdsProvider::StartNetwork)) {
    Quelmar::Dev::LogWarning("The ad network did not start: " + error->Message);
  } else {
    Quelmar::Dev::LogError("The ad network did not start: " + error->Message);
  }
}

void AdMobAdsProvider::HandleLoaded(const std::optional<AdError>& error) {
  if (!error) return _listener->OnRewardedAdLoaded();
  // Kept before the listener is told, so that a report made inside that call can include it.
  _adError = error;
  _listener->OnRewardedAdLoadFailed();
}

void AdMobAdsProvider::Hear(int adNumber, const AdEvent& event) {
  if (adNumber != _adNumber) return;
  using enum AdEvent::Kind;
  switch (event.What) {
    case Opened:
      return _listener->OnRewardedAdDisplayed();
    case Paid:
      // The value must be stored first, since the revenue reports read it.
      _adValue = event.Value;
      _listener->OnRewardedAdRevenuePaid();
      return SendPaidReward();
    case Rewarded:
      _isRewarded = true;
      SendPaidReward();
      return _listener->OnRewardedAdReceivedReward();
    case Closed:
      return _listener->OnRewardedAdHidden();
    case Failed:
      _adError = event.Error;
      return _listener->OnRewardedAdDisplayFailed();
  }
}

// The count belongs to the caller and is not set back after a success, so the five retries are for
// the provider's whole life. With a count of 0 the step runs again after 3 seconds, with 4 after
// 45, and with 5 not at all.
bool AdMobAdsProvider::Retry(int& attempts, void (AdMobAdsProvider::*step)()) {
  if (attempts >= std::ssize(RetryBackoffSeconds)) return false;
  Engine::Routines::After(*this, RetryBackoffSeconds[attempts++], [this, step] { (this->*step)(); });
  return true;
}

}  // namespace Tovra
