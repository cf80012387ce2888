#pragma once

#include <string>
#include <string_view>

#include "engine/Records/OrderedMap.h"
#include "game/Core/RateWatch.h"
#include "game/State/Locations/RoomCurve.h"
#include "game/State/Locations/RoomState.h"

namespace Tovra {

// The room in which a location's buds are bottled. A base value leaves out the manager; skills are those of
// the place where the player stands.
struct ProcessingRoomState final : RoomState {
  explicit ProcessingRoomState(std::string_view locationId = {}) : RoomState(locationId) {}

  RecordSpan<MilestoneSetting> MilestoneSettings() const override;

  // The worth of one round of bottling.
  double BaseProduction() const;
  double Production() const { return ProductionWith(RunningBoosts()); }
  // Its seconds.
  float BaseDuration() const;
  float Duration() const { return DurationWith(RunningBoosts()); }
  float GetPowerStationDurationBoost() const;
  double TransportationPerSecond() const { return RateWith(RunningBoosts()); }
  double BaseTransportationPerSecond() const { return RateWith({}); }
  int BottlesPerMinute() const;
  // By the sweepers' pace. The machine's own belt goes by its location's setting.
  float BeltSpeed() const;

  void LoadDefaults() override;

  void Fields(Engine::FieldList& f);

  double ProductionMultiplier = 1;
  float SpeedMultiplier = 1;
  float DurationMultiplier = 1;
  int TapBottlesCount = 0;
  Engine::OrderedMap<std::string, double> UnProcessedConcentrates;

 private:
  double ProductionWith(const BoosterPair& boosts) const;
  float DurationWith(const BoosterPair& boosts) const;
  double RateWith(const BoosterPair& boosts) const;

  ManagerRoles Role() const override { return ManagerRoles::StockRoom; }
  double PriceOfLevels(int first, int last) const override;
  void ApplyMilestoneBoost(const Booster& boost) override;
  void ResetMultipliers() override;

  RoomCurve _production{"bottlingProduction_"};
  RoomCurve _prices{"bottlingLevel_"};
  // The floor asks for it in every frame.
  mutable float _powerStationBoost = 0;
  mutable RateWatch _rates;
};

}  // namespace Tovra
