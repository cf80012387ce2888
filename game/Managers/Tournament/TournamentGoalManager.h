#pragma once

#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Managers/Goals/GoalWatch.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// The goals of the running tournament. None is ever done: each step forward pays points, and begins it anew.
class TournamentGoalManager final : public BaseGameManager<TournamentGoalManager> {
 public:
  using Slots = GoalWatch::Slots;

  TournamentGoalManager() : _watch(AllGoalSlots) {}

  // Those of the running tournament that the player can work on now.
  static std::vector<Engine::Ptr<TournamentGoalSetting>> AllGoalSettings();
  // Null while there is no tournament.
  static const Slots* AllGoalSlots();
  // One for each of the settings. What has been begun goes on.
  static void AssignAvailableGoals();
  // Each begins anew from here.
  static void ResetAllGoals();

  void Started() override;
  void OnConfigReloaded() override { AssignAvailableGoals(); }
  void OnBootupCompleted() override { AssignAvailableGoals(); }
  void Step() override;

 private:
  GoalWatch _watch;
  std::size_t _next = 0;
};

}  // namespace Tovra
