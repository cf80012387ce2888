/*
 * Works out what a shop earns: the value of a sale times the customers a second. A sale starts
 * from the level's curve and a rate from the defaults; milestones reach both through the saved
 * multipliers, and running boosts and the skill come on top outside the base values. SaleWith and
 * CustomerRateWith take the boosts as an argument so that one reading can serve both.
 */
#include "game/State/Locations/DispensaryState.h"

#include "engine/Records/FieldList.h"
#include "game/Core/SoundRate.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/SkillTreeSkills.h"
#include "game/State/Cards/ActiveSkills.h"

namespace Tovra {

DispensaryState::DispensaryState(std::string_view locationId) : RoomState(locationId) {
  // Outside the tutorial this sets the flag to true at once; only a tutorial shop starts with it
  // unset.
  SetHasWorkerPlayedStartAnimation(false);
}

RecordSpan<MilestoneSetting> DispensaryState::MilestoneSettings() const {
  const auto& location = GameSettingsManager::FindLocation(LocationId);
  // A location that is not configured has no milestones.
  return location ? location->DispensaryMilestones() : RecordSpan<MilestoneSetting>();
}

double DispensaryState::BaseTovraSoldPerSale() const {
  return SoundRate(_profit.At(Level, LocationId) * ProfitMultiplier);
}

float DispensaryState::BaseCustomerRate() const {
  return defaultSettings().DispensaryCustomerRate * CustomerRateMultiplier;
}

float DispensaryState::TransactionTime() const {
  return defaultSettings().DispensaryTransactionTime * TransactionTimeMultiplier;
}

float DispensaryState::BaseWalkSpeed() { return defaultSettings().DispensaryBaseCustomerSpeed; }

float DispensaryState::WalkSpeed() const {
  return BaseWalkSpeed() * CustomerSpeedMultiplier * RunningBoosts().Product(BoosterTypes::CustomerSpeed);
}

double DispensaryState::ProfitPerSecond() const {
  if (!IsAutomated()) return 0;
  // Read once, so that sale and rate use the same boosts. A sale of 20 at 0.5 customers a second
  // earns 10.
  const BoosterPair boosts = RunningBoosts();
  return SoundRate(SaleWith(boosts) * CustomerRateWith(boosts));
}

double DispensaryState::BaseProfitPerSecond() const {
  return IsAutomated() ? SoundRate(BaseTovraSoldPerSale() * BaseCustomerRate()) : 0;
}

// The saved game holds the getter's answer and reads it back into the flag, so the two are kept alike.
void DispensaryState::SetHasWorkerPlayedStartAnimation(bool value) {
  _hasWorkerPlayedStartAnimation = value || !IsInTutorial();
}

double DispensaryState::SaleWith(const BoosterPair& boosts) const {
  return SoundRate(BaseTovraSoldPerSale() * boosts.Product(BoosterTypes::Profit));
}

float DispensaryState::CustomerRateWith(const BoosterPair& boosts) const {
  static constinit ActiveSkills::Reader customerRate(SkillTreeSkills::CustomerRate);
  // Without a value for the skill the factor is 1, which leaves the base rate times the boosts.
  return customerRate.At(LocationId).value_or(1) * defaultSettings().DispensaryCustomerRate *
         CustomerRateMultiplier * boosts.Product(BoosterTypes::CustomerRate);
}

double DispensaryState::PriceOfLevels(int first, int last) const {
  // The discount applies to the sum, not to each level.
  return Discounted(_prices.Sum(first, last, LocationId), SkillTreeSkills::DispensaryCost);
}

void DispensaryState::ApplyMilestoneBoost(const Booster& boost) {
  using enum BoosterTypes;
  const BoosterTypes type = boost.BoosterType;
  // Effects multiply: profit boosts of 2 and 3 give 6, while a duration effect of 0.5 halves the
  // transaction time. Other types change nothing here.
  if (type == Duration) TransactionTimeMultiplier *= boost.BoosterEffect;
  if (type == Production || type == Profit) ProfitMultiplier *= boost.BoosterEffect;
  if (type == CustomerRate) CustomerRateMultiplier *= boost.BoosterEffect;
  if (type == CustomerSpeed) CustomerSpeedMultiplier *= boost.BoosterEffect;
}

// Needed before milestones are applied afresh, since their factors would otherwise pile up on
// those already multiplied in.
void DispensaryState::ResetMultipliers() {
  ProfitMultiplier = TransactionTimeMultiplier = CustomerSpeedMultiplier = CustomerRateMultiplier = 1;
}

void DispensaryState::Fields(Engine::FieldList& f) {
  StateWithLevelMilestones::Fields(f);
  f("l", LocationId);
  f("pm", ProfitMultiplier);
  f("ans", _hasWorkerPlayedStartAnimation);
  f("ttm", TransactionTimeMultiplier);
  f("csm", CustomerSpeedMultiplier);
  f("crm", CustomerRateMultiplier);
  f("mid", ManagerId);
  f("mpc", ManagerPurchaseCount);
  f("tcsc", TapCustomerSaleCount);
  f("b", Balance);
  f("ceb", ConcentratesProductsBalance);
  f("hto", _hasTappedToOpenRoom);
  f("hpa", _hasPurchasedAutomation);
  f("HasWorkerPlayedStartAnimation", _hasWorkerPlayedStartAnimation);
}

}  // namespace Tovra
