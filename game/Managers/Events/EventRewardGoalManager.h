#pragma once

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// Follows the goals of the event in which the player stands: marks each as cleared at once, and tells him as
// soon as no screen is in the way.
class EventRewardGoalManager final : public BaseGameManager<EventRewardGoalManager> {
 public:
  // The starter event has a time of the player's own, which he may cut short once he has reached all its
  // goals.
  static void EndStarterEvent(EventState& event);

  // What an ended event has earned since the player was there last counts after all, and so do the goals that
  // he has reached by it.
  static void CollectLeftovers(EventState& event);

  void Created() override;
  void OnBootupCompleted() override { ScanForInvalidGoals(); }
  void OnConfigReloaded() override { ScanForInvalidGoals(); }
  void Step() override;

 private:
  // Gives the event a record for each of its goals, in their order, and for no other.
  static void ScanForInvalidGoals();
  void Clear(const Engine::Ptr<EventRewardGoalState>& goal);
  static void TellOf(EventState& event, EventRewardGoalState& goal);
  void CheckOpenPopupsForEventState(EventState& event);

  // The last one that was cleared, until the screen that it asks for has opened.
  Engine::Ptr<EventRewardGoalState> _lastRewardAchievedCheckPopups;
};

}  // namespace Tovra
