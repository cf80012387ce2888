#pragma once

#include <cstddef>
#include <vector>

#include "engine/Core/Event.h"
#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "game/Managers/Goals/GoalKind.h"

namespace Tovra {

// Follows the goals of one list: it adds what happens in the game to those that count it, and tells of their
// progress.
class GoalWatch {
 public:
  using Slots = std::vector<Engine::Ptr<GoalSlotState>>;

  // The list may change from one call to the next, and is null while there is none.
  explicit GoalWatch(const Slots* (*slots)()) : _slots(slots) {}

  void Start(const Engine::Mortal& owner);
  // Looks at one goal, so that many goals cost a frame no more than one.
  void Step();

  // A goal has come forward, or has just been finished.
  Engine::Event<const Engine::Ptr<GoalSlotState>&> OnGoalProgress;

 private:
  // The amount is a function of the goal and its kind.
  template <class Amount>
  void Count(GoalNews news, Amount amount);
  void Look(const Engine::Ptr<GoalSlotState>& slot);

  const Slots* (*_slots)();
  std::size_t _next = 0;
};

}  // namespace Tovra
