#include "tools/lab/Timeline/Player.h"

#include <algorithm>
#include <ranges>

#include "bench/samples/JoinedEvent.h"
#include "engine/Records/EnumNames.h"
#include "game/Core/Money.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/ManagerStateQuery.h"
#include "game/Economy/Purchases/CashAtHand.h"
#include "game/Economy/Purchases/FloorPurchases.h"
#include "game/Economy/Purchases/RoomExpansion.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Features/TutorialTriggerSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Timeline/Chores.h"
#include "tools/lab/Timeline/Collection.h"
#include "tools/lab/Timeline/Floor.h"
#include "tools/lab/Timeline/Habits.h"
#include "tools/lab/Timeline/Power.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;
using Kind = Journal::Kind;

// What things take of a visit.
constexpr double PurchaseSeconds = 1.5;
constexpr double DialogSeconds = 3;
constexpr double CrateSeconds = 6;
constexpr double WaitSeconds = 10;
constexpr double TapSeconds = 5;
// With less of the visit left he renovates nothing, since the location would stand idle until the next.
constexpr double RebuildingSeconds = 60;
// He stays at least that long in a country that has something to do, and looks that often at cards and staff.
constexpr double AttentionSeconds = 45;
constexpr double PatienceSeconds = 60;
// The game sorts for free that often.
constexpr double SortingSeconds = 1800;
// With less of the visit left he fetches no seeds.
constexpr double FetchingSeconds = 90;
// Less than the country earns in that time is left where it waits.
constexpr double CollectingSeconds = 120;

// Of the cash: what is spent on sight on a table or a row, on a manager, and on a trifle.
constexpr double ExpansionShare = 0.5;
constexpr double HiringShare = 0.2;
constexpr double TrifleShare = 0.01;
// Of the cash, what is worth a trip to collect; of the country's profit, what is worth activating managers.
constexpr double NotableShare = 0.2;
// What a renovation must leave for rebuilding, as a share of its price.
constexpr double RebuildingShare = 0.1;
// How much better an offer elsewhere must be to be worth the trip.
constexpr double TripAdvantage = 2;
constexpr double LongestPayback = 3 * SecondsPerDay;
// How much more a country must earn at once for a player to notice.
constexpr double NoticeableGain = 0.05;
// Of a card: it costs more than all before it together.
constexpr int FirstDearLevel = 5;

CountryManager& Countries() { return *CountryManager::Instance(); }
GrowLocationManager& Locations() { return *GrowLocationManager::Instance(); }

CountryState& PurseOf(const CountrySetting& country) { return *State().FindOrCreateCountryState(country.Id); }
double CashOf(const CountrySetting& country) { return PurseOf(country).Cash(); }
double ProfitOf(const CountrySetting& country) {
  return Countries().CalculateCountryGenerationPerSecond(country.Id);
}
double CashAt(const GrowLocationState& location) { return location.countryState()->Cash(); }
const std::string& NameOf(const GrowLocationState& location) {
  return location.LocationSetting()->Name.English;
}

// These two name the newest first.
std::vector<const CountrySetting*> OpenCountries() {
  std::vector<const CountrySetting*> countries;
  for (const auto& country : GameSettingsManager::Settings().Countries | std::views::reverse) {
    const auto& state = State().FindCountryState(country->Id);
    if (state && state->IsUnlocked && country->Id != CountryManager::TUTORIAL_COUNTRY_ID)
      countries.push_back(country.Get());
  }
  return countries;
}

std::vector<GrowLocationState*> OpenLocationsOf(const CountrySetting& country) {
  std::vector<GrowLocationState*> locations;
  for (const std::string& id : country.Locations | std::views::reverse) {
    if (const auto& location = State().FindOrCreateLocationState(id); location->IsUnlocked)
      locations.push_back(location.Get());
  }
  return locations;
}

const LocationGameSettings* NextLocationOf(const CountrySetting& country) {
  for (const std::string& id : country.Locations) {
    if (!State().FindOrCreateLocationState(id)->IsUnlocked)
      return GameSettingsManager::FindLocation(id).Get();
  }
  return nullptr;
}

bool EarnsNotably(GrowLocationState& location) {
  return GameStateQuery::Instance()->LocationProfitPerSecond(location) >
         NotableShare * Countries().CalculateCountryGenerationPerSecond(location.CountryId());
}

