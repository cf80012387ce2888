/*
 * Configures a small economy of three places, then sets up the grow room's records and builds the
 * room from its layout. A test enters a place, plants, and calls Open; taps, belts and boosts
 * reach through the room, so they have to come after it. The measuring helpers read the records
 * and the belts, so that a test can compare what was made, what is under way and what has arrived.
 */
#include "tests/support/GrowRoomTest.h"

#include "engine/Core/Random.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Core/RateMarks.h"
#include "game/Gameplay/GrowRoom/ConveyorBud.h"
#include "game/Gameplay/GrowRoom/PlotGroupComponent.h"
#include "game/Gameplay/GrowRoom/TableConveyor.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"

using namespace Engine;
using namespace Tovra;

namespace {

// The row text below has the same 5 written into it, so the two must change together.
constexpr int TablesInRow = 5;

// Tables cost 100 and yield 1000 a worker and cycle.
std::string Location(const std::string& id, int rows) {
  // With id "1" and 8 rows this makes tables "l1p1" to "l1p40". A row is added at each table whose
  // number leaves 1 when divided by 5, so at 1, 6, 11 and on to 36; the second is "row1-6". It
  // needs at least one row, because substr(1) throws on an empty string.
  std::string groups, tables;
  for (int index = 1; index <= rows * TablesInRow; index++) {
    const std::string number = std::to_string(index);
    if (index % TablesInRow == 1) {
      groups += R"(,{"key": "row)" + id + '-' + number + R"(", "lo": ")" + id + R"(", "pc": 5, "pi": )" +
                number + '}';
    }
    tables += R"(,{"key": "l)" + id + 'p' + number + R"(", "lo": ")" + id +
              R"(", "uc": 100, "ip": 1000, "pn": )" + number + '}';
  }
  // Each entry was written with a comma before it, so the first character of both lists is
  // dropped.
  return R"({"id": ")" + id + R"(", "c": "1", "gtm": 1, "pgs": [)" + groups.substr(1) + R"(], "ps": [)" +
         tables.substr(1) + "]}";
}

}  // namespace

GrowRoomTest::GrowRoomTest() {
  // A fixed seed gives each test the same random draws on every run.
  Random::Seed(7);
  state->Account->Options = MakePtr<OptionsState>();
  Configure(R"("locationSettings": [)" + Location("1", 8) + ',' + Location("2", 1) + ',' +
            Location("Tutorial", 1) + R"(],
    "countries": [{"id": "1", "locations": ["1", "2", "Tutorial"]}],
    "defaults": {"walkTimeBetweenPlants": 0.7, "sweeperSpeedBase": 250, "topConveyorSpeed": 220,
      "tapWorkerTimeChunk": 1, "growRoomMaxTouchesPerSecond": 8},
    "strains": [{"key": "Plain", "d": 3.3, "pt": "Indica", "bi": "Bud-Indica-Lime"},
                {"key": "Other", "d": 3.3, "pt": "Sativa", "bi": "Bud-Hybrid-Green"}],
    "managers": [{"id": "Hurry", "cty": "1", "p": "GrowRoom", "pfab": "Outfit-Manager01"},
                 {"id": "Crowd", "cty": "1", "p": "GrowRoom", "pfab": "Outfit-Manager01"},
                 {"id": "Touch", "cty": "1", "p": "GrowRoom", "pfab": "Outfit-Manager01"}],
    "managerUpgrades": [
      {"id": "Hurry", "lvl": 1, "bd": 60, "cd": 1, "b": {"t": "Duration", "e": 0.9}, "b2": {"t": "SuperBuds", "e": 3}},
      {"id": "Crowd", "lvl": 1, "bd": 60, "cd": 1, "b": {"t": "AddWorker", "e": 2}, "b2": {"t": "AddSweeper", "e": 1}},
      {"id": "Touch", "lvl": 1, "bd": 60, "cd": 1, "b": {"t": "SuperTap", "e": 1}, "b2": {"t": "TapProduction", "e": 5}}],
    "curves": {"bottlingProduction_1": [{"curve": "Linear", "m": 1}], "dispensaryProfit_1": [{"curve": "Linear", "m": 1}],
               "bottlingProduction_2": [{"curve": "Linear", "m": 1}], "dispensaryProfit_2": [{"curve": "Linear", "m": 1}],
               "bottlingProduction_Tutorial": [{"curve": "Linear", "m": 1}], "dispensaryProfit_Tutorial": [{"curve": "Linear", "m": 1}]},
    "powerStationGenerators": [{"pid": "1", "cid": "1"}],
    "powerStationMilestones": [{"pid": "1", "lid": "1", "l": 1, "e": "ConveyorSpeed", "v": "0.5"},
                               {"pid": "1", "lid": "1", "l": 1, "e": "SweeperSpeed", "v": "1"},
                               {"pid": "1", "lid": "1", "l": 1, "e": "Duration", "v": "-0.5"}],
    "events": [{"k": "eventOil", "l": "oil", "sts": 1700000000, "dd": 1}])");
  Enter("1");
}

