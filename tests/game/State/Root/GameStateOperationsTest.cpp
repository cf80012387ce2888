/*
 * Checks the saved game as a whole: its starting state, its balances and the finding or creating
 * of cards, machines and locations. Many calls go either to the current event or to the main game,
 * so EnterEvent sets up an event of a given type and the tests compare both sides afterwards.
 * Balances must stay within zero and the end of int, and a refused deduction must leave them as
 * they were. Tests of defaults, ids and gems build a GameState of their own; the others share the
 * fixture's.
 */
#include "engine/Core/Random.h"
#include "engine/Storage/Preferences.h"
#include "game/Setting/PlotGroupSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Player/ProfileState.h"
#include "game/State/Player/ProfileSummaries.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/PlacesTest.h"

using namespace Tovra;
using namespace testing;

namespace {

constexpr int Most = std::numeric_limits<int>::max();

class GameStateOperationsTest : public PlacesTest {
 protected:
  EventState& EnterEvent(const std::string& type) {
    // The balance goes in before the player joins, so that the event is entered with its type, its
    // row for oil and its assigned manager already known.
    PutBalance("balanceA", R"({"etp": ")" + type + R"(", "plotGroups": [{"pi": 1, "pc": 1, "con": "Oil"}],
        "eventAssignedManagers": [{"id": "Guest", "sl": 3}]})");
    StandAt("eventA");
    return JoinEvent("eventA");
  }
};

TEST_F(GameStateOperationsTest, ANewPlayerStartsInTheTutorialWithTheStartingCards) {
  GameState fresh;
  fresh.LoadDefaults();
  EXPECT_EQ(fresh.CurrentLocationId, "Tutorial");
  EXPECT_EQ(fresh.Gems(), 30);
  EXPECT_EQ(fresh.FindStrainState("Plain")->Level, 1);
  // A card that isn't owned yet can still be found, at level 0.
  EXPECT_EQ(fresh.FindStrainState("Rich")->Level, 0);
  EXPECT_EQ(fresh.FindManagerState("Bottler")->Level, 2);
  EXPECT_TRUE(fresh.FindCountryState("Tutorial")->IsUnlocked && fresh.FindCountryState("1")->IsUnlocked);
  EXPECT_GE(fresh.Account->InstallVersionInt(), 400);
}

TEST_F(GameStateOperationsTest, ThePlayerIdIsTheDevicesElseTheSavedOneElseUnpredictable) {
  Engine::Preferences& device = Engine::Preferences::Current();
  std::vector<std::string> ids;
  for (int player = 0; player < 2; player++) {
    device.DeleteAll();
    // The same seed for both players would repeat an id drawn from the game's own random numbers;
    // the ids must differ all the same.
    Engine::Random::Seed(1);
    GameState fresh;
    ids.push_back(fresh.Account->PlayerID());
    EXPECT_THAT(ids.back(), MatchesRegex("[0-9a-f]{5}-[0-9a-f]{5}-[0-9a-f]{5}"));
    EXPECT_EQ(fresh.Account->mStoredPlayerId, ids.back());
  }
  EXPECT_NE(ids[0], ids[1]);

  state->Account->mStoredPlayerId = "saved";
  // The device still holds the second player's id, and that goes before the saved one.
  EXPECT_EQ(state->Account->PlayerID(), ids[1]);
  device.DeleteAll();
  EXPECT_EQ(state->Account->PlayerID(), "saved");
  // Asking for the id has written the saved one back to the wiped device.
  EXPECT_EQ(device.GetString("PlayerId"), "saved");
}

TEST_F(GameStateOperationsTest, VersionsBecomeNumbers) {
  // The first part counts a hundred and the second is added as a number, so 2.7 is 207 and stays
  // below 2.10. Further parts are dropped, and text without a number gives 0.
  for (const auto& [text, number] :
       {std::pair{"3.56.1", 356}, {"1.68", 168}, {"2.7", 207}, {"7", 700}, {"", 0}, {"x", 0}}) {
    EXPECT_EQ(SavedAccount::ParseVersionInt(text), number) << text;
  }
  EXPECT_EQ(state->Account->InstallVersionInt(), 168);
}

