#pragma once

#include <string>
#include <string_view>

#include "engine/Records/OrderedMap.h"
#include "game/State/Locations/RoomCurve.h"
#include "game/State/Locations/RoomState.h"

namespace Tovra {

// The shop in which a location's bottles are sold. A base value leaves out the manager and the skill, which
// is that of the place where the player stands.
struct DispensaryState final : RoomState {
  DispensaryState() : RoomState({}) {}
  explicit DispensaryState(std::string_view locationId);

  RecordSpan<MilestoneSetting> MilestoneSettings() const override;

  double BaseTovraSoldPerSale() const;
  double TovraSoldPerSale() const { return SaleWith(RunningBoosts()); }
  // Customers a second.
  float BaseCustomerRate() const;
  float CustomerRate() const { return CustomerRateWith(RunningBoosts()); }
  float TransactionTime() const;
  static float BaseWalkSpeed();
  float WalkSpeed() const;
  double ProfitPerSecond() const;
  double BaseProfitPerSecond() const;

  void SetHasWorkerPlayedStartAnimation(bool value) override;

  void Fields(Engine::FieldList& f);

  double ProfitMultiplier = 1;
  float TransactionTimeMultiplier = 1;
  float CustomerSpeedMultiplier = 1;
  float CustomerRateMultiplier = 1;
  int TapCustomerSaleCount = 0;
  // By the product's sprite name.
  Engine::OrderedMap<std::string, double> ConcentratesProductsBalance;

 private:
  double SaleWith(const BoosterPair& boosts) const;
  float CustomerRateWith(const BoosterPair& boosts) const;

  ManagerRoles Role() const override { return ManagerRoles::Dispensary; }
  double PriceOfLevels(int first, int last) const override;
  void ApplyMilestoneBoost(const Booster& boost) override;
  void ResetMultipliers() override;

  RoomCurve _profit{"dispensaryProfit_"};
  RoomCurve _prices{"dispensaryLevel_"};
};

}  // namespace Tovra
