/*
 * Ties the map of side gigs to the key under which records hold it.
 */
#include "game/State/SideGigs/PinataSideGigManagerState.h"

#include "engine/Records/FieldList.h"
#include "game/State/SideGigs/PinataSideGigState.h"

namespace Tovra {

void PinataSideGigManagerState::Fields(Engine::FieldList& f) { f("st", States); }

}  // namespace Tovra