const CountrySetting* NextCountryAfter(const CountrySetting& country) {
  const auto next = Countries().FindNextCountryToUnlock();
  return next && next->UnlockCostCountryCurrency == country.Id && !next->Locations.empty() ? next.Get()
                                                                                           : nullptr;
}

// As on the map, where what the towns have earned pays, too.
bool BuyPlace(const CountrySetting& payer, double price, auto open) {
  using Result = decltype(open());
  const Result answer = open();
  CountryState& purse = PurseOf(payer);
  if (answer != Result::NOT_ENOUGH_CASH || CashAtHand::In(purse) < price) return answer == Result::SUCCESS;
  CashAtHand::Gather(purse, price);
  return open() == Result::SUCCESS;
}

bool IsNoticeable(double before, double after) {
  return before > 0 && after >= (1 + NoticeableGain) * before;
}

// What is missing for the next location, renovation or country that the cash does not cover.
double MissingForNextGate(const CountrySetting& country) {
  double least = Money::NotForSale;
  const auto consider = [&](double price, double cash) {
    if (price > cash) least = std::min(least, price - cash);
  };
  const double cashAtHand = CashAtHand::In(PurseOf(country));
  if (const auto location = NextLocationOf(country)) consider(location->UnlockCost(), cashAtHand);
  if (const auto next = NextCountryAfter(country)) consider(next->UnlockCost(), cashAtHand);
  for (const GrowLocationState* location : OpenLocationsOf(country)) {
    if (const auto& renovation = location->NextPrestige())
      consider(renovation->Cost() * (1 + RebuildingShare), CashOf(country));
  }
  return least;
}

}  // namespace

Player::Player(Bench::Sandbox& rules, Journal& journal) : _game(rules), _journal(journal) {}

void Player::Play(const Visit& visit, const std::function<void()>& afterEachStep) {
  _game.Begin(visit);
  _lastPurchase = _game.Now().Seconds;
  if (_welcome) _welcome();
  while (_game.SecondsLeft() > 0) {
    if (!Act()) _game.Spend(std::min(WaitSeconds, _game.SecondsLeft()));
    NoteFeatures();
    if (afterEachStep) afterEachStep();
  }
  _journal.NoteLull(_game.Now(), _game.Now().Seconds - _lastPurchase);
  NoteCards();
}

void Player::Join(const Visit& visit, std::string_view eventId) {
  _game.Begin(visit);
  State().Guidance->HasCompletedTutorial = true;
  State().Account->InstallTimestamp = 0;
  FeatureManager::OpenAll();
  const auto home = State().FindOrCreateLocationState(FirstLocationId);
  home->IsUnlocked = home->countryState()->IsUnlocked = true;
  ::Bench::JoinEvent(eventId);
  _game.TravelTo(eventId);
}

void Player::LookIn(double time) {
  _game.Begin({.Start = time, .End = time, .NextStart = time});
  while (Chores::Collect()) continue;
}

bool Player::Act() {
  if (!State().Guidance->HasCompletedTutorial) return PlayTutorial();
  Location& here = _game.Here();
  if (TendCollection() || (!EventManager::IsCurrentLocationEvent() && FetchSeeds())) return true;
  // A visit begins with the newest country, wherever the last one ended.
  const Country& home = *here.LocationSetting()->countrySetting();
  if (EventManager::IsCurrentLocationEvent()) return TendCountry(home) || Tinker(home);
  const bool hasTime = _game.SecondsHere() > 0 && _game.SecondsHere() < AttentionSeconds;
  if (hasTime && TendCountry(home)) return true;
  const auto countries = OpenCountries();
  const auto tend = [&](const Country* country) {
    return !(hasTime && country == &home) && (country == countries.front() || IsDue(*country)) &&
           TendCountry(*country);
  };
  return std::ranges::any_of(countries, tend) ||
         std::ranges::any_of(countries, [this](const Country* country) { return Tinker(*country); });
}

// He looks at the older countries now and then.
bool Player::IsDue(const Country& country) {
  double& next = _nextLooks[country.Id];
  if (_game.Now().Seconds < next) return false;
  next = _game.Now().Seconds + AttentionSeconds;
  return true;
}

