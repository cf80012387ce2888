#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/BoosterTypes.h"
#include "game/Setting/Forward.h"

namespace Tovra {

// One table of a location. What cannot be bought has the price Money::NotForSale.
struct PlotState : BaseNonComponent {
  PlotState() = default;
  PlotState(std::string_view locationId, int index);

  const Engine::Ptr<PlotSetting>& plotSetting() const;
  // These two create their record where it is missing.
  Engine::Ptr<GrowLocationState> locationState() const;
  Engine::Ptr<StrainState> strainState() const;

  bool IsAssigned() const { return !StrainKey.empty(); }
  double ProfitPerSecond() const;
  double BaseProfitPerSecond() const;
  // At each table of a location.
  static int SkillTreeWorkers(std::string_view locationId);

  RecordSpan<PlotMilestoneSetting> MilestoneSettings() const;
  // The one in force.
  const Engine::Ptr<PlotMilestoneSetting>& CurrentLevelMilestone() const;
  const Engine::Ptr<PlotMilestoneSetting>& NextLevelMilestone() const;
  // The top one, unless the table is past it.
  const Engine::Ptr<PlotMilestoneSetting>& FinalMilestoneLevel() const;
  bool MaxLevelReached() const { return !NextLevelMilestone(); }
  int MilestoneCount() const;
  // A negative level stands for the own.
  float GetNextLevelUpgradeProgress(int level = -1) const;
  int CountPurchasedMilestonesWithBoost(BoosterTypes boosterType) const;
  // Those that have paid out: all that are reached but the one at level 1.
  std::vector<Engine::Ptr<PlotMilestoneSetting>> CompletedMilestones() const;
  int GetTotalRewardCount(std::string_view rewardType) const;
  std::vector<Engine::Ptr<PlotMilestoneSetting>> GetPrestigeCards() const;

  // Without the skill's discount, which the price that is charged has.
  double GetNextLevelUpgradePrice() const;
  double GetUpgradePriceForNextLevels(int levels) const;
  double GetNextMilestoneUpgradePrice() const;
  double GetMaxLevelUpgradePrice() const;
  // It may reach beyond the top milestone.
  int CountUpgradesCanAfford() const;

  void SetStrainKey(std::string_view strainKey);
  // Whether the new level is a milestone's. Neither goes past the top milestone.
  bool AddLevel();
  void AddLevels(int count);
  // For a copy, which changes no rate. False when no level was added.
  bool AddLevelsUnmarked(int count);
  void AddProduction(double amount);
  // The strain stays.
  void LoadDefaults();
  // From the milestones of the current configuration; without any, the table stays as it is.
  void RebuildMultipliersFromMilestones();

  void Fields(Engine::FieldList& f);

  std::string PlotKey;
  std::string LocationId;
  int Index = 0;
  double LifetimeProduction = 0;
  double ProductionAmount = 0;
  double DurationMultiplier = 1;
  double ProfitMultiplier = 1;
  // Empty while nothing is planted.
  std::string StrainKey;
  int Level = 1;
  int ExtraWorkers = 0;
  float ConveyorSpeedMultiplier = 1;

 private:
  void ReturnToFirstLevel();
};

}  // namespace Tovra
