/*
 * Breaks a sound configuration or balance file in one place and expects CheckWorld to name that
 * place and the rule. Two tables of Breach hold the edits; their loops write each edit into a
 * fresh copy, run the complete check and look for the finding with Finds. Both tables rest on a
 * check that the unedited input gives no finding, for otherwise a match could come from the input
 * and not from the edit. The last two tests make several edits together, where a rule depends on
 * how tables, rows, strains and skills relate.
 */
#include <gmock/gmock.h>

#include "game/Setting/Check/WorldCheck.h"
#include "tests/game/Setting/Check/EventCheck.h"

namespace Tovra::Check {

// Lets GoogleTest print a Finding as its path and reason when a match fails. It must stay outside
// the unnamed namespace below: GoogleTest finds PrintTo by argument-dependent lookup, which does
// not look in there. The line break at the start sets the findings of a list under one another.
void PrintTo(const Finding& finding, std::ostream* out) {
  *out << "\n" << finding.Path << ": " << finding.Reason;
}

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

// Matches a list of findings in which at least one has exactly this path and a reason containing
// the given text. Other findings may stand beside it, because one edit can break several rules.
// FieldsAre takes Finding apart by position, so it needs a type of two fields, path first; a third
// field in Finding would stop this from compiling.
auto Finds(const std::string& path, const std::string& reason) {
  return Contains(testing::FieldsAre(path, HasSubstr(reason)));
}

// One edit, a part of the reason given for it and, where that is not the edited one, the path of the finding.
struct Breach {
  // Where the edit goes: member names joined by dots, with zero-based indices in brackets. In
  // "prestige.1[2]" the 1 is a member name, the number of a location, and 2 picks the third entry.
  // For a balance file the path starts inside that file, without the "fair." that its findings
  // carry.
  std::string Path;
  // JSON source and not a plain value, so a text brings its own quotes inside the raw string,
  // while 5, null and [] stand bare.
  std::string Value;
  std::string Reason;
  // A row that leaves this out gets an empty string by aggregate initialisation, and the loops
  // then use Path. It differs where the rule blames a neighbour or the whole list: widening
  // locationSettings[1].pgs[0] to 5 tables is reported at pgs[1], which then shares table 5 with
  // it.
  std::string FoundAt;
};

// The rows are independent, each applied alone to the shipped configuration, so their order does
// not matter. Many values sit right at a limit. timeSkipCosts[1].miS leaves a gap at 61 and
// overlaps at 59, so 60 is the start that fits. An event with "dd" 3 cannot repeat after "rep" 2,
// and a tournament whose "ets" is 86401 outlasts by one second the day that "rep" 1 allows. Reward
// rows for ranks 1 to 3 and 3 to 9 clash over rank 3. Power station levels are compared within one
// "pid": 5, then 4, with the 3 of another between them.
const Breach WorldBreaches[] = {
    {"strains[0].colour", "1", "does not know this key"},
    {"strains[0].d", R"("long")", "expected"},
    {"strains[1]", "null", "null stands in place"},
    {"sideGigs", "", "missing"},

    {"strains[2].pn", R"("x")", R"(no sprite "x")"},
    {"managers[1].pfab", R"("x")", R"(no outfit "x")"},
    {"managers[1].pfab", R"("CrateSkins")", "no outfit"},
    {"managers[1].b2ico", R"("x")", "no sprite"},
    {"countries[1].flagIcon", R"("x")", "no sprite"},
    {"locationSettings[1].ps[0].to", R"("x")", "no sprite"},
    {"consumableBoosts[0].mai", R"("x")", "no sprite"},
    {"consumableBoosts[0].ica", "", R"(no icon in country "2")", "consumableBoosts[0]"},
    {"avatars[0].ak", R"("x")", "no sprite"},
    {"artAlias", R"([{"o": "Tray", "n": "x"}])", "no sprite", "artAlias[0].n"},
    {"events", R"([{"k": "event1", "cs": "x"}])", "no currency skin", "events[0].cs"},

    {"defaults.maxTimeDeltaFromUpdate", "", "the clock never advances"},
    {"defaults.gemCostPerLazyTokin", "0", "above 0"},
    {"defaults.adViewMultiplierMaxTime", "3600", "above 3600"},
    {"defaults.isMoonUnlockable", "false", R"(country "4")"},
    {"defaults.useSessionMismatchProtection", "", "must be true"},
    {"defaults.ntpServers", "", "must name a server"},
    {"defaults.tutorialBoostKey", R"("x")", "no boost"},
    {"defaults.tutorialManagerKey", R"("x")", "no manager"},
    {"defaults.starterEventId", R"("x")", "no event"},

    {"countries[0]", "", "must begin with", "countries"},
    {"countries[3].id", R"("2")", "used twice"},
    {"countries[7].id", R"("8")", "names and art"},
    {"countries[3].unlockCurrency", R"("1")", "the country before"},
    {"countries[2].locations", "[]", "needs a location"},
    {"countries[2].locations[1]", R"("1")", "no location in this country"},
    {"countries[2].locations[1]", "", "once", "countries[2].locations"},
    {"countries[0].locations", R"(["Tutorial", "1"])", "to itself"},
    {"countries[1].processingMilestones", "[]", "nothing can be upgraded"},
    {"countries[1].plotMilestones[0]", "", "must be level 1"},
    {"countries[1].dispensaryMilestones[0].b", R"({"t": "Profit", "e": 2})", "without a boost",
     "countries[1].dispensaryMilestones[0]"},
    {"countries[1].plotMilestones[2].l", "2", "must rise"},
    {"countries[1].plotMilestones[2].lid", R"("6")", "no location in this country"},
    {"countries[1].plotMilestones[1].mdt", R"("Cake")", "no kind of drop"},
    {"countries[1].plotMilestones[1].mdv", R"("some")", "whole number"},
    {"countries[1].plotMilestones[1].mdt", R"("LootTable")", "no loot table",
     "countries[1].plotMilestones[1].mdv"},
    {"countries[1].dispensaryMilestones[1]", R"({"l": 2, "b": {"t": "CustomerRate", "e": 2}})",
     "faster than the counter"},
    {"managers", R"([{"id": "m", "cty": "1", "p": "GrowRoom"}])",
     R"("1" has no manager for the role StockRoom)"},

    {"locationSettings[1]", "", R"(no location "1")", "locationSettings"},
    {"locationSettings[2].id", R"("two")", "whole number"},
    {"locationSettings[2].id", R"("1")", "used twice"},
    {"locationSettings[2].c", R"("9")", "no country"},
    {"locationSettings[2].o", "1", "above that of the location before"},
    {"locationSettings[1].uc", "5", "must be free"},
    {"powerStationMilestones", R"([{"e": "LOCATION", "v": "6"}])", "must not be locked",
     "powerStationMilestones[0].v"},
    {"locationSettings[1].mg2", R"("x")", "no loot box"},
    {"locationSettings[0].apc", "0", "needs a price"},
    {"locationSettings[0].pgs[1]", "{}", "exactly one row", "locationSettings[0].pgs"},
    {"locationSettings[1].pgs", "[]", "must be a row"},
    {"locationSettings[1].pgs[0].pc", "5", "overlaps another row at table 5", "locationSettings[1].pgs[1]"},
    {"locationSettings[1].pgs[0].pc", "3", "no row holds table 4", "locationSettings[1].pgs"},
    {"locationSettings[0].pgs[0].pc", "19", "and no others", "locationSettings[0].pgs[0]"},
    {"locationSettings[0].pgs[0].pc", "99", "at most 20"},
    {"locationSettings[2].pgs[0].key", R"("l1r1")", "used twice"},
    {"locationSettings[1].pgs[1].key", R"("x::wide")", "no row for this variant"},
    {"locationSettings[1].pgs[1].lo", R"("2")", R"(must be "1")"},
    {"locationSettings[1].pgs[1].lu", R"("x")", "no location"},
    {"locationSettings[1].pgs[1].rmi", R"("x")", "no manager or strain"},
    {"locationSettings[1].pgs[1].ru", "99", "more renovations"},
    {"locationSettings[1].ps[1]", "", "table 2 is missing", "locationSettings[1].ps"},
    {"locationSettings[1].ps[1].pn", "1", "table 1 is there twice"},
    {"locationSettings[1].ps[0].pn", "0", "at least 1"},
    {"locationSettings[1].ps[1].key", R"("second")", R"(must be "l1p2")"},
    {"locationSettings[1].ps[1].lo", R"("2")", R"(must be "1")"},
    {"locationSettings[1].ps[1].s", R"("x")", "no strain"},
    {"locationSettings[1].ps[1].pm", "1", "above 1"},
    {"locationSettings[1].ps[1].ip", "0", "earns nothing"},
    {"locationSettings[1].ps[1].wp", "1.5", "after all discounts"},

    {"prestige.x", "[]", "no location"},
    {"prestige.Tutorial", "[]", "exactly one renovation"},
    {"prestige.1[2]", "", "renovation 2 is missing", "prestige.1"},
    {"prestige.1[1].l", R"("2")", R"(must be "1")"},
    {"prestige.1[1].c", "0", "needs a price"},
    {"prestige.2[0].m", "0", "earns nothing"},

    {"curves.dispensaryLevel_Tutorial", "", "is missing"},
    {"curves.bottlingLevel_1", "[]", "needs a segment"},
    {"curves.bottlingProduction_1[0].xMax", "0", "below xMin"},
    {"curves.bottlingProduction_1[1].xMin", "2", "overlaps"},
    {"curves.bottlingProduction_1[1].xMin", "999", "gap"},
    {"curves.bottlingProduction_1[0].c", "-1e9", "at least 1 at level 1", "curves.bottlingProduction_1"},
    {"curves.bottlingLevel_1[0].c", "1e9", "finite", "curves.bottlingLevel_1"},

    {"strains[0].key", R"("x")", R"(no strain "Strain1")", "strains"},
    {"strains[1].key", R"("Strain1")", "used twice"},
    {"strains", R"([{"key": "Strain1"}])", "nothing to plant"},
    {"strains[0].sl", "99", "above the top level"},
    {"strains[0].l", R"("x")", "no location"},
    {"strains[0].d", "0.1", "longer than the walk"},
    {"strainProperties[1]", "", R"(level 2 of "Strain1" is missing)", "strainProperties"},
    {"strainProperties[1].k", R"("x")", "no strain"},
    {"strainProperties[1].p", "0", "earns nothing"},
    {"strainLevels[1]", "", R"(level 2 of the rarity "Common" is missing)", "strainLevels"},
    {"strainLevels[1].cr", "0", "must cost cards"},
    {"managerLevels[1].bc", "0", "must cost tokins"},
    {"managerLevels[0]", "", R"(level 1 of the rarity "Common" is missing)", "managerLevels"},
    {"managers[1].id", R"("Manager01")", "used twice"},
    {"managers[0].cty", R"("x")", "no country"},
    {"managerUpgrades[7]", "", R"(level 8 of "Manager01" is missing)", "managerUpgrades"},
    {"managerUpgrades[0].id", R"("x")", "no manager"},
    {"managerUpgrades[0].b", R"({"t": "Duration", "e": 2})", "share taken off", "managerUpgrades[0].b.e"},
    {"managerUpgrades[0]", R"({"id": "Manager03", "b2": {"t": "Duration", "e": 2}})", "factor on the time",
     "managerUpgrades[0].b2.e"},
    {"managerUpgrades[0]", R"({"id": "Manager01", "b": {"t": 10, "e": 0.2}, "b2": {"t": 10, "e": 0.3}})",
     "two reductions", "managerUpgrades[0].b2"},
    {"trades[1].k", R"("trade1")", "used twice"},
    {"trades[0].tt", R"("tt")", "no kind of trade"},
    {"trades[0].it", R"("x")", "no card or rarity"},
    {"trades[0].ot", R"("x")", "no card or rarity"},
    {"trades[0].mi", R"("Tutorial")", "location numbers", "trades[0]"},
    {"trades[0].ov", "0", "above 0"},
    {"trades[0].mii", "1", "worth one of the output"},
    {"trades[0].mai", "1", "must not be below"},

    {"skills[0].Row", "9", "row 3, column 1", "skills"},
    {"skills[1].Key", R"("SkillTapPower")", "used twice"},
    {"skills[1].Col", "1", "stands in the place of", "skills[1]"},
    {"skills[0].SkillType", R"("Luck")", "no type of skill"},
    {"skills[0].SkillTarget", R"("All")", "never asks"},
    {"skills[1].ConnectedNodeDirections", "[]", "never opens"},
    {"skills[0].ConnectedNodeDirections", R"(["W"])", R"(direction "W")"},
    {"skillDependencies[0]", "", "needs a requirement", "skills[1]"},
    {"skillDependencies[0].Key", R"("x")", "no skill"},
    {"skillDependencies[0].RequirementId", R"("x")", "no skill"},
    {"skillDependencies[0].RequirementType", R"("Country")", "no country",
     "skillDependencies[0].RequirementId"},
    {"skillDependencies[0].RequirementType", R"("x")", "must be"},
    {"skillDependencies[0].RequiredLevel", "99", "above the top level"},
    {"skillLevels[1]", "", R"(level 2 of "SkillTapPower" is missing)", "skillLevels"},
    {"skillLevels[0].Key", R"("x")", "no skill"},
    {"skillLevels[0].SkillPointCost", "0", "cannot be bought"},

    {"items[0].s", R"("x")", "no manager or strain"},
    {"items[1].k", R"("scStrain1")", "used twice"},
    {"lootTables[0].qx", "2", R"("gems" must be one row of 1 to 1)", "lootTables"},
    {"lootTables", "[]", R"(no loot table "vip_customer")"},
    {"lootTables[0].qx", "0", "must not be below"},
    {"lootTables[0]", R"({"it": "StrainCard", "iv": "mc_Manager01"})", "no item of a strain",
     "lootTables[0].iv"},
    {"lootTables[0]", R"({"it": "ManagerCard", "iv": "scStrain1"})", "no item of a manager",
     "lootTables[0].iv"},
    {"lootTables[0]", R"({"it": "ConsumableBoost", "iv": "x"})", "no boost", "lootTables[0].iv"},
    {"lootTables[0]", R"({"it": "Crate", "iv": "x"})", "no store chest", "lootTables[0].iv"},
    {"lootTables[1].eid", R"("gems")", "used twice"},
    {"lootBoxes[0].t", R"("x")", "no loot table"},
    {"lootBoxes[0].qx", "0", "must not be below"},
    {"freeChestSchedule", "[]", "needs a row"},
    {"freeChestSchedule[0].lb", R"("x")", "no loot box"},

    {"timeSkipCosts", "[]", "no time can be skipped"},
    {"timeSkipCosts[1].k", R"("minute")", "used twice"},
    {"timeSkipCosts[1].miS", "61", "gap"},
    {"timeSkipCosts[1].miS", "59", "overlaps"},
    {"timeSkipCosts[0].maS", "0", "must be above"},
    {"timeSkipCosts[0].maG", "0", "must not be below"},
    {"avatars[5]", "", "Female Manager 3", "avatars"},
    {"avatars[1].k", R"("Male Manager 1")", "used twice"},
    {"tutorials", "[]", "2xAd"},
    {"tutorials[0].id", R"("2xAd")", "used twice", "tutorials[1].id"},
    {"tutorials[0].l", R"("x")", "no location"},

    {"goals2", R"([{"ltid": "x"}])", "no loot table", "goals2[0].ltid"},
    {"goals2", R"([{"id": "a"}, {"id": "a"}])", "used twice", "goals2[1].id"},
    {"goals2", R"([{"gcmn": 2, "gcmx": 1}])", R"(below "gcmn")", "goals2[0].gcmx"},
    {"goals2", R"([{"gpmn": 2, "gpmx": 1}])", R"(below "gpmn")", "goals2[0].gpmx"},
    {"goals2", R"([{"ml": 2, "mx": 1}])", R"(below "ml")", "goals2[0].mx"},
    {"goals2", R"([{"gtp": "SpendCash", "gt": "Highest"}])", "no place of goals", "goals2[0].gt"},
    {"goals2", R"([{"gtp": "UpgradeStrain", "gt": "Rear"}])", "no target of goals", "goals2[0].gt"},
    {"goals2", R"([{"gtp": "UpgradeRow"}])", "names no title", "goals2[0].tk"},
    {"goalRewardSchedule", R"([{"t": "hourly"}])", "no kind of goal", "goalRewardSchedule[0].t"},
    {"goalRewardSchedule", R"([{"lb": "x"}])", "no loot box", "goalRewardSchedule[0].lb"},
    {"goalRewardSchedule", R"([{"i": "a"}, {"i": "a"}])", "used twice", "goalRewardSchedule[1].i"},
    {"goalRewardSchedule", R"([{"ml": 9, "mx": 8}])", R"(below "ml")", "goalRewardSchedule[0].mx"},
    {"dailyRewards", R"([{"d": 1}, {"d": 3}])", "day 2 is missing"},
    {"dailyRewards", R"([{"k": "a", "d": 1}, {"k": "a", "d": 2}])", "used twice", "dailyRewards[1].k"},
    {"dailyRewards", R"([{"rt": "Cake"}])", "no reward has the type", "dailyRewards[0].rt"},
    {"dailyRewards", R"([{"rt": "Boost", "rv": "x"}])", "no boost", "dailyRewards[0].rv"},
    {"dailyRewards", R"([{"rt": "Crate", "rv": "x"}])", "no crate", "dailyRewards[0].rv"},
    {"dailyRewards", R"([{"rt": "Gems"}])", "above 0", "dailyRewards[0].qu"},
    {"referral", R"([{"i": "a"}, {"i": "a"}])", "used twice", "referral[1].i"},
    {"hudAlerts", R"([{"Id": "a"}, {"Id": "a"}])", "used twice", "hudAlerts[1].Id"},
    {"testGroups", R"([{"k": "a", "sts": 2, "ets": 1}])", R"(below "sts")", "testGroups[0].ets"},
    {"testGroupAssignments", R"([{"k": "x"}])", "no test group", "testGroupAssignments[0].k"},
    {"powerStationGenerators", R"([{"pid": "1", "cid": "x"}])", "no country",
     "powerStationGenerators[0].cid"},
    {"powerStationMilestones", R"([{"pid": "1", "l": 5}, {"pid": "2", "l": 3}, {"pid": "1", "l": 4}])",
     "must not be below", "powerStationMilestones[2].l"},
    {"powerStationMilestones", R"([{"pid": "1", "e": "ROOM"}, {"pid": "1", "e": "ROOM"}])", "repeats",
     "powerStationMilestones[1].v"},
    {"powerStationMilestones", R"([{"pid": "1", "lid": "x"}])", "no location",
     "powerStationMilestones[0].lid"},

    {"storeChests", R"([{"k": "a"}, {"k": "a"}])", "used twice", "storeChests[1].k"},
    {"storeChests", R"([{"minl": "5", "mxl": "4"}])", R"(below "minl")", "storeChests[0].mxl"},
    {"storeGemOffers", R"([{"k": "a"}])", "above 0", "storeGemOffers[0].g"},
    {"storeGemOffers[0]",
     R"({"k": "a", "g": 1, "additionalRewardType": "StrainCard", "additionalReward": "x:Strains_E"})",
     "a number of cards", "storeGemOffers[0].additionalReward"},
    {"storeBudOffers", R"([{"k": "a", "b": 5}])", "tokins are free", "storeBudOffers[0].g"},
    {"storePackages1", R"([{"k": "a"}, {"k": "a"}])", "used twice", "storePackages1[1].k"},
    {"storePackages1", R"([{"sc": "x"}])", "no store chest", "storePackages1[0].sc"},
    {"storePackages1", R"([{"b": "x"}])", "no boost", "storePackages1[0].b"},
    {"storePackages1", R"([{"mk": "x"}])", "no manager", "storePackages1[0].mk"},
    {"storePackages1", R"([{"sk": "x"}])", "no strain", "storePackages1[0].sk"},
    {"storePackages1", R"([{"tg": "x"}])", "no test group", "storePackages1[0].tg"},
    {"storePackages1", R"([{"ml": "two"}])", "location's number", "storePackages1[0].ml"},
    {"storePackages1", R"([{"k": "Starter_Pack_1"}])", "no other package", "storePackages1[0].mxl"},
    {"storePackages1", R"([{"usr": true}])", "package is empty", "storePackages1[0].rt1"},
    {"storePackages2", R"([{"loc": "x"}])", "no location", "storePackages2[0].loc"},
    {"storePackages2", R"([{"loc": "1", "sc2": "x"}])", "no loot box", "storePackages2[0].sc2"},
    {"dailyDeals", R"([{"k": "a", "rt": "Gems"}, {"k": "a", "rt": "Gems"}])", "used twice",
     "dailyDeals[1].k"},
    {"dailyDeals", R"([{"rt": "Gems", "ek": "x"}])", "no deal", "dailyDeals[0].ek"},
    {"dailyDeals", R"([{"rt": "Card", "rv": "x"}])", "no loot table", "dailyDeals[0].rv"},
    {"dailyDeals", R"([{"rt": "Boost", "rv": "x"}])", "no boost", "dailyDeals[0].rv"},
    {"dailyDeals", R"([{"rt": "Chest", "rv": "x"}])", "no store chest", "dailyDeals[0].rv"},
    {"dailyDeals", R"([{"rt": "Gems", "qm": 2, "qx": 1}])", R"(below "qm")", "dailyDeals[0].qx"},
    {"dailyDealSlots", R"([{"k": 1, "rl": "x"}])", "no location", "dailyDealSlots[0].rl"},
    {"dailyDealSlots", R"([{"k": 1, "rl": "1"}, {"k": 1, "rl": "1"}])", "there twice", "dailyDealSlots[1].k"},
    {"adOffers", R"([{"hvv": false}])", "both values"},
    {"adOffers", R"([{"k": "a"}, {"k": "a"}])", "used twice", "adOffers[1].k"},
    {"adOffers", R"([{"rt": "Card", "rv": "Strains_C"}])", "a colon", "adOffers[0].rv"},
    {"adOffers", R"([{"rt": "Card", "rv": "2:x"}])", "no loot table", "adOffers[0].rv"},
    {"adOffers", R"([{"ek": "x"}])", "no offer", "adOffers[0].ek"},
    {"adOffers", R"([{"rt": "Boost", "rv": "boost_profit_2x_1h", "g": 6}])", "the store's price",
     "adOffers[0].g"},
    {"adOffers", R"([{"po": "cash"}])", "no way to pay", "adOffers[0].po"},
    {"permanentOffers", R"([{"oid": "a", "rp": "x"}])", "no permanent offer", "permanentOffers[0].rp"},
    {"vip", R"([{"IAPId": "a"}, {"IAPId": "a"}])", "used twice", "vip[1].IAPId"},
    {"vip[0].additionalRewardType", R"("Gems")", "nothing is given on top"},
    {"goldenChickens[0].additionalRewardType", R"("Gems")", "whole number",
     "goldenChickens[0].additionalReward"},
    {"goldenChickens", R"([{"k": "a"}, {"k": "a"}])", "used twice", "goldenChickens[1].k"},
    {"goldenChickens", R"([{"k": "a", "EggIncomeHours": 1}])", "must be above 0",
     "goldenChickens[0].EggHours"},
    {"webShopItems", R"([{"id": "a", "rt": ["Gems"]}])", "must match", "webShopItems[0].ri"},
    {"webShopItems", R"([{"id": "a", "rt": ["Gold"], "ri": ["1"]}])", "no reward", "webShopItems[0].rt[0]"},
    {"webShopItems", R"([{"id": "a", "rt": ["Crate"], "ri": ["x"]}])", "no store chest",
     "webShopItems[0].ri[0]"},
    {"webShopItems", R"([{"id": "a", "rt": ["StrainCard"], "ri": ["2:x"]}])", "no loot table",
     "webShopItems[0].ri[0]"},
    {"megaRewards", R"([{"id": "a"}, {"id": "a"}])", "used twice", "megaRewards[1].id"},
    {"sales", R"([{"sts": 2, "ets": 1}])", R"(below "sts")", "sales[0].ets"},
    {"sales", R"([{"st": "GemsMultiplier", "m": 1}])", "never begins", "sales[0].m"},

    {"tournaments", R"([{"k": "a"}, {"k": "a"}])", "used twice", "tournaments[1].k"},
    {"tournaments", R"([{"sts": 2, "ets": 1}])", R"(below "sts")", "tournaments[0].ets"},
    {"tournaments", R"([{"tgg": "x"}])", "no group of tournament goals", "tournaments[0].tgg"},
    {"tournaments", R"([{"erg": "x"}])", "no group of tournament rewards", "tournaments[0].erg"},
    {"tournamentGoals", R"([{"id": "a"}, {"id": "a"}])", "used twice", "tournamentGoals[1].id"},
    {"tournamentRewards", R"([{"k": "a", "rm": 1}, {"k": "a", "rm": 2}])", "used twice",
     "tournamentRewards[1].k"},
    {"tournamentRewards", R"([{"rm": 3, "rmx": 2}])", R"(below "rm")", "tournamentRewards[0].rmx"},
    {"tournamentRewards", R"([{"k": "a", "rm": 1, "rmx": 3}, {"k": "b", "rm": 3, "rmx": 9}])",
     "ranks of a row before", "tournamentRewards[1].rm"},
    {"tournamentRewards", R"([{"r": [{"t": "Gems", "v": "some"}]}])", "whole number",
     "tournamentRewards[0].r[0].v"},
    {"sideGigs", R"([{"k": "a", "sgbid": "x"}])", "no tournament or pinata", "sideGigs[0].sgbid"},
    {"pinataSideGigs", R"([{"po": ["x"]}])", "no pinata", "pinataSideGigs[0].po[0]"},
    {"pinataSideGigs", R"([{"gk": "x"}])", "no track", "pinataSideGigs[0].gk"},
    {"pinataSideGigStats", R"([{"br": ["x"]}])", "no loot box", "pinataSideGigStats[0].br[0]"},
    {"pinataSideGigTeamGoals", R"([{"rt": ["Gems"]}])", "a value for each type",
     "pinataSideGigTeamGoals[0].rv"},

    {"events", R"([{"k": "event1", "lrg": "x"}])", "no group of tournament rewards", "events[0].lrg"},
    {"events", R"([{"k": "Event1"}])", "must begin with", "events[0].k"},
    {"events", R"([{"k": "event1"}, {"k": "event1"}])", "used twice", "events[1].k"},
    {"events", R"([{"k": "event1"}])", "no location", "events[0].erl"},
    {"events", R"([{"k": "event1", "sr1": "x"}])", "no strain", "events[0].sr1"},
    {"events", R"([{"k": "event1", "dd": 3, "rep": 2}])", "begins too soon", "events[0].rep"},
    {"tournaments", R"([{"k": "a", "ets": 86401, "rep": 1}])", "before this one ends", "tournaments[0].rep"},
    {"sideGigs", R"([{"k": "a", "ets": 86401, "rep": 1}])", "before this one ends", "sideGigs[0].rep"},
    {"events", R"([{"k": "event1", "bka": "b"}])", "Could not find balance setting b for event event1",
     "events[0].bka"},
};

// The counterpart of the artAlias row in WorldBreaches, where the alias itself points to art that
// does not exist. Here the strain asks for a name without a sprite and the alias supplies one.
TEST_F(WorldCheck, AnAliasOfTheDocumentMendsAName) {
  // Both edits have to go into the same configuration: the alias leads from "o", the missing "x",
  // to "n", which is Tray, and Tray exists. IsEmpty asks for more than the absence of a sprite
  // finding, since the alias must not raise one of its own either.
  EXPECT_THAT(
      CheckWorld(EditedConfig({{"strains[0].bi", R"("x")"}, {"artAlias", R"([{"o": "x", "n": "Tray"}])"}})),
      IsEmpty());
}

// The ground under WorldBreaches: a finding in the unedited world could satisfy a row whose rule
// no longer works, since Finds accepts a match wherever it comes from. When this test fails,
// settle it before reading the failures of the table.
TEST_F(WorldCheck, TheShippedWorldHoldsTogether) { EXPECT_THAT(CheckWorld(EditedConfig({})), IsEmpty()); }

// EXPECT_THAT lets the loop go on after a failure, so one run lists the rows that are not caught.
// The cost is a complete check of the world per row, which grows with the table.
TEST_F(WorldCheck, EachRuleCatchesItsBreachWithPathAndReason) {
  // The names bind by position to Path, Value, Reason and FoundAt. As these are four strings, a
  // change of their order in Breach would still compile and mix them up here.
  for (const auto& [path, value, reason, foundAt] : WorldBreaches) {
    // The edit is added to the failure message because the source line is the same for the whole
    // table and would not tell which row failed.
    EXPECT_THAT(CheckWorld(EditedConfig({{path, value}})), Finds(foundAt.empty() ? path : foundAt, reason))
        << path << " = " << value;
  }
}

// Input that cannot be read as a configuration has to end in one finding, without an exception and
// without a trail of findings about the parts that are absent.
TEST_F(WorldCheck, ATextThatIsNoDocumentIsOneFinding) {
  // The texts fail in different ways, among them an array where an object belongs, an object
  // without Settings, and a document cut off inside its strains. The exact count matters most for
  // {}, where a check that went on could report one missing member after another.
  for (const char* text : {"", "[]", "{}", R"({"Settings": {"strains": [)"})
    EXPECT_EQ(CheckWorld(text).size(), 1u) << text;
}

// Does for the balance file what the loop over WorldBreaches does for the configuration. Config
// stays the same throughout and Files delivers the edited text.
TEST_F(EventCheck, EachRuleOfABalanceFileCatchesItsBreach) {
  // One edit may stand in several rows, since a change of type brings new rules into force. With
  // "etp" as AssignedStrains the file breaks three: its strain Unknown does not exist, 0 seeds are
  // dealt for its 1 table, and a manager has no other way in. The level rows are tight as well:
  // Fair1 has one for level 1, so a table with "sl" 2 asks for a level out of reach. "prestige" is
  // a list here and not, as in the world, an object by location.
  const Breach breaches[] = {
      {"colour", "1", "does not know this key"},
      {"etp", R"("Raffle")", "Invalid event type for event: event1"},
      {"etp", R"("SkillTree")", "No skill settings found for event: event1", "eventSkills"},
      {"etp", R"("AssignedStrains")", "Could not find strain setting for Unknown in event event1",
       "eventAssignedStrains[0].sk"},
      {"etp", R"("AssignedStrains")", "deals 0 seeds for 1 tables", "eventAssignedStrains"},
      {"etp", R"("AssignedStrains")", "no other way to the manager", "eventAssignedManagers[0].c"},
      {"etp", R"("Concentrate")", R"(level 1 of "wax" is missing)", "eventConcentrateLevels"},
      {"etp", R"("Concentrate")", "no concentrate", "plotGroups[0].con"},
      {"etp", R"("Concentrate")", "each number of rows", "dispensaryItems"},
      {"cardEventStrains", "[]", "No strains found for card event: event1 for the event balance: fair"},
      {"cardEventStrains[0].key", R"("Strain1")", "seeds count twice"},
      {"eventAssignedManagers", "[]", "No MANAGERS found for event: event1"},
      {"eventAssignedManagers[0].id", "", "Invalid manager  assigned to event event1"},
      {"eventAssignedManagers[0].pfab", R"("x")", "Invalid prefab for manager Bo in event event1"},
      {"hudOfferPriorities[0].Id", R"("x")", "no offer of this event"},
      {"eventOffers[0].hico", R"("x")", "Invalid offer HUD icon x found in event: event1"},
      {"eventStoreBoosts[0].i", R"("x")", "no sprite"},
      {"eventRewards[1]", "", "No REWARDS found for tier 2 in event: event1", "eventRewards"},
      {"eventRewards[3].mc", "3", "last location", "eventRewards"},
      {"eventOffers", "", "No IAP offers found for event: event1"},
      {"eventOffers[1].iapk", R"("pack")", "Duplicate IAP product ID for b found in event: event1"},
      {"eventOffers[1].pl", "0", "Nobody can ever buy offer: b"},
      {"eventOffers[1].d", "0", "No time is left for offer: b"},
      {"eventOffers[1].rp", R"("x")", "Unknown offer x comes before offer: b"},
      {"eventOffers[0].additionalRewardType", R"("Boost")", "no boost", "eventOffers[0].additionalReward"},
      {"eventOffers[0].rws[0].v", R"("x")", "Invalid boost: x in offer: a for event: event1"},
      {"eventOffers[0].rws[0].t", R"("SkillPoints")", "non skill tree event! Offer Id: a"},
      {"eventOffers[0].rws[1].v", R"("x")",
       "Could not find iap reward crate: x for offer: a for event: event1"},
      {"tb", R"("x")", "Invalid tutorial boost ID x provided for event event1"},
      {"curves.bottlingLevel_fair", "", "Bottler level curve is not defined for event: event1"},
      {"dt", "", "must name a skin"},
      {"ab", "0", "above 0"},
      {"plots", "", "table 1 is missing"},
      {"plots[0].s", R"("x")", "no strain of this event"},
      {"plots[0]", R"({"pn": 1, "pm": 1.1, "ip": 1, "s": "Fair1", "sl": 2})", "nobody has yet", "plots[0].s"},
      {"plotGroups[0].rmi", R"("x")", "no manager or strain of this event"},
      {"eventLootTables", "", R"("gems" must be one row)"},
      {"eventLootTables[0].it", R"("StrainCard")", "no item of a strain", "eventLootTables[0].iv"},
      {"eventLootBoxes[0].t", R"("Strains_C")", "no loot table"},
      {"items", R"([{"k": "a", "s": "x"}])", "no manager or strain", "items[0].s"},
      {"cardEventStrains[0].sl", "2", "above the top level"},
      {"cardEventStrainProperties", "", R"(level 1 of "Fair1" is missing)"},
      {"eventManagerUpgrades[0].id", R"("x")", "no manager"},
      {"cardEventPlotMilestones", "", "nothing can be upgraded", "plotMilestones"},
      {"cardEventPlotMilestones[0]", R"({"l": 1, "mdt": "LootTable", "mdv": "x"})", "no loot table",
       "cardEventPlotMilestones[0].mdv"},
      {"curves.bottlingLevel_fair[0].c", "-9", "at least 1", "curves.bottlingLevel_fair"},
      {"prestige", R"([{"n": 1, "m": 2}])", "needs a price", "prestige[0].c"},
      {"eventRewards[0].gt", "0", "above that of the step before"},
      {"eventRewards[0].o", "1", "goal 0 of tier 1 is missing", "eventRewards"},
      {"eventRewards[0].tph", R"("Cup")", "no trophy"},
      {"eventRewards[0].pr", R"([{"t": "Gems", "v": "1"}])", "must be one reward", "eventRewards[0].r"},
      {"eventRewards[0].r", R"([{"t": "Card", "v": "3:x"}])", "no loot table", "eventRewards[0].r[0].v"},
      {"eventStoreBudOffers", R"([{"k": "a", "b": 1}])", "tokins are free", "eventStoreBudOffers[0].g"},
      {"eventDailyDeals", R"([{"rt": "Chest", "rv": "x"}])", "no store chest", "eventDailyDeals[0].rv"},
      {"eventDailyDealSlots", R"([{"k": 1, "rl": "2"}])", "more renovations", "eventDailyDealSlots[0].rl"},
      {"eventAdOffers", R"([{"rt": "Boost", "rv": "x"}])", "no boost", "eventAdOffers[0].rv"},
  };
  // Shows first that the file without edits is sound. As an EXPECT it does not stop the test, so
  // the table still runs when this fails, but its matches then prove less.
  EXPECT_THAT(CheckWorld(Config, Files({})), IsEmpty());
  for (const auto& [path, value, reason, foundAt] : breaches) {
    // The check puts the file's key before the paths in it, so "ab" is expected at "fair.ab". The
    // brackets around the choice are needed, as + binds tighter than ?: and would otherwise join
    // "fair." to the result of empty().
    EXPECT_THAT(CheckWorld(Config, Files({{path, value}})),
                Finds("fair." + (foundAt.empty() ? path : foundAt), reason))
        << path << " = " << value;
  }
}

// Tests the order in which tables give and demand a strain. A table whose "sl" is 0 hands the
// strain out, and one with a higher level waits until the player has it. If the giver lies behind
// the table that waits, or inside the row that waits, the player cannot get any further.
TEST_F(EventCheck, ATableNeverWaitsForAStrainThatOnlyALaterOneHandsOut) {
  // Builds the same three tables with the levels of the second and third left open. They are
  // passed as text because they are joined into the JSON; swapping them moves the giver from table
  // 2 to table 3.
  const auto findings = [this](const std::string& levelOfSecond, const std::string& levelOfThird) {
    // The first row covers tables 1 and 2 ("pi" 1, "pc" 2) and asks for nothing. The second starts
    // at table 3 and demands Guest at level 1 through "rmi" and "rml", so Guest has to come from a
    // table of the first row.
    return CheckWorld(
        Config,
        Files({{"etp", R"("StrainLock")"},
               {"cardEventStrains",
                R"([{"key": "Fair1", "d": 4, "sl": 1}, {"key": "Guest", "d": 4, "ru": 1}])"},
               {"plotGroups", R"([{"pi": 1, "pc": 2}, {"pi": 3, "pc": 1, "rmi": "Guest", "rml": 1}])"},
               {"plots", R"([{"pn": 1, "pm": 1.1, "ip": 1},
                             {"pn": 2, "pm": 1.1, "ip": 1, "s": "Guest", "sl": )" +
                             levelOfSecond + R"(}, {"pn": 3, "pm": 1.1, "ip": 1, "s": "Guest", "sl": )" +
                             levelOfThird + "}]"}}));
  };
  // Looks for this one rule and leaves the others aside. SoundBalance has a
  // "cardEventStrainProperties" row for Fair1 and none for Guest, so the list of findings need not
  // be empty even when the order of the tables is right.
  const auto waits = [](const std::string& path) { return Finds("fair." + path, "hands out the strain"); };
  // Table 2 gives Guest at level 0. The second row, which asks for level 1, and table 3 inside it
  // both come later, so neither waits in vain. Index 2 in plots is table 3. Not around AnyOf
  // demands that both findings are absent; Not around AllOf would be content with one.
  EXPECT_THAT(findings("0", "1"),
              testing::Not(testing::AnyOf(waits("plots[2].s"), waits("plotGroups[1].rmi"))));
  // With the levels swapped Guest comes from table 3. Table 2 asks for it one table too early, and
  // the second row stays closed until the player has Guest, which lies behind that same row. Both
  // must be reported, as the demand of a row is separate from those of its tables.
  EXPECT_THAT(findings("1", "0"), testing::AllOf(waits("plots[1].s"), waits("plotGroups[1].rmi")));
}

TEST_F(EventCheck, AnEventsSkillTreeMustWorkThere) {
  // Builds a tree of one skill, Arm, with two parts left open: the type of the skill, and the key
  // of its level row, which has to be Arm again for the two to belong together.
  const auto findings = [this](const std::string& type, const std::string& key) {
    // Arm stands at row 3, column 1, the place that the rule for the world's tree asks for too.
    // Skills, levels and dependencies are three lists tied together by "Key", so they are edited
    // together.
    return CheckWorld(
        Config,
        Files({{"etp", R"("SkillTree")"},
               {"eventSkills", R"([{"Key": "Arm", "Row": 3, "Col": 1, "SkillType": ")" + type + R"("}])"},
               {"eventSkillLevels", R"([{"Key": ")" + key + R"(", "Level": 1, "SkillPointCost": 1}])"},
               {"eventSkillDependencies",
                R"([{"Key": "Arm", "RequirementType": "EventRenoLevel", "RequiredLevel": 2}])"}}));
  };
  // The list to measure the broken trees against. It is not asserted to be empty, so a rule that
  // has nothing to do with the point of this test may report something in it.
  const auto sound = findings("ProfitEvent", "Arm");
  // EventRenoLevel has to pass as a requirement in an event. WorldBreaches has the opposite case,
  // a requirement type of "x" that is rejected with these same words.
  EXPECT_THAT(sound, testing::Not(Finds("fair.eventSkillDependencies[0].RequirementType", "must be")));
  EXPECT_THAT(findings("ProfitEvnt", "Arm"), Finds("fair.eventSkills[0].SkillType", "no type of skill"));
  // DailyDealCooldown is a known type, unlike the misspelt ProfitEvnt, so it passes the test of
  // the name and fails on whether it has an effect in an event.
  EXPECT_THAT(findings("DailyDealCooldown", "Arm"), Finds("fair.eventSkills[0].SkillType", "does nothing"));
  // The level row names Leg while the tree holds Arm. The finding belongs to the row with the
  // unknown key and not to the skill.
  EXPECT_THAT(findings("ProfitEvent", "Leg"), Finds("fair.eventSkillLevels[0].Key", "no skill"));
  // The wrong type must add one finding and cause no others. Comparing with sound.size() leaves
  // out whatever both lists contain, as the two trees differ in nothing but the type.
  EXPECT_EQ(findings("DailyDealCooldown", "Arm").size(), sound.size() + 1);
}

}  // namespace
}  // namespace Tovra::Check