TEST_F(GameStateOperationsTest, FreeGemsAreSpentFirst) {
  const struct {
    int Free, Paid, Price;
    bool IsPaid;
    int FreeLeft, PaidLeft;
  } cases[] = {{3, 10, 2, true, 1, 10},
               {3, 10, 5, true, 0, 8},
               {3, 10, 14, false, 3, 10},
               {Most - 1, Most, Most, true, 0, Most - 1},
               {3, 10, -1, false, 3, 10}};
  for (const auto& test : cases) {
    GameState game;
    game.AddGems(test.Free, false, "gift");
    game.AddGems(test.Paid, true, "store");
    EXPECT_EQ(game.DeductGems(test.Price, "crate", "store"), test.IsPaid) << test.Price;
    EXPECT_EQ(std::tuple(game.Business->mFreeGems, game.Business->mPaidGems, game.Totals->TotalGemsSpent),
              std::tuple(test.FreeLeft, test.PaidLeft, test.IsPaid ? test.Price : 0));
  }
  // This reads the last call reported, so the case with the negative price has to stay at the end
  // of the list.
  EXPECT_EQ(services.Calls.back(), "negative_gem_spend");
}

TEST_F(GameStateOperationsTest, BalancesNeitherWrapNorGoNegativeNorGrowByADeduction) {
  const auto addToAll = [&](int amount) {
    state->AddGems(amount, false, "gift");
    state->AddTokins(amount, "gift");
    state->AddSkillPoints(amount, "gift");
    state->AddGoalPoints(amount, "gift");
    return std::array{state->Gems(), state->Tokins(), state->Business->SkillPoints,
                      state->Challenges->WeeklyGoalPointBalance};
  };
  // The steps build on each other: adding -1 leaves 0, the refused deductions leave 5, and adding
  // the largest int to 5 stops at the largest int.
  EXPECT_THAT(addToAll(-1), Each(0));
  EXPECT_FALSE(state->DeductTokins(-1, "card") || state->DeductSkillPoints(-1, "skill"));
  EXPECT_THAT(addToAll(5), Each(5));
  EXPECT_FALSE(state->DeductTokins(6, "card") || state->DeductSkillPoints(6, "skill"));
  EXPECT_THAT(addToAll(Most), Each(Most));
}

TEST_F(GameStateOperationsTest, EveryEventHasItsOwnSkillPointsButOnlyACardEventItsOwnTokins) {
  for (const auto& [type, hasTokins] : {std::pair{"Card", true}, {"SkillTree", false}}) {
    SCOPED_TRACE(type);
    EventState& event = EnterEvent(type);
    // The state is shared by both rounds, so the main game's tokins are cleared first. The event
    // must also come back fresh, as the second round expects the same 3 points and 2 gems again.
    state->Business->mTokins = state->Totals->mTotalTokinsSpent = 0;

    state->AddTokins(10, "gift");
    state->AddSkillPoints(4, "gift");
    state->AddGems(2, false, "gift");
    EXPECT_TRUE(state->DeductTokins(3, "card") && state->DeductSkillPoints(1, "skill") &&
                state->DeductGems(2, "crate", "store"));

    // 10 added and 3 spent leave 7, in the event if it is of the card type and otherwise in the
    // main game.
    EXPECT_EQ(std::pair(event.EventTokins, event.TotalEventTokinsSpent),
              hasTokins ? std::pair(7, 3) : std::pair(0, 0));
    EXPECT_EQ(std::pair(state->GetTokinsAtLocation("1"), state->Totals->mTotalTokinsSpent),
              hasTokins ? std::pair(0, 0) : std::pair(7, 3));
    // An empty location stands for the current one, so the first count is the event's.
    EXPECT_EQ(std::pair(state->GetSkillPointsAtLocation({}), state->GetSkillPointsAtLocation("1")),
              std::pair(3, 0));
    EXPECT_EQ(event.GemsSpentInEvent, 2);
  }
}

TEST_F(GameStateOperationsTest, CardsOfAnEventStayOutOfTheMainGame) {
  EventState& event = EnterEvent("Card");
  const auto strain = state->FindOrCreateStrainState("Plain");
  const auto guest = state->FindOrCreateManagerState("Guest");
  const auto seller = state->FindOrCreateManagerState("Seller");

  EXPECT_EQ(strain.Get(), event.FindStrainState("Plain").Get());
  EXPECT_EQ(guest, event.FindManagerState("Guest"));
  // Seller isn't assigned to the event, so the new state goes to the main game, and a plain search
  // made from inside the event doesn't find it.
  EXPECT_EQ(seller, state->FindNonEventManagerState("Seller"));
  EXPECT_FALSE(state->FindStrainState("Plain", "1") || state->FindManagerState("Guest", "1") ||
               state->FindManagerState("Seller"));
  EXPECT_FALSE(state->FindOrCreateStrainState("Plain", "eventB"));

  EXPECT_FALSE(state->FindOrCreateStrainState({}, "1") || state->FindOrCreateCountryState({}));
  EXPECT_EQ(TakeLog().size(), 2u);
}