bool Player::PlayTutorial() {
  Location& here = _game.Here();
  if (here.AssignedPlotCount() == 0) return Expand(here, CashAt(here));
  if (OpenFirstCrate()) return true;
  if (!here.IsAutomated()) return Floor::BuyAutomation(here) && Bought(DialogSeconds);
  if (Locations().PrestigeLocation(here.LocationId) == EPrestigeGrowLocationResult::SUCCESS) {
    Bought(DialogSeconds);
    _game.Reenter(FirstLocationId);
    Reach(Kind::Location, "Location " + NameOf(_game.Here()));
    return true;
  }
  if (Expand(here, CashAt(here))) return true;
  const auto offer = FindBestOffer(here, BudgetOf(*here.LocationSetting()->countrySetting()));
  return offer && offer->Buy() && Bought(PurchaseSeconds);
}

// To which the first lesson leads, once its table has come far enough.
bool Player::OpenFirstCrate() {
  const auto lesson = TutorialTriggerSettings::ById("FreeCrate");
  if (State().Totals->TotalFreeChestsCollected > 0 || (lesson && !lesson->AreConditionsMet())) return false;
  if (!ChestUtils::ClaimFreeCrate()) return false;
  _game.Spend(CrateSeconds);
  Reach(Kind::Lesson, "First crate");
  return true;
}

bool Player::TendCollection() {
  if (_game.Now().Seconds < _nextLookAtCards) return false;
  _bestSeed.reset();
  if (Habits::Has(Habit::Crates) && ChestUtils::ClaimFreeCrate()) {
    _game.Spend(CrateSeconds);
    return true;
  }
  if (Habits::Has(Habit::Goals) && Chores::Collect()) {
    _game.Spend(PurchaseSeconds);
    return true;
  }
  if (Collection::BuyLevel()) return Bought(DialogSeconds);
  if (Chores::Tap(_game.Here())) _game.Spend(TapSeconds);
  NoteCards();
  _nextLookAtCards = _game.Now().Seconds + AttentionSeconds;
  return false;
}

bool Player::TendCountry(const Country& country) {
  Location& here = _game.Here();
  const bool isHere = here.CountryId() == country.Id;
  // A location is never left without a plant.
  if (isHere && here.AssignedPlotCount() == 0 && Expand(here, CashAt(here))) return true;
  return OpenNewPlace(country) || Collect(country) || BuyPower(country) || (isHere && TendLocation(here)) ||
         RunErrand(country) || Invest(country, BudgetOf(country));
}

// Tired of waiting, he buys what hardly delays the next gate, whether it pays or not.
bool Player::Tinker(const Country& country) {
  if (_game.Now().Seconds - _lastPurchase < PatienceSeconds) return false;
  const double cash = CashOf(country);
  const double trifle = std::max(TrifleShare * cash, PatienceSeconds * ProfitOf(country));
  return Invest(country, {.Cash = cash,
                          .MostPrice = std::min(cash, trifle),
                          .LongestPayback = Money::NotForSale,
                          .IsForAnyRoom = true});
}

bool Player::TendLocation(Location& location) {
  if (Renovate(location) || Expand(location, ExpansionShare * CashAt(location))) return true;
  const bool hasJustArrived = _game.SecondsHere() == 0;
  if (!hasJustArrived && _game.Now().Seconds < _nextLookAtStaff) return false;
  _nextLookAtStaff = 0;
  const bool hasManagers = FeatureManager::IsOpen(Feature::Managers);
  if (hasManagers && Floor::HireManager(location, HiringShare * CashAt(location)))
    return Bought(DialogSeconds);

  if (EarnsNotably(location)) {
    if (FeatureManager::IsOpen(Feature::Tables) && Habits::Has(Habit::Replanting) &&
        location.CountryId() == OpenCountries().front()->Id && Replant(location))
      return true;
    if (hasManagers && Floor::ActivateManager(location)) {
      _game.Spend(PurchaseSeconds);
      return true;
    }
  }
  _nextLookAtStaff = _game.Now().Seconds + AttentionSeconds;
  return false;
}

// In the newest country only, which needs the best seeds.
bool Player::Replant(Location& location) {
  if (BestSeed() && Collection::Replant(location, *BestSeed())) {
    _bestSeed.reset();
  } else if (_game.Now().Seconds >= _nextSort && Collection::Sort(location)) {
    _nextSort = _game.Now().Seconds + SortingSeconds;
  } else {
    return false;
  }
  _game.Spend(DialogSeconds);
  return true;
}

