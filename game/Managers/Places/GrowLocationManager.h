#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/Core/BaseGameManager.h"
#include "game/Economy/Purchases/ETableLevelupSource.h"
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Economy/Purchases/PlotUpgradeResult.h"
#include "game/Setting/Forward.h"
#include "game/Setting/LocationIds.h"

namespace Tovra {

// Sells the levels of tables, locations and their renovations. Listeners hear of a payment only when what it
// bought is there, so they may buy in turn.
class GrowLocationManager final : public BaseGameManager<GrowLocationManager>, public PlaceOffers {
 public:
  using MilestonePairs = std::vector<std::pair<Engine::Ptr<PlotState>, PlotMilestoneDrop>>;

  static constexpr std::string_view TUTORIAL_LOCATION_ID = TutorialLocationId;
  static constexpr std::string_view FIRST_LOCATION_ID = FirstLocationId;
  static constexpr std::string_view UNLOCK_LOCATION_ID = "2";

  Engine::Ptr<LocationGameSettings> FindLocationGameSettings(std::string_view locationId) const;
  Engine::Ptr<CountrySetting> FindLocationCountrySetting(std::string_view locationId) const;
  Engine::Ptr<GrowLocationState> FindGrowLocationState(std::string_view locationId) const;
  Engine::Ptr<GrowLocationState> FindOrCreateLocationState(std::string_view locationId);
  Engine::Ptr<GrowLocationState> FindNextLockedLocation() const;
  bool IsLocationNextToUnlockInItsCountry(std::string_view locationId) const;
  double GetGrowLocationUnlockCost(std::string_view locationId) const;
  double CalculateLocationProfitPerSecond(std::string_view locationId) const;
  // Every milestone that the location's tables have reached, with what a renovation pays for it again.
  MilestonePairs BuildInstantPrestigeMilestoneDrops(GrowLocationState& location,
                                                    bool includeCardsAndSkills) const;

  // Of more levels than are left, those that are left.
  PlotUpgradeResult UpgradePlot(Engine::Ptr<PlotState> plot, int levels, ETableLevelupSource source);
  // Each grants what it names, for a milestone that the table has reached.
  PlotMilestoneDrop GiveMilestoneReward(PlotState& plot, const Engine::Ptr<PlotMilestoneSetting>& milestone);
  void GiveMilestoneTokins(PlotState& plot, int level, int tokins);
  // False where the table has nothing for the player.
  bool GiveMilestoneLootTable(PlotMilestoneDrop& drop);

  EUnlockGrowLocationResult UnlockGrowLocation(std::string_view locationId);
  // Copies the ad boost that runs in its country.
  void CheckLocationBoost(GrowLocationState& location);
  EPrestigeGrowLocationResult PrestigeLocation(std::string_view locationId);
  // An instant one keeps the tables and rooms, and pays the tokins of their milestones again.
  EPrestigeGrowLocationResult DoInstantLocationPrestige(std::string_view locationId, bool instant);
  // Their cards and skill points, too.
  static bool PaysCardsAndSkillsAgain(const GrowLocationState& location);

 private:
  static void CopyAdBoost(std::string_view fromId, std::string_view toId);
  void RenovateTutorial(GrowLocationState& tutorial);
  // Gives the number of milestones.
  int PayMilestonesAgain(GrowLocationState& location);
};

}  // namespace Tovra
