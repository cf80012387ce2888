/*
 * Makes a large saved game in memory. Each record is first filled with arbitrary values by
 * SampleValues, then the fields that tie records together are overwritten: ids, keys and the
 * collections they stand in. Locations come first, then cards and timers, all drawing on the same
 * source of values. Managers and tables refer to cards by number, within the range for which
 * SetCards makes them.
 */
#include "bench/samples/LateGameSave.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "bench/samples/SampleValues.h"
#include "game/State/Ads/AdRewardInfo.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"

namespace Bench {
namespace {

using namespace Tovra;

constexpr int LocationsInACountry = 6;
constexpr int TablesInARow = 6;

std::string StrainKey(int number) { return "Strain" + std::to_string(number); }
std::string ManagerKey(int number) { return "Manager" + std::to_string(number); }

// Serves for a single save. A draw that is added or moved may change the values of all that is
// made after it.
class SaveMaker {
 public:
  explicit SaveMaker(const SaveSize& size) : _size(size) {}

  Engine::Ptr<GameState> Make() {
    Engine::Ptr<GameState> state = _values.Filled<GameState>();
    state->Commerce->adRewardInfo = _values.Filled<AdRewardTradeInfo>();
    SetLocations(*state);
    SetCards(*state);
    SetTimers(*state);
    return state;
  }

 private:
  // The collections are emptied first, since the filled state may hold entries whose ids fit
  // nothing here.
  void SetLocations(GameState& state) {
    state.Business->AllCountriesState.Clear();
    state.Business->AllGrowLocationsState.Clear();
    for (int at = 0; at < _size.Locations; ++at) {
      // Locations 1 to 6 belong to country 1, and the seventh opens country 2.
      if (at % LocationsInACountry == 0) {
        const std::string countryId = std::to_string(at / LocationsInACountry + 1);
        state.Business->AllCountriesState.Set(countryId, _values.Filled<CountryState>())->CountryId =
            countryId;
      }
      const std::string id = std::to_string(at + 1);
      // The remainder goes to the first locations, one table each: 10 tables in 3 locations make
      // 4, 3 and 3.
      const int tables = _size.Tables / _size.Locations + (at < _size.Tables % _size.Locations ? 1 : 0);
      state.Business->AllGrowLocationsState.Set(id, MakeLocation(id, tables));
      // Written anew in each round, so the last one counts: with 40 locations the player is at 40
      // and came from 39. With a single one both are 1.
      state.Business->PreviousLocationId = std::to_string(std::max(at, 1));
      state.CurrentLocationId = id;
    }
  }

  // The id is repeated in the location and its three rooms, and must be set before PlaceManager
  // copies it. Managers are cleared and their count put back to 0 beforehand, so the two rooms get
  // managers 1 and 2 and the rows those from 3 on.
  Engine::Ptr<GrowLocationState> MakeLocation(const std::string& id, int tables) {
    Engine::Ptr<GrowLocationState> location = _values.Filled<GrowLocationState>();
    GrowRoomState& growRoom = *location->GrowRoom;
    location->LocationId = growRoom.LocationId = id;
    location->ProcessingRoom->LocationId = location->Dispensary->LocationId = id;
    location->Plots.clear();
    location->Managers.clear();
    location->NextManagerId = 0;
    growRoom.mPlotGroups.Clear();

    location->ProcessingRoom->ManagerId = PlaceManager(*location);
    location->Dispensary->ManagerId = PlaceManager(*location);
    for (int at = 0; at < tables; ++at) {
      // A row begins with every sixth table, so table 7 of location 3 opens the row l3r2. A last
      // row may have fewer tables.
      if (at % TablesInARow == 0) {
        const std::string rowId = 'l' + id + 'r' + std::to_string(at / TablesInARow + 1);
        const Engine::Ptr<PlotGroupState>& row =
            growRoom.mPlotGroups.Set(rowId, _values.Filled<PlotGroupState>());
        row->PlotGroupId = rowId;
        row->ManagerId = PlaceManager(*location);
      }
      location->Plots.push_back(MakeTable(id, at + 1));
    }
    return location;
  }

  // Returns the id that is unique within the location, for the room to keep. The key is drawn
  // freely, so the same card may turn up twice.
  int PlaceManager(GrowLocationState& location) {
    const auto& manager = location.Managers.emplace_back(_values.Filled<ManagerLocationState>());
    manager->LocationId = location.LocationId;
    manager->ManagerKey = ManagerKey(_values.Between(1, _size.Managers));
    return manager->ManagerId = ++location.NextManagerId;
  }

  Engine::Ptr<PlotState> MakeTable(const std::string& locationId, int index) {
    Engine::Ptr<PlotState> table = Engine::MakePtr<PlotState>(locationId, index);
    table->LifetimeProduction = _values.Amount();
    table->ProductionAmount = table->LifetimeProduction / 1000;
    // Both multipliers are powers of two, as if halved or doubled again and again: a draw of 3
    // gives 1/8 here, and a draw of 10 gives 1024 below.
    table->DurationMultiplier = std::ldexp(1, -_values.Between(1, 3));
    table->ProfitMultiplier = std::ldexp(1, _values.Between(1, 30));
    table->StrainKey = StrainKey(_values.Between(1, _size.Strains));
    table->Level = _values.Between(2, 800);
    table->ExtraWorkers = _values.Between(1, 3);
    table->ConveyorSpeedMultiplier = 1.25f;
    return table;
  }

  void SetCards(GameState& state) {
    state.Business->AllStrains.Clear();
    state.Business->AllManagers.Clear();
    state.Business->InventoryState.Clear();
    for (int number = 1; number <= _size.Strains; ++number) {
      const std::string key = StrainKey(number);
      state.Business->AllStrains.Set(key, _values.Filled<StrainState>())->Key = key;
      // Strain cards join prefix and key directly, manager cards with an underscore: scStrain3,
      // but mc_Manager3.
      state.Business->InventoryState.Set("sc" + key, _values.Between(1, 5000));
    }
    for (int number = 1; number <= _size.Managers; ++number) {
      const std::string key = ManagerKey(number);
      state.Business->AllManagers.Set(key, _values.Filled<ManagerState>())->Key = key;
      state.Business->InventoryState.Set("mc_" + key, _values.Between(1, 5000));
    }
  }

  void SetTimers(GameState& state) {
    state.Business->CountdownTimers.Clear();
    // Keeps the division below valid for a save without locations.
    const int locations = std::max(_size.Locations, 1);
    for (int at = 0; at < _size.Timers; ++at) {
      // Timers go round the locations, and the manager number rises after each round: with 40
      // locations the first is l1.mgr_1_cool and the 42nd l2.mgr_2_cool.
      const std::string name =
          'l' + std::to_string(at % locations + 1) + ".mgr_" + std::to_string(at / locations + 1) + "_cool";
      // Dividing by 60 gives times with a fraction, such as 1.5 for a draw of 90.
      state.Business->CountdownTimers.Set(name, _values.Between(1, 216'000) / 60.0);
    }
  }

  SaveSize _size;
  SampleValues _values;
};

}  // namespace

Engine::Ptr<GameState> MakeLateGameSave(const SaveSize& size) { return SaveMaker(size).Make(); }

}  // namespace Bench
