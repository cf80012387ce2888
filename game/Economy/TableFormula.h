#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string_view>

#include "game/Economy/PlotProductionInfo.h"
#include "game/Forward.h"
#include "game/Setting/PlotSetting.h"
#include "game/State/Locations/PlotState.h"

// What a table produces, from the table itself and three sets of factors. Each set is neutral as it is made.
namespace Tovra::TableFormula {

struct StrainFactors {
  static StrainFactors Of(std::string_view strainKey, std::string_view locationId);

  // None for a strain that is not configured, which yields nothing.
  std::optional<float> Duration;
  bool HasState = false;
  double ProfitMultiplier = 1;
};

// What the manager of a row gives while the boost runs.
struct RowFactors {
  static RowFactors Of(const ManagerLocationState& manager);

  float Duration = 1;
  float Profit = 1;
  float SuperBuds = 1;
  int Workers = 0;
};

struct LocationFactors {
  // Without skills and boosts.
  static LocationFactors BaseOf(const GrowLocationState& location);
  static LocationFactors Of(const GrowLocationState& location);

  float ConveyorSpeed(const PlotState& plot) const {
    return BeltSpeed * (plot.ConveyorSpeedMultiplier + BeltBoost);
  }

  double Duration = 1;
  double TrimmerSpeed = 1;
  double Growth = 1;
  int Workers = 0;
  float WalkTime = 0;
  float BeltSpeed = 0;
  float BeltBoost = 0;
};

// In the header, because the engine runs it a thousand times in a row.
inline PlotProductionInfo Produce(const PlotState& plot, const PlotSetting* setting,
                                  const StrainFactors& strain, const RowFactors& row,
                                  const LocationFactors& location) {
  const std::int64_t workers = std::int64_t{plot.ExtraWorkers} + location.Workers + row.Workers + 1;
  PlotProductionInfo info{
      .ProfitMultiplier = strain.ProfitMultiplier * plot.ProfitMultiplier * row.Profit * row.SuperBuds,
      .DurationMultiplier = location.Duration * plot.DurationMultiplier * row.Duration,
      .ConveyorSpeed = location.ConveyorSpeed(plot),
      .Budtenders = static_cast<int>(std::clamp<std::int64_t>(workers, 0, std::numeric_limits<int>::max()))};
  if (!setting || !strain.Duration || !(location.TrimmerSpeed > 0)) return info;
  info.Duration = info.DurationMultiplier * *strain.Duration / location.TrimmerSpeed + location.WalkTime;
  info.Profit = SoundRate(setting->InitialProfit * info.ProfitMultiplier * plot.Level * info.Budtenders *
                          location.Growth);
  return info;
}

// The built row whose manager works for the table; null where there is none.
const PlotGroupState* RowOf(GrowLocationState& location, const PlotSetting* setting);

}  // namespace Tovra::TableFormula
