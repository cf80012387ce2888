#pragma once

#include <algorithm>

#include "game/Setting/ManagerRoles.h"

namespace Tovra {

// What a location earns in a second, and why.
struct LocationRates {
  bool operator==(const LocationRates&) const = default;

  // The grow room wherever no single room is the slowest.
  ManagerRoles Bottleneck() const {
    if (WaitsFor(ManagerRoles::Dispensary)) return ManagerRoles::Dispensary;
    return WaitsFor(ManagerRoles::StockRoom) ? ManagerRoles::StockRoom : ManagerRoles::GrowRoom;
  }
  // Every other room is faster, by more than that share.
  bool WaitsFor(ManagerRoles room, double margin = 0) const {
    const auto isSlower = [&](ManagerRoles other) {
      return other == room || Of(room) * (1 + margin) < Of(other);
    };
    return isSlower(ManagerRoles::GrowRoom) && isSlower(ManagerRoles::StockRoom) &&
           isSlower(ManagerRoles::Dispensary);
  }

  double Of(ManagerRoles room) const {
    if (room == ManagerRoles::Dispensary) return Dispensary;
    return room == ManagerRoles::StockRoom ? ProcessingRoom : GrowRoom;
  }
  double Slowest() const { return std::min({Dispensary, GrowRoom, ProcessingRoom}); }
  // A tie goes to the grow room, then to the processing room.
  ManagerRoles SlowestRoom() const {
    if (GrowRoom <= std::min(ProcessingRoom, Dispensary)) return ManagerRoles::GrowRoom;
    return ProcessingRoom <= Dispensary ? ManagerRoles::StockRoom : ManagerRoles::Dispensary;
  }

  double GrowRoom = 0;
  double ProcessingRoom = 0;
  double Dispensary = 0;
  double Multiplier = 1;
  // The slowest room times the multiplier, rounded up; what it would be for a location that is locked.
  double Profit = 0;
};

}  // namespace Tovra
