/*
 * Checks how a power station turns generator levels into cubes, cubes into a station level, and
 * that level into boosts and gates. The fixture configures station 7 with two generators and six
 * milestones, and the tests either write generator levels straight into the saved state or buy
 * them with a country's cash. A purchase passes through cooldown, payment, save and events, so the
 * order of those steps is checked as well. Claims of station rewards are tested apart from the
 * levels, through their two callbacks.
 */
#include "bench/samples/Allocations.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/PowerStationEvents.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Managers/PowerStation/PowerStationRewardService.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/PowerStation/PowerStationState.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

class PowerStationManagerTest : public EconomyTest {
 protected:
  // The rows of one generator are its purchases in order: generator 1 costs 100, then 500, then
  // 2000, and the 3600 and 7200 are the seconds to wait before the row they stand in can be
  // bought. The spaces in " -0.5 " must not keep the value from being read.
  PowerStationManagerTest() {
    Configure(R"(
        "powerStationGenerators": [
          {"pid": "7", "cid": "1", "c": 100, "ct": 0}, {"pid": "7", "cid": "2", "c": 9e9, "ct": 0},
          {"pid": "7", "cid": "1", "c": 500, "ct": 3600}, {"pid": "7", "cid": "1", "c": 2000, "ct": 7200}],
        "powerStationMilestones": [
          {"pid": "7", "lid": "30", "l": 0, "e": "Duration", "v": " -0.5 "},
          {"pid": "7", "lid": "30", "l": 3, "e": "ConveyorSpeed", "v": "0.1"},
          {"pid": "7", "lid": "30", "l": 3, "e": "room", "v": "30_P2"},
          {"pid": "7", "lid": "31", "l": 6, "e": "LOCATION", "v": "31"},
          {"pid": "7", "lid": "30", "l": 5, "e": "RENOVATION", "v": "2"},
          {"pid": "7", "lid": "30", "l": 10, "e": "ConveyorSpeed", "v": "0.25"}])");
  }

  // Beside them stands one cube of a generator that has left the configuration.
  void SetGeneratorLevels(int first, int second) {
    // A fresh station replaces the one under 7 at each call, so no level or cooldown carries over
    // from one case to the next.
    auto& generators =
        state->Business->PowerStations.Set("7", Engine::MakePtr<PowerStationState>())->Generators;
    // A generator at level n stands for n - 1 cubes, so levels 2 and 2 with the fixed 2 of
    // generator 9 make 1 + 1 + 1 = 3 cubes.
    for (const auto& [id, level] : {std::pair{"1", first}, {"2", second}, {"9", 2}}) {
      generators.Set(id, Engine::MakePtr<PowerStationGeneratorState>())->Level = level;
    }
  }
};

// The cases make 2, 3, 5, 6 and 10 cubes, and the station level rises at 3, 6 and 10. The
// renovation row names 5 cubes but opens with level 2, so levels 5 and 1 still find it closed. A
// later boost of the same kind replaces the earlier: level 3 gives 0.25, not 0.1 + 0.25.
TEST_F(PowerStationManagerTest, ItsCubesOpenGatesAndEachBoostReplacesTheOneBefore) {
  const struct {
    int First, Second, Level;
    float Conveyor;
  } cases[] = {{1, 2, 0, 0}, {2, 2, 1, 0.1f}, {5, 1, 1, 0.1f}, {3, 4, 2, 0.1f}, {10, 1, 3, 0.25f}};
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.First);
    SetGeneratorLevels(expected.First, expected.Second);
    EXPECT_EQ(PowerStationManager::GetLevel("7"), expected.Level);
    EXPECT_EQ(PowerStationManager::GetActiveBoostEffect("7", "30", BoosterTypes::ConveyorSpeed),
              expected.Conveyor);
    EXPECT_EQ(PowerStationManager::IsRoomBlockedByPowerStation("7", "30", "30_P2"), expected.Level < 1);
    EXPECT_EQ(PowerStationManager::IsRenovationBlockedByPowerStation("7", "30", "2"), expected.Level < 2);
    const PowerStationUnlock* gate = nullptr;
    EXPECT_EQ(PowerStationManager::IsLocationBlockedByPowerStation("7", "31", &gate), expected.Level < 2);
    // The gate is handed out whether or not it still blocks, and its Level is the station level 2,
    // not the 6 cubes of its row.
    EXPECT_EQ(gate ? gate->Setting.Level : -1, 2);
  }
}

