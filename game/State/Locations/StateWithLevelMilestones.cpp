/*
 * Turns a level and its list of milestones into progress, prices and boosts. Questions about
 * milestones pass the list and the level on to Milestones, while the derived type supplies the
 * price of a run of levels and the effect of a boost. Prices start at the level after the own,
 * which is already paid for.
 */
#include "game/State/Locations/StateWithLevelMilestones.h"

#include "engine/Records/FieldList.h"
#include "game/Core/Money.h"
#include "game/Setting/MilestoneSetting.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/Milestones.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

const Engine::Ptr<MilestoneSetting>& StateWithLevelMilestones::CurrentLevelMilestone() const {
  return Milestones::At(MilestoneSettings(), Level);
}

const Engine::Ptr<MilestoneSetting>& StateWithLevelMilestones::ActiveMilestone() const {
  return Milestones::InForce(MilestoneSettings(), Level);
}

const Engine::Ptr<MilestoneSetting>& StateWithLevelMilestones::NextLevelMilestone() const {
  return Milestones::Next(MilestoneSettings(), Level);
}

int StateWithLevelMilestones::MilestoneCount() const {
  return Milestones::CountReached(MilestoneSettings(), Level);
}

int StateWithLevelMilestones::LevelsToNextMilestone() const {
  const auto& next = NextLevelMilestone();
  // From level 7 with the next milestone at 10 the answer is 3. A negative level counts as 0.
  return next ? next->Level - std::max(Level, 0) : 0;
}

int StateWithLevelMilestones::MaxLevel() const {
  return std::max(1, static_cast<int>(MilestoneSettings().size()));
}

float StateWithLevelMilestones::GetNextLevelUpgradeProgress(int level) const {
  return Milestones::Progress(MilestoneSettings(), Level, level);
}

double StateWithLevelMilestones::GetUpgradeCost() const {
  return MaxLevelReached() ? Money::NotForSale : GetUpgradeCost(Level + 1);
}

double StateWithLevelMilestones::GetUpgradeCostToLevel(int target) const {
  // At level 4 a target of 7 pays for the steps to 5, 6 and 7.
  return target <= Level ? 0 : PriceOfLevels(Level + 1, target);
}

double StateWithLevelMilestones::GetNextMilestoneUpgradePrice() const {
  const auto& next = NextLevelMilestone();
  return next ? GetUpgradeCostToLevel(next->Level) : Money::NotForSale;
}

double StateWithLevelMilestones::GetUpgradeCostToMaxLevel() const {
  const RecordSpan<MilestoneSetting> milestones = MilestoneSettings();
  // Takes the last milestone for the top one, so the list must rise by level. Without milestones
  // the answer is 0, not Money::NotForSale as for the next milestone.
  return milestones.empty() ? 0 : GetUpgradeCostToLevel(milestones.back()->Level);
}

bool StateWithLevelMilestones::CanAffordUpgradeToLevel(int target) const {
  // Answered before the location is asked for, as that call may create a record. Further on, a
  // missing country means that nothing can be afforded.
  if (target <= Level) return true;
  const Engine::Ptr<CountryState> country = locationState()->countryState();
  return country && country->HasCash(GetUpgradeCostToLevel(target));
}

bool StateWithLevelMilestones::CanAffordNextMilestone() const {
  const auto& next = NextLevelMilestone();
  return next && CanAffordUpgradeToLevel(next->Level);
}

void StateWithLevelMilestones::AddLevels(int count) {
  if (count < 1) return;
  // The level is raised first, so ApplyMilestoneBoost already sees the new one. The addition
  // saturates, so that a huge count cannot wrap to a negative level.
  const int from = std::exchange(Level, SafeConvert::SaturatingAdd(Level, count));
  Milestones::Climb(MilestoneSettings(), from, Level,
                    [this](const Booster& boost) { ApplyMilestoneBoost(boost); });
}

void StateWithLevelMilestones::Fields(Engine::FieldList& f) { f("lvl", Level); }

}  // namespace Tovra
