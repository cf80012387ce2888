/*
 * Keeps the rates of each location and works them out again only when somebody asks after a mark.
 * Marks merely clear flags and caches; every question goes through Current, which calls Derive if
 * the rooms or the multiplier are out of date. The two have separate flags, so a changed boost
 * costs no new look at the rooms. Whoever changes something that the rates depend on has to mark
 * it, and Audit finds the places where that was missed.
 */
#include "game/Economy/RateEngine.h"

#include <algorithm>

#include "game/Core/PlayedGame.h"
#include "game/Economy/ProfitBoostManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/ProcessingRoomState.h"

namespace Tovra {

// The reference leads into the cache, so its values change when the location is derived again. An
// unknown location gets shared zeros.
const LocationRates& RateEngine::RatesOf(std::string_view locationId) {
  static constexpr LocationRates Nothing;
  const Location* location = Current(locationId);
  return location ? location->Rates : Nothing;
}

std::array<double, 3> RateEngine::BaseRatesOf(GrowLocationState& state) {
  Location* location = state.IsUnlocked ? Current(state.LocationId) : nullptr;
  if (!location) return {};
  // Filled on the first question only, and emptied by Derive whenever the rooms are worked out
  // anew.
  if (!location->BaseRates) {
    location->BaseRates = std::array{SoundRate(state.GrowRoom->BaseProductionPerSecond()),
                                     SoundRate(state.ProcessingRoom->BaseTransportationPerSecond()),
                                     SoundRate(state.Dispensary->BaseProfitPerSecond())};
  }
  return *location->BaseRates;
}

const PlotProductionInfo* RateEngine::FindTable(std::string_view locationId, int index) {
  const Location* location = Current(locationId);
  return location ? location->GrowRoom.FindTable(index) : nullptr;
}

void RateEngine::MarkLocation(std::string_view locationId) {
  // A location without an entry needs no mark, since its first question derives everything.
  if (Location* location = _locations.Find(locationId)) {
    location->RoomsAreCurrent = location->MultiplierIsCurrent = false;
    location->GrowRoom.ForgetOccupants();
  }
}

void RateEngine::MarkMultipliers() {
  // The boosts are shared by all locations outside events, so each multiplier built on them has to
  // go as well.
  _boosts.reset();
  for (auto& [id, location] : _locations) location.MultiplierIsCurrent = false;
}

void RateEngine::MarkEverything() {
  MarkMultipliers();
  _cards.Forget();
  for (auto& [id, location] : _locations) {
    location.RoomsAreCurrent = false;
    if (!EventLookups::IsEventId(id)) continue;
    location.EventCards.Forget();
    // Which event's tables the look-ups find depends on what the player has joined, and where he stands.
    location.GrowRoom.ForgetSettings();
  }
}

void RateEngine::MarkSettings() {
  MarkEverything();
  for (auto& [id, location] : _locations) location.GrowRoom.ForgetSettings();
}

void RateEngine::Audit() {
  for (auto& [id, location] : _locations) {
    // Only rates that claim to be current can be wrong without a mark; the others would be derived
    // again anyway. The copies must be taken before MarkSettings clears the flags.
    const bool isCurrent = location.RoomsAreCurrent && location.MultiplierIsCurrent;
    location.RatesBeforeAudit = isCurrent ? std::optional(location.Rates) : std::nullopt;
  }
  MarkSettings();
  for (auto& [id, location] : _locations) {
    // RatesOf derives afresh here. The id has its entry already, so none is added while the loop
    // runs over them.
    if (location.RatesBeforeAudit && *location.RatesBeforeAudit != RatesOf(id)) {
      Quelmar::Dev::LogError("The rates of location " + id + " have changed without a mark");
    }
  }
}

RateEngine::Location* RateEngine::Current(std::string_view locationId) {
  Location* location = _locations.Find(locationId);
  if (location && location->RoomsAreCurrent && location->MultiplierIsCurrent) return location;

  const auto& game = PlayedGame::State();
  GrowLocationState* state = game ? game->FindLocationState(locationId).Get() : nullptr;
  if (!state) return nullptr;
  // An entry is made only once the state is found, so unknown ids don't fill the table.
  if (!location) location = &_locations.FindOrAdd(locationId);
  Derive(*location, *state);
  return location;
}

void RateEngine::Derive(Location& location, GrowLocationState& state) {
  LocationRates& rates = location.Rates;
  if (!location.RoomsAreCurrent) {
    location.BaseRates.reset();
    // Each event location has its own cache of cards, while all the others share one.
    location.GrowRoom.Derive(state, state.IsEventLocation() ? location.EventCards : _cards);
    rates.GrowRoom = location.GrowRoom.ProductionPerSecond();
    rates.ProcessingRoom = SoundRate(state.ProcessingRoom->TransportationPerSecond());
    rates.Dispensary = SoundRate(state.Dispensary->ProfitPerSecond());
  }
  rates.Multiplier = SoundRate(MultiplierOf(state));
  // Uses the multiplier set just above, and rounds up after multiplying: a slowest rate of 2.5
  // with a multiplier of 3 gives 7.5, and so 8.
  rates.Profit = SoundRate(std::ceil(rates.Slowest() * rates.Multiplier));
  location.RoomsAreCurrent = location.MultiplierIsCurrent = true;
}

double RateEngine::MultiplierOf(const GrowLocationState& state) {
  using Profit = ProfitBoostManager;
  const std::string& id = state.LocationId;
  if (state.IsEventLocation()) return Profit::GetTotalProfitBoostMultiplierInLocation(id);
  // Fetched for whichever location asks first after a mark and reused for the rest, whereas the
  // permanent and ad multipliers are asked for each location.
  if (!_boosts) _boosts = Profit::GetMultiplierFromBoosts(id);
  // The same product in the same order, which decides its last digits.
  return Profit::GetPermanentProfitBoostMultiplierInLocation(id) * *_boosts * Profit::GetAdMultiplier(id);
}

}  // namespace Tovra
