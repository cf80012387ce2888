#pragma once

#include "game/Setting/ManagerRoles.h"

namespace Tovra {

// What a location earns in a second, and why.
struct LocationRates {
  bool operator==(const LocationRates&) const = default;

  // The grow room wherever no single room is the slowest.
  ManagerRoles Bottleneck() const {
    if (Dispensary < GrowRoom && Dispensary < ProcessingRoom) return ManagerRoles::Dispensary;
    if (ProcessingRoom < GrowRoom && ProcessingRoom < Dispensary) return ManagerRoles::StockRoom;
    return ManagerRoles::GrowRoom;
  }

  double GrowRoom = 0;
  double ProcessingRoom = 0;
  double Dispensary = 0;
  double Multiplier = 1;
  // The slowest room times the multiplier, rounded up; what it would be for a location that is locked.
  double Profit = 0;
};

}  // namespace Tovra
