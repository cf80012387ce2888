/*
 * Gathers the parameters that tell how the player stands, to go along with reports. Now is the way
 * in: it decides whether the stored set is outdated and then runs the Set methods in a fixed
 * order, all writing to the one _parameters. Balances and sessions are written on each call, and
 * event strains on each call during card-based events; place, station and seeds wait until the
 * watch reports a change, another game is loaded or the station starts or stops mattering. The
 * span it returns looks into that same set, so whoever needs the values for longer must copy them.
 */
#include "game/Managers/AnalyticsDefaults.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "game/Core/PlayedGame.h"
#include "game/Core/Presentation.h"
#include "game/Core/TravelPresentation.h"
#include "game/Core/TrustedClock.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Setting/CountryIds.h"
#include "game/Setting/Event/EventAssignedStrain.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventKind.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/FriendQueries.h"
#include "game/State/PowerStation/PowerStationQueries.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// Those beyond it are the station's.
constexpr int LastLocationWithoutStation = 30;

bool IsPowerStationOfInterest(const GameState& game) {
  // An id that isn't a number counts as 0 and so not as the station's; "31" does, "30" doesn't.
  // Elsewhere the station still matters while its view on Mars is showing.
  return Strings::ToNumber<int>(game.CurrentLocationId).value_or(0) > LastLocationWithoutStation ||
         Presentation::Current().Travel().IsPowerStationShowing(CountryIds::Mars);
}

// From 1 on, by the lists of the event's balance file; 0 in neither.
std::ptrdiff_t NumberOf(const EventBalanceSetting& balance, std::string_view strain) {
  // The key is a pointer to the member that holds the strain's name, so one search serves both
  // kinds of row. A strain in third place is 2 past the beginning and gets number 3.
  const auto numberIn = [&](const auto& list, auto key) -> std::ptrdiff_t {
    const auto place = std::ranges::find_if(list, [&](const auto& row) { return (*row).*key == strain; });
    return place == list.end() ? 0 : place - list.begin() + 1;
  };
  const std::ptrdiff_t assigned = numberIn(balance.EventAssignedStrains, &EventAssignedStrain::StrainId);
  // The assigned strains go first; the card strains are searched only when the first list gives 0.
  return assigned ? assigned : numberIn(balance.CardEventStrains, &StrainSetting::Key);
}

}  // namespace

std::span<const AnalyticsParameter> AnalyticsDefaults::Now() {
  const Engine::Ptr<GameState>& played = PlayedGame::State();
  if (!played) return {};
  const GameState& game = *played;
  const bool tellsOfStation = IsPowerStationOfInterest(game);
  // The watch stands first in the chain and is therefore asked on each call, whatever the other
  // two say. Being outdated also empties the set, which is how a parameter that no longer applies,
  // such as gear_balance outside an event, disappears.
  const bool isOutdated = _watch.HasChanged() || _game != &game || _tellsOfStation != tellsOfStation;
  // Kept for comparing addresses only; the game is read through the local reference.
  _game = &game;
  _tellsOfStation = tellsOfStation;

  // Each call adds its parameters at the end or finds them in their places.
  if (isOutdated) _parameters = {};
  SetBalances(game);
  // When nothing is outdated the slow steps are skipped, and what they wrote earlier still stands
  // in the set.
  if (isOutdated) SetPlace(game);
  SetSessions(game);
  if (isOutdated && tellsOfStation) SetPowerStation();
  if (isOutdated) SetSeeds(game);
  if (EventQueries::CurrentKind().IsCardBased) SetEventStrains();
  return _parameters.All();
}

// Goes to the nearest cent, 4.999 becoming 5. In the usual rounding mode an exact half goes to the
// even cent: 0.125 gives 12.5, then 12, and so 0.12.
double AnalyticsDefaults::ToCents(double dollars) { return std::nearbyint(dollars * 100) / 100; }

void AnalyticsDefaults::SetBalances(const GameState& game) {
  const std::int64_t seconds = TrustedClock::TimeSince(game.Account->InstallTimestamp);
  _parameters.Set("time_since_install", seconds);
  _parameters.Set("days_since_install", seconds / TrustedClock::SecondsOfDay);
  _parameters.Set("total_spent", ToCents(game.Commerce->TotalMoneySpent));
  _parameters.Set("tokin_balance", game.Tokins());
  _parameters.Set("gem_balance", game.Gems());
  _parameters.Set("skillpoint_balance", game.GetSkillPointsAtLocation({}));
}

