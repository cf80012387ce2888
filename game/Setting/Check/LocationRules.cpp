/*
 * Checks the locations with their renovations, their rows of tables and the tables themselves.
 * CheckLocations goes through them in order and hands each to the checks that compare it with the
 * rest of the document, while CheckTables needs no document and sees only the rows and tables it
 * is given. Variants share the lists with their base records, so the layout is judged without
 * them, but prices and profits with them. The rows are also gathered over all the locations,
 * because their ids must differ between locations too.
 */
#include "engine/Core/ParseNumber.h"
#include "game/Setting/Check/Rules.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/SkillTreeSkills.h"

namespace Tovra::Check {
namespace {

using Location = Row<LocationGameSettings>;

// A location without an entry gets an empty list in place of a null pointer, so the checks that
// follow need no case of their own for it.
Rows<LocationPrestigeSetting> RenovationsOf(const Document& document, const std::string& locationId) {
  const auto* rows = document.Settings.LocationPrestige.Find(locationId);
  return {document["prestige"][locationId],
          rows ? *rows : std::vector<Engine::Ptr<LocationPrestigeSetting>>()};
}

// Answers how often the location can be renovated.
int CheckRenovations(const Document& document, const std::string& locationId) {
  const auto renovations = RenovationsOf(document, locationId);
  for (const auto& renovation : renovations) {
    renovation["l"].Expect(renovation->LocationId == locationId, "must be " + Quoted(locationId));
    // The row with the number 0 is not a renovation to buy. It needs no price here and is left out
    // of the count below.
    renovation["c"].Expect(renovation->Number == 0 || renovation->Cost() > 0, "a renovation needs a price");
    // Row 0 of location "1" is the only one whose multiplier may be 0 or less.
    const bool isTunable = locationId == "1" && renovation->Number == 0;
    renovation["m"].Expect(isTunable || renovation->mMultiplierFromConfig > 0,
                           "must be above 0, or the location earns nothing");
  }
  // Of rows numbered 0, 1 and 2, two are left to be counted from 1.
  const auto priced = renovations.Where([](const auto& renovation) { return renovation.Number != 0; });
  if (locationId == "Tutorial")
    priced.Expect(priced.All.size() == 1, "the tutorial ends with exactly one renovation");
  return priced.ExpectNumbered("n", &LocationPrestigeSetting::Number, 1, 0, "renovation");
}

// Takes the rows of tables that belong to one location. The renovations are checked first because
// their count limits what a row may ask for.
void CheckRowsOfTables(const Document& document, const Location& location,
                       const Rows<PlotGroupSetting>& groups) {
  const int renovations = CheckRenovations(document, location->LocationId);
  const Ids plain = groups.IdsOf(&PlotGroupSetting::PlotGroupId);
  for (const auto& group : groups) {
    const std::string& id = group->PlotGroupId;
    // A variant such as "a::b" needs a row with the id "a". Without "::" find answers npos and
    // substr keeps the whole id, which is in the set already, so a base row passes.
    group["key"].ExpectAmong(plain, id.substr(0, id.find("::")), "row for this variant with the id");
    group["lo"].Expect(group->LocationId == location->LocationId, "must be " + Quoted(location->LocationId));
    group["lu"].ExpectEmptyOrAmong(document.LocationIds, group->LocationUnlockReq, "location");
    group["rmi"].ExpectEmptyOrAmong(document.CardIds, group->RequiredItemId, "manager or strain");
    // One more than the location has is still allowed: with 3 renovations, 4 passes and 5 is
    // reported. The long long keeps the sum from overflowing.
    group["ru"].Expect(group->RenoUnlockReq <= renovations + 1LL,
                       "asks for more renovations than the location has");
  }
}

void CheckSingleTables(const Document& document, const Location& location, const Rows<PlotSetting>& plots) {
  // The share of a price that is left when the best skill and the best manager boost apply
  // together. They multiply, so discounts of 0.2 and 0.5 leave 0.8 * 0.5 = 0.4. An initial price
  // of 2 then falls to 0.8 and is reported, while 3 gives 1.2 and passes.
  const double leastShare =
      (1 - document.BestSkill(SkillTreeSkills::GrowRoomCost)) *
      (1 - document.BestManagerBoost(location->CountryId, ManagerRoles::GrowRoom, BoosterTypes::UpgradeCost));
  for (const auto& plot : plots) {
    // Table 3 of location "2" has the key "l2p3".
    const std::string key = "l" + location->LocationId + "p" + std::to_string(plot->Index);
    // Asking for "::" after the key lets the variants through but keeps "l2p31" from passing as
    // one of "l2p3".
    plot["key"].Expect(plot->Key == key || plot->Key.starts_with(key + "::"), "must be " + Quoted(key));
    plot["lo"].Expect(plot->LocationId == location->LocationId, "must be " + Quoted(location->LocationId));
    plot["s"].ExpectEmptyOrAmong(document.StrainIds, plot->RequiredStrainKey, "strain");
    plot["wp"].Expect(plot->InitialPrice * leastShare > 1,
                      "must stay above 1 after all discounts, or levels cost nothing");
  }
}

void CheckCrates(const Document& document, const Location& location) {
  using Setting = LocationGameSettings;
  // Pairs the key in the document with a pointer to the member, so that one loop checks all eight
  // fields and reports at the right key. None of them may be left empty, since the loop uses
  // ExpectAmong.
  constexpr std::pair<std::string_view, std::string Setting::*> Crates[] = {
      {"c1", &Setting::Crate1Id},         {"c2", &Setting::Crate2Id},         {"c3", &Setting::Crate3Id},
      {"c4", &Setting::Crate4Id},         {"c5", &Setting::Crate5Id},         {"c6", &Setting::Crate6Id},
      {"mg1", &Setting::Manager1CrateId}, {"mg2", &Setting::Manager2CrateId},
  };
  for (const auto& [key, id] : Crates)
    location[key].ExpectAmong(document.LootBoxIds, location.Record->*id, "loot box");
}

// Called for the location "Tutorial" only, and adds to the general rules that hold for it as well.
void CheckTutorial(const Location& location, const Rows<PlotGroupSetting>& groups) {
  constexpr std::string_view NeedsPrice = "the tutorial sells automation, which needs a price";
  location["agc"].Expect(location->AutomateGrowRoomCost > 0, NeedsPrice);
  location["apc"].Expect(location->AutomateProcessingCost > 0, NeedsPrice);
  location["adc"].Expect(location->AutomateDispensaryCost > 0, NeedsPrice);
  groups.Expect(groups.All.size() == 1, "the tutorial has exactly one row");
}

void CheckId(const Document& document, const Location& location) {
  const std::string& id = location->LocationId;
  location["id"].Expect(id == "Tutorial" || Engine::ParseNumber<int>(id),
                        R"(must be "Tutorial" or a whole number)");
  location["c"].ExpectAmong(document.CountryIds, location->CountryId, "country");
  // The link is kept on both sides: the location names its country and the country lists the
  // location. If no country has the id, the loop does not run and the finding above is the only
  // one.
  for (const auto& country : document.Countries.Where(&CountrySetting::Id, location->CountryId)) {
    country["locations"].Expect(std::ranges::count(country->Locations, id) == 1,
                                "must list " + Quoted(id) + " once");
  }
}

}  // namespace

// The base rows must divide the tables among them, so that each table has exactly one holder. The
// first loop looks from the tables and finds gaps and overlaps, the second looks from the rows and
// finds those that reach past the tables there are.
void CheckTables(const Rows<PlotGroupSetting>& allGroups, const Rows<PlotSetting>& allPlots) {
  const auto groups = allGroups.Where([](const auto& group) { return !group.IsVariant(); });
  const auto plots = allPlots.Where([](const auto& plot) { return !plot.IsVariant(); });
  groups.Expect(!groups.empty(), "there must be a row of tables");
  const int last = plots.ExpectNumbered("pn", &PlotSetting::Index, 1, 1, "table");
  for (const auto& plot : plots) {
    const auto holders = groups.Where([&](const auto& group) { return group.Holds(plot->Index); });
    const std::string table = "table " + std::to_string(plot->Index);
    // Without a single row the finding above is enough, so the tables do not each add another.
    holders.Expect(groups.empty() || !holders.empty(), "no row holds " + table);
    if (holders.All.size() > 1) holders.All[1].Report("overlaps another row at " + table);
  }
  for (const auto& group : groups) {
    // The count is compared with what is left from the first table on: of 6 tables, a row that
    // starts at 4 may hold 3. Adding index and count instead could overflow for a huge count.
    group.Expect(group->Index >= 1 && group->PlotCount >= 1 && group->PlotCount <= last - group->Index + 1,
                 "must hold some of the tables 1 to " + std::to_string(last) + " and no others");
  }
  // Goes through all the tables again, variants included, since a variant brings its own price and
  // profit.
  for (const auto& plot : allPlots) {
    plot["pm"].Expect(plot->PriceMultipler > 1,
                      "must be above 1, since the price of several levels divides by its excess");
    plot["ip"].Expect(plot->InitialProfit > 0, "must be above 0, or the table earns nothing");
  }
}

void CheckLocations(const Document& document) {
  const auto& locations = document.Locations;
  locations.ExpectUnique("id", &LocationGameSettings::LocationId);
  for (const char* id : {"Tutorial", "1"}) locations.ExpectAmong(document.LocationIds, id, "location");
  // Looks from the side of the renovations. Those filed under an unknown location would not be met
  // by the loop over the locations below.
  for (const auto& [id, rows] : document.Settings.LocationPrestige) {
    document["prestige"][id].ExpectAmong(document.LocationIds, id, "location");
  }

  Rows<PlotGroupSetting> allGroups(locations, {});
  const LocationGameSettings* previous = nullptr;
  for (const Location& location : locations) {
    const Rows groups(location["pgs"], location->AllPlotGroups);
    const Rows plots(location["ps"], location->AllPlots);
    // Equal orders are reported too, and the first location has nothing to be compared with.
    location["o"].Expect(!previous || location->Order > previous->Order,
                         "must be above that of the location before");
    CheckId(document, location);
    CheckCrates(document, location);
    CheckTables(groups, plots);
    CheckRowsOfTables(document, location, groups);
    CheckSingleTables(document, location, plots);
    if (location->LocationId == "Tutorial") CheckTutorial(location, groups);
    allGroups.All.insert(allGroups.end(), groups.begin(), groups.end());
    previous = location.Record;
  }
  // This has to wait until the loop is done, as two locations with the same row id show up only
  // when their rows are together.
  allGroups.ExpectUnique("key", &PlotGroupSetting::PlotGroupId);
}

}  // namespace Tovra::Check
