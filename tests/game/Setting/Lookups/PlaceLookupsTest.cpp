/*
 * Checks how plots, plot groups, rooms, countries and milestones are found from their keys. A key
 * may carry a variant suffix after a double colon, and lookups can fall back on the part before
 * it. Two events share one balance, from which each gets its own plots and groups with keys built
 * from the event's key. The milestone tests then follow a plot through its own rows, those of its
 * location and those of its country.
 */
#include "game/Setting/CountrySetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlotMilestoneSetting.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "tests/support/SettingsTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct PlaceLookupsTest : SettingsTest {
  PlaceLookupsTest() {
    Configure(R"(
      "events": [{"k": "eventA", "l": "shared"}, {"k": "eventBeta", "l": "shared"}, {"k": "eventBare"}],
      "countries": [{"id": "US", "plotMilestones": [
        {"l": 1, "c": "US"}, {"l": 2, "c": "UK"}, {"l": 3, "c": "US", "p": 2}, {"l": 4, "c": "US", "lid": "2"},
        {"l": 5, "c": "US", "lid": "2", "p": 1}]}],
      "locationSettings": [
        {"id": "1", "c": "US",
         "pgs": [{"key": "a", "pi": 1, "pc": 1}, {"key": "a::x", "pi": 2, "pc": 9}, {"key": "b", "pi": 2, "pc": 1, "ru": 2},
                 {"key": "c", "pi": 9, "pc": 1, "ru": 3}],
         "ps": [{"key": "A", "pn": 1, "lo": "1"}, {"key": "B", "pn": 2, "lo": "1"}, {"key": "B::x", "pn": 2, "lo": "1"},
                {"key": "C", "pn": 3, "lo": "1"}, {"key": "", "pn": 4}]},
        {"id": "2", "c": "US", "pgs": [],
         "ps": [{"key": "A", "lo": "2"}, {"key": "D", "pn": 1, "lo": "2"}, {"key": "E", "pn": 2, "lo": "2"}]}])");
    PutBalance("shared", R"({"etp": "Card", "plots": [{"pn": 1}], "plotGroups": [{"pi": 1, "pc": 4}],
                             "plotMilestones": [{"l": 7}], "cardEventPlotMilestones": [{"l": 8}]})");
  }

  static std::vector<int> MilestonesOf(std::string_view table) {
    return ValuesOf(Lookups::FindPlotMilestoneSettings(table), &PlotMilestoneSetting::Level);
  }
};

TEST_F(PlaceLookupsTest, AVariantFallsBackOnItsBase) {
  EXPECT_EQ(Lookups::FindPlot("B::x")->Key, "B::x");
  // Both suffixes are dropped to reach A. That key exists in locations 1 and 2, and the first one
  // wins.
  EXPECT_EQ(Lookups::FindPlot("A::x::y")->LocationId, "1");
  EXPECT_FALSE(Lookups::FindPlot("A::x", false));
  // The base would be an empty key. A plot with such a key is configured, but it must not match.
  EXPECT_FALSE(Lookups::FindPlot("::x"));
  EXPECT_EQ(Lookups::FindPlotGroup("b::x")->PlotGroupId, "b");
  EXPECT_FALSE(Lookups::FindPlotGroup("b::x", false));
}

TEST_F(PlaceLookupsTest, RoomsAreCountedWithoutTheirVariants) {
  GrowLocationState& location = StandAt("1");
  EXPECT_EQ(Lookups::FindPlotGroupForPlot("B")->PlotGroupId, "b");
  // Room numbers count the groups that are not variants: a is 1, b is 2 and c is 3, whatever their
  // pi says. The variant a::x has pi 2 like b, but gets 0.
  EXPECT_EQ(Lookups::FindPlotGroupRoomNumber("b"), 2);
  EXPECT_EQ(Lookups::FindPlotGroupRoomNumber("a::x"), 0);
  EXPECT_EQ(Lookups::FindPlotGroupByRoomNumber(3)->PlotGroupId, "c");
  EXPECT_FALSE(Lookups::FindPlotGroupByRoomNumber(4));
  EXPECT_EQ(Lookups::GetMaxAvailableRooms(), 1);
  EXPECT_EQ(Lookups::GetNextPrestigeMaxAvailableRooms(), 2);
  EXPECT_EQ(Lookups::NextPlotGroupSetting()->PlotGroupId, "b");

  // One prestige opens b, whose ru is 2. The current group goes by expansions alone: with two
  // added it is the third room, c, though two rooms are available.
  location.PrestigeCount = 1;
  location.ExpansionsAdded = 2;
  EXPECT_EQ(Lookups::GetMaxAvailableRooms(), 2);
  EXPECT_EQ(Lookups::CurrentPlotGroupSetting()->PlotGroupId, "c");
  EXPECT_FALSE(Lookups::NextPlotGroupSetting());
}

