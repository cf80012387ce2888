/*
 * Checks what setting records work out from their own fields and from the world around them. The
 * plain tests parse one record from JSON and ask it directly. Those on the SettingRecords fixture
 * first load an edited configuration and an event balance, then move the player by setting
 * Location or Progress, because many answers depend on where the player stands. Configuration and
 * balance are global, so the fixture puts them back when a test ends.
 */
#include <gmock/gmock.h>

#include "engine/Records/Json.h"
#include "game/Core/BuildInfoManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/CurveValue.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/EventBalanceStore.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/PlayerStanding.h"
#include "game/Setting/SkillDependencySetting.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/SkillUpgradeLevelSetting.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"
#include "tests/support/JsonEdits.h"

namespace Tovra {
namespace {

using Engine::Json::Parse;
using testing::ElementsAre;
using Settings = GameSettingsManager;

// Reduces milestones to their levels, so that a test can compare which ones were chosen, and in
// what order, with plain numbers.
template <class List>
std::vector<int> LevelsOf(const List& milestones) {
  std::vector<int> levels;
  for (const auto& milestone : milestones) levels.push_back(milestone->Level);
  return levels;
}

// AllBoosts leaves out a boost of type None or with effect count 0. HasBoost looks at the type
// alone: it finds a written None, but a first boost that was not written at all does not count as
// None.
TEST(MilestoneSetting, OnlyBoostsWithATypeAndAnEffectCount) {
  const auto second = Parse<MilestoneSetting>(R"({"b2": {"t": "Profit", "e": 2}})");
  const auto idle = Parse<MilestoneSetting>(R"({"b": {"t": "None", "e": 2}, "b2": {"t": "Profit", "e": 0}})");
  EXPECT_THAT(second.AllBoosts(), ElementsAre(second.Boost2));
  EXPECT_TRUE(idle.AllBoosts().empty());
  EXPECT_TRUE(idle.HasBoost(BoosterTypes::None));
  EXPECT_FALSE(second.HasBoost(BoosterTypes::None));
}

TEST(PlotMilestoneSetting, ALootTableDropsOnceAndAMalformedAmountNotAtAll) {
  EXPECT_EQ(Parse<PlotMilestoneSetting>(R"({"mdt": "LootTable", "mdv": "7"})").DropValue(), 1);
  EXPECT_EQ(Parse<PlotMilestoneSetting>(R"({"mdt": "Gem", "mdv": "7"})").DropValue(), 7);
  EXPECT_EQ(Parse<PlotMilestoneSetting>(R"({"mdt": "Gem", "mdv": "many"})").DropValue(), 0);
}

// A key with "::" in it marks a variant. The lists without variants hold the same objects as the
// full lists, not copies.
TEST(LocationGameSettings, VariantsAreLeftOutOfRowsAndTables) {
  const auto location = Parse<LocationGameSettings>(
      R"({"pgs": [{"key": "a::b"}, {"key": "a"}], "ps": [{"key": "p", "pm": 1.5}, {"key": "p::q"}]})");
  EXPECT_THAT(location.PlotGroups(), ElementsAre(location.AllPlotGroups[1]));
  EXPECT_THAT(location.Plots(), ElementsAre(location.AllPlots[0]));
  // The multiplier applies once for each level above the first: 1.5 * 1.5 = 2.25 at level 3.
  EXPECT_EQ(location.Plots()[0]->GetUpgradePriceForLevel(3), 2.25);
}

// 1.239 is cut to 123%. 1.15 has no exact binary form and is stored slightly too small, so cutting
// it plainly could give 114%.
TEST(StrainPropertySetting, APercentageIsRoundedDownButNotBelowWhatWasWritten) {
  EXPECT_EQ(Parse<StrainPropertySetting>(R"({"p": 1.239})").ProfitMultiplierFormatted(), "123%");
  EXPECT_EQ(Parse<StrainPropertySetting>(R"({"p": 1.15})").ProfitMultiplierFormatted(), "115%");
}

// The two scales differ by one, so weights of strains and managers cannot be compared directly.
// For managers 0 is left for a rarity outside the enum, such as 7.
TEST(CardSettings, StrainsWeighFromZeroAndManagersFromOne) {
  EXPECT_EQ(Parse<StrainSetting>(R"({"ra": "Legendary"})").GetRaritySortWeight(), 3);
  EXPECT_EQ(Parse<ManagerSetting>(R"({"r": "Legendary"})").RaritySortWeight(), 4);
  EXPECT_EQ(Parse<ManagerSetting>(R"({"r": 7})").RaritySortWeight(), 0);
}

TEST(DefaultSettings, TheLastOverrideForTheRunningVersionNamesTheAssets) {
  const std::string running(BuildInfoManager::VersionString());
  DefaultSettings defaults;
  defaults.RemoteAddressablesVersion = "plain";
  // Entries are separated by semicolons and hold a game version and an asset version. The one for
  // the running version lacks its second part here, so the plain version stays in force.
  defaults.RemoteAddressablesVersionOverride = "0.1,12;" + running;
  EXPECT_EQ(defaults.AddressablesVersion(), "plain");
  // Two complete entries now match, and the later one, 16, wins over 15. Its third part "x" is
  // ignored, and the entry for 0.2 belongs to another version.
  defaults.RemoteAddressablesVersionOverride += ";" + running + ",15;" + running + ",16,x;0.2,17";
  EXPECT_EQ(defaults.AddressablesVersion(), "16");
}

TEST(DefaultSettings, ListsComeAsArraysOrInsideTexts) {
  const auto defaults = Parse<DefaultSettings>(
      R"({"deviceList": "A, B,,", "WebShopDailyRewardItemAmounts": "[1, 2]", "PinataLogEntryTypes": ["hit"]})");
  // The text is split at its commas. Empty pieces are dropped, but blanks are kept, hence " B".
  EXPECT_THAT(defaults.DeviceListItem(), ElementsAre("A", " B"));
  EXPECT_THAT(defaults.WebShopDailyRewardItemAmounts, ElementsAre(1, 2));
  EXPECT_THAT(defaults.PinataLogEntryTypes, ElementsAre("hit"));
}

// Records that ask the look-ups, in the built-in world with an event "event1" and a player who can be moved.
struct SettingRecords : testing::Test, PlayerStanding {
  SettingRecords() { Replacement = this; }
  // Without this, Replacement would point at a destroyed fixture, and later tests would see this
  // test's configuration and event balance.
  ~SettingRecords() override {
    Replacement = nullptr;
    EventBalanceStore::Put("fair", nullptr);
    GameConfigData::Replace(GameConfigData::ConfigDataFromBuild());
  }

