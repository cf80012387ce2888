#include "game/Ads/AdManager.h"

#include <utility>

#include "engine/Core/Clock.h"
#include "engine/Core/Guarded.h"
#include "engine/Scene/Registration.h"
#include "game/Ads/VideoProvider.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<AdManager> RegisteredAdManager;

constexpr std::string_view DayTimer = "adview_24";
constexpr double DaySeconds = 86'400;

void CountView(GameState& state) {
  if (const auto timers = TimerManager::Instance(); timers && timers->GetTimeLeft(DayTimer) <= 0) {
    state.Commerce->TotalAdsViewedLast24 = 0;
    timers->SetTimeLeft(DayTimer, DaySeconds);
  }
  state.Commerce->TotalAdsViewed++;
  state.Commerce->TotalAdsViewedLast24++;
  if (const auto& event = EventManager::CurrentLocationEventState()) event->AdsWatchedInEvent++;
}

}  // namespace

bool AdManager::HasRewardedVideoAd() {
  const Service<VideoProvider> provider;
  return Instance() && provider && provider->HasVideo();
}

bool AdManager::IsWaitingForRewardedVideo() { return Instance() && Instance()->_request; }

void AdManager::ShowRewardedVideo(std::string_view source, const Engine::Mortal& owner, Callback callback,
                                  Engine::Ptr<AdRewardInfo> reward) {
  const bool isFree = VIPManager::AdsFree();
  if (isFree || !Instance() || Instance()->_request || !gameState()) {
    if (isFree) gameState()->Commerce->VipAdsSkipped++;
    if (callback) callback(isFree);
    return;
  }
  AdManager& manager = *Instance();
  manager._request = Request{++manager._requestCount, std::string(source), &owner, std::move(callback)};
  if (reward) reward->Source = source;
  gameState()->Commerce->adRewardInfo = std::move(reward);
  if (soundManager()) soundManager()->MuteMusic();
  AnalyticsManager::Send("ad_click", {{"source", std::string(source)}});
  manager.ShowWhenLoaded();
}

void AdManager::Step() {
  if (!_request) return;
  // Game time stands still while a video has the game in the background.
  _request->SecondsWaited += Engine::Clock::Current().FrameSeconds();
  if (_request->SecondsWaited > static_cast<float>(defaultSettings().AdViewMaxWait()))
    return Answer(_request->Number, false);
  ShowWhenLoaded();
}

void AdManager::ShowWhenLoaded() {
  if (_request->IsShowing || !HasRewardedVideoAd()) return;
  _request->IsShowing = true;
  _request->SecondsWaited = 0;
  const std::string placement = _request->Source;
  if (const auto& reward = gameState()->Commerce->adRewardInfo) {
    reward->Timestamp = TimeManager::Time();
    SaveRequests::SaveLocally();
  }
  Service<VideoProvider>()->Show(
      placement, [self = Engine::Ref<AdManager>(this), number = _request->Number](bool watched) {
        if (self) self->Answer(number, watched);
      });
}

void AdManager::Answer(int number, bool shouldReward) {
  if (!_request || _request->Number != number) return;
  const Request request = *std::exchange(_request, std::nullopt);
  if (soundManager()) soundManager()->PlayMusic();
  bool wasRecorded = false;
  if (gameState()) {
    if (shouldReward) CountView(*gameState());
    gameState()->Commerce->LastRewardedVideoWatched = TimeManager::Time();
    wasRecorded = static_cast<bool>(std::exchange(gameState()->Commerce->adRewardInfo, {}));
  }
  if (request.Owner && request.callback)
    Engine::Guarded("The reward of a video", [&] { request.callback(shouldReward); });
  // With the reward, so that no save has both or neither.
  if (wasRecorded) SaveRequests::SaveLocally();
  GameEvents::Trigger_AdViewed(request.Source);
}

}  // namespace Tovra
