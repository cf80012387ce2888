#pragma once

#include <string>
#include <vector>

#include "engine/Records/Ptr.h"
#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/TranslatedText.h"

namespace Tovra {

// A location: its rows and tables, crates, prices and speeds.
struct LocationGameSettings : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  double UnlockCost() const { return _unlockCost; }
  void SetUnlockCost(double value) { _unlockCost = value; }
  // Both leave out the variants, and are made on first use.
  const std::vector<Engine::Ptr<PlotGroupSetting>>& PlotGroups() const;
  const std::vector<Engine::Ptr<PlotSetting>>& Plots() const;
  // The rows that may be built after that many renovations.
  int CountPlotGroupsOpenAfter(int renovations) const;

  std::string CashOneName() const { return CurrencyName("Cash.1"); }
  std::string CashManyName() const { return CurrencyName("Cash.Many"); }
  std::string CoinOneName() const { return CurrencyName("Coin.1"); }
  std::string CoinManyName() const { return CurrencyName("Coin.Many"); }

  Engine::Ptr<CountrySetting> countrySetting() const;
  // An event's location has the event's icon.
  const Engine::Sprite* LandmarkIcon() const;
  // Its share of the country's lists, kept once found. A card event may have its own for tables.
  const std::vector<Engine::Ptr<PlotMilestoneSetting>>& PlotMilestones() const;
  const std::vector<Engine::Ptr<MilestoneSetting>>& DispensaryMilestones() const;
  const std::vector<Engine::Ptr<MilestoneSetting>>& ProcessingMilestones() const;
  // Those that name this location or, where none does, those that name no location.
  template <class Milestone>
  std::vector<Engine::Ptr<Milestone>> FindLocationMilestones(
      const std::vector<Engine::Ptr<Milestone>>& allMilestones) const {
    std::vector<Engine::Ptr<Milestone>> own;
    std::vector<Engine::Ptr<Milestone>> countryWide;
    for (const auto& milestone : allMilestones) {
      if (milestone->LocationId == LocationId) own.push_back(milestone);
      if (milestone->LocationId.empty()) countryWide.push_back(milestone);
    }
    return own.empty() ? countryWide : own;
  }

  std::string LocationId;
  std::string CountryId;
  std::vector<Engine::Ptr<PlotGroupSetting>> AllPlotGroups;
  std::vector<Engine::Ptr<PlotSetting>> AllPlots;
  int TokinsPerMilestone = 0;
  std::string Crate1Id;
  std::string Crate2Id;
  std::string Crate3Id;
  std::string Crate4Id;
  std::string Crate5Id;
  std::string Crate6Id;
  std::string Manager1CrateId;
  std::string Manager2CrateId;
  float GrowMultiplier = 0;
  float ManagerCostMultiplier = 0;
  float ProcessingTapMultiplier = 0;
  float GrowRoomTapMulitplier = 0;
  double AutomateDispensaryCost = 0;
  double AutomateProcessingCost = 0;
  double AutomateGrowRoomCost = 0;
  std::string LandmarkIconName;
  // Each of these four gives way to its tunable unless it is above 0.
  float TopConveyorBeltSpeed = 0;
  float GrowTableBeltSpeed = 0;
  float BottlingMachineBeltSpeed = 0;
  float BottlingMachineClawSpeed = 0;
  // Only few places have another name elsewhere, such as Grandma's garage and the events.
  TranslatedText Name;
  std::string IconName;
  int Order = 0;

 private:
  std::string CurrencyName(const std::string& ending) const;

  double _unlockCost = 0;
  mutable std::vector<Engine::Ptr<PlotGroupSetting>> _plotGroups;
  mutable std::vector<Engine::Ptr<PlotSetting>> _plots;
  mutable std::vector<Engine::Ptr<PlotMilestoneSetting>> _plotMilestones;
  mutable std::vector<Engine::Ptr<MilestoneSetting>> _dispensaryMilestones;
  mutable std::vector<Engine::Ptr<MilestoneSetting>> _processingMilestones;
};

}  // namespace Tovra
