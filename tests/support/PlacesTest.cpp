/*
 * Holds a small world with numbers that can be worked out by hand, and helpers that bring its
 * records into a wanted state. ConfigureWith lays a test's own root keys over that world and hands
 * the result to Configure. Plant, Learn and Activate then change the records directly, without
 * playing the game or paying for anything here, so a test can set up just the boosts whose effect
 * it calculates.
 */
#include "tests/support/PlacesTest.h"

#include "engine/Records/Json.h"
#include "engine/Records/JsonValue.h"
#include "game/Core/RateMarks.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Root/SavedBusiness.h"

using namespace Tovra;

namespace {

// Strain properties, manager upgrades and skill levels are given for level 1 only, which is the
// level that Plant and Learn set. A test that needs a higher one has to bring its own root keys.
constexpr std::string_view World = R"({
  "defaults": {"processingDurationBase": 7, "dispensaryCustomerRate": 0.5, "sweeperSpeedBase": 100,
    "dispensaryTransactionTime": 2, "dispensaryBaseCustomerSpeed": 200, "strainBaseProfit": 10,
    "autoSortRatio": 1.2, "replantTutorialUnlockRow": 2, "startingGems": 30},
  "locationSettings": [
    {"id": "1", "c": "1", "bpm": 5,
     "pgs": [{"key": "near", "lo": "1", "pi": 1, "pc": 2}, {"key": "far", "lo": "1", "pi": 3, "pc": 2, "ru": 2}],
     "ps": [{"key": "l1p1", "lo": "1", "pn": 1, "wp": 100, "pm": 2, "ip": 10},
            {"key": "l1p2", "lo": "1", "pn": 2, "wp": 3.7, "pm": 1.07, "ip": 40},
            {"key": "l1p3", "lo": "1", "pn": 3, "wp": 100, "pm": 1, "ip": 20, "s": "Rich"},
            {"key": "l1p4", "lo": "1", "pn": 4, "wp": 0, "pm": 1.0001}]},
    {"id": "2", "c": "1", "pgs": [{"key": "abroad", "lo": "2", "pi": 1, "pc": 1}], "ps": []},
    {"id": "Tutorial", "c": "Tutorial", "pgs": [{"key": "first", "lo": "Tutorial", "pi": 1, "pc": 1}], "ps": []}],
  "countries": [{"id": "1", "locations": ["1", "2"],
    "plotMilestones": [{"l": 1, "mdv": "9"},
      {"l": 10, "mdv": "9", "b": {"t": "AddWorker", "e": 2.5}, "b2": {"t": "Production", "e": 3}},
      {"l": 25, "mdt": "Gem", "mdv": "4", "b": {"t": "AddWorker", "e": 3.5}, "b2": {"t": "Duration", "e": 0.5}},
      {"l": 50, "mdt": "LootTable", "mdv": "cards", "b": {"t": "ConveyorSpeed", "e": 2}}],
    "processingMilestones": [{"l": 1}, {"l": 10, "b": {"t": "Production", "e": 3}},
      {"l": 25, "b": {"t": "Duration", "e": 0.5}, "b2": {"t": "ConveyorSpeed", "e": 2}}, {"l": 50}],
    "dispensaryMilestones": [{"l": 1}, {"l": 10, "b": {"t": "Profit", "e": 2}, "b2": {"t": "Production", "e": 1.5}},
      {"l": 25, "b": {"t": "CustomerRate", "e": 4}, "b2": {"t": "Duration", "e": 0.25}},
      {"l": 50, "b": {"t": "CustomerSpeed", "e": 1.5}}]}],
  "curves": {"bottlingLevel_1": [{"curve": "Linear", "c": 100}], "dispensaryLevel_1": [{"curve": "Linear", "c": 100}],
    "bottlingProduction_1": [{"curve": "Linear", "m": 10}], "dispensaryProfit_1": [{"curve": "Linear", "m": 10}],
    "bottlingProduction_Tutorial": [{"curve": "Linear", "m": 7}], "dispensaryProfit_Tutorial": [{"curve": "Linear", "m": 2}]},
  "prestige": {"1": [{"n": 0, "m": 1}, {"n": 1, "c": 1000, "m": 3}]},
  "events": [{"k": "eventA", "l": "balanceA", "sts": 1490000000, "dd": 20000}],
  "strains": [{"key": "Plain", "l": "1", "d": 1, "sl": 1}, {"key": "Rich", "l": "1", "d": 1, "ra": "Rare"}],
  "strainProperties": [{"k": "Plain", "l": 1, "d": 1, "p": 1}, {"k": "Rich", "l": 1, "d": 1, "p": 3}],
  "managers": [{"id": "Bottler", "cty": "1", "p": "StockRoom", "sl": 2}, {"id": "Seller", "cty": "1", "p": "Dispensary"},
    {"id": "Haggler", "cty": "1", "p": "Dispensary"}, {"id": "Gardener", "cty": "1", "p": "GrowRoom"}],
  "managerUpgrades": [
    {"id": "Bottler", "lvl": 1, "bd": 60, "b": {"t": "SuperBottles", "e": 5}, "b2": {"t": "Duration", "e": 0.25}},
    {"id": "Seller", "lvl": 1, "bd": 60, "b": {"t": "Profit", "e": 5}, "b2": {"t": "CustomerRate", "e": 2}},
    {"id": "Haggler", "lvl": 1, "bd": 60, "b": {"t": "UpgradeCost", "e": 0.75}},
    {"id": "Gardener", "lvl": 1, "bd": 60, "b": {"t": "UpgradeCost", "e": 0.75}}],
  "skills": [{"Key": "fast", "SkillType": "BottlerSpeed"}, {"Key": "busy", "SkillType": "CustomerRate"},
    {"Key": "shop", "SkillType": "DispensaryCost"}, {"Key": "tables", "SkillType": "GrowRoomCost"},
    {"Key": "hands", "SkillType": "ExtraTrimmer"}],
  "skillLevels": [{"Key": "fast", "Level": 1, "BoostValue": 2}, {"Key": "busy", "Level": 1, "BoostValue": 3},
    {"Key": "shop", "Level": 1, "BoostValue": 0.25}, {"Key": "tables", "Level": 1, "BoostValue": 0.25},
    {"Key": "hands", "Level": 1, "BoostValue": 1.9}]})";

}  // namespace

