#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Shows rewarded videos, one at a time, and turns whatever the provider reports into exactly one answer.
class AdManager final : public BaseGameManager<AdManager> {
 public:
  using Callback = std::function<void(bool shouldReward)>;

  // Both are false while the manager is absent.
  static bool HasRewardedVideoAd();
  // From the request until its answer: buttons show their loading look meanwhile.
  static bool IsWaitingForRewardedVideo();

  // The callback is called exactly once, perhaps inside this call, unless its owner has ended by then. It
  // hears false without a manager, during another request, and when the provider stays silent for too long.
  // A player who is free of ads is rewarded at once. With a record of it, the reward outlives the game's end.
  static void ShowRewardedVideo(std::string_view source, const Engine::Mortal& owner, Callback callback,
                                Engine::Ptr<AdRewardInfo> reward = {});

  void Step() override;

 private:
  struct Request {
    int Number = 0;
    std::string Source;
    Engine::Ref<const Engine::Mortal> Owner;
    Callback callback;
    float SecondsWaited = 0;
    bool IsShowing = false;
  };

  void ShowWhenLoaded();
  void Answer(int number, bool shouldReward);

  std::optional<Request> _request;
  int _requestCount = 0;
};

}  // namespace Tovra