// The newest country needs the rare seeds that the older ones hold.
bool Player::FetchSeeds() {
  const Country& newest = *OpenCountries().front();
  const auto places = OpenLocationsOf(newest);
  if (!Habits::Has(Habit::Replanting) || places.empty() || _game.Now().Seconds < _nextFetching ||
      _game.SecondsLeft() < FetchingSeconds)
    return false;
  _nextFetching = _game.Now().Seconds + SortingSeconds;
  const Location& target = *places.front();
  for (const Country* country : OpenCountries()) {
    if (country == &newest) continue;
    for (Location* location : OpenLocationsOf(*country)) {
      if (!Collection::HoldsSeedFor(target, *location)) continue;
      _game.TravelTo(location->LocationId);
      while (_game.SecondsLeft() > 0 && Collection::FreeSeedFor(target, *location))
        _game.Spend(DialogSeconds);
      _bestSeed.reset();
      _nextFetching = 0;
      return true;
    }
  }
  return false;
}

bool Player::Collect(const Country& country) {
  const double worthATrip = std::max(NotableShare * CashOf(country), CollectingSeconds * ProfitOf(country));
  for (Location* location : OpenLocationsOf(country)) {
    if (location->UncollectedCash <= worthATrip || location == &_game.Here()) continue;
    _game.TravelTo(location->LocationId);
    return true;
  }
  return false;
}

bool Player::OpenNewPlace(const Country& country) {
  std::string destination;
  const auto location = NextLocationOf(country);
  const auto next = NextCountryAfter(country);
  if (location && BuyPlace(country, location->UnlockCost(),
                           [&] { return Locations().UnlockGrowLocation(location->LocationId); })) {
    destination = location->LocationId;
  } else if (next &&
             BuyPlace(country, next->UnlockCost(), [&] { return Countries().UnlockCountry(next->Id); })) {
    Reach(Kind::Country, "Country " + next->Name.English);
    destination = next->Locations.front();
    // It may wait for power.
    if (!State().FindOrCreateLocationState(destination)->IsUnlocked) return Bought(DialogSeconds);
  } else {
    return false;
  }
  Reach(Kind::Location, "Location " + GameSettingsManager::FindLocation(destination)->Name.English);
  Bought(DialogSeconds);
  _game.TravelTo(destination);
  return true;
}

// What the older countries earn is not enough for all stations, so he keeps it for the newest.
bool Player::BuyPower(const Country& country) {
  if (&country != OpenCountries().front()) return false;
  const int before = PowerStationManager::GetLevel(country.Id);
  const double profit = ProfitOf(country);
  if (!Power::BuyCube(country.Id)) return false;
  const int level = PowerStationManager::GetLevel(country.Id);
  if (level > before && IsNoticeable(profit, ProfitOf(country)))
    ReachIn(country.Id, Kind::Power, country.Name.English + ": power " + std::to_string(level));
  return Bought(PurchaseSeconds);
}

// The countries that he has left behind have no news for him.
void Player::ReachIn(std::string_view countryId, Kind kind, const std::string& what) {
  if (OpenCountries().front()->Id == countryId) Reach(kind, "  " + what);
}

void Player::NoteFeatures() {
  for (int number = 0; number < FeatureCount; number++) {
    const auto feature = static_cast<Feature>(number);
    if (FeatureManager::IsOpen(feature))
      Reach(Kind::Feature, "  * " + std::string(Engine::EnumName(feature)));
  }
}

// Those that he never had before, and the levels for which he had to save. The first ones come by themselves.
void Player::NoteCards() {
  const auto note = [this](const std::string& name, int level) {
    Reach(Kind::Card, "  + " + name);
    if (level >= FirstDearLevel) Reach(Kind::Card, "  + " + name + ": level " + std::to_string(level));
  };
  for (const auto& strain : StrainStateQuery::UnlockedStrains())
    note(strain->strainSetting()->Name.English, strain->Level);
  for (const auto& manager : ManagerStateQuery::UnlockedManagers())
    note(manager->managerSetting()->Name, manager->Level);
}

bool Player::CanExpand(Location& location, double mostCash) {
  if (RoomExpansion::IsReady(location)) return true;
  const auto table = Floor::NextTable(location);
  if (!table) return Floor::RowPrice(location) <= mostCash;
  return table->plotSetting()->UnlockCost() <= mostCash && Floor::SeedFor(*table, BestSeed());
}

