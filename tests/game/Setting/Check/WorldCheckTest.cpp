#include <gmock/gmock.h>

#include "bench/samples/Sandbox.h"
#include "engine/Platform/HeadlessPlatform.h"
#include "game/Setting/Check/ConfigValidator.h"
#include "game/Setting/Check/WorldCheck.h"
#include "game/Setting/GameConfigData.h"
#include "tests/support/CapturedLog.h"
#include "tests/support/JsonEdits.h"

namespace Tovra::Check {

void PrintTo(const Finding& finding, std::ostream* out) {
  *out << "\n" << finding.Path << ": " << finding.Reason;
}

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

auto Finds(const std::string& path, const std::string& reason) {
  return Contains(testing::FieldsAre(path, HasSubstr(reason)));
}

// One edit, a part of the reason given for it and, where that is not the edited one, the path of the finding.
struct Breach {
  std::string Path;
  std::string Value;
  std::string Reason;
  std::string FoundAt;
};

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
    {"locationSettings[0].pgs[0].pc", "99", "and no others", "locationSettings[0].pgs[0]"},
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
    {"dailyRewards", R"([{"d": 1}, {"d": 3}])", "day 2 is missing"},
    {"goals2", R"([{"ltid": "x"}])", "no loot table", "goals2[0].ltid"},
    {"goalRewardSchedule", R"([{"t": "hourly"}])", "no kind of goal", "goalRewardSchedule[0].t"},
    {"goalRewardSchedule", R"([{"lb": "x"}])", "no loot box", "goalRewardSchedule[0].lb"},
    {"adOffers", R"([{"hvv": false}])", "both values"},
    {"tutorials", "[]", "2xAd"},
    {"tutorials[0].l", R"("x")", "no location"},

    {"events", R"([{"k": "Event1"}])", "must begin with", "events[0].k"},
    {"events", R"([{"k": "event1"}, {"k": "event1"}])", "used twice", "events[1].k"},
    {"events", R"([{"k": "event1"}])", "no location", "events[0].erl"},
    {"events", R"([{"k": "event1", "sr1": "x"}])", "no strain", "events[0].sr1"},
    {"events", R"([{"k": "event1", "bka": "b"}])", "Could not find balance setting b for event event1",
     "events[0].bka"},
};

struct WorldCheck : testing::Test {
  Engine::HeadlessPlatform platform;
  Bench::Sandbox sandbox{platform};
};

TEST_F(WorldCheck, AnAliasOfTheDocumentMendsAName) {
  EXPECT_THAT(
      CheckWorld(EditedConfig({{"strains[0].bi", R"("x")"}, {"artAlias", R"([{"o": "x", "n": "Tray"}])"}})),
      IsEmpty());
}

TEST_F(WorldCheck, TheShippedWorldHoldsTogether) { EXPECT_THAT(CheckWorld(EditedConfig({})), IsEmpty()); }

TEST_F(WorldCheck, EachRuleCatchesItsBreachWithPathAndReason) {
  for (const auto& [path, value, reason, foundAt] : WorldBreaches) {
    EXPECT_THAT(CheckWorld(EditedConfig({{path, value}})), Finds(foundAt.empty() ? path : foundAt, reason))
        << path << " = " << value;
  }
}

TEST_F(WorldCheck, ATextThatIsNoDocumentIsOneFinding) {
  for (const char* text : {"", "[]", "{}", R"({"Settings": {"strains": [)"})
    EXPECT_EQ(CheckWorld(text).size(), 1u) << text;
}

struct EventCheck : WorldCheck {
  static BalanceFiles Files(const std::vector<JsonEdit>& edits) {
    return [text = Edited(SoundBalance, edits)](std::string_view key) {
      return key == "fair" ? std::optional(text) : std::nullopt;
    };
  }

  static constexpr std::string_view SoundBalance = R"({
    "etp": "Card", "dt": "Barn", "ab": 2, "tb": "fast", "ec1": "box", "ec2": "box", "ec3": "box", "ec4": "box", "ec5": "box",
    "plotGroups": [{"pi": 1, "pc": 1}], "plots": [{"pn": 1, "pm": 1.1, "ip": 1}],
    "cardEventStrains": [{"key": "Fair1"}], "eventAssignedStrains": [{"sk": "Unknown"}],
    "eventLootBoxes": [{"i": "box"}], "eventStoreBoosts": [{"k": "fast"}], "eventStoreChests": [{"k": "chest"}],
    "eventLootTables": [{"tid": "gems", "qm": 1, "qx": 1}, {"tid": "buds", "qm": 1, "qx": 1},
                        {"tid": "gears", "qm": 1, "qx": 1}, {"tid": "gear", "qm": 1, "qx": 1},
                        {"tid": "skillpoints", "qm": 1, "qx": 1}, {"tid": "event_to_main_tokins", "qm": 1, "qx": 1}],
    "eventConcentrates": [{"k": "wax"}],
    "eventRewards": [{"tr": "1"}, {"tr": "2"}, {"tr": "3"}, {"tr": "4", "mc": 999}],
    "eventOffers": [{"k": "a", "iapk": "pack", "hico": "Tray",
                     "rws": [{"t": "Boost", "v": "fast"}, {"t": "Chest", "v": "chest"}]},
                    {"k": "b", "gc": 5, "hico": "Bo"}, {"k": "c", "gc": 9, "hico": "Strain1"}],
    "eventAssignedManagers": [{"id": "Bo", "pfab": "Outfit-Manager01"}, {"id": "Cy"}],
    "curves": {"dispensaryLevel_fair": [{}], "dispensaryProfit_fair": [{}], "bottlingLevel_fair": [{}],
               "bottlingProduction_fair": [{}]}})";
  const std::string Config =
      EditedConfig({{"events", R"([{"k": "event1", "l": "fair", "erl": "1", "mvk": "fun"}])"},
                    {"eventManagerVisuals", R"([{"id": "Cy", "vk": "fun", "pfab": "Outfit-Manager02"}])"}});
};

