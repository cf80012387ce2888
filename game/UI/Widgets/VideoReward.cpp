#include "game/UI/Widgets/VideoReward.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Ads/Consent/GoogleMobileAdsConsentController.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/SelectiveInitManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/Language.h"
#include "game/State/Event/EventState.h"
#include "game/UI/Messages/Say.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<VideoReward> RegisteredVideoReward;

// Loading from the tap to the answer, however the provider stands.
class OfferModel final : public IAdButtonModel {
 public:
  explicit OfferModel(const VideoReward& video) : _video(video) {}

  EAdButtonViewIdentifier GetViewIdentifier() const override {
    return _video.IsPlaying() ? EAdButtonViewIdentifier::LOADING : AdButtonModel().GetViewIdentifier();
  }

 private:
  const VideoReward& _video;
};

}  // namespace

void VideoReward::Begin(const Engine::Mortal& owner, Offer offer) {
  // An owner that lasts may still wait for the answer to an earlier tap.
  if (_owner.Get() != &owner) _isPlaying = false;
  _owner = &owner;
  _offer = std::move(offer);
  _hasFailed = false;
  _button = Engine::FindOn<AdButton>(Object());
  if (!_button) return;
  _button->Initialize();
  _button->SubscribeToEvents();
  _button->SetModel(std::make_shared<OfferModel>(*this));
  _button->SetListener({*this, *this});
  _button->RefreshInstantly();
}

void VideoReward::Play() {
  if (!_owner || AdManager::IsWaitingForRewardedVideo() || !_offer.IsOpen()) return;
  _isPlaying = true;
  _hasFailed = false;
  const bool isSkipped = VIPManager::AdsFree();
  if (const auto& event = EventManager::CurrentLocationEventState(); isSkipped && event)
    event->EventAdsVIPSkipped++;
  // The answer is to the offer that was tapped.
  const auto answer = [self = Engine::Ref<VideoReward>(this), offer = _offer, isSkipped](bool shouldReward) {
    if (self) {
      self->_isPlaying = false;
      self->_hasFailed = !shouldReward;
    }
    if (shouldReward) return offer.Reward(isSkipped);
    // Whoever has closed the screen while its video was loading has changed his mind.
    if (!self || !self->Object().IsActiveInTree()) return;
    if (SelectiveInitManager::IsExplicitlyAdsDisabledForDevice())
      return Say("ads-unavailable", "Ads unavailable now");
    if (GoogleMobileAdsConsentController::IsMissing())
      return Say("ads-need-consent", "Videos need your consent: see “{0}” in the settings",
                 {Language::Lookup("settings-consent", "Ad choices")});
    if (offer.TellsOfFailure) Say("ad-error", "There was a problem playing the video");
  };
  _offer.Show(*_owner, answer);
}

void VideoReward::Step() {
  // No event tells of the videos' state.
  if (_button) _button->RefreshInstantly();
}

void VideoReward::Fields(Engine::FieldList& f) { f("Play", &VideoReward::Play); }

}  // namespace Tovra
