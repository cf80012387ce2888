#pragma once

#include <span>

#include "game/Core/AnalyticsParameters.h"
#include "game/Core/RateWatch.h"
#include "game/Forward.h"

namespace Tovra {

// How the player stands, which every report tells besides its own parameters. What takes long to find is
// found anew only after something has changed it.
class AnalyticsDefaults {
 public:
  // None while no game is loaded. Good until the next call.
  std::span<const AnalyticsParameter> Now();

  // Every price and sum of dollars is reported like this.
  static double ToCents(double dollars);

 private:
  void SetBalances(const GameState& game);
  void SetPlace(const GameState& game);
  void SetSessions(const GameState& game);
  void SetPowerStation();
  void SetSeeds(const GameState& game);
  void SetEventStrains();

  AnalyticsParameters _parameters;
  RateWatch _watch;
  const GameState* _game = nullptr;
  bool _tellsOfStation = false;
};

}  // namespace Tovra
