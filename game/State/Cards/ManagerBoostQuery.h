#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Forward.h"
#include "game/Setting/Booster.h"

// By how much the managers of a location change its business right now. Whatever is missing changes nothing:
// a factor is then 1, and a count 0.
namespace Tovra::ManagerBoostQuery {

// The factor that is left when a product of effects is the share to take off. 1 or more takes nothing off.
constexpr float Reduction(float product) { return product < 1 ? 1 - product : 1; }
// A sum of effects as a number of workers; halves go to even.
int Count(float sum);

// The product and the sum of the effects of that type, while the boost runs.
float ActiveMultiplierForManager(const Engine::Ptr<ManagerLocationState>& manager, BoosterTypes type);
float ActiveBoostValueForManager(const Engine::Ptr<ManagerLocationState>& manager, BoosterTypes type);
float ActiveMultiplierForBooster(const GrowLocationState& location, ManagerRoles role, BoosterTypes type);
std::vector<Booster> ActiveManagerBoosts(const GrowLocationState& location, ManagerRoles role);
// The dispensary's, the grow room's, then the stock room's.
std::vector<Booster> AllActiveManagerBoosts(const GrowLocationState& location);
int CountActiveManagerBoosts(const GrowLocationState& location);

float ActivePlotProfitMultiplier(const GrowLocationState& location, std::string_view plotKey);
float ActiveSuperBudsMultiplier(const GrowLocationState& location, std::string_view plotKey);
float ActivePlotDurationMultiplier(const GrowLocationState& location, std::string_view plotKey);
float ActivePlotCostMultiplier(const GrowLocationState& location, std::string_view plotKey);
float ActiveSweeperWalkSpeedMultiplier(const GrowLocationState& location, std::string_view plotGroupId);
int ActiveExtraWorkerCount(const GrowLocationState& location, std::string_view plotGroupId);
int ActiveExtraSweeperCount(const GrowLocationState& location, std::string_view plotGroupId);
bool AreAnyPlotProductionMultipliersActive(const GrowLocationState& location);

float ActiveProcessingProductionMultiplier(const GrowLocationState& location);
float ActiveProcessingTapMultiplier(const GrowLocationState& location);
float ActiveConveyorSpeedMultiplier(const GrowLocationState& location);
// Unlike a table's, this effect is the factor itself.
float ActiveProcessingDurationMultiplier(const GrowLocationState& location);
float ActiveSuperBottlesMultiplier(const GrowLocationState& location);
float ActiveStockroomCostMultiplier(const GrowLocationState& location);

float ActiveCustomerRateMultiplier(const GrowLocationState& location);
float ActiveCustomerWalkSpeedMultiplier(const GrowLocationState& location);
float ActiveSaleVolumeMultiplier(const GrowLocationState& location);
float ActiveDispensaryCostMultiplier(const GrowLocationState& location);

Engine::Ptr<PlotGroupState> GetPlotGroupForGrowManager(const GrowLocationState& location, int managerId,
                                                       ManagerRoles role);
// 0 and empty for a manager on no row of the current location.
int GetRoomNumberForGrowManager(const GrowLocationState& location, int managerId, ManagerRoles role);
std::string GetRoomNameForGrowManager(const GrowLocationState& location, int managerId, ManagerRoles role);

// Whether or not the boost runs.
int LootDropCustomerCount(const ManagerLocationState& manager);
int CountActiveManagers(const GrowLocationState& location);
int TotalManagersActiveCount();

}  // namespace Tovra::ManagerBoostQuery
