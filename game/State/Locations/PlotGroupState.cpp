#include "game/State/Locations/PlotGroupState.h"

#include "engine/Records/FieldList.h"
#include "game/State/Locations/ConcentrateState.h"

namespace Tovra {

void PlotGroupState::Fields(Engine::FieldList& f) {
  f("pgi", PlotGroupId);
  f("mid", ManagerId);
  f("con", concentrateState);
  f("hto", _hasTappedToOpenRoom);
}

}  // namespace Tovra
