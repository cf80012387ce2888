/*
 * Builds the settings and state of two small locations whose rates can be worked out in the head.
 * ConfigureWith assembles the document from text in which '#' stands for the location's id, and
 * the constructor then makes the records that match it. Plant and SetRates write levels straight
 * into those records and report the location to RateMarks afterwards. The ids in the settings and
 * in the state have to agree, as with "row1" and "row2".
 */
#include "tests/support/SmallBusinessTest.h"

#include "game/Core/RateMarks.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/ProcessingRoomState.h"

using namespace Tovra;

namespace {

// Ends in a comma because the caller's root keys follow it directly.
constexpr std::string_view UsualStrains = R"(
    "strains": [{"key": "Plain", "d": 8, "pt": "Indica"}, {"key": "Rich", "d": 8, "pt": "Sativa", "ra": "Rare"}],
    "strainProperties": [{"k": "Plain", "l": 1, "d": 8, "p": 1}, {"k": "Rich", "l": 1, "d": 8, "p": 3}],
    "strainLevels": [{"ra": "Common", "lv": 1, "pl": 2}, {"ra": "Rare", "lv": 1, "pl": 1}],)";

std::string WithId(std::string text, char id) {
  std::ranges::replace(text, '#', id);
  return text;
}

// Gives two JSON members or elements with a comma between them: "dispensaryLevel_#" becomes
// "dispensaryLevel_1" and "dispensaryLevel_2".
std::string ForBothLocations(const std::string& text) { return WithId(text, '1') + ',' + WithId(text, '2'); }

}  // namespace

SmallBusinessTest::SmallBusinessTest() {
  // ConfigureWith puts a comma before the root keys, so it needs at least one; an empty list of
  // trades serves here.
  ConfigureWith(R"("trades": [])");
  // StandAt also moves the player, so "1" has to come last for the player to end up there.
  second = &StandAt("2");
  first = &StandAt("1");
  for (GrowLocationState* location : {first, second}) {
    location->IsUnlocked = true;
    // The name must be the key of the row in the settings, which is "row#" with the id filled in.
    location->GrowRoom->FindOrCreatePlotGroup("row" + location->LocationId);
  }
  for (const char* strain : {"Plain", "Rich"}) state->FindOrCreateStrainState(strain)->Level = 1;
}

void SmallBusinessTest::ConfigureWith(std::string_view rootKeys) {
  const std::string locations = ForBothLocations(R"({"id": "#", "c": "1", "o": #,
      "pgs": [{"key": "row#", "lo": "#", "pi": 1, "pc": 3}],
      "ps": [{"key": "l#p1", "pn": 1, "lo": "#", "ip": 10}, {"key": "l#p2", "pn": 2, "lo": "#", "ip": 20},
             {"key": "l#p3", "pn": 3, "lo": "#", "ip": 30}]})");
  const std::string curves = ForBothLocations(R"(
      "bottlingProduction_#": [{"curve": "Linear", "m": 1}], "dispensaryProfit_#": [{"curve": "Linear", "m": 1}],
      "dispensaryLevel_#": [{"curve": "Linear", "m": 1000}])") +
                             R"(, "bottlingLevel_1": [{"curve": "Linear", "m": 10}],
                                   "bottlingLevel_2": [{"curve": "Linear", "m": 100}])";
  // The quoted name is looked for anywhere in the text. A test that brings strains loses the whole
  // usual block, so it also has to bring the strain properties and strain levels it needs.
  const bool bringsStrains = rootKeys.find(R"("strains")") != std::string_view::npos;
  Configure(R"("locationSettings": [)" + locations + R"(], "curves": {)" + curves + R"(},
    "defaults": {"walkTimeBetweenPlants": 2, "processingDurationBase": 1, "dispensaryCustomerRate": 1,
      "strainBaseProfit": 10, "idleProfitTimeMax": 7200, "balancedIdleRatio": 3, "friendProfitBoost": 2,
      "adViewMultiplier": 2, "adViewMultiplierTimePerAd": 3600, "adViewMultiplierMaxTime": 28800,
      "adViewMultiplierMaxTimeTestGroup": 43200},
    "countries": [{"id": "1", "locations": ["1", "2"],
      "plotMilestones": [{"lid": "", "l": 1}, {"lid": "", "l": 10, "b": {"t": "Production", "e": 2}}, {"lid": "", "l": 999}],
      "processingMilestones": [{"lid": "", "l": 1}, {"lid": "", "l": 500, "b": {"t": "Production", "e": 2}}],
      "dispensaryMilestones": [{"lid": "", "l": 1}, {"lid": "", "l": 500, "b": {"t": "Profit", "e": 2}}]}],)" +
            std::string(bringsStrains ? "" : UsualStrains) + std::string(rootKeys));
}

// The reference leads into the current document, so a change lasts until the next ConfigureWith
// replaces that document.
DefaultSettings& SmallBusinessTest::Tunables() { return *GameConfigData::CurrentData()->Settings.Defaults; }

PlotState& SmallBusinessTest::Plant(GrowLocationState& location, int index, std::string_view strain,
                                    int level) {
  PlotState& plot = *location.FindOrCreatePlot(index);
  plot.Level = level;
  plot.SetStrainKey(strain);
  // Reported last, when the level and the strain are both in place.
  RateMarks::LocationChanged(location.LocationId);
  return plot;
}

void SmallBusinessTest::SetRates(GrowLocationState& location, int growRoom, int processingRoom,
                                 int dispensary) {
  // Table 1 yields 10 a level in a cycle of 10 seconds, so level 4 gives 40 a cycle, or 4 a
  // second, which makes the rate equal to the level.
  Plant(location, 1, "Plain", growRoom);
  location.ProcessingRoom->Level = processingRoom;
  location.Dispensary->Level = dispensary;
  RateMarks::LocationChanged(location.LocationId);
}
