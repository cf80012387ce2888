/*
 * Builds the small world of cards that tests derive from, and offers short ways to change it. The
 * constructor configures the cards, unlocks country "1" and then runs frames, so a test starts
 * with the rules already going. ConfigureCards assembles the settings as JSON text, with ForEach
 * repeating the similar rows. StartCardEvent adds its guest strain and manager to the keys of
 * StartEvent, which stores the balance before it joins the event. Place and FirstUpgradeOf work on
 * managers that this configuration must already contain.
 */
#include "tests/support/CardsTest.h"

#include "game/Setting/ManagerSetting.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Locations/ProcessingRoomState.h"
#include "game/Util/Strings.h"

using namespace Tovra;

namespace {

// The rows once for each set of arguments, which fill "{0}" and so on.
std::string ForEach(std::string_view rows, const std::vector<std::vector<std::string>>& arguments) {
  // The rows {"k": "{0}"} with the sets {"A"} and {"B"} give [{"k": "A"},{"k": "B"}]; without sets
  // the result is an empty array.
  std::string list;
  for (const auto& set : arguments) list += (list.empty() ? "" : ",") + Strings::Format(rows, set);
  return '[' + list + ']';
}

}  // namespace

CardsTest::CardsTest() {
  ConfigureCards();
  state->FindOrCreateCountryState("1")->IsUnlocked = true;
  RunFrames();
}

// The running rules note each new configuration, which is no fault.
void CardsTest::ConfigureCards(std::string_view rootKeys) {
  // The second argument is the "pl" of level 1, 2 for common and 1 for rare cards. The same table
  // serves strains and managers.
  const std::string levels = ForEach(R"({"ra": "{0}", "lv": 1, "cr": 1, "bc": 1, "pl": {1}},
      {"ra": "{0}", "lv": 2, "cr": 10, "bc": 30, "pl": 4}, {"ra": "{0}", "lv": 3, "cr": 20, "bc": 50, "pl": 4})",
                                     {{"Common", "2"}, {"Rare", "1"}});
  const std::string properties =
      ForEach(R"({"k": "{0}", "l": 1, "d": 8, "p": {1}},
      {"k": "{0}", "l": 2, "d": 8, "p": {2}}, {"k": "{0}", "l": 3, "d": 8, "p": {3}})",
              {{"Plain", "1", "2", "3"}, {"Rich", "3", "6", "9"}, {"Mild", "0.25", "0.5", "0.75"}});
  // The effect "e" is the level plus one, so level 3 multiplies out to 4 in every set.
  const std::string upgrades =
      ForEach(R"({"id": "{0}", "lvl": 1, "bd": 60, "cd": 600, "b": {"t": "Profit", "e": 2}},
      {"id": "{0}", "lvl": 2, "bd": 60, "cd": 600, "b": {"t": "Profit", "e": 3}},
      {"id": "{0}", "lvl": 3, "bd": 60, "cd": 600, "b": {"t": "Profit", "e": 4}})",
              {{"Grower"}, {"Bottler"}, {"Seller"}, {"Stranger"}});
  // The root keys follow a comma, so they must hold at least one member. With "dd" counted in
  // days, 20000 keeps eventA open for more than 54 years.
  ConfigureWith(R"("events": [{"k": "eventA", "l": "A", "sts": 1490000000, "dd": 20000}],
    "strains": [{"key": "Plain", "d": 8}, {"key": "Rich", "d": 8, "ra": "Rare"}, {"key": "Mild", "d": 8}],
    "managers": [{"id": "Grower", "n": "Gus", "cty": "1", "p": "GrowRoom"},
      {"id": "Bottler", "n": "Bea", "cty": "1", "p": "StockRoom", "r": "Rare", "sl": 2},
      {"id": "Seller", "cty": "1", "p": "Dispensary", "c": 100, "reu": "10, 20,40"},
      {"id": "Stranger", "cty": "2", "p": "GrowRoom"}],
    "strainLevels": )" +
                levels + R"(, "managerLevels": )" + levels + R"(, "strainProperties": )" + properties +
                R"(, "managerUpgrades": )" + upgrades + ',' + std::string(rootKeys));
}

EventState& CardsTest::StartEvent(std::string_view type, std::string_view keys) {
  // The balance is named "A" because that is the "l" of eventA. It has to be there before joining,
  // and the keys may not be empty, since a comma precedes them.
  PutBalance("A",
             Strings::Format(R"({"bk": "A", "etp": "{0}", {1}})", {std::string(type), std::string(keys)}));
  return JoinEvent("eventA");
}

EventState& CardsTest::StartCardEvent(std::string_view keys) {
  return StartEvent("Card", R"("cardEventStrains": [{"key": "Guest", "ra": "Rare"}],
    "cardEventStrainProperties": [{"k": "Guest", "l": 1, "p": 1}, {"k": "Guest", "l": 2, "p": 2}],
    "eventStrainLevels": [{"ra": "Rare", "lv": 1, "pl": 1}, {"ra": "Rare", "lv": 2, "cr": 3, "bc": 5, "pl": 2}],
    "eventAssignedManagers": [{"id": "Host", "r": "Rare"}],
    "eventManagerUpgrades": [{"id": "Host", "lvl": 1}, {"id": "Host", "lvl": 2}],
    "cardEventManagerLevels": [{"ra": "Rare", "lv": 2, "cr": 3, "bc": 5}],)" +
                                std::string(keys));
}

ManagerLocationState& CardsTest::Place(GrowLocationState& location, std::string_view key) {
  // The key must belong to a configured manager, as the result of the lookup is dereferenced
  // unchecked.
  ManagerLocationState& manager = *location.FindOrCreateManager(*Lookups::FindManager(key));
  if (manager.Role() == ManagerRoles::StockRoom) {
    location.ProcessingRoom->SetManagerId(manager.ManagerId);
  } else if (manager.Role() == ManagerRoles::Dispensary) {
    location.Dispensary->SetManagerId(manager.ManagerId);
  } else {
    // Any other role is treated as a grower's. In location "1" the group is "row1", which must
    // exist already, because it is looked up and not created.
    location.GrowRoom->FindPlotGroup("row" + location.LocationId)->SetManagerId(manager.ManagerId);
  }
  return manager;
}

// Refers to the settings row itself, so a change reaches whoever reads that row afterwards.
ManagerUpgradeSettings& CardsTest::FirstUpgradeOf(std::string_view key) {
  return *Lookups::FindManagerUpgradeLevel(1, key);
}
