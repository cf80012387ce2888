/*
 * Follows an event from its JSON record to what the player gets: when it runs, which balance file
 * it uses, whether the player may join, and which location and rewards it offers. The record
 * itself holds little more than keys, so the answers also depend on the settings of the base
 * fixture, the player's saved state and the balance file that is current. The tests change one of
 * these at a time and ask the same event again.
 */
#include <gmock/gmock.h>

#include "game/Setting/CountrySetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlayerStanding.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "tests/game/Setting/ConfiguredTest.h"

namespace Tovra {
namespace {

using Engine::Json::Parse;

class EventSettingTest : public ConfiguredTest {
 protected:
  // "l" names the balance file, which a test supplies with PutBalance where it needs one. "sr1"
  // and "sr2" are the strains that StrainReward1 and StrainReward2 stand for.
  const EventSetting harvest =
      Parse<EventSetting>(R"({"k": "eventHay", "l": "harvest", "sr1": "Hay", "sr2": "Oat"})");
};

TEST_F(EventSettingTest, RunsFromItsStartForItsDurationOrElseToItsEnd) {
  state->Challenges->StarterEventStartTime = 5000;
  // "dd" is in days and wins over "ets": 1000 + 0.5 * 86400 = 44200. With neither, the event ends
  // as it starts. The starter event named in the defaults counts from the player's own start, not
  // from "sts": 5000 + 7 * 86400 = 609800.
  const std::pair<const char*, std::int64_t> ends[] = {
      {R"({"k": "eventA", "sts": 1000, "ets": 2000, "dd": 0.5})", 44200},
      {R"({"k": "eventA", "sts": 1000, "ets": 2000})", 2000},
      {R"({"k": "eventA", "sts": 1000})", 1000},
      {R"({"k": "eventStarter", "sts": 1000, "dd": 7})", 609800},
  };
  for (const auto& [json, end] : ends) {
    SCOPED_TRACE(json);
    const auto event = Parse<EventSetting>(json);
    EXPECT_EQ(event.EndTimestamp(), end);
    EXPECT_FALSE(event.IsEventLive(999) || event.HasEventEnded(999) || event.HasEventEnded(end - 1));
    // The end second belongs to both states, so live and ended are not opposites.
    EXPECT_TRUE(event.IsEventLive(end) && event.HasEventEnded(end));
    EXPECT_FALSE(event.IsEventLive(end + 1));
    EXPECT_EQ(event.TimeRemaining(end + 1), 0);
  }
}

TEST_F(EventSettingTest, KeepsTheBalanceWithWhichThePlayerStartedIt) {
  struct : PlayerStanding {
    bool IsInGroup(std::string_view id) const override { return id == Group; }
    std::optional<bool> WasAssignedAltBalanceKey(std::string_view) const override { return AtStart; }
    std::string Group;
    std::optional<bool> AtStart;
  } player;
  // Later changes to player take effect without parsing the event again, because BalanceKey asks
  // through this pointer instead of keeping an earlier answer.
  PlayerStanding::Replacement = &player;
  const auto event = Parse<EventSetting>(R"({"k": "eventHay", "l": "usual", "bka": "other"})");

  EXPECT_EQ(event.BalanceKey(), "usual");
  // The group is the event's key plus "_alt". harvest has the same key but no "bka", so it stays
  // with its usual balance.
  player.Group = "eventHay_alt";
  EXPECT_EQ(event.BalanceKey(), "other");
  EXPECT_EQ(harvest.BalanceKey(), "harvest");
  // An answer recorded at the start outranks the group in both directions: false keeps "usual" for
  // a member, and true keeps "other" for a player outside the group.
  player.AtStart = false;
  EXPECT_EQ(event.BalanceKey(), "usual");
  player.Group = "";
  player.AtStart = true;
  EXPECT_EQ(event.BalanceKey(), "other");
}

TEST_F(EventSettingTest, TellsThePlayerWhatIsMissingUntilTheyMayJoin) {
  auto event = Parse<EventSetting>(R"({"erl": "2"})");
  EXPECT_FALSE(event.MeetsJoinRequirements());
  EXPECT_EQ(event.EventUnlockRequirementMessage(), "Plant 5 tables in Foggy Flats to join this event!");

  const auto location = state->Business->AllGrowLocationsState.Set("2", Engine::MakePtr<GrowLocationState>());
  location->IsUnlocked = true;
  for (int index = 1; index <= 5; ++index) {
    location->Plots.push_back(Engine::MakePtr<PlotState>());
    // The fifth plot stays empty and only planted ones count, so 5 - 4 = 1 is missing, which also
    // selects the singular "table".
    if (index < 5) location->Plots.back()->StrainKey = "Hay";
  }
  EXPECT_FALSE(event.MeetsJoinRequirements());
  EXPECT_EQ(event.EventUnlockRequirementMessage(), "Plant 1 more table in Foggy Flats to join this event!");
  location->Plots.back()->StrainKey = "Hay";
  EXPECT_TRUE(event.MeetsJoinRequirements());

  location->Plots.clear();
  // One renovation replaces the planted tables, even with no plots at all, until the event sets a
  // renovation level of its own: 1 is short of 3.
  location->PrestigeCount = 1;
  EXPECT_TRUE(event.MeetsJoinRequirements());
  event.EventRequiredRenoUnlocked = 3;
  EXPECT_FALSE(event.MeetsJoinRequirements());
  EXPECT_EQ(event.EventUnlockRequirementMessage(),
            "Renovate Foggy Flats to Renovation level 3 to join this event!");
}

TEST_F(EventSettingTest, ReportsAnUnreadableTableRequirementAndUsesTheUsualOne) {
  EXPECT_EQ(Parse<EventSetting>(R"({"ert": "8"})").RequiredTableUnlocked(), 8);
  // Bad text falls back to the 5 of the defaults and leaves exactly one log entry; the readable
  // "8" leaves none.
  EXPECT_EQ(Parse<EventSetting>(R"({"ert": "abc"})").RequiredTableUnlocked(), 5);
  EXPECT_THAT(TakeLog(), testing::ElementsAre(testing::HasSubstr("EventRequiredTableUnlocked: abc")));
}

TEST_F(EventSettingTest, MakesItsPlaceFromWhicheverBalanceFileIsCurrent) {
  EXPECT_FALSE(harvest.LocationSetting() || harvest.countrySetting() || harvest.IsCardBasedEvent());

  PutBalance("harvest",
             R"({"etp": "StrainLock", "di": "barn", "plots": [{"pn": 4}], "plotGroups": [{"pi": 4}]})");
  const auto location = harvest.LocationSetting();
  EXPECT_TRUE(harvest.IsCardBasedEvent());
  // Plot and group keys are built from the event's key and the number in the balance file, here 4.
  EXPECT_EQ(location->AllPlots.at(0)->Key, "leventHayp4");
  EXPECT_EQ(location->AllPlotGroups.at(0)->PlotGroupId, "eventHay_P4");
  EXPECT_EQ(location->LandmarkIconName, "barn");
  EXPECT_THAT(harvest.countrySetting()->Locations, testing::ElementsAre("eventHay"));
  // While the balance file is unchanged, the same location is returned again. Replacing the file
  // has to discard it, or plot 4 would still answer for plot 9.
  EXPECT_EQ(harvest.LocationSetting(), location);

  PutBalance("harvest", R"({"plots": [{"pn": 9}]})");
  EXPECT_EQ(harvest.LocationSetting()->AllPlots.at(0)->Key, "leventHayp9");
}

TEST_F(EventSettingTest, GivesTheRewardsOfATierWithItsOwnStrains) {
  PutBalance("harvest", R"({"eventRewards": [
      {"tr": "1", "r": [{"t": "Gems", "v": "100"}],
       "pr": [{"t": "StrainReward2", "v": "4"}, {"t": "Gems", "v": "50"}, {"t": "Gems", "v": "25"}]},
      {"tr": "2", "r": [{"t": "StrainReward1", "v": "3"}]},
      {"tr": "3"}]})");

  const auto rows = harvest.Rewards("1");
  ASSERT_EQ(rows.size(), 1u);
  // Free rewards come before premium ones, so index 1 is the first premium reward. Gems are 100
  // free and 50 + 25 = 75 premium, 175 together.
  EXPECT_EQ(rows[0]->Rewards().at(1)->StrainId(), "Oat");
  EXPECT_EQ(rows[0]->Value(), 100);
  EXPECT_EQ(rows[0]->TotalPremiumGemCount(), 75);
  EXPECT_EQ(rows[0]->GetTotal("Gems", false), 175);

  const auto strainRows = harvest.StrainRewards();
  // Tier 1 has its strain among the premium rewards and tier 3 has no rewards, so only the row of
  // tier 2 is left.
  ASSERT_EQ(strainRows.size(), 1u);
  EXPECT_EQ(strainRows[0]->FreeTierRewards.at(0)->StrainId(), "Hay");
}

}  // namespace
}  // namespace Tovra