TEST_F(PowerStationManagerTest, WorksWithoutASavedStationAndTouchesNoOtherPlace) {
  // With no saved state the station counts as level 0, which is enough for the row at 0 cubes.
  EXPECT_EQ(PowerStationManager::GetActiveBoostEffect("7", "30", BoosterTypes::Duration), -0.5f);
  EXPECT_EQ(AllocationsDuring([] { PowerStationManager::GetActiveBoost("7", "30", BoosterTypes::Duration); }),
            0);
  EXPECT_FALSE(PowerStationManager::GetActiveBoost("7", "31", BoosterTypes::Duration));
  EXPECT_FALSE(PowerStationManager::IsRoomBlockedByPowerStation("7", "31", "30_P2"));
  EXPECT_FALSE(PowerStationManager::IsLocationBlockedByPowerStation("1", "31"));
}

TEST_F(PowerStationManagerTest, FollowsANewDocumentAndNamesItsBadRowsOnce) {
  EXPECT_TRUE(PowerStationManager::DoesCurrentLocationRequireBattery("7"));
  // Neither row becomes a milestone: the first has "0" for an effect, the second a value that is
  // no number. The log holds one entry for each row, however many queries follow.
  Configure(R"("powerStationMilestones": [{"pid": "1", "lid": "2", "l": 1, "e": "0", "v": "2"},
                                          {"pid": "1", "lid": "2", "e": "Duration", "v": "fast"}])");

  EXPECT_FALSE(PowerStationManager::DoesCurrentLocationRequireBattery("7"));
  EXPECT_FALSE(PowerStationManager::IsLocationBlockedByPowerStation("1", "2"));
  EXPECT_THAT(TakeLog(), testing::SizeIs(2));
}

