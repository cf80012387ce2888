/*
 * Takes one request for a rewarded video at a time from the click to the callback.
 * ShowRewardedVideo stores the request, Step keeps a video loaded and moves the request through
 * its stages, and the provider's events move it on as well. Answer closes it: it empties _request,
 * restores the music and tells the caller. Events can come late or without a request, so the
 * handlers look at _request and its stage before they touch it. Nothing is loaded until StartUp
 * has made the provider and that has reported itself ready.
 */
#include "game/Ads/AdManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "engine/Storage/Preferences.h"
#include "game/Ads/ActiveAdController.h"
#include "game/Ads/AdDay.h"
#include "game/Ads/AdFailRewardManager.h"
#include "game/Ads/AdMobAdsProvider.h"
#include "game/Ads/Consent/Consent.h"
#include "game/Ads/Consent/GoogleMobileAdsConsentController.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Attribution/AdjustController.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Documents/GameConfigLoadManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/SelectiveInitManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<AdManager> RegisteredAdManager;

using LeaveReason = GameStateManager::AppBackgroundReason;

constexpr double SecondsBetweenDayChecks = 30;
// Whoever is silent for longer has forgotten.
constexpr double LongestLoad = 60;
// These limits count from the beginning of a stage, since GoOnTo sets the time back to 0.
constexpr float LongestOpening = 10;
constexpr float LongestVideo = 120;
// Whoever has seen so much of a video is paid, even if the game ends before it does.
constexpr float ShareThatCounts = 0.8f;

void BeginViewDayIfOver() {
  if (const auto& state = BaseComponent::gameState())
    BeginAdDayIfOver("adview_24", state->Commerce->TotalAdsViewedLast24);
}

void CountView(GameState& state) {
  state.Commerce->TotalAdsViewed++;
  state.Commerce->TotalAdsViewedLast24++;
  if (const auto& event = EventManager::CurrentLocationEventState()) event->AdsWatchedInEvent++;
  // Sent after the total was raised, so it includes this view.
  AdjustController::TrackAdView(state.Commerce->TotalAdsViewed);
}

// Else the next real pause would save nothing.
void ForgetLeaving() {
  // Only the reason that was set for a video is taken back. Another one stays as it is.
  if (GameStateManager::LostFocusReason == LeaveReason::VideoAd)
    GameStateManager::LostFocusReason = LeaveReason::Unknown;
}

float SecondsForReward() {
  const int seconds = BaseComponent::defaultSettings().OnHideAdTriggerTimer;
  // A setting of zero or less falls back to 3 seconds, so that a late reward still has time to
  // arrive.
  return static_cast<float>(seconds > 0 ? seconds : 3);
}

float SecondsHeldBack() {
  return BuildInfoManager::DevelopmentMode() ? Engine::Preferences::Current().GetFloat(AdManager::DelayKey)
                                             : 0;
}

}  // namespace

bool AdManager::MayWatch() {
  // Ad-free players pass even without consent or on a device without ads, because they are
  // rewarded without seeing a video.
  return VIPManager::AdsFree() || (!SelectiveInitManager::IsExplicitlyAdsDisabledForDevice() &&
                                   !GoogleMobileAdsConsentController::IsMissing());
}

bool AdManager::HasRewardedVideoAd() {
  return Instance() && Instance()->_provider && Instance()->_provider->IsRewardedReady();
}

bool AdManager::IsWaitingForRewardedVideo() { return Instance() && Instance()->_request; }

std::int64_t AdManager::LastAdLoadTime() { return Instance() ? Instance()->_lastAdLoadTime : 0; }

bool AdManager::IsAdsProviderInitialized() { return Instance() && Instance()->_isAdsProviderInitialized; }

void AdManager::ShowRewardedVideo(std::string_view source, const Engine::Mortal& owner, Callback callback,
                                  Engine::Ptr<AdRewardInfo> reward) {
  const bool isFree = VIPManager::AdsFree();
  // A second request is refused while one is under way, and the first goes on undisturbed. Ad-free
  // players get their reward right here, with no video and no request.
  if (isFree || !Instance() || Instance()->_request || !gameState()) {
    if (isFree) gameState()->Commerce->VipAdsSkipped++;
    if (callback) callback(isFree);
    return;
  }
  AdManager& manager = *Instance();
  manager._request = Request{++manager._requestCount, std::string(source), &owner, std::move(callback)};
  if (reward) reward->Source = source;
  // A request without reward info also clears whatever was kept there before.
  gameState()->Commerce->adRewardInfo = std::move(reward);
  if (SoundManager::Instance()) SoundManager::Instance()->MuteMusic();
  AnalyticsManager::Send("ad_click", {{"source", std::string(source)}});
  // The player waits, so nothing else is waited for.
  manager._secondsToNextLoad = 0;
  // A loaded video opens inside this call. The request may also be answered in it, for instance on
  // a device without ads, so _request must not be relied on afterwards.
  manager.ShowWhenLoaded();
}

