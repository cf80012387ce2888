#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "game/Ads/HighValuableViewer.h"
#include "game/Ads/IAdsProvider.h"
#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Shows rewarded videos, one at a time, and turns whatever the provider reports into exactly one answer.
class AdManager final : public BaseGameManager<AdManager>, public IAdsProviderEventListener {
 public:
  using Callback = std::function<void(bool shouldReward)>;

  // The preference with the seconds for which the developers' build holds each video back, as a slow network
  // would.
  static constexpr std::string_view DelayKey = "AdDelayCheat";

  // Not a player who has refused them, nor on a device for which they are switched off. Whoever is free of
  // ads gets without them what they pay.
  static bool MayWatch();

  // These are false while the manager is absent.
  static bool HasRewardedVideoAd();
  // From the request until its answer: buttons show their loading look meanwhile.
  static bool IsWaitingForRewardedVideo();
  static bool IsAdsProviderInitialized();
  // The seconds for which the last video was loading.
  static std::int64_t LastAdLoadTime();

  // The callback is called exactly once, perhaps inside this call, unless its owner has ended by then. It
  // hears false without a manager, during another request, and for a video that was not watched. One that
  // cannot be played is rewarded a few times a day. A player who is free of ads is rewarded at once. With a
  // record of it, the reward outlives the game's end.
  static void ShowRewardedVideo(std::string_view source, const Engine::Mortal& owner, Callback callback,
                                Engine::Ptr<AdRewardInfo> reward = {});
  // The owner's, while its video has not begun. The callback hears false.
  static void CancelShowRewardedVideo(const Engine::Mortal& owner);

  // The ad network's own screen for developers.
  static void OpenProviderDebug();

  void Started() override;
  void OnConfigReloaded() override { _highValuableViewer.CheckConditionsChanged(); }
  void Step() override;
  void Destroyed() override;

  void OnAdsProviderInitialized() override;
  void OnRewardedAdLoaded() override;
  void OnRewardedAdLoadFailed() override;
  void OnRewardedAdDisplayed() override;
  void OnRewardedAdRevenuePaid() override;
  void OnRewardedAdHidden() override;
  void OnRewardedAdDisplayFailed() override;
  void OnRewardedAdReceivedReward() override;

 private:
  // A video opens before it plays, and its reward may come after it has closed.
  enum class Stage { Waiting, Opening, Playing, Closed };

  struct Request {
    int Number = 0;
    std::string Source;
    Engine::Ref<const Engine::Mortal> Owner;
    Callback callback;
    Stage stage = Stage::Waiting;
    float SecondsInStage = 0;
    bool WasWatched = false;
  };

  Engine::Routine<> StartUp();
  // Whatever has become of the last video, the next one is asked for.
  void KeepLoaded(float seconds);
  void Advance(float seconds);
  // For a game that ends before the video does.
  void NoteWhetherSeen() const;
  void GoOnTo(Stage stage);
  void ShowWhenLoaded();
  // Answers a request whose video cannot be played. "True" where the player gets his reward all the same.
  std::string_view AnswerFailure();
  void Answer(bool shouldReward);

  std::unique_ptr<IAdsProvider> _provider;
  bool _isAdsProviderInitialized = false;
  HighValuableViewer _highValuableViewer;

  std::optional<Request> _request;
  int _requestCount = 0;
  std::string _adImpressionId;

  double _secondsToNextLoad = 0;
  int _adLoadRetryAttempt = 0;
  std::int64_t _currentAdLoadTime = 0;
  std::int64_t _lastAdLoadTime = 0;
};

}  // namespace Tovra
