#pragma once

#include <functional>

namespace Tovra {

struct BoostToast;
struct EventRewardSetting;
struct RewardFlight;
struct RewardsSource;

// How the rules have shown what the player got.
class RewardPresentation {
 public:
  virtual ~RewardPresentation() = default;

  virtual void ShowBoostToast(const BoostToast&) {}
  // That many icons fly to the balance.
  virtual void DropCash(int /*count*/) {}
  virtual void FlyReward(const RewardFlight&) {}
  // It has just been reached.
  virtual void TellOfEventGoal(const EventRewardSetting&) {}
  // Reveals what is booked already, and then calls back. False while there is no screen for it.
  virtual bool ShowRewards(const RewardsSource&, const std::function<void()>& /*onHide*/) { return false; }
};

}  // namespace Tovra
