#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Economy/PlotProductionInfo.h"
#include "game/Setting/ManagerRoles.h"

namespace Tovra {

class RateEngine;

// Turns the saved game into the numbers of its economy. A rate is cash a second; a base rate leaves out
// all that ends by itself.
class GameStateQuery final : public BaseGameManager<GameStateQuery>, public EconomyQueries {
 public:
  GameStateQuery();
  ~GameStateQuery() override;

  // A level of 0 and an empty strain stand for the table's own. The forms with an index create the table.
  PlotProductionInfo GetPlotProductionStats(GrowLocationState& location, int index, int level = 0,
                                            std::string_view strainKey = {});
  PlotProductionInfo GetPlotProductionStats(GrowLocationState& location, std::string_view plotKey);
  PlotProductionInfo GetPlotProductionStats(const PlotState& plot);
  double PlotProfitPerSecond(GrowLocationState& location, std::string_view plotKey);
  PlotProductionInfo GetPlotBaseProductionStats(GrowLocationState& location, int index, int level = 0,
                                                std::string_view strainKey = {});
  PlotProductionInfo GetPlotBaseProductionStats(GrowLocationState& location, std::string_view plotKey);
  double PlotBaseProfitPerSecond(GrowLocationState& location, std::string_view plotKey);
  // With a strain of one second and no bonus, planted or not.
  double GetPlotOutputWithoutStrain(GrowLocationState& location, int index, int level = 0);
  float GetPlotConveyorSpeed(const PlotState& plot) const;
  float GetBasePlotConveyorSpeed(const PlotState& plot) const;
  float GetPowerStationConveyorSpeedBoost(const PlotState& plot) const;

  // Of the current location.
  double ProfitPerSecond();
  double LocationProfitPerSecond(std::string_view locationId);
  double LocationProfitPerSecond(GrowLocationState& location);
  double LocationBaseProfitPerSecond(std::string_view locationId);
  double LocationBaseProfitPerSecond(GrowLocationState& location);
  double BaseProfitMultiplierForLocation(const GrowLocationState& location) const;
  // Among the three rooms' base rates.
  double LocationHighestPPS(std::string_view locationId);
  double LocationHighestPPS(GrowLocationState& location);
  double LocationLowestPPS(std::string_view locationId);
  double LocationLowestPPS(GrowLocationState& location);
  // The grow room wherever no single room is the slowest.
  ManagerRoles RoleCausingBottleneck(std::string_view locationId);
  // Of the current location. A tie goes to the grow room, then to the processing room.
  ManagerRoles LowestProducingRole();
  bool IsProductionUnbalanced(std::string_view locationId);
  bool IsProductionAutomated();
  // The location's own record at its own level or at 0, else a copy at that level.
  Engine::Ptr<DispensaryState> GetDispensaryStats(const GrowLocationState& location, int level) const;
  Engine::Ptr<ProcessingRoomState> GetProcessingRoomState(const GrowLocationState& location, int level) const;

  double GetConcentrateIdleIncome(GrowLocationState& location);
  double GetConcentrateRoomIncome(std::string_view roomId);
  double GetNextConcentrateRoomIncome(std::string_view roomId);

  // With the strongest of the planted strains on the strongest table.
  double GetOptimizedGrowRoomOutput(bool forceRefresh);
  // With the best seeds on all planted tables, the target country served first.
  double GetOptimizedCountryOutput(std::string_view countryId, std::string_view targetCountryId);
  static std::string_view CountryIdByLocationId(std::string_view locationId);

  bool IsUnderAdViewLimit(std::string_view locationId) const;

  RateEngine& Rates() { return *_rates; }

  void Created() override;

 private:
  std::unique_ptr<RateEngine> _rates;
  std::optional<double> _optimizedGrowRoomOutput;
};

}  // namespace Tovra