TEST_F(PlaceLookupsTest, SenselessQuestionsAreReported) {
  // Each call has to come back empty for the next one to run, so the four log entries below also
  // prove the order.
  EXPECT_FALSE(Lookups::FindPlotGroupForPlot("C") || Lookups::FindPlotGroupForPlot("Z") ||
               Lookups::FindPlotGroupByRoomNumber(0) || Lookups::FindCountry(""));
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("by key: C"), HasSubstr("by key: Z"),
                                     HasSubstr("Invalid index 0"), HasSubstr("NullOrEmpty CountryId")));
}

TEST_F(PlaceLookupsTest, EventsThatShareAFileKeepTheirOwnTables) {
  state->Account->TrackedTs = 1'700'000'000;
  EXPECT_FALSE(Lookups::FindPlot("leventAp1"));
  JoinEvent("eventA");
  // Plot keys are made of l, the event's key, p and the plot's pn; group keys add _P and the pi.
  // The same balance thus yields leventAp1 and leventBetap1.
  EXPECT_EQ(Lookups::FindPlot("leventAp1")->LocationId, "eventA");
  EXPECT_EQ(Lookups::FindLocation("eventBeta")->AllPlots.at(0)->Key, "leventBetap1");
  EXPECT_EQ(Lookups::FindPlotGroupForPlot("leventAp1::x"), Lookups::FindPlotGroup("eventA_P1"));
  EXPECT_EQ(Lookups::FindCountry("eventA")->Id, "eventA");
  EXPECT_FALSE(Lookups::FindLocation("eventBare"));
}

TEST_F(PlaceLookupsTest, ATableHasItsOwnMilestonesOrElseThoseOfItsLocationOrCountry) {
  StandAt("2");
  // B and D have rows with their own p, 3 and 5. A and E have none, so A takes the rows without a
  // lid, 1 to 3, and E those of location 2.
  EXPECT_THAT(MilestonesOf("A"), ElementsAre(1, 2, 3));
  EXPECT_THAT(MilestonesOf("B"), ElementsAre(3));
  EXPECT_THAT(MilestonesOf("D"), ElementsAre(5));
  EXPECT_THAT(MilestonesOf("E"), ElementsAre(4, 5));
  EXPECT_THAT(MilestonesOf("Z"), IsEmpty());

  JoinGroup("milestone_drop_main");
  // In this group B gets rows 1 and 3 of its location's list. Row 2 is left out, the one whose c
  // is UK.
  EXPECT_THAT(MilestonesOf("B"), ElementsAre(1, 3));
  EXPECT_THAT(MilestonesOf("D"), ElementsAre(5));
  EXPECT_THAT(MilestonesOf("E"), ElementsAre(4, 5));
  const auto& table = Lookups::FindPlot("B");
  const auto ofLocation = Lookups::GetPlotLocationMilestoneSettings(table);
  EXPECT_THAT(Lookups::GetPlotMilestoneSettings(table, ofLocation), IsEmpty());
  EXPECT_THAT(Lookups::GetMilestoneRewardGroupMilestones(table, ofLocation),
              ElementsAre(ofLocation[0], ofLocation[2]));

  StandAt("eventA");
  // A card event reads cardEventPlotMilestones even though plotMilestones is present as well. As a
  // skill tree event it reads the latter.
  EXPECT_THAT(MilestonesOf("leventAp1"), ElementsAre(8));
  PutBalance("shared", R"({"etp": "SkillTree", "plots": [{"pn": 1}], "plotMilestones": [{"l": 7}]})");
  EXPECT_THAT(MilestonesOf("leventAp1"), ElementsAre(7));
}

}  // namespace
}  // namespace Tovra
