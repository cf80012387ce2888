/*
 * Holds one table's level, its strain and the boosts that its milestones have earned it. The
 * milestones are found in the configuration by PlotKey and compared with Level. A climb works the
 * boosts of the milestones it passes into the stored multipliers and workers, so these have to be
 * reset before the same levels are climbed again. Changes to strain or level mark the location's
 * rates, except in AddLevelsUnmarked(), which leaves that to its caller.
 */
#include "game/State/Locations/PlotState.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

#include "engine/Records/FieldList.h"
#include "game/Core/Money.h"
#include "game/Core/RateMarks.h"
#include "game/Core/SoundRate.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/Setting/Rewards/MilestoneDropTypes.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/Milestones.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

PlotState::PlotState(std::string_view locationId, int index) : LocationId(locationId), Index(index) {
  // Location "4" and index 12 give "l4p12", the key for both the setting and the milestones.
  PlotKey = 'l' + LocationId + 'p' + std::to_string(Index);
}

const Engine::Ptr<PlotSetting>& PlotState::plotSetting() const {
  return GameSettingsManager::FindPlot(PlotKey);
}

Engine::Ptr<GrowLocationState> PlotState::locationState() const {
  return gameState()->FindOrCreateLocationState(LocationId);
}

Engine::Ptr<StrainState> PlotState::strainState() const {
  return gameState()->FindOrCreateStrainState(StrainKey, LocationId);
}

int PlotState::SkillTreeWorkers(std::string_view locationId) {
  static constinit ActiveSkills::Reader extraTrimmer(SkillTreeSkills::ExtraTrimmer);
  // Without a value the skill counts as 0, and a fraction is cut off: 2.7 gives 2 workers.
  return SafeConvert::ToInt(std::trunc(extraTrimmer.At(locationId).value_or(0)));
}

RecordSpan<PlotMilestoneSetting> PlotState::MilestoneSettings() const {
  return GameSettingsManager::FindPlotMilestoneSettings(PlotKey);
}

// With milestones at 10, 25 and 50 and Level 30, this is the one at 25, the next is the one at 50,
// and MilestoneCount() is 2.
const Engine::Ptr<PlotMilestoneSetting>& PlotState::CurrentLevelMilestone() const {
  return Milestones::InForce(MilestoneSettings(), Level);
}

const Engine::Ptr<PlotMilestoneSetting>& PlotState::NextLevelMilestone() const {
  return Milestones::Next(MilestoneSettings(), Level);
}

const Engine::Ptr<PlotMilestoneSetting>& PlotState::FinalMilestoneLevel() const {
  // Searches from the end for the last listed milestone at or above Level; a table past them all
  // gets none.
  return Milestones::FirstWithLevel(std::views::reverse(MilestoneSettings()),
                                    [this](int level) { return level >= Level; });
}

int PlotState::MilestoneCount() const { return Milestones::CountReached(MilestoneSettings(), Level); }

float PlotState::GetNextLevelUpgradeProgress(int level) const {
  // Between milestones at 25 and 50, Level 30 gives (30 - 25) / (50 - 25) = 0.2. The level passed
  // in changes only the numerator; the two milestones follow Level.
  return Milestones::Progress(MilestoneSettings(), Level, level);
}

int PlotState::CountPurchasedMilestonesWithBoost(BoosterTypes boosterType) const {
  return static_cast<int>(std::ranges::count_if(MilestoneSettings(), [&](const auto& milestone) {
    return milestone->Level <= Level && milestone->HasBoost(boosterType);
  }));
}

std::vector<Engine::Ptr<PlotMilestoneSetting>> PlotState::CompletedMilestones() const {
  std::vector<Engine::Ptr<PlotMilestoneSetting>> completed;
  std::ranges::copy_if(MilestoneSettings(), std::back_inserter(completed), [this](const auto& milestone) {
    // A table starts at level 1, so a milestone there is not climbed to and does not count as
    // completed.
    return milestone->Level > 1 && milestone->Level <= Level;
  });
  return completed;
}

int PlotState::GetTotalRewardCount(std::string_view rewardType) const {
  const auto& location = GameSettingsManager::FindLocation(LocationId);
  // At an ordinary location tokins go by its flat TokinsPerMilestone: three such milestones at 5
  // each pay 15, whatever their own drop values.
  const bool goesByLocation =
      rewardType == MilestoneDropTypes::Tokin && location && !GameSettingsManager::IsEventId(LocationId);
  int total = 0;
  for (const auto& milestone : CompletedMilestones()) {
    const std::string_view type = milestone->MilestoneDropType;
    // A milestone that names no type pays tokins.
    if ((type.empty() ? MilestoneDropTypes::Tokin : type) != rewardType) continue;
    total = SafeConvert::SaturatingAdd(
        total, goesByLocation ? location->TokinsPerMilestone : milestone->DropValue());
  }
  return total;
}

