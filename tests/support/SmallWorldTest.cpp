/*
 * Writes the settings of a small world with four countries and eight locations, and gives tests
 * short ways to change its state. The document is put together by nested Strings::Format calls:
 * Country, Place and Curves return JSON text that ConfigureWith drops into numbered places. The
 * constructor configures first and opens locations afterwards, because opening one needs the
 * country that the settings give it. Event tests go through EnterEvent, which adds a balance under
 * the key that "eventA" refers to. Helpers that change locations or tables directly also tell
 * RateMarks.
 */
#include "tests/support/SmallWorldTest.h"

#include <algorithm>

#include "game/Core/RateMarks.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/Util/Strings.h"

using namespace Tovra;

namespace {

// Of the country "{0}".
constexpr std::string_view PlotMilestones = R"([{"l": 1, "c": "{0}"},
    {"l": 3, "c": "{0}", "mdt": "Tokin", "mdv": "7", "b": {"t": "Production", "e": 2}},
    {"l": 5, "c": "{0}", "mdt": "Gem", "mdv": "4"}, {"l": 6, "c": "{0}", "mdt": "Gear", "mdv": "3"},
    {"l": 7, "c": "{0}", "mdt": "EventSkillPoint", "mdv": "2"},
    {"l": 8, "c": "{0}", "mdt": "LootTable", "mdv": "cards"},
    {"l": 10, "c": "{0}", "mdt": "LootTable", "mdv": "nothing"}])";

// The milestones get their country in a Format call of their own, before their text becomes
// argument {2}. Braces that do not enclose a number are plain JSON.
std::string Country(const std::string& id, const std::string& fields) {
  return Strings::Format(R"({"id": "{0}", {1}, "plotMilestones": {2},
      "processingMilestones": [{"l": 1}, {"l": 3}], "dispensaryMilestones": [{"l": 1}, {"l": 4}]})",
                         {id, fields, Strings::Format(PlotMilestones, {id})});
}

// A comma follows the given fields, so they must not be empty. The group and room keys carry the
// id: place "6" has "l6r1", "l6r2", "l6p1" and "l6p2". Only the second of each pair has a "cc" or
// "uc" value.
std::string Place(const std::string& id, const std::string& fields) {
  return Strings::Format(R"({"id": "{0}", "n": "Town {0}", {1},
      "pgs": [{"key": "l{0}r1", "lo": "{0}", "pi": 1, "pc": 2}, {"key": "l{0}r2", "lo": "{0}", "pi": 3, "pc": 1, "cc": 900}],
      "ps": [{"key": "l{0}p1", "lo": "{0}", "pn": 1, "wp": 1, "pm": 2, "ip": 10},
             {"key": "l{0}p2", "lo": "{0}", "pn": 2, "wp": 1, "pm": 2, "ip": 10, "uc": 50}]})",
                         {id, fields});
}

// Nine ids times four names give 36 curves of the same shape. The event's balance key is among the
// ids, so the event has curves too. The text has no outer braces; the callers put it between their
// own.
std::string Curves() {
  std::string curves;
  for (const std::string id : {"Tutorial", "1", "2", "3", "6", "7", "8", "9", "balanceA"}) {
    for (const std::string name :
         {"bottlingProduction_", "bottlingLevel_", "dispensaryProfit_", "dispensaryLevel_"}) {
      // Only the first entry goes without a leading comma.
      curves += (curves.empty() ? "\"" : ",\"") + name + id +
                R"(": [{"xMin": 1, "xMax": 99, "curve": "Exponential", "c": 1, "m": 1000}])";
    }
  }
  return curves;
}

}  // namespace

SmallWorldTest::SmallWorldTest() {
  ConfigureWith({});
  // The clock starts well after the 1490000000 at which "eventA" begins.
  state->Account->TrackedTs = 1'800'000'000;
  Open("Tutorial");
  Open("1");
  StandAt("1");
  RunFrames();
}