TEST_F(EventCheck, EachRuleOfABalanceFileCatchesItsBreach) {
  const Breach breaches[] = {
      {"colour", "1", "does not know this key"},
      {"etp", R"("Raffle")", "Invalid event type for event: event1"},
      {"etp", R"("SkillTree")", "No skill settings found for event: event1", "eventSkills"},
      {"etp", R"("AssignedStrains")", "Could not find strain setting for Unknown in event event1",
       "eventAssignedStrains[0].sk"},
      {"etp", R"("Concentrate")", R"(level 1 of "wax" is missing)", "eventConcentrateLevels"},
      {"etp", R"("Concentrate")", "no concentrate", "plotGroups[0].con"},
      {"etp", R"("Concentrate")", "each number of rows", "dispensaryItems"},
      {"cardEventStrains", "[]", "No strains found for card event: event1 for the event balance: fair"},
      {"cardEventStrains[0].key", R"("Strain1")", "seeds count twice"},
      {"eventAssignedManagers", "[]", "No MANAGERS found for event: event1"},
      {"eventAssignedManagers[0].id", "", "Invalid manager  assigned to event event1"},
      {"eventAssignedManagers[0].pfab", R"("x")", "Invalid prefab for manager Bo in event event1"},
      {"eventOffers[0].hico", R"("x")", "Invalid offer HUD icon x found in event: event1"},
      {"eventStoreBoosts[0].i", R"("x")", "no sprite"},
      {"eventRewards[1]", "", "No REWARDS found for tier 2 in event: event1", "eventRewards"},
      {"eventRewards[3].mc", "3", "last location", "eventRewards"},
      {"eventOffers", "", "No IAP offers found for event: event1"},
      {"eventOffers[1].iapk", R"("pack")", "Duplicate IAP product ID for b found in event: event1"},
      {"eventOffers[0].rws[0].v", R"("x")", "Invalid boost: x in offer: a for event: event1"},
      {"eventOffers[0].rws[0].t", R"("SkillPoints")", "non skill tree event! Offer Id: a"},
      {"eventOffers[0].rws[1].v", R"("x")",
       "Could not find iap reward crate: x for offer: a for event: event1"},
      {"tb", R"("x")", "Invalid tutorial boost ID x provided for event event1"},
      {"curves.bottlingLevel_fair", "", "Bottler level curve is not defined for event: event1"},
      {"dt", "", "must name a skin"},
      {"ab", "0", "above 0"},
      {"plots", "", "table 1 is missing"},
      {"eventLootTables", "", R"("gems" must be one row)"},
  };
  EXPECT_THAT(CheckWorld(Config, Files({})), IsEmpty());
  for (const auto& [path, value, reason, foundAt] : breaches) {
    EXPECT_THAT(CheckWorld(Config, Files({{path, value}})),
                Finds("fair." + (foundAt.empty() ? path : foundAt), reason))
        << path << " = " << value;
  }
}

TEST_F(EventCheck, TheValidatorLogsAndCountsEachErrorOfItsLastRun) {
  const auto document = GameConfigData::Parse(Config);
  const GameSettings& settings = document->Settings;
  const CapturedLog log;

  ConfigValidator::InitiateConfigTests(settings, settings.Events,
                                       Files({{"ec3", ""}, {"ec5", R"("x")"}, {"cardEventStrains", ""}}));
  EXPECT_THAT(
      log.Lines,
      testing::ElementsAre(
          HasSubstr("ConfigImportTester:: <color=red>Missing Event Crate 3 for event: event1</color>"),
          HasSubstr("Could not find loot box x in event1")));
  EXPECT_EQ(ConfigValidator::totalErrors, 2);
  EXPECT_EQ(ConfigValidator::AllEvents, settings.Events);

  ConfigValidator::InitiateSingleConfigTest(settings, settings.Events[0], BuiltInBalanceFile);
  EXPECT_EQ(ConfigValidator::totalErrors, 1);
  ConfigValidator::InitiateConfigTests(settings, settings.Events, Files({{"etp", R"("StrainLock")"}}));
  EXPECT_EQ(ConfigValidator::totalErrors, 0);
}

}  // namespace
}  // namespace Tovra::Check
