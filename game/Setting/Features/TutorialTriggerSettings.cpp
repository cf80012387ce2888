#include "game/Setting/Features/TutorialTriggerSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void TutorialTriggerSettings::Fields(Engine::FieldList& f) {
  f("id", TutorialId);
  f("l", LocationId);
  f("t", TableNumber);
  f("m", MilestoneNumber);
}

}  // namespace Tovra
