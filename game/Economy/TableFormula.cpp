/*
 * Collects what bears on a table's production as plain values, in three groups: those of the
 * strain, of the row's manager and of the location. Each group is read from settings and state on
 * its own, so a caller can keep one while it renews another; StrainTable does so for strains.
 * LocationFactors come in two stages, where Of starts from BaseOf and adds workers, skills and
 * growth boosts.
 */
#include "game/Economy/TableFormula.h"

#include "game/Core/PlayedGame.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Cards/ManagerBoostQuery.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/PowerStation/PowerStationQueries.h"
#include "game/State/Rewards/ConsumableBoostQueries.h"

namespace Tovra::TableFormula {

StrainFactors StrainFactors::Of(std::string_view strainKey, std::string_view locationId) {
  StrainFactors factors;
  if (const auto& setting = GameSettingsManager::FindStrain(strainKey)) factors.Duration = setting->Duration;
  // The setting and the player's record are looked up independently, so a strain may have a
  // duration but no record. HasState tells the two cases apart. A game must be loaded.
  if (const auto& state = PlayedGame::State()->FindStrainState(strainKey, locationId)) {
    factors.HasState = true;
    factors.ProfitMultiplier = state->ProfitMultiplier();
  }
  return factors;
}

RowFactors RowFactors::Of(const ManagerLocationState& manager) {
  const BoosterPair boosts = manager.AllBoosts();
  // Added workers are summed, while the other boosts are multiplied together.
  const float workers = boosts.Sum(BoosterTypes::AddWorker);
  // The product for duration goes through Reduction before it is used. Count is asked only for a
  // sum above 0; otherwise there are no extra workers.
  return {.Duration = ManagerBoostQuery::Reduction(boosts.Product(BoosterTypes::Duration)),
          .Profit = boosts.Product(BoosterTypes::Profit),
          .SuperBuds = boosts.Product(BoosterTypes::SuperBuds),
          .Workers = workers > 0 ? ManagerBoostQuery::Count(workers) : 0};
}

LocationFactors LocationFactors::BaseOf(const GrowLocationState& location) {
  const DefaultSettings& defaults = GameSettingsManager::Defaults();
  LocationFactors factors{.Duration = location.DurationMultiplier,
                          .WalkTime = defaults.WalkTimeBetweenPlants,
                          .BeltSpeed = defaults.GrowTableConveyorSpeed};
  const auto& setting = location.LocationSetting();
  // A location without a setting keeps the defaults and gets no belt boost, since the boost is
  // looked up by the setting's country.
  if (!setting) return factors;
  // A location's own speed wins only if it is above 0: with a default of 2, a setting of 3 gives 3
  // and one of 0 leaves 2.
  if (setting->GrowTableBeltSpeed > 0) factors.BeltSpeed = setting->GrowTableBeltSpeed;
  factors.BeltBoost = PowerStationQueries::GetActiveBoostEffect(setting->CountryId, location.LocationId,
                                                                BoosterTypes::ConveyorSpeed);
  return factors;
}

LocationFactors LocationFactors::Of(const GrowLocationState& location) {
  LocationFactors factors = BaseOf(location);
  factors.Workers = PlotState::SkillTreeWorkers(location.LocationId);
  // Trimmer speed comes from a skill and is read only in the main game; the growth boost is read
  // only in events.
  if (!location.IsEventLocation()) {
    static constinit ActiveSkills::Reader trimmerSpeed(SkillTreeSkills::TrimmerSpeed);
    // Without a value the speed is multiplied by 1 and so stays as it is.
    factors.TrimmerSpeed = trimmerSpeed.At(location.LocationId).value_or(1);
  } else {
    factors.Growth = ConsumableBoostQueries::ActiveGrowthMultiplier(location.LocationId);
  }
  return factors;
}

// Null without a setting, for a table that belongs to no row, and for a row the grow room does not
// have. The pointer does not own the row, so it must not be kept beyond the row's life.
const PlotGroupState* RowOf(GrowLocationState& location, const PlotSetting* setting) {
  if (!setting) return nullptr;
  const auto& row = GameSettingsManager::FindPlotGroupForPlot(setting->Key);
  return row ? location.GrowRoom->FindPlotGroup(row->PlotGroupId).Get() : nullptr;
}

}  // namespace Tovra::TableFormula
