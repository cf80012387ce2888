/*
 * Guards the cost of settings look-ups by counting allocations while they run, once at an ordinary
 * location and once inside an event. Each round first moves the player and makes the look-ups that
 * build things on demand, and only then starts to count. A last test checks that the manager is
 * available after the game's first frames.
 */
#include "bench/samples/Allocations.h"
#include "tests/support/GameTest.h"
#include "tests/support/SettingsTest.h"

namespace Tovra {
namespace {

using GameSettingsManagerTest = SettingsTest;

// The keys are too long for a string to hold without allocating.
TEST_F(GameSettingsManagerTest, LookUpsAllocateNothingWhetherTheyHitOrMiss) {
  constexpr std::string_view Event = "eventOfAVeryLongName";
  constexpr std::string_view Key = "a key of a very long name";
  // The event's "l" is "a", which is the name of the balance file put in below; without that match
  // the event would have no plots, strains or managers to find.
  Configure(R"("events": [{"k": "eventOfAVeryLongName", "l": "a", "bka": "b", "svk": "v"}], "vip": [{}],
    "locationSettings": [{"id": "1", "c": "1", "pgs": [{"pi": 1, "pc": 1}], "ps": [{"key": "t", "pn": 1, "lo": "1"}]}],
    "countries": [{"id": "1", "plotMilestones": [{}]}],
    "eventStrainVisuals": [{"key": "a key of a very long name", "vk": "v", "na": "a name of a very long kind"}])");
  PutBalance("a", R"({"etp": "Card", "plots": [{"pn": 1}], "plotGroups": [{"pi": 1, "pc": 1}],
    "cardEventStrains": [{"key": "a key of a very long name"}], "eventAssignedManagers": [{"id": "a key of a very long name"}]})");

  // The location decides which source answers: "1" reads the settings document, and the event
  // reads its balance file.
  for (const std::string_view location : {std::string_view("1"), Event}) {
    StandAt(location);
    // An event makes its location and dresses its cards when it is first asked for them.
    Lookups::FindPlotGroup(Key);
    // These calls must stay ahead of the count, or the one-time building of the event's country
    // and strain cards would be measured as a cost of the look-up.
    Lookups::FindCountry(location);
    Lookups::FindStrain(Key);
    // A table key may carry a variant after "::". The part before it is the plot's own key, "t"
    // from the settings or "l" + event key + "p" + number for an event, and cutting it off must
    // not allocate either.
    const std::string_view table =
        location == Event ? "leventOfAVeryLongNamep1::a long variant" : "t::a rather long variant";
    // The results are ignored because only the count matters. A new look-up belongs in this list,
    // and if it builds something on first use, it needs a call before the count as well.
    EXPECT_EQ(AllocationsDuring([&] {
                Lookups::FindLocation(location);
                Lookups::FindCountry(location);
                Lookups::FindPlotGroupForPlot(table);
                Lookups::FindPlotGroupRoomNumber(Key);
                Lookups::GetMaxAvailableRooms();
                Lookups::FindPlotMilestoneSettings(table);
                Lookups::FindStrainLevel(1, Key);
                Lookups::FindStrainPropertyLevel(1, Key);
                Lookups::FindStrainsByLocation(location);
                Lookups::FindStrainsByRarity(RarityLevels::Rare);
                Lookups::FindManagerLevel(1, Key);
                Lookups::FindManagerUpgradeLevel(1, Key);
                Lookups::FindManagersForCountry(ManagerRoles::GrowRoom);
                Lookups::FindSkillByType(Key, Key);
                Lookups::FindEventOrMainSkill(Key);
                Lookups::FindIAPSetting(Key);
                Lookups::FindItem(Key);
                Lookups::FindStoreChest(Key);
                Lookups::FindLocationPrestige(location, 1);
                Lookups::FindCurve(Key, location);
                Lookups::GetCurrentConcentrateLevel(Key);
                Lookups::FindTimeSkipCostBySeconds(5);
              }),
              0)
        << location;
  }
}

TEST_F(GameTest, TheSettingsManagerIsThereFromTheBootSceneOn) {
  // The frames have to run first, since the manager comes with the boot scene.
  RunFrames();
  EXPECT_TRUE(GameSettingsManager::Instance()->FindStrain("Strain1"));
}

}  // namespace
}  // namespace Tovra