  // Each edit pairs a path in the configuration with the JSON to put there. The event's "l" is
  // "fair", the key under which the balance is stored, and that is how event1 finds its balance.
  static void Load(std::vector<JsonEdit> edits, std::string_view balance = "{}") {
    edits.push_back({"events", R"([{"k": "event1", "l": "fair"}])"});
    GameConfigData::Replace(GameConfigData::Parse(EditedConfig(edits)));
    EventBalanceStore::Put("fair", EventBalanceStore::Parse(balance));
  }

  // Both look-ups read the fields below at the moment of the call, so a test moves the player
  // simply by assigning to them.
  std::string_view CurrentLocationId() const override { return Location; }
  std::optional<LocationProgress> FindLocation(std::string_view) const override { return Progress; }

  std::string Location = "1";
  std::optional<LocationProgress> Progress;
};

TEST_F(SettingRecords, ALocationsOwnMilestonesTakeThePlaceOfTheCountrys) {
  Load({{"countries[1].processingMilestones", R"([{"l": 1}, {"lid": "2", "l": 2}, {"lid": "", "l": 3}])"}},
       R"({"etp": "Card", "plotMilestones": [{"l": 4}], "cardEventPlotMilestones": [{"l": 5}]})");
  // Milestones with a missing or empty "lid" belong to the whole country, so location 1 gets 1 and
  // 3. Location 2 has one of its own and gets that alone.
  EXPECT_THAT(LevelsOf(Settings::FindLocation("1")->ProcessingMilestones()), ElementsAre(1, 3));
  EXPECT_THAT(LevelsOf(Settings::FindLocation("2")->ProcessingMilestones()), ElementsAre(2));
  // The event type "Card" selects cardEventPlotMilestones, so level 5 is used and level 4 from
  // plotMilestones is not.
  EXPECT_THAT(LevelsOf(Settings::FindLocation("event1")->PlotMilestones()), ElementsAre(5));
}

TEST_F(SettingRecords, AnEventHasOnlyItsOwnCurves) {
  Load({{"curves.main", R"([{"c": 1, "m": 7}])"}}, R"({"curves": {"own": [{"c": 1, "m": 8}]}})");
  EXPECT_EQ(CurveValue::Eval("main", 1, "1"), 7);
  EXPECT_EQ(CurveValue::Eval("own", 1, "event1"), 8);
  // Without a default an unknown curve evaluates to -1; with one, as in the next line, it gives
  // the default.
  EXPECT_EQ(CurveValue::Eval("main", 1, "event1"), -1);
  EXPECT_EQ(CurveValue::Eval("own", 1, "1", 5), 5);
}

// The tunable 9 needs both location "1" and renovation 0. Changing either leaves the record's own
// multiplier 2.
TEST_F(SettingRecords, ATunableReplacesTheMultiplierOfTheFirstLocationBeforeItsRenovation) {
  Load({{"defaults.ftueV2Reno1Multiplier", "9"}});
  EXPECT_EQ(Parse<LocationPrestigeSetting>(R"({"l": "1", "n": 0, "m": 2})").Multiplier(), 9);
  EXPECT_EQ(Parse<LocationPrestigeSetting>(R"({"l": "1", "n": 1, "m": 2})").Multiplier(), 2);
  EXPECT_EQ(Parse<LocationPrestigeSetting>(R"({"l": "2", "n": 0, "m": 2})").Multiplier(), 2);
}

TEST_F(SettingRecords, AManagerCostsMoreByLocationAndRenovation) {
  Load({{"locationSettings[2].mcm", "3"}, {"prestige.2", R"([{"l": "2", "n": 1, "mm": 5}])"}});
  const auto manager = Parse<ManagerSetting>(R"({"c": 10})");
  // With no progress found, only the location's multiplier applies: 10 * 3 = 30. One renovation
  // then brings in the prestige multiplier: 10 * 3 * 5 = 150.
  EXPECT_EQ(manager.CostAtLocation("2"), 30);
  Progress = LocationProgress{.PrestigeCount = 1};
  EXPECT_EQ(manager.CostAtLocation("2"), 150);
}

TEST_F(SettingRecords, ABudsValueIsSpreadOverGrowingAndWalking) {
  Load({{"defaults.strainBaseProfit", "10"}, {"defaults.walkTimeBetweenPlants", "1"}});
  // The profit 10 * 2 is divided by 3 seconds of growing plus 1 of walking, which gives 5. A
  // duration of 0 gives 0, not 20 / 1.
  EXPECT_EQ(Parse<StrainPropertySetting>(R"({"p": 2, "d": 3})").BaseBudValuePerSecond(), 5);
  EXPECT_EQ(Parse<StrainPropertySetting>(R"({"p": 2, "d": 0})").BaseBudValuePerSecond(), 0);
}

TEST_F(SettingRecords, AnEventOverridesTunablesWhileThePlayerStandsInIt) {
  Load({{"defaults", R"({"commonCardGemCost": 2, "rareCardGemCost": 8, "canPurchaseStrainCard": true})"}},
       R"({"ccgc": 0, "rcgc": 3, "cpsc": false})");
  const DefaultSettings& defaults = BaseNonComponent::defaultSettings();
  EXPECT_EQ(defaults.RareCardGemCost(), 8);
  EXPECT_TRUE(defaults.CanPurchaseStrainCard());
  Location = "event1";
  EXPECT_EQ(defaults.RareCardGemCost(), 3);
  // A cost of 0 in the event means no override, so the ordinary 2 remains. A written false does
  // override, as the next check shows.
  EXPECT_EQ(defaults.CommonCardGemCost(), 2);
  EXPECT_FALSE(defaults.CanPurchaseStrainCard());
}

TEST_F(SettingRecords, ABoostCostsWhatItDoesInTheBoostedCountryWhereverThePlayerStands) {
  Load({{"defaults.gemCostProfitBoost", "6"}}, R"({"gcpo": 12})");
  // The country passed in decides the price, so both countries are asked from both places.
  for (const std::string_view place : {"1", "event1"}) {
    Location = place;
    EXPECT_EQ(BaseNonComponent::defaultSettings().GemCostProfitBoost("1"), 6);
    EXPECT_EQ(BaseNonComponent::defaultSettings().GemCostProfitBoost("event1"), 12);
  }
}

TEST_F(SettingRecords, ASkillFindsItsNeighboursAndLevelsInTheTreeWhereThePlayerStands) {
  Load(
      {{"skills",
        R"([{"Key": "a", "Row": 3, "Col": 1, "ConnectedNodeDirections": ["NE", "S", "X"]}, {"Key": "b", "Row": 2, "Col": 2}])"},
       {"skillLevels", R"([{"Key": "a", "Level": 2}, {"Key": "a", "Level": 1}, {"Key": "b", "Level": 3}])"}},
      R"({"etp": "SkillTree", "eventSkills": [{"Key": "c", "Row": 4, "Col": 1}]})");
  const auto start = Settings::FindSkill("a");
  // NE leads from row 3, column 1 to row 2, column 2, where "b" is. S leads to row 4, which is
  // empty in this tree. "X" is no direction and moves nowhere, so the skill finds itself.
  EXPECT_THAT(start->GetConnectedNodes(), ElementsAre(Settings::FindSkill("b"), start));
  EXPECT_EQ(start->MaxUpgradeLevel(), 2);
  Location = "event1";
  // The same steps are now taken in the event's tree, where only S meets a skill. The event has no
  // levels for "a", so its maximum is 0.
  EXPECT_THAT(start->GetConnectedNodes(), ElementsAre(Settings::FindEventSkill("c")));
  EXPECT_EQ(start->MaxUpgradeLevel(), 0);
}

TEST_F(SettingRecords, SkillsAndTheirRequirementsReadAsSuitsTheirType) {
  Load({{"defaults.adViewMultiplier", "2"},
        {"skills", R"([{"Key": "a", "SkillType": "Profit", "Name": "Thrift", "Description": "Earn {0} more."},
                       {"Key": "b", "SkillType": "GrowRoomCost"}, {"Key": "c", "SkillType": "TapPower"},
                       {"Key": "d", "SkillType": "ExtraTrimmer"}, {"Key": "e", "SkillType": "AdViewProfit"}])"}});
  SkillUpgradeLevelSetting level;
  level.BoostValue = 1.625f;
  // One value, 1.625, is written in five ways. AdViewProfit adds the ad multiplier: 1.625 + 2 =
  // 3.625. "a" stands last because the description checks after the loop use the key that is left
  // in level.
  for (const auto& [key, text] :
       {std::pair{"b", "162.5%"}, {"c", "1.6x"}, {"d", "1"}, {"e", "3.625x"}, {"a", "162%"}}) {
    level.Key = key;
    EXPECT_EQ(level.BoostValueFormatted(), text);
  }
  EXPECT_EQ(level.GetDescription(), "Earn 162% more.");
  EXPECT_EQ(level.GetEffectDescription("4fc06a"), "+<color=#4fc06a>162%</color>");
  EXPECT_EQ(Parse<SkillDependencySetting>(
                R"({"RequirementType": "Skill", "RequirementId": "a", "RequiredLevel": 2})")
                .RequirementDescription(),
            "upgrade Thrift to level 2");
  EXPECT_EQ(Parse<SkillDependencySetting>(R"({"RequirementType": "Country", "RequirementId": "2"})")
                .RequirementDescription(),
            "unlock Canada");
}

}  // namespace
}  // namespace Tovra
