#include "game/State/Locations/StateWithLevelMilestones.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void StateWithLevelMilestones::Fields(Engine::FieldList& f) { f("lvl", Level); }

}  // namespace Tovra
