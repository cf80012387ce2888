#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Forward.h"

namespace Engine {

// One state of an animator, as its layout declares it.
struct AnimatorState {
  // Empty for a state that its conditions alone lead to.
  std::string_view TriggerName() const { return Trigger.empty() && When.empty() ? Name : Trigger; }
  bool IsAutomatic() const { return Trigger.empty() && !When.empty(); }

  void Fields(FieldList& f);

  std::string Name;
  // Without one the object stands at rest.
  std::string clip;
  // Without it the clip's file decides.
  std::optional<bool> Loops;
  // Where a one-shot leads when no trigger waits. Without it the last pose stays.
  std::string Next;
  // Without it and without conditions, the name is the trigger.
  std::string Trigger;
  // Words that must all hold: "Selected", "!Selected", "Variant=2".
  std::string When;
  // For how many of its seconds a one-shot keeps other states waiting. Without it: to its end.
  std::optional<float> Holds;
  // No trigger and no condition leads out of it.
  bool IsFinal = false;
};

}  // namespace Engine