// The references to the place and the country are bound before this body runs, so they already
// exist when the world is configured.
PlacesTest::PlacesTest() { ConfigureWith({}); }

// Starts from the constant world each time, so keys from an earlier call are not carried over. A
// root key is replaced whole: giving "defaults" with one entry drops all its other entries.
void PlacesTest::ConfigureWith(std::string_view rootKeys) {
  auto keys = Engine::Json::Parse<Engine::OrderedMap<std::string, Engine::JsonValue>>(World);
  // The braces make the keys an object of their own. Without keys this reads "{}" and changes
  // nothing.
  Engine::Json::Read('{' + std::string(rootKeys) + '}', keys);
  const std::string json = Engine::Json::Write(keys);
  // Configure gets the keys without the outer braces, so a text of 7 characters such as {"a":1} is
  // passed on as the 5 between them.
  Configure(std::string_view(json).substr(1, json.size() - 2));
}

// The level is the one to reach, not the number to add: a table at level 3 that is planted with 10
// gets 7 more.
PlotState& PlacesTest::Plant(int index, std::string_view strain, int level) {
  // Tables 1 and 2 stand in "near", and 3 and 4 in "far". The row is there before its table is
  // asked for.
  location.GrowRoom->FindOrCreatePlotGroup(index <= 2 ? "near" : "far");
  // Sets the strain's level back to 1 even if a test had raised it.
  state->FindOrCreateStrainState(strain)->Level = 1;
  PlotState& plot = *location.FindOrCreatePlot(index);
  plot.SetStrainKey(strain);
  plot.AddLevels(level - plot.Level);
  return plot;
}

// The name should be one of the keys under "skills"; it is not looked up here. Learning a skill
// again puts a fresh record in place of the old one.
void PlacesTest::Learn(std::string_view skill) {
  SkillState& record = *state->Business->AllSkills.Set(skill, Engine::MakePtr<SkillState>());
  record.Key = skill;
  record.Level = 1;
  // Comes after the key and the level are filled in, so that nothing is worked out from a
  // half-filled record.
  RateMarks::EverythingChanged();
}

// Starts the boost but puts the manager in no room. The returned id is what a test gives to the
// room that he should work in.
int PlacesTest::Activate(std::string_view manager) {
  // The manager has to be configured for country "1", as the result of the lookup is used at once.
  const auto placed = location.FindOrCreateManager(*Lookups::FindManager(manager, "1"));
  placed->ActivateBoost();
  return placed->ManagerId;
}