void AnalyticsDefaults::SetPlace(const GameState& game) {
  // Whoever asks the game for its current location may move the player.
  const auto& location = game.FindLocationState(game.CurrentLocationId);
  // Without a location, or without its country, the figures below are reported as 0 and not left
  // out.
  const auto country = location ? location->countryState() : nullptr;
  const double rate = country ? country->ProfitPerSecond() : 0;
  // In the tutorial the economy isn't asked: the highest place is the tutorial itself and the
  // count of unlocked ones is 0.
  const bool isInTutorial = game.CurrentLocationId == TutorialLocationId;
  _parameters.Set("table_count", location ? location->AssignedPlotCount() : 0);
  _parameters.Set("location_id", game.CurrentLocationId);
  _parameters.Set("prestige_level", location ? location->DisplayPrestigeLevel() : 0);
  _parameters.Set("country_pps", rate);
  _parameters.Set("country_pps_suffix", NumberFormat::SuffixOnly(rate));
  _parameters.Set("highest_location",
                  isInTutorial ? std::string(TutorialLocationId) : EconomyQueries::HighestUnlockedLocation());
  _parameters.Set("location_unlocked_count", isInTutorial ? 0 : EconomyQueries::LocationUnlockedCount());
  _parameters.Set("friend_count", FriendQueries::FriendCount());
}

void AnalyticsDefaults::SetSessions(const GameState& game) {
  _parameters.Set("game_session_number", game.Account->SessionCount);
  // Outside an event, or before its state is there, the event's parameters are not written at all.
  if (!EventQueries::IsCurrentLocationEvent()) return;
  const auto& event = EventQueries::CurrentLocationEventState();
  if (!event) return;
  _parameters.Set("event_session_number", event->EventSessionNumber());
  if (EventQueries::CurrentKind().MakesConcentrates) _parameters.Set("gear_balance", event->Gears());
}

void AnalyticsDefaults::SetPowerStation() {
  // A second condition beside the one in Now: even when the station is of interest, nothing is
  // told unless this place needs its battery.
  if (!PowerStationQueries::DoesCurrentLocationRequireBattery(CountryIds::Mars)) return;
  _parameters.Set("mars_station_milestones", std::to_string(PowerStationQueries::GetLevel(CountryIds::Mars)));
  _parameters.Set("mars_station_level",
                  std::to_string(PowerStationQueries::GetGeneratorCubes(CountryIds::Mars)));
}

void AnalyticsDefaults::SetSeeds(const GameState& game) {
  // The place in the array is the rarity's enum value, in the order of the four names below. A
  // value above 3 would make at() throw, so a new rarity needs another slot and name.
  std::array<int, 4> seeds{};
  const auto count = [&](const auto& strains) {
    for (const auto& [key, strain] : strains) {
      const auto rarity = strain ? strain->Rarity() : std::nullopt;
      if (rarity) seeds.at(static_cast<std::size_t>(*rarity)) += strain->CurrentSeedsAvailable();
    }
  };
  if (EventQueries::IsCurrentLocationEvent()) {
    const auto& event = EventQueries::ActivePlayerEvent();
    // Returns before anything is set, so an event without strains reports no seed counts instead
    // of four zeros.
    if (!event || event->EventStrains.empty()) return;
    count(event->EventStrains);
  } else {
    count(game.Business->AllStrains);
  }
  _parameters.Set("seed_common_quantity", seeds[0]);
  _parameters.Set("seed_rare_quantity", seeds[1]);
  _parameters.Set("seed_epic_quantity", seeds[2]);
  _parameters.Set("seed_legendary_quantity", seeds[3]);
}

void AnalyticsDefaults::SetEventStrains() {
  const auto& event = EventQueries::ActivePlayerEvent();
  const auto setting = event ? event->eventSetting() : nullptr;
  if (!setting || !setting->BalanceSettings()) return;
  for (const auto& [key, strain] : event->EventStrains) {
    const std::ptrdiff_t number = strain ? NumberOf(*setting->BalanceSettings(), key) : 0;
    // Strains that are missing, or that neither list of the event names, are passed over.
    if (number == 0) continue;
    // The number stands for the strain's place, not its key: the second assigned strain reports as
    // strain2_level and strain2_cards.
    const std::string prefix = "strain" + std::to_string(number);
    _parameters.Set(prefix + "_level", strain->Level);
    _parameters.Set(prefix + "_cards", strain->StrainCardCount());
  }
}

}  // namespace Tovra
