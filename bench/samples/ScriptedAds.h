#pragma once

#include "engine/Core/Mortal.h"
#include "game/Ads/AdNetwork.h"

namespace Bench {

// An ad network without pictures that goes wrong in whatever way it is told. It takes the place of the game's
// own for as long as it lives, also across restarts.
class ScriptedAds final : public Tovra::AdNetwork, public Engine::Mortal {
 public:
  enum class Mishap {
    None,
    HasNoVideo,
    LoadsLate,
    NeverLoads,
    CannotShow,
    FailsToOpen,
    NeverOpens,
    BreaksOff,
    IsClosedEarly,
    RewardsAfterClosing,
    RewardsFarTooLate,
    RewardsTwice,
    NeverRewards,
    NeverCloses,
    AnswersOnAThread
  };

  explicit ScriptedAds(Mishap how = Mishap::None) : mishap(how) { Replacement = this; }
  ~ScriptedAds() override { Replacement = nullptr; }

  void Start(Answer answer) override { answer({}); }
  void Load(Answer answer) override;
  bool HasVideo() const override { return _isLoaded; }
  std::optional<Tovra::RewardedAd> Show(Listener listener) override;

  // Whoever has watched to the end has been promised a reward, and so has whoever could not.
  static bool OwesReward(Mishap mishap) {
    return mishap != Mishap::IsClosedEarly && mishap != Mishap::NeverRewards &&
           mishap != Mishap::NeverCloses && mishap != Mishap::RewardsFarTooLate;
  }

  Mishap mishap;
  double VideoSeconds = 4;

 private:
  bool _isLoaded = false;
};
constexpr auto EnumNames(ScriptedAds::Mishap) {
  return "None, HasNoVideo, LoadsLate, NeverLoads, CannotShow, FailsToOpen, NeverOpens, BreaksOff, "
         "IsClosedEarly, RewardsAfterClosing, RewardsFarTooLate, RewardsTwice, NeverRewards, NeverCloses, "
         "AnswersOnAThread";
}

}  // namespace Bench