TEST_F(GameStateOperationsTest, AConcentrateMachineIsSetUpOnce) {
  EXPECT_FALSE(state->FindOrCreateConcentrateState("near"));
  EnterEvent("Concentrate");
  const std::string row = Lookups::CurrentPlotGroupSetting()->PlotGroupId;
  ConcentrateState& machine = *state->FindOrCreateConcentrateState(row);
  // The increment leaves level 2 in the machine after 1 has been compared. The second call has to
  // return that same machine; one set up anew would be at 1 again.
  EXPECT_EQ(std::tuple(machine.EventId, machine.AssignedType, machine.ConcentrateLevel++),
            std::tuple("eventA", "Oil", 1));
  EXPECT_EQ(state->FindOrCreateConcentrateState(row)->ConcentrateLevel, 2);
}

TEST_F(GameStateOperationsTest, APlayerInALocationThatIsGoneMovesToTheFirst) {
  StandAt("7");
  StandAt("3").IsUnlocked = true;
  // Location 7 was entered but not unlocked, so 3 is the highest.
  EXPECT_EQ(state->GetHighestVisitedLocationId(), 3);
  // This call is what moves the player, so it must come before the check of CurrentLocationId.
  // Location 3 has no settings, and the first location takes its place.
  EXPECT_EQ(state->CurrentCountryState().Get(), &country);
  EXPECT_EQ(state->CurrentLocationId, "1");
  EXPECT_THAT(TakeLog(),
              ElementsAre(HasSubstr("FAILED to find location settings for id: 3, switching to SF")));
}

TEST_F(GameStateOperationsTest, TheDailyRewardStartsOverAfterItsLastDay) {
  // The days are out of order on purpose: the last day is the largest, 7, and not the last row. So
  // 8 starts over at 1, as does an index of 0.
  ConfigureWith(R"("dailyRewards": [{"d": 7}, {"d": 2}])");
  for (const auto& [stored, index] : {std::pair{0, 1}, {7, 7}, {8, 1}}) {
    state->Challenges->DailyRewardCollectIndex = stored;
    EXPECT_EQ(state->Challenges->GetDailyRewardIndex(), index);
  }
}

TEST_F(GameStateOperationsTest, EachPendingMilestoneDropIsALineOfOneBox) {
  state->Business->PendingMilestoneLootTables = {"cards", "cards", "gems"};
  const auto box = state->GetPendingMilestoneDropLootBox();
  EXPECT_EQ(box->Id, "_milestones");
  // The doubled table name keeps both its lines, since each pending drop is owed. With a chance of
  // 100 no line can be missed.
  EXPECT_THAT(ValuesOf(box->BoxEntries, &LootBoxEntrySetting::TableId),
              ElementsAre("cards", "cards", "gems"));
  EXPECT_THAT(ValuesOf(box->BoxEntries, &LootBoxEntrySetting::DropChance), Each(100));
}

TEST_F(GameStateOperationsTest, TheProfileSumsUpTheMainGame) {
  Plant(1, "Rich");
  // Created but not raised to a level, this strain must stay out of the summary; the total of 1 is
  // the planted one.
  state->FindOrCreateStrainState("Plain");
  state->FindOrCreateManagerState("Seller")->Level = 1;
  state->Challenges->FindOrCreateEventCompletedState("eventA", "Trophy3");
  // The second call finds the first trophy, so one gold is counted.
  state->Challenges->FindOrCreateEventCompletedState("eventA", "Trophy3");
  state->FindOrCreateCountryState("2")->AddCash(1250);

  const auto profile = ProfileState::FromGameState();

  EXPECT_EQ(std::tuple(profile->UnlockedTableCount, profile->HighestLocation), std::tuple("1", "1"));
  EXPECT_EQ(std::tuple(profile->StrainSummary->RaresUnlockedCount, profile->StrainSummary->Total()),
            std::tuple(1, 1));
  EXPECT_EQ(profile->ManagerSummary->CommonsUnlockedCount, 1);
  EXPECT_EQ(profile->TrophySummary->GoldCount, 1);
  EXPECT_EQ(std::tuple(profile->ProfitSummary->USApps, profile->ProfitSummary->CApps,
                       profile->ProfitSummary->EUpps),
            std::tuple("0 ", "1.25 K", "0"));
  // The shortened text fits both Male and Female. The choice must also be stored in the account,
  // or the next profile could show another face.
  EXPECT_THAT(profile->AvatarSelection,
              AllOf(HasSubstr("ale Manager "), Eq(state->Account->AvatarSelection)));
}

}  // namespace