// Places {0} to {3} take the countries, {4} to {11} the locations, {12} the curves and {13} the
// further root keys. In {{12}} the outer braces remain as the JSON object around the curves. A new
// country or location shifts every number after it, so the template and the argument list have to
// change together.
void SmallWorldTest::ConfigureWith(std::string_view rootKeys) {
  Configure(Strings::Format(
      R"("defaults": {"idleProfitPopupMinTimeAway": 600, "maxWaitTravelLocations": 30,
        "tutorialPrestigeCashRollover": 25, "isCanadaUnlockable": true, "isEuropeUnlockable": false,
        "newPlayerProbationTime": 1000, "adViewLapsedTime": 500, "adCollectMinVersion": 1,
        "dispensaryCustomerRate": 1, "processingDurationBase": 1, "walkTimeBetweenPlants": 0},
      "events": [{"k": "eventA", "n": "Fair", "l": "balanceA", "ls": "fairground", "sts": 1490000000, "dd": 20000}],
      "strains": [{"key": "Basil", "l": "1", "d": 1}],
      "prestige": {"Tutorial": [{"n": 1, "c": 400, "m": 1}], "1": [{"n": 1, "c": 1000, "m": 2}, {"n": 2, "c": 3000, "m": 3}],
                   "2": [{"n": 1, "c": 800, "m": 2}], "6": [{"n": 1, "c": 10, "m": 2}]},
      "countries": [{0}, {1}, {2}, {3}],
      "locationSettings": [{4}, {5}, {6}, {7}, {8}, {9}, {10}, {11}],
      "curves": {{12}}{13})",
      {Country("Tutorial", R"("locations": ["Tutorial"])"),
       Country("1", R"("locations": ["1", "2", "3"], "unlockCurrency": "Tutorial")"),
       Country("2", R"("locations": ["6", "7", "8"], "unlockCost": 5000, "unlockCurrency": "1")"),
       Country("3", R"("locations": ["9"], "unlockCost": 7000, "unlockCurrency": "2")"),
       Place("Tutorial", R"("c": "Tutorial")"), Place("1", R"("c": "1", "o": 1, "bpm": 5)"),
       Place("2", R"("c": "1", "o": 2, "uc": 200)"), Place("3", R"("c": "1", "o": 3, "uc": 300)"),
       Place("6", R"("c": "2", "o": 6)"), Place("7", R"("c": "2", "o": 7, "uc": 70)"),
       Place("8", R"("c": "2", "o": 8, "uc": 80)"), Place("9", R"("c": "3", "o": 9, "uc": 1)"), Curves(),
       rootKeys.empty() ? "" : "," + std::string(rootKeys)}));
}

// The balance takes the same milestones as the main game, but with an empty country. Milestone 8
// names the loot table "cards", which is defined here and gives three of "scMint". Milestone 10
// names "nothing", for which this balance has no table.
void SmallWorldTest::PutEventBalance(std::string_view type) {
  PutBalance("balanceA",
             Strings::Format(R"({"etp": "{0}", "plotMilestones": {1}, "cardEventPlotMilestones": {1},
      "plots": [{"pn": 1, "wp": 1, "pm": 2, "ip": 10}], "plotGroups": [{"pi": 1, "pc": 1}],
      "prestige": [{"n": 1, "c": 100, "m": 2}], "curves": {{2}},
      "cardEventStrains": [{"key": "Mint", "l": "event", "d": 1, "sl": 1}],
      "items": [{"k": "scMint", "iT": "StrainCard", "s": "Mint"}],
      "eventLootTables": [{"tid": "cards", "it": "StrainCard", "iv": "scMint", "qm": 3, "qx": 3, "w": 1}]})",
                             {std::string(type), Strings::Format(PlotMilestones, {""}), Curves()}));
}

// The event's key is also the id of its location, which is why Open and StandAt take "eventA". The
// balance goes in first, so it is there for the steps that follow.
EventState& SmallWorldTest::EnterEvent(std::string_view type) {
  PutEventBalance(type);
  EventState& event = JoinEvent("eventA");
  Open("eventA");
  StandAt("eventA");
  return event;
}

GrowLocationState& SmallWorldTest::Location(std::string_view id) {
  return *state->FindOrCreateLocationState(id);
}

GrowLocationState& SmallWorldTest::Open(std::string_view id) {
  GrowLocationState& location = Location(id);
  // One assignment unlocks both. The country comes from the location, so the id has to be one that
  // the settings or a joined event know.
  location.IsUnlocked = location.countryState()->IsUnlocked = true;
  RateMarks::LocationChanged(id);
  return location;
}

double SmallWorldTest::Cash(std::string_view countryId) {
  return state->FindOrCreateCountryState(countryId)->Cash();
}

void SmallWorldTest::SetCash(std::string_view countryId, double cash) {
  state->FindOrCreateCountryState(countryId)->SetCash(cash);
}

// Makes what a planted table needs: the location's first plot group, the strain's record and the
// table itself. The location must be in the settings and have at least one group, for the first is
// taken without a check. Level and strain are written straight to the fields, so no cash is spent.
Engine::Ptr<PlotState> SmallWorldTest::Plant(std::string_view locationId, int index, int level) {
  GrowLocationState& location = Location(locationId);
  location.GrowRoom->FindOrCreatePlotGroup(Lookups::FindLocation(locationId)->PlotGroups()[0]->PlotGroupId);
  state->FindOrCreateStrainState("Basil", "1");
  const Engine::Ptr<PlotState> plot = location.FindOrCreatePlot(index);
  plot->StrainKey = "Basil";
  plot->Level = level;
  RateMarks::LocationChanged(locationId);
  return plot;
}

void SmallWorldTest::PassTime(std::int64_t seconds) {
  // After the constructor, PassTime(600) moves the clock from 1,800,000,000 to 1,800,000,600. No
  // frame is run.
  state->Account->TrackedTs += static_cast<double>(seconds);
}

// An entry counts only when it equals the text as a whole; one that merely begins with it does
// not.
int SmallWorldTest::CountCalls(std::string_view call) const {
  return static_cast<int>(std::ranges::count(services.Calls, call));
}
