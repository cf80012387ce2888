#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

#include "game/Economy/GrowRoomRates.h"
#include "game/Economy/LocationRates.h"

namespace Tovra {

// Keeps the rates of every location of the live game, and derives anew, when asked, those that RateMarks
// has marked.
class RateEngine {
 public:
  // All 0 for a location without a record.
  const LocationRates& RatesOf(std::string_view locationId);
  // Each room's, without all that ends by itself. All 0 for a location that is locked.
  std::array<double, 3> BaseRatesOf(GrowLocationState& state);
  // Null for a table without a record. Good until the next call.
  const PlotProductionInfo* FindTable(std::string_view locationId, int index);

  void MarkLocation(std::string_view locationId);
  void MarkMultipliers();
  void MarkEverything();
  // Everything, and the settings are looked up anew as well.
  void MarkSettings();

  // Derives everything anew, and reports each location whose rates had changed without a mark.
  void Audit();

 private:
  struct Location {
    GrowRoomRates GrowRoom;
    // An event has cards of its own.
    CardFactors EventCards;
    LocationRates Rates;
    // Derived when they are asked for, which few are.
    std::optional<std::array<double, 3>> BaseRates;
    bool RoomsAreCurrent = false;
    bool MultiplierIsCurrent = false;
    std::optional<LocationRates> RatesBeforeAudit;
  };

  // Null for a location without a record.
  Location* Current(std::string_view locationId);
  void Derive(Location& location, GrowLocationState& state);
  double MultiplierOf(const GrowLocationState& state);

  Engine::OrderedMap<std::string, Location> _locations;
  CardFactors _cards;
  // What the running boosts give, which is the same all over the main game.
  std::optional<double> _boosts;
};

}  // namespace Tovra