bool Player::Expand(Location& location, double mostCash) {
  if (!CanExpand(location, mostCash)) return false;
  if (RoomExpansion::IsReady(location)) {
    RoomExpansion::Open(location);
    ReachIn(location.CountryId(), Kind::Row,
            NameOf(location) + ": row " + std::to_string(location.ExpansionsAdded + 1));
    return Bought(PurchaseSeconds);
  }
  const auto table = Floor::NextTable(location);
  if (!table) return RoomExpansion::Buy(location) && Bought(PurchaseSeconds);
  const StrainState& strain = *Floor::SeedFor(*table, BestSeed());
  _bestSeed.reset();
  return FloorPurchases::BuyTable(*table, strain.Key) && Bought(PurchaseSeconds);
}

bool Player::ShouldRenovate(const Location& location) const {
  const auto& renovation = location.NextPrestige();
  return Habits::Has(Habit::Renovations) && renovation &&
         renovation->Cost() * (1 + RebuildingShare) <= CashAt(location) &&
         _game.SecondsLeft() > RebuildingSeconds &&
         Locations().CanPrestigeLocation(location.LocationId) == EPrestigeGrowLocationResult::SUCCESS;
}

bool Player::Renovate(Location& location) {
  if (!ShouldRenovate(location)) return false;
  Locations().PrestigeLocation(location.LocationId);
  ReachIn(location.CountryId(), Kind::Renovation,
          NameOf(location) + ": renovation " + std::to_string(location.PrestigeCount));
  _bestSeed.reset();
  Bought(DialogSeconds);
  _game.Reenter(location.LocationId);
  return true;
}

// A renovation elsewhere, a row or a shift that waits there, once this location can be left.
bool Player::RunErrand(const Country& country) {
  if (_game.Here().CountryId() == country.Id && _game.SecondsHere() < AttentionSeconds) return false;
  for (Location* location : OpenLocationsOf(country)) {
    if (location == &_game.Here()) continue;
    if (!ShouldRenovate(*location) && !CanExpand(*location, NotableShare * CashOf(country)) &&
        !(FeatureManager::IsOpen(Feature::Managers) && EarnsNotably(*location) &&
          Floor::WaitsForManager(*location)))
      continue;
    _game.TravelTo(location->LocationId);
    return true;
  }
  return false;
}

// What earns its price before the next gate would be reached brings that gate nearer. For one that is not
// reached in this visit, the time until the next visit passes anyway.
Budget Player::BudgetOf(const Country& country) const {
  const double cash = CashOf(country);
  const double profit = State().FindCountryState(country.Id)->BaseProfitPerSecond();
  double seconds = profit > 0 ? MissingForNextGate(country) / profit : LongestPayback;
  if (seconds > _game.SecondsLeft()) seconds = std::max(seconds, _game.SecondsToNextVisit());
  return {.Cash = cash, .MostPrice = cash, .LongestPayback = std::min(seconds, LongestPayback)};
}

bool Player::Invest(const Country& country, const Budget& budget) {
  std::optional<Offer> best;
  Location* place = nullptr;
  for (Location* location : OpenLocationsOf(country)) {
    auto offer = FindBestOffer(*location, budget);
    if (!offer) continue;
    if (location != &_game.Here()) {
      // No trip is made for what a short wait would pay.
      if (budget.Cash < AttentionSeconds * ProfitOf(country)) continue;
      offer->Rank *= TripAdvantage;
    }
    if (best && best->Rank <= offer->Rank) continue;
    best = std::move(offer);
    place = location;
  }
  if (!best) return false;
  if (place != &_game.Here()) _game.TravelTo(place->LocationId);
  if (best->Buy())
    Bought(PurchaseSeconds);
  else
    _game.Spend(PurchaseSeconds);
  return true;
}

const StrainState* Player::BestSeed() {
  if (!_bestSeed) _bestSeed = Collection::FindBestSeed();
  return *_bestSeed;
}

bool Player::Bought(double seconds) {
  _journal.NoteLull(_game.Now(), _game.Now().Seconds - _lastPurchase);
  _game.Spend(seconds);
  _lastPurchase = _game.Now().Seconds;
  return true;
}

}  // namespace Tools::Lab
