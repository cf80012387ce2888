/*
 * Makes up businesses for benchmarks by writing straight into the shared game state. BuildBusiness
 * opens the location, plants its tables, hires managers if asked, and ends with Balance, which
 * raises the other two rooms to fit what the grow room yields. That order matters, for Balance
 * measures a rate that tables and managers must already have shaped. FurnishLateFloor first swaps
 * in a larger world, since the states it then builds are looked up by the settings of that world.
 */
#include "bench/samples/Furnishing.h"

#include "bench/samples/PlayedGame.h"
#include "bench/samples/RandomBusiness.h"
#include "bench/samples/Reread.h"
#include "game/Core/RateMarks.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/PlotSetting.h"
#include "game/Setting/StrainSetting.h"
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

namespace Bench {
namespace {

using namespace Tovra;

// 24 hours of 3600 seconds, the length of a hired manager's boost.
constexpr double DaySeconds = 86'400;
constexpr double Headroom = 1.5;
// Ends the climb in Raise when a room cannot reach the wanted rate.
constexpr int MostRoomLevels = 3000;

// The next manager of the role who has no work there yet, or nobody.
int Hire(GrowLocationState& location, ManagerRoles role) {
  // FindOrCreateManager adds a record only for a manager who is new to the location, so an
  // unchanged count means that he already works there and the search goes on. The result 0 stands
  // for nobody.
  for (const auto& setting : GameSettingsManager::Settings().Managers) {
    const std::size_t before = location.Managers.size();
    if (setting->Role != role) continue;
    const ManagerLocationState& manager = *location.FindOrCreateManager(*setting);
    if (location.Managers.size() == before) continue;
    manager.managerState()->Level = 1;
    TimerManager::Instance()->SetTimeLeft(manager.ActiveTimerId(), DaySeconds);
    return manager.ManagerId;
  }
  return 0;
}

// Fills the tables from the first up to the last built row, less the empty ones. If that row
// starts at table 11 and has 5 tables, 2 of them empty, the loop ends after table 13.
void Plant(GrowLocationState& location, const Furnishing& furnishing) {
  std::vector<std::string> strains = furnishing.Strains;
  for (const auto& strain : GameSettingsManager::Settings().Strains) {
    if (furnishing.Strains.empty()) strains.push_back(strain->Key);
  }
  const auto rows = location.LocationSetting()->PlotGroups();
  const PlotGroupSetting& lastRow = *rows[location.ExpansionsAdded];
  for (int index = 1; index < lastRow.Index + lastRow.PlotCount - furnishing.EmptyTables; index++) {
    PlotState& plot = *location.FindOrCreatePlot(index);
    const std::string& reserved = plot.plotSetting()->RequiredStrainKey;
    // A table's required strain goes before the named ones, but is passed over when all strains
    // are dealt out. The step of 7 sets neighbours apart: with 10 strains and Order 1, the first
    // four tables take positions 1, 8, 5 and 2.
    const std::string& strain =
        !reserved.empty() && !furnishing.Strains.empty()
            ? reserved
            : strains[((index - 1) * 7 + location.LocationSetting()->Order) % strains.size()];
    GameStateManager::State()->FindOrCreateStrainState(strain, location.LocationId)->Level = 1;
    plot.SetStrainKey(strain);
    // Levels fall evenly along the floor: at Level 120, table 1 gets 120 and table 8 gets 120 * 42
    // / 49 = 102. From table 50 on nothing is added, and a table that is already higher keeps its
    // level.
    plot.AddLevels(std::max(furnishing.Level * (50 - index) / 49 - plot.Level, 0));
  }
}

// Climbs one level at a time, as the rate is only known by asking the room. A room that is already
// fast enough stays as it is, so a second call never lowers it.
template <class Room>
void Raise(Room& room, double (Room::*rate)() const, double wanted) {
  room.SetIsAutomated(true);
  room.SetHasTappedToOpenRoom(true);
  while ((room.*rate)() < wanted && room.Level < MostRoomLevels) room.AddLevel();
}

void Balance(GrowLocationState& location, ManagerRoles bottleneck) {
  // Levels, managers and workers were partly written as plain fields, so the rates are marked as
  // changed before one is read.
  RateMarks::EverythingChanged();
  const double grown = location.GrowRoom->ProductionPerSecond();
  // A milestone may double a room's rate with one level.
  const auto wanted = [&](ManagerRoles role) { return role == bottleneck ? grown / 3 : grown * Headroom; };
  // If the grow room yields 900 a second, a room is raised to 1350, or to 300 if it is the
  // bottleneck.
  Raise(*location.ProcessingRoom, &ProcessingRoomState::TransportationPerSecond,
        wanted(ManagerRoles::StockRoom));
  Raise(*location.Dispensary, &DispensaryState::ProfitPerSecond, wanted(ManagerRoles::Dispensary));
}

void GiveRoomsFiveTables(LocationGameSettings& location) {
  constexpr int Tables = 5;
  int index = 1;
  for (const auto& row : location.AllPlotGroups) {
    // Rows start at tables 1, 6, 11 and so on; after 8 rows index is 41, so the loop below fills
    // up to 40 tables.
    row->Index = std::exchange(index, index + Tables);
    row->PlotCount = Tables;
  }
  while (std::ssize(location.AllPlots) < index - 1) {
    const auto plot = Engine::MakePtr<PlotSetting>(*location.AllPlots.back());
    // Each new table copies the one before it and counts its index on, so the last table must have
    // the highest index.
    plot->Key = 'l' + location.LocationId + 'p' + std::to_string(++plot->Index);
    location.AllPlots.push_back(plot);
  }
}

}  // namespace

GrowLocationState& BuildBusiness(const Furnishing& furnishing) {
  if (!GameSettingsManager::FindLocation(furnishing.LocationId)) {
    throw std::invalid_argument("there is no location " + furnishing.LocationId);
  }
  GrowLocationState& location = *GameStateManager::State()->FindOrCreateLocationState(furnishing.LocationId);
  const auto rows = location.LocationSetting()->PlotGroups();
  location.IsUnlocked = location.countryState()->IsUnlocked = true;
  // Rooms counts from 1 and expansions from 0: 3 rooms are 2 expansions, and a number out of range
  // becomes the nearest possible one.
  location.ExpansionsAdded = std::clamp(furnishing.Rooms, 1, static_cast<int>(rows.size())) - 1;
  location.PrestigeCount = std::max(rows[location.ExpansionsAdded]->RenoUnlockReq - 1, 0);
  location.CreateBuiltPlotGroups();
  // Whoever has built all this needs no introduction to the place, and nothing is kept back from him.
  location.LastVisitTs = std::max<std::int64_t>(location.LastVisitTs, TimeManager::Time());
  FeatureManager::OpenAll();
  location.GrowRoom->SetIsAutomated(true);
  Plant(location, furnishing);
  if (furnishing.HasBoosts) {
    // Each call finds somebody new to this location, so no two of these rooms share a manager.
    location.ProcessingRoom->SetManagerId(Hire(location, ManagerRoles::StockRoom));
    location.Dispensary->SetManagerId(Hire(location, ManagerRoles::Dispensary));
    for (const auto& [id, row] : location.GrowRoom->AllPlotGroups()) {
      row->SetManagerId(Hire(location, ManagerRoles::GrowRoom));
    }
  }
  Balance(location, furnishing.Bottleneck);
  return location;
}

void Furnish(PlayedGame& played, const Furnishing& furnishing) {
  BuildBusiness(furnishing);
  played.TravelTo(furnishing.LocationId);
}

void FurnishLateFloor(PlayedGame& played) {
  constexpr int Locations = 30;
  constexpr int WorkersAtTable = 5;
  constexpr double SecondsToFillTheBelt = 200;
  const auto world = MakeWorldOf(Locations);
  // The tables are changed after the world was parsed, so it goes through Reread before it takes
  // the place of the current settings.
  GiveRoomsFiveTables(*world->Settings.LocationSettings.at(1));
  GameConfigData::Replace(Reread(world));
  for (int number = 2; number <= Locations; number++)
    BuildBusiness({.LocationId = std::to_string(number), .Rooms = 8});

  GrowLocationState& location = BuildBusiness({.Rooms = 8, .Level = 200, .HasBoosts = true});
  // One worker and 4 extra at each of 40 tables make the 200. They raise the yield after
  // BuildBusiness has balanced the rooms, hence the second Balance.
  for (const auto& plot : location.AssignedPlots()) plot->ExtraWorkers = WorkersAtTable - 1;
  Balance(location, ManagerRoles::GrowRoom);
  played.TravelTo(location.LocationId);
  played.game.RunFor(SecondsToFillTheBelt);
}

}  // namespace Bench