// Changes the location but not the room, which stays as Open last built it. A test that wants
// another place therefore enters it before Open.
void GrowRoomTest::Enter(std::string_view id) {
  location = &StandAt(id);
  location->IsUnlocked = true;
  location->CreateBuiltPlotGroups();
  // Comes last, when the place is unlocked and its plot groups are there.
  RateMarks::EverythingChanged();
}

// Sets tables 1 to the given count, and overwrites what they had. A later call with a smaller
// count leaves the higher tables as they were.
void GrowRoomTest::Plant(int tables, int extraWorkers, double durationFactor) {
  for (int index = 1; index <= tables; index++) {
    PlotState& plot = *location->FindOrCreatePlot(index);
    plot.ExtraWorkers = extraWorkers;
    plot.DurationMultiplier = durationFactor;
    plot.SetStrainKey("Plain");
  }
}

void GrowRoomTest::Open() {
  room = FindOn<GrowRoomController>(Layouts::Instantiate("Floor/GrowRoom", World::Current().Root()));
  RunFrames(2);
}

// Needs the open room, since the manager is placed through it. Level 1 is the only one that the
// configuration has upgrades for.
ManagerLocationState& GrowRoomTest::Boost(std::string_view key, int roomNumber) {
  state->FindOrCreateManagerState(key, {})->Level = 1;
  // The counter goes up before it is used, so 4 becomes 5 and this manager gets 5. The pointer is
  // copied out of the list, so it stays good if the list grows later.
  const auto manager = location->Managers.emplace_back(
      MakePtr<ManagerLocationState>(location->LocationId, ++location->NextManagerId, key));
  // The room knows its manager by id, and gets it before the boost starts.
  room->FindPlotGroupByRoomNumber(roomNumber)->State()->SetManagerId(manager->ManagerId);
  manager->ActivateBoost();
  return *manager;
}

double GrowRoomTest::Bin() const { return location->ProcessingRoom->Balance; }

// The pointer to member picks the field, so one helper adds up whichever amount a test asks for.
// Without plots the sum is 0.
double GrowRoomTest::Sum(double PlotState::*amount) const {
  double sum = 0;
  for (const auto& plot : location->Plots) sum += (*plot).*amount;
  return sum;
}

// Adds the value of the buds, not their number: two buds of 1000 give 2000.
double GrowRoomTest::OnBelt(int table) {
  double sum = 0;
  for (const auto& bud : Table(table).Conveyor->Buds()) sum += bud->ProductionValue;
  return sum;
}

// Compares what reaches the bin with what the rate promises. At 1000 a second, 300 seconds promise
// 300000; if the bin gains 270000, the share is 0.9. Nothing may empty the bin while this runs.
double GrowRoomTest::DeliveredShareOfRate() {
  constexpr double Seconds = 300;
  // Lets production get going before the bin is first read, so that the slow start does not lower
  // the share.
  RunFor(150);
  const double before = Bin();
  RunFor(Seconds);
  return (Bin() - before) / (Seconds * location->GrowRoom->ProductionPerSecond());
}