void AdManager::CancelShowRewardedVideo(const Engine::Mortal& owner) {
  if (!Instance()) return;
  AdManager& manager = *Instance();
  // Only the owner of the request can withdraw it, and only until the video opens. From then on it
  // runs to its own answer.
  if (manager._request && manager._request->Owner.Get() == &owner &&
      manager._request->stage == Stage::Waiting)
    manager.Answer(false);
}

void AdManager::OpenProviderDebug() {
  if (Instance() && Instance()->_provider) Instance()->_provider->OpenDebug();
}

void AdManager::Started() {
  BaseGameManager::Started();
  GameEvents::OnVIPSubscriptionChanged.Subscribe(*this, &AdManager::OnConfigReloaded);
  Consent::OnChanged.Subscribe(*this, [this] {
    if (_isAdsProviderInitialized) AdjustController::Initialize();
  });
  StartRoutine(StartUp());
}

void AdManager::Step() {
  const float seconds = Engine::Clock::Current().FrameSeconds();
  KeepLoaded(seconds);
  // Game time stands still while a video has the game in the background.
  if (_request) Advance(seconds);
}

void AdManager::Destroyed() {
  _provider.reset();
  ForgetLeaving();
}

void AdManager::OnAdsProviderInitialized() {
  _isAdsProviderInitialized = true;
  AdjustController::Initialize();
}

void AdManager::OnRewardedAdLoaded() {
  // With no wait left, the next load begins as soon as this video is used up.
  _secondsToNextLoad = 0;
  _adLoadRetryAttempt = 0;
  _lastAdLoadTime = TimeManager::TimeSince(_currentAdLoadTime);
  if (_request) ShowWhenLoaded();
}

void AdManager::OnRewardedAdLoadFailed() {
  const int attempt = _adLoadRetryAttempt++;
  // The wait doubles with each failure in a row: 2, 4, 8, 16, 32 and then 64 seconds, where it
  // stays. A successful load starts the row again.
  _secondsToNextLoad = std::exp2(std::min(_adLoadRetryAttempt, 6));
  const bool isWaiting = _request && _request->stage == Stage::Waiting;
  // A waiting request is answered while the arguments are put together, so the event can say
  // whether the player was paid. Without one it says "-".
  _provider->SendAdLoadFailedAnalytics(attempt, isWaiting ? AnswerFailure() : "-", _adImpressionId);
}

void AdManager::OnRewardedAdDisplayed() {
  _provider->TrackAdInfo("ad_display", false, _adImpressionId, _highValuableViewer, _lastAdLoadTime);
  if (_request && _request->stage == Stage::Opening) GoOnTo(Stage::Playing);
}

void AdManager::OnRewardedAdRevenuePaid() {
  _provider->TrackAdInfo("ad_view", true, _adImpressionId, _highValuableViewer, _lastAdLoadTime);
  _provider->UpdateActiveAdControllerFields();
}

void AdManager::OnRewardedAdHidden() {
  // If the reward came first, the request is already answered and closing the video changes
  // nothing.
  if (!_request || _request->stage == Stage::Waiting) return;
  const AdNetwork* network = AdNetwork::Current();
  // Some networks send the reward only after the video has closed. For those the request waits in
  // Closed, where Advance sets the limit. Elsewhere closing without a reward is a refusal.
  network && network->RewardsAfterClosing() ? GoOnTo(Stage::Closed) : Answer(false);
}

void AdManager::OnRewardedAdDisplayFailed() {
  const bool isMeant = _request && _request->stage != Stage::Waiting;
  _provider->SendAdDisplayFailedAnalytics(isMeant ? AnswerFailure() : "-", _adImpressionId);
}

void AdManager::OnRewardedAdReceivedReward() {
  // A reward counts in Opening, Playing and Closed alike. A request that still waits has shown no
  // video, so the event cannot be meant for it.
  if (!_request || _request->stage == Stage::Waiting) return;
  _request->WasWatched = true;
  Answer(true);
}

Engine::Routine<> AdManager::StartUp() {
  const auto isReady = [] {
    return gameState() && AdNetwork::Current() && !GameConfigLoadManager::IsDownloadingConfig();
  };
  co_await Engine::Until(isReady);
  _highValuableViewer.UpdateHighValuableViewer();
  // Reported first and cleared next, and both before there is a provider that could show a new
  // video and leave a record of its own. The report needs the saved game, which is why isReady
  // waits for it.
  ActiveAdController::SendActiveAdAnalyticsEvent();
  ActiveAdController::ClearActiveAd();
  Engine::Routines::Every(*this, 0, SecondsBetweenDayChecks, BeginViewDayIfOver);
  _provider = std::make_unique<AdMobAdsProvider>();
  _provider->Initialize(*this);
}

void AdManager::KeepLoaded(float seconds) {
  _secondsToNextLoad -= seconds;
  // The first test also guards the last one, as the provider does not exist before StartUp has
  // come that far.
  if (!_isAdsProviderInitialized || _secondsToNextLoad > 0 || _provider->IsRewardedReady()) return;
  // Set before the load is asked for, so that no second one is started while it runs. Were it set
  // afterwards, a failure reported inside the call would lose its shorter wait.
  _secondsToNextLoad = LongestLoad;
  _currentAdLoadTime = TimeManager::Time();
  _provider->LoadRewarded();
}

