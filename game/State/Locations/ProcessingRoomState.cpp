/*
 * Works out what a round of bottling is worth, how long it lasts and what its levels cost. The
 * curve's value and the setting's base duration are multiplied by what the milestones left in the
 * multipliers, then by the boosts a caller passes in: the manager's for the live figures, an empty
 * pair for the base ones. Worth divided by duration gives the rate per second, which is 0 until
 * the room is automated. The multipliers are saved beside the level, so the two must change
 * together.
 */
#include "game/State/Locations/ProcessingRoomState.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/Records/FieldList.h"
#include "game/Core/SoundRate.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/PowerStation/PowerStationQueries.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

// What the power station leaves of a round at the least, however much it is set to take off.
constexpr float LeastShareOfDuration = 0.01f;

}  // namespace

RecordSpan<MilestoneSetting> ProcessingRoomState::MilestoneSettings() const {
  // Without the location's setting the span is empty, which the shared code takes for a room
  // without milestones.
  const auto& location = GameSettingsManager::FindLocation(LocationId);
  return location ? location->ProcessingMilestones() : RecordSpan<MilestoneSetting>();
}

double ProcessingRoomState::BaseProduction() const {
  return SoundRate(_production.At(Level, LocationId) * ProductionMultiplier);
}

float ProcessingRoomState::BaseDuration() const {
  // The power station's boost is added, so a negative one shortens the round, and the floor is a
  // share of the milestones' multiplier. With a multiplier of 0.5 and a boost of -0.6, the sum of
  // -0.1 gives way to 0.005.
  const float multiplier = std::max(DurationMultiplier + GetPowerStationDurationBoost(),
                                    DurationMultiplier * LeastShareOfDuration);
  static constinit ActiveSkills::Reader bottlerSpeed(SkillTreeSkills::BottlerSpeed);
  const float skill = bottlerSpeed.At(LocationId).value_or(1);
  // The skill divides the time: 1.25 leaves 0.8 of it. A value of 1 or less changes nothing, so it
  // can neither lengthen a round nor divide by zero.
  return defaultSettings().ProcessingDurationBase * multiplier * (skill > 1 ? 1 / skill : 1);
}

float ProcessingRoomState::GetPowerStationDurationBoost() const {
  // Looked up again only when the watch reports a change. An unknown location gives 0, which is
  // kept in the same way.
  if (!_rates.HasChanged()) return _powerStationBoost;
  const auto& location = GameSettingsManager::FindLocation(LocationId);
  _powerStationBoost = location ? PowerStationQueries::GetActiveBoostEffect(location->CountryId, LocationId,
                                                                            BoosterTypes::Duration)
                                : 0;
  return _powerStationBoost;
}

int ProcessingRoomState::BottlesPerMinute() const {
  const float duration = Duration();
  // Written as a negation so that a NaN ends here too.
  if (!(duration > 0)) return 0;
  // Only whole bottles count: at 7 seconds a round, 60 / 7 = 8.57 gives 8. The cap comes before
  // the conversion, since a tiny duration gives a quotient that no int can hold.
  return SafeConvert::ToInt(std::min<double>(std::floor(60 / duration), std::numeric_limits<int>::max()));
}

float ProcessingRoomState::BeltSpeed() const {
  return defaultSettings().SweeperSpeedBase * RunningBoosts().Product(BoosterTypes::ConveyorSpeed) *
         SpeedMultiplier;
}

void ProcessingRoomState::LoadDefaults() {
  RoomState::LoadDefaults();
  UnProcessedConcentrates.Clear();
}

double ProcessingRoomState::ProductionWith(const BoosterPair& boosts) const {
  return SoundRate(BaseProduction() * boosts.Product(BoosterTypes::Production) *
                   boosts.Product(BoosterTypes::SuperBottles));
}

float ProcessingRoomState::DurationWith(const BoosterPair& boosts) const {
  return BaseDuration() * boosts.Product(BoosterTypes::Duration);
}

double ProcessingRoomState::RateWith(const BoosterPair& boosts) const {
  if (!IsAutomated()) return 0;
  const float duration = DurationWith(boosts);
  return duration > 0 ? SoundRate(ProductionWith(boosts) / duration) : 0;
}

double ProcessingRoomState::PriceOfLevels(int first, int last) const {
  return Discounted(_prices.Sum(first, last, LocationId), SkillTreeSkills::BottlerCost);
}

void ProcessingRoomState::ApplyMilestoneBoost(const Booster& boost) {
  // Effects multiply onto what earlier milestones left, so two duration effects of 0.5 make 0.25.
  // Other types of boost change nothing here.
  if (boost.BoosterType == BoosterTypes::Duration) DurationMultiplier *= boost.BoosterEffect;
  if (boost.BoosterType == BoosterTypes::Production) ProductionMultiplier *= boost.BoosterEffect;
  if (boost.BoosterType == BoosterTypes::ConveyorSpeed) SpeedMultiplier *= boost.BoosterEffect;
}

// Must run before the milestones are applied anew, or their effects would count twice.
void ProcessingRoomState::ResetMultipliers() {
  ProductionMultiplier = SpeedMultiplier = DurationMultiplier = 1;
}

void ProcessingRoomState::Fields(Engine::FieldList& f) {
  StateWithLevelMilestones::Fields(f);
  f("l", LocationId);
  f("b", Balance);
  f("pm", ProductionMultiplier);
  f("sm", SpeedMultiplier);
  f("dm", DurationMultiplier);
  f("mid", ManagerId);
  f("mpc", ManagerPurchaseCount);
  f("btc", TapBottlesCount);
  f("upc", UnProcessedConcentrates);
  f("hto", _hasTappedToOpenRoom);
  f("ans", _hasWorkerPlayedStartAnimation);
  f("hpa", _hasPurchasedAutomation);
}

}  // namespace Tovra
