#pragma once

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Forward.h"

namespace Tovra {

struct Booster;

// A level that is bought step by step, and the milestones on its way. What cannot be bought has the price
// Money::NotForSale.
struct StateWithLevelMilestones : BaseNonComponent {
  virtual ~StateWithLevelMilestones() = default;

  virtual Engine::Ptr<GrowLocationState> locationState() const = 0;
  virtual RecordSpan<MilestoneSetting> MilestoneSettings() const = 0;
  // The one at exactly this level, unlike a table's.
  const Engine::Ptr<MilestoneSetting>& CurrentLevelMilestone() const;
  const Engine::Ptr<MilestoneSetting>& ActiveMilestone() const;
  const Engine::Ptr<MilestoneSetting>& NextLevelMilestone() const;
  int MilestoneCount() const;
  int LevelsToNextMilestone() const;
  bool MaxLevelReached() const { return !NextLevelMilestone(); }
  // Despite the name, the number of milestones; at least 1.
  int MaxLevel() const;
  // A negative level stands for the own.
  float GetNextLevelUpgradeProgress(int level = -1) const;

  double GetUpgradeCost() const;
  // Of the step that reaches that level.
  double GetUpgradeCost(int level) const { return PriceOfLevels(level, level); }
  double GetUpgradeCostToLevel(int target) const;
  double GetNextMilestoneUpgradePrice() const;
  double GetUpgradeCostToMaxLevel() const;
  bool CanAffordUpgradeToLevel(int target) const;
  bool CanAffordNextMilestone() const;

  void AddLevel() { AddLevels(1); }
  // The last milestone does not stop it.
  virtual void AddLevels(int count);

  void Fields(Engine::FieldList& f);

  int Level = 1;

 protected:
  // Both ends included.
  virtual double PriceOfLevels(int first, int last) const = 0;
  virtual void ApplyMilestoneBoost(const Booster& boost) = 0;
};

}  // namespace Tovra
