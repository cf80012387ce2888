/*
 * Works out what a row's machine earns on top of the row's own production. MachineOf gathers the
 * bonuses from the settings and the row's saved record, and Machine::Income applies them to a
 * production and a count of matching plants. OfRow does so for the row as it is planted, OfStrain
 * for the difference that one plant makes. Neither of them asks AppliesAt, so that is left to the
 * caller.
 */
#include "game/Economy/ConcentrateIncome.h"

#include <algorithm>

#include "game/Core/SoundRate.h"
#include "game/Setting/ConcentrateSettings.h"
#include "game/Setting/ConcentratesLevel.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"

namespace Tovra::ConcentrateIncome {
namespace {

using Settings = GameSettingsManager;

bool Grows(std::string_view strainKey, PlantTypes type) {
  // A key without a setting matches no type, so such a plant still produces but never counts as
  // liked.
  const auto& strain = Settings::FindStrain(strainKey);
  return strain && strain->PlantType == type;
}

double CountPlanted(const GrowLocationState& location, const PlotGroupSetting& row, PlantTypes type) {
  return static_cast<double>(std::ranges::count_if(location.Plots, [&](const auto& plot) {
    return row.Holds(plot->Index) && plot->IsAssigned() && Grows(plot->StrainKey, type);
  }));
}

// What a row's machine makes of its buds.
struct Machine {
  double Income(double rowProduction, double matching) const {
    const double plain = Bonus * rowProduction;
    // Each matching plant adds its share of the plain income. With a Bonus of 0.5, a StrainBonus
    // of 0.1, a production of 100 and 3 matching plants, it is 50 + 0.1 * 150 = 65.
    return SoundRate(plain + StrainBonus * (plain * matching));
  }

  double Bonus = 0;
  double StrainBonus = 0;
  PlantTypes Likes{};
};

// Without a bonus for a row that has none, and beyond its top level.
Machine MachineOf(const GrowLocationState& location, const PlotGroupState& row, int levelsAhead) {
  const auto& place = Settings::FindLocation(location.LocationId);
  const auto& rowSetting = Settings::FindPlotGroup(row.PlotGroupId);
  // A default Machine has zero bonuses, so its income is 0 and callers need no check of their own.
  if (!place || !rowSetting) return {};
  // It runs from the first bud on, also before anybody has come to see it and given it a record.
  const ConcentrateState* machine = row.concentrateState.Get();
  // A record with an empty EventId counts as not seen yet; type and level then come from the row's
  // setting and level 1.
  const bool isSeen = machine && !machine->EventId.empty();
  const std::string& type = isSeen ? machine->AssignedType : rowSetting->AssignedConcentrateType;
  const int machineLevel = isSeen ? machine->ConcentrateLevel : 1;
  // Asked before the addition below, which could otherwise overflow. It relies on levelsAhead not
  // being negative.
  if (machineLevel > std::numeric_limits<int>::max() - levelsAhead) return {};
  const auto& concentrate = Settings::GetConcentrateSettings(type, place);
  const auto& level = Settings::GetConcentrateProperty(type, machineLevel + levelsAhead, place);
  // Beyond the top level there is no property to find, which ends here with zero bonuses.
  if (!concentrate || !level) return {};
  return {level->ConcentrateBonus, level->StrainBonus, concentrate->ConcentrateBonusStrain};
}

}  // namespace

bool AppliesAt(const GrowLocationState& location) {
  // The id of an event location is also the key by which its event is found.
  if (!location.IsEventLocation()) return false;
  const auto& event = Settings::FindEvent(location.LocationId);
  return event && event->Kind().MakesConcentrates;
}

double OfRow(const GrowLocationState& location, const PlotGroupState& row, double rowProduction,
             int levelsAhead) {
  const auto& rowSetting = Settings::FindPlotGroup(row.PlotGroupId);
  const Machine machine = MachineOf(location, row, levelsAhead);
  return rowSetting ? machine.Income(rowProduction, CountPlanted(location, *rowSetting, machine.Likes)) : 0;
}

double OfStrain(const GrowLocationState& location, const PlotGroupState& row, int index,
                std::string_view strainKey, double production) {
  const auto& rowSetting = Settings::FindPlotGroup(row.PlotGroupId);
  if (!rowSetting) return 0;
  const Machine machine = MachineOf(location, row, 0);
  // Row and count are first taken without the plant now on this table, so that a replacement is
  // not counted beside the plant it replaces.
  double others = row.ProductionPerSecond();
  double matching = CountPlanted(location, *rowSetting, machine.Likes);
  if (const auto table = location.FindPlot(index); table && table->IsAssigned()) {
    others -= table->ProfitPerSecond();
    // The bool counts as 1 or 0.
    matching -= Grows(table->StrainKey, machine.Likes);
  }
  // The difference includes what a liked plant adds to its neighbours. With a Bonus of 0.5, a
  // StrainBonus of 0.1 and others making 100 with 1 match, the row earns 55. A liked plant making
  // 20 raises that to 60 + 12 = 72, so it adds 17; one not liked adds 11.
  return machine.Income(others + production, matching + Grows(strainKey, machine.Likes)) -
         machine.Income(others, matching);
}

}  // namespace Tovra::ConcentrateIncome
