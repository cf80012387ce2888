#include "game/State/Event/EventRewardGoalState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventRewardGoalState::Fields(Engine::FieldList& f) {
  f("k", RewardKey);
  f("lid", LocationId);
  f("counter", Counter);
  f("startValue", ValueAtStart);
  f("targetValue", TargetValue);
  f("haf", HasAlertedWhenFinished);
  f("hhtv", HasHitTargetValue);
  f("hsua", HasSeenUnlockAnimation);
  f("hsta", HasSeenTrophyAnimation);
  f("data", Data);
  f("gtws", GameTimeWhenStarted);
  f("gtwf", GameTimeWhenFinished);
}

}  // namespace Tovra
