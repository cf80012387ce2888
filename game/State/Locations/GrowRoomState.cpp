#include "game/State/Locations/GrowRoomState.h"

#include "engine/Records/FieldList.h"
#include "game/State/Locations/PlotGroupState.h"

namespace Tovra {

void GrowRoomState::Fields(Engine::FieldList& f) {
  f("l", LocationId);
  f("pg", mPlotGroups);
  f("hpa", _hasPurchasedAutomation);
  f("tbc", TapBudsCreatedCount);
  f("mpc", ManagerPurchaseCount);
}

}  // namespace Tovra