TEST_F(PowerStationManagerTest, AGeneratorIsPaidByItsCountryAndRestsAfterEachLevel) {
  using enum EPowerStationGeneratorLevelUpResult;
  const auto buy = [&] { return PowerStationManager::TryLevelUpPowerStationGenerator("7", "1"); };
  SetNow(1'600'000'000);
  // Without a state for country 1 there is nobody to pay, which is a different answer from a
  // country with too little cash.
  EXPECT_EQ(buy(), ERROR);
  CountryState& payer = *state->FindOrCreateCountryState("1");
  EXPECT_EQ(buy(), NOT_ENOUGH_RESOURCES);

  // Covers 100 + 500 + 2000 and leaves 100.
  payer.SetCash(2700);
  EXPECT_EQ(buy(), SUCCESS);
  EXPECT_EQ(buy(), COOLDOWN);
  EXPECT_EQ(PowerStationManager::FindGenerator("7", "1")->CooldownPercentRemaining(), 1);
  // One second short of the 3600 that the second level waits; the sale opens at exactly 3600.
  SetNow(1'600'003'599);
  EXPECT_EQ(PowerStationManager::FindGenerator("7", "1")->CooldownTimeRemaining(), 1);
  EXPECT_EQ(buy(), COOLDOWN);
  SetNow(1'600'003'600);
  EXPECT_EQ(buy(), SUCCESS);
  EXPECT_EQ(payer.Cash(), 2100);
  // The third level waits 7200 seconds after the second, until 1'600'010'800, so this is past it.
  SetNow(1'600'020'000);
  EXPECT_EQ(buy(), SUCCESS);
  EXPECT_EQ(buy(), MAX_LEVEL);
  EXPECT_EQ(payer.Cash(), 100);

  EXPECT_EQ(PowerStationManager::GetGeneratorCubes("7"), 3);
  EXPECT_EQ(PowerStationManager::TryLevelUpPowerStationGenerator("7", "3"), GENERATOR_NOT_FOUND);
  EXPECT_EQ(PowerStationManager::TryLevelUpPowerStationGenerator("1", "1"), POWER_STATION_NOT_FOUND);
}

TEST_F(PowerStationManagerTest, TellsOfALevelOnceItIsDeliveredAndNeverSellsItTwice) {
  std::vector<std::string> heard;
  const auto buy = [&] { PowerStationManager::TryLevelUpPowerStationGenerator("7", "1"); };
  // Declared after the list and the lambda that the handlers capture by reference, so it is
  // destroyed before them.
  Engine::Lifetime listener;
  // Whoever hears of the payment taps again.
  GameEvents::OnCashRemoved.Subscribe(listener, [&](const std::string&, double) {
    // The level is raised before the payment is told: the purchase takes the station from 2 cubes
    // to 3, so it already reads level 1. The buy in here must be refused, and with 1e9 in cash a
    // second sale would show up as a second payment.
    heard.push_back("paid at level " + std::to_string(PowerStationManager::GetLevel("7")));
    buy();
  });
  GameEvents::OnPowerStationGeneratorLevelUp.Subscribe(
      listener, [&](const std::string&, const std::string& id) { heard.push_back("generator " + id); });
  GameEvents::OnPowerStationLevelUp.Subscribe(
      listener, [&](const std::string& id) { heard.push_back("station " + id); });
  GameEvents::OnPowerStationUnlockAchieved.Subscribe(
      listener, [&](const std::string&, const auto& unlock) { heard.push_back(unlock->Setting.Id); });
  GameEvents::OnPowerStationBoostAchieved.Subscribe(
      listener, [&](const std::string&, const auto& boost) { heard.push_back(boost->Setting.Id); });

  FakeServices services;
  SetNow(1'600'000'000);
  SetGeneratorLevels(2, 1);
  state->FindOrCreateCountryState("1")->SetCash(1e9);
  buy();
  // Unlocks are told before boosts, although the ConveyorSpeed row stands before the room row in
  // the configuration.
  EXPECT_THAT(heard, testing::ElementsAre("paid at level 1", "generator 1", "station 7",
                                          "MILESTONE_3_room_30_P2", "MILESTONE_3_ConveyorSpeed_0.1"));

  EXPECT_THAT(services.Calls, testing::ElementsAre("local save", "mars_station_levelup"));
  EXPECT_EQ(services.LastParameters["country_count"], FakeServices::Value(std::int64_t{2}));
  EXPECT_EQ(services.LastParameters["location_id"], FakeServices::Value("mars_power_station"));

  EXPECT_TRUE(PowerStationManager::IsNewMilestone("7", "MILESTONE_3_room_30_P2"));
  // This milestone was reached before the purchase, so it is not new. Its id carries the value as
  // written, spaces included.
  EXPECT_FALSE(PowerStationManager::IsNewMilestone("7", "MILESTONE_0_Duration_ -0.5 "));
  EXPECT_FALSE(PowerStationManager::HasNewMilestones("6"));
  PowerStationManager::ClearNewMilestones("7");
  EXPECT_FALSE(PowerStationManager::HasNewMilestones("7"));
}

TEST_F(PowerStationManagerTest, AFullStationSellsNoCubeThatWouldDoNothing) {
  // The cash exceeds the price of 9e9 and generator 2 still has its one row to sell, so only the
  // full station can refuse: 8 + 0 + 1 = 9 cubes leave room for one more, 10 do not.
  state->FindOrCreateCountryState("2")->SetCash(1e12);
  const auto canBuy = [] { return PowerStationManager::CanLevelUpPowerStationGenerator("7", "2"); };
  SetGeneratorLevels(9, 1);
  EXPECT_EQ(canBuy(), EPowerStationGeneratorLevelUpResult::SUCCESS);
  SetGeneratorLevels(10, 1);
  EXPECT_EQ(canBuy(), EPowerStationGeneratorLevelUpResult::MAX_LEVEL);
}

TEST_F(PowerStationManagerTest, BooksARewardOrTellsWhoeverClaimsItThatItCouldNot) {
  const struct {
    PowerStationRewardSetting Reward;
    bool IsClaimed;
    int Gems, Tokins;
  } cases[] = {{{1, "Gems", "25"}, true, 25, 0},   {{2, "Tokins", "7"}, true, 0, 7},
               {{3, "Fireworks", ""}, true, 0, 0}, {{4, "Gems", "many"}, false, 0, 0},
               {{5, "Gems", "-5"}, false, 0, 0},   {{6, "Tokins", "99999999999"}, false, 0, 0}};
  // An unknown kind is claimed and books nothing, while an amount that is no number, is negative
  // or does not fit an int is refused.
  for (const auto& [reward, isClaimed, gems, tokins] : cases) {
    SCOPED_TRACE(reward.Level);
    const int gemsBefore = state->Gems(), tokinsBefore = state->Tokins();
    // Both callbacks write here, so a claim answered twice, or not before ClaimReward returns,
    // fails too.
    std::string answers;
    PowerStationRewardService::ClaimReward(
        "7", reward, [&] { answers += "yes"; }, [&] { answers += "no"; });
    EXPECT_EQ(answers, isClaimed ? "yes" : "no");
    EXPECT_EQ(state->Gems() - gemsBefore, gems);
    EXPECT_EQ(state->Tokins() - tokinsBefore, tokins);
  }
}

TEST_F(PowerStationManagerTest, CountsWhatALocationHasReached) {
  // Makes 2 + 1 + 1 = 4 cubes, which reach the rows at 0, 3 and 3 but not those at 5 and 10. The
  // row of location 31 does not count for 30.
  SetGeneratorLevels(3, 2);
  const auto all = PowerStationManager::CountMilestones("7", "30");
  EXPECT_EQ(std::pair(all.Achieved, all.All), std::pair(3, 5));
  const auto rooms = PowerStationManager::CountUnlocks("7", "30", EPowerStationUnlockType::ROOM);
  EXPECT_EQ(std::pair(rooms.Achieved, rooms.All), std::pair(1, 1));
  EXPECT_EQ(PowerStationManager::CountMilestones("7", "99").All, 0);
}

}  // namespace
}  // namespace Tovra
