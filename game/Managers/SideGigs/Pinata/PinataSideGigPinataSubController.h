#pragma once

#include "engine/Records/Ptr.h"
#include "game/Managers/SideGigs/Pinata/PinataSideGigSetting.h"

namespace Tovra {

struct PinataSideGigPinataSubControllerState;

// The pinata at which the player hits. It is his own: the team shares the candy alone.
class PinataSideGigPinataSubController {
 public:
  using Pinata = Engine::Ptr<PinataSideGigStatsGameSettings>;

  PinataSideGigPinataSubController(const Engine::Ptr<PinataSideGigPinataSubControllerState>& state,
                                   const PinataSideGigSetting& setting)
      : _state(state), _setting(setting) {}

  const Pinata& GetCurrentPinata() const;
  int GetCurrentHp() const;

  // True for a hit that bursts it.
  bool ApplyDamage(int amount);
  void TakeBackDamage(int amount);
  void AdvanceToNextPinata();
  // There may be fewer pinatas now.
  void KeepWithinRotation();

 private:
  const Engine::Ptr<PinataSideGigPinataSubControllerState> _state;
  const PinataSideGigSetting& _setting;
};

}  // namespace Tovra
