#include "game/State/Locations/PlotState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

PlotState::PlotState(std::string_view locationId, int index) : LocationId(locationId), Index(index) {
  PlotKey = 'l' + LocationId + 'p' + std::to_string(Index);
}

void PlotState::Fields(Engine::FieldList& f) {
  f("k", PlotKey);
  f("l", LocationId);
  f("i", Index);
  f("lp", LifetimeProduction);
  f("pa", ProductionAmount);
  f("dm", DurationMultiplier);
  f("pm", ProfitMultiplier);
  f("sk", StrainKey);
  f("lv", Level);
  f("w", ExtraWorkers);
  f("sx", ConveyorSpeedMultiplier);
}

}  // namespace Tovra