void AdManager::Advance(float seconds) {
  // Answer empties _request, and this reference with it, so each case returns as soon as it has
  // answered.
  Request& request = *_request;
  request.SecondsInStage += seconds;
  switch (request.stage) {
    case Stage::Waiting:
      // Nobody wants a video for a screen that has been closed.
      if (!request.Owner) return Answer(false);
      if (request.SecondsInStage > static_cast<float>(defaultSettings().AdViewMaxWait()))
        return void(AnswerFailure());
      // Tried again in each step, which also catches a video that is ready without a new event, or
      // one whose delay has just run out.
      return ShowWhenLoaded();
    case Stage::Opening:
      if (request.SecondsInStage > LongestOpening) AnswerFailure();
      return;
    case Stage::Playing:
      // Comes before the time limit, so that a video seen long enough is noted even in the step
      // that gives up on it.
      NoteWhetherSeen();
      if (request.SecondsInStage > LongestVideo) Answer(false);
      return;
    case Stage::Closed:
      if (request.SecondsInStage > SecondsForReward()) Answer(false);
      return;
  }
}

void AdManager::NoteWhetherSeen() const {
  const auto& reward = gameState()->Commerce->adRewardInfo;
  // Only a video that plays inside the game is measured, as the stage's time then runs along with
  // it. One of 30 seconds counts after 24. WasSeen keeps this to a single save.
  if (!reward || !reward->PlaysInGame || reward->WasSeen ||
      _request->SecondsInStage < ShareThatCounts * AdNetwork::Current()->VideoSeconds())
    return;
  reward->WasSeen = true;
  SaveRequests::SaveLocally();
}

void AdManager::GoOnTo(Stage stage) {
  _request->stage = stage;
  _request->SecondsInStage = 0;
}

void AdManager::ShowWhenLoaded() {
  if (_request->stage != Stage::Waiting) return;
  // A device without ads is treated as a failed video and may be paid within the daily limit.
  // Missing consent is refused without pay.
  if (SelectiveInitManager::IsExplicitlyAdsDisabledForDevice()) return void(AnswerFailure());
  if (GoogleMobileAdsConsentController::IsMissing()) return Answer(false);
  if (!HasRewardedVideoAd() || _request->SecondsInStage < SecondsHeldBack()) return;
  // The stage changes before the provider is called, because its events are ignored while the
  // request still waits.
  GoOnTo(Stage::Opening);
  const std::int64_t now = TimeManager::Time();
  _adImpressionId = std::to_string(now);
  // The record and the reward info are written before the video opens, so that both outlast a game
  // that ends during it.
  ActiveAdController::SetActiveAd(_request->Source, _adImpressionId);
  if (const auto& reward = gameState()->Commerce->adRewardInfo) {
    reward->Timestamp = now;
    reward->AdImpressionId = _adImpressionId;
    reward->PlaysInGame = !AdNetwork::Current()->CoversGame();
    SaveRequests::SaveLocally();
  }
  // Must be set before the video takes the focus, so that this is not taken for a real pause.
  if (AdNetwork::Current()->CoversGame()) GameStateManager::LostFocusReason = LeaveReason::VideoAd;
  _provider->ShowRewarded(std::string(_request->Source));
}

std::string_view AdManager::AnswerFailure() {
  // Nobody is paid once the owner is gone, and then the daily count is left alone too.
  const bool isPaid = _request->Owner && gameState() && AdFailRewardManager::IsPlayerUnderLimit();
  if (isPaid) AdFailRewardManager::GrantAdViewReward();
  Answer(isPaid);
  return isPaid ? "True" : "False";
}

void AdManager::Answer(bool shouldReward) {
  // Taken out before anything else happens, so that the callback can already ask for the next
  // video.
  const Request request = *std::exchange(_request, std::nullopt);
  ForgetLeaving();
  if (SoundManager::Instance()) SoundManager::Instance()->PlayMusic();
  ActiveAdController::ClearActiveAd();
  bool isSaved = false;
  if (gameState()) {
    if (shouldReward) CountView(*gameState());
    gameState()->Commerce->LastRewardedVideoWatched = TimeManager::Time();
    // The reward info is removed in either case, as the exchange stands first. A refusal is saved
    // too if there was such info, else the saved game would still hold it.
    isSaved = std::exchange(gameState()->Commerce->adRewardInfo, {}) || shouldReward;
  }
  const auto tell = [&] {
    // When the owner is gone the callback is dropped, since what it refers to may be gone as well.
    if (request.Owner && request.callback) request.callback(shouldReward);
  };
  // What was promised goes with the reward, so that no save has both or neither.
  isSaved ? SaveRequests::SaveOnce("The reward of a video", tell)
          : void(Engine::Guarded("The refusal of a video", tell));
  GameEvents::Trigger_AdViewed(request.Source, request.WasWatched);
}

}  // namespace Tovra