std::vector<Engine::Ptr<PlotMilestoneSetting>> PlotState::GetPrestigeCards() const {
  std::vector<Engine::Ptr<PlotMilestoneSetting>> cards = CompletedMilestones();
  std::erase_if(cards, [](const auto& milestone) {
    return !milestone->LocationId.empty() || milestone->MilestoneDropType != MilestoneDropTypes::LootTable;
  });
  return cards;
}

void PlotState::SetStrainKey(std::string_view strainKey) {
  if (StrainKey == strainKey) return;
  StrainKey = strainKey;
  RateMarks::LocationChanged(LocationId);
}

bool PlotState::AddLevel() {
  const int before = Level;
  AddLevels(1);
  // At the highest milestone's level nothing is added, yet At() would still find that milestone;
  // the comparison keeps the answer false.
  return Level > before && Milestones::At(MilestoneSettings(), Level);
}

void PlotState::AddLevels(int count) {
  if (AddLevelsUnmarked(count)) RateMarks::LocationChanged(LocationId);
}

bool PlotState::AddLevelsUnmarked(int count) {
  if (count < 1) return false;
  const RecordSpan<PlotMilestoneSetting> milestones = MilestoneSettings();
  int top = Level;
  // The highest milestone caps the climb. Starting from Level keeps a table that is already past
  // it from falling.
  for (const auto& milestone : milestones) top = std::max(top, milestone->Level);
  if (top == Level) return false;

  // From 45, adding 10 under a cap of 50 ends at 50, and only milestones above 45 and up to 50 are
  // applied.
  const int from = std::exchange(Level, std::min(top, SafeConvert::SaturatingAdd(Level, count)));
  Milestones::Climb(milestones, from, Level, [this](const Booster& boost) {
    // Factors multiply and workers add: two boosts of 0.5 bring a duration of 1 to 0.25.
    if (boost.BoosterType == BoosterTypes::Duration) DurationMultiplier *= boost.BoosterEffect;
    if (boost.BoosterType == BoosterTypes::Production) ProfitMultiplier *= boost.BoosterEffect;
    if (boost.BoosterType == BoosterTypes::ConveyorSpeed) ConveyorSpeedMultiplier *= boost.BoosterEffect;
    if (boost.BoosterType == BoosterTypes::AddWorker)
      ExtraWorkers = SafeConvert::SaturatingAdd(ExtraWorkers, SafeConvert::ToInt(boost.BoosterEffect));
  });
  return true;
}

void PlotState::AddProduction(double amount) {
  LifetimeProduction = Money::Sum(LifetimeProduction, SoundRate(amount));
  ProductionAmount = Money::Sum(ProductionAmount, SoundRate(amount));
}

void PlotState::LoadDefaults() {
  LifetimeProduction = ProductionAmount = 0;
  ReturnToFirstLevel();
}

void PlotState::RebuildMultipliersFromMilestones() {
  if (!IsAssigned() || Level < 2 || MilestoneSettings().empty()) return;
  // Kept because the reset overwrites Level. From 30, the climb is 1 + 29, which ends at 30 again
  // if a milestone lies that high.
  const int level = Level;
  ReturnToFirstLevel();
  AddLevels(level - 1);
}

void PlotState::ReturnToFirstLevel() {
  Level = 1;
  DurationMultiplier = ProfitMultiplier = ConveyorSpeedMultiplier = 1;
  ExtraWorkers = 0;
  RateMarks::LocationChanged(LocationId);
}

void PlotState::Fields(Engine::FieldList& f) {
  f("k", PlotKey);
  f("l", LocationId);
  f("i", Index);
  f("lp", LifetimeProduction);
  f("pa", ProductionAmount);
  // The multipliers are listed as they stand, so changed milestone settings leave boosts already
  // earned as they were until RebuildMultipliersFromMilestones() runs.
  f("dm", DurationMultiplier);
  f("pm", ProfitMultiplier);
  f("sk", StrainKey);
  f("lv", Level);
  f("w", ExtraWorkers);
  f("sx", ConveyorSpeedMultiplier);
}

}  // namespace Tovra
