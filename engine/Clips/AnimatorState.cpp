/*
 * Ties each key of a state's record to the member that it fills.
 */
#include "engine/Clips/AnimatorState.h"

#include "engine/Records/FieldList.h"

namespace Engine {

void AnimatorState::Fields(FieldList& f) {
  f("name", Name);
  f("clip", clip);
  f("loop", Loops);
  f("next", Next);
  f("trigger", Trigger);
  f("when", When);
  f("holds", Holds);
  f("final", IsFinal);
}

}  // namespace Engine
