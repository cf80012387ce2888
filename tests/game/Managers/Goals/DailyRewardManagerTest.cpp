/*
 * Checks which daily reward may be claimed when, and what a claim hands out. Most tests set the
 * clock, let the manager find the reward to collect and claim it, then look at gems, inventory or
 * the log. The last one compares the text of a cash gift at home and at an event.
 */
#include "game/Managers/Goals/DailyRewardManager.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/DailyRewardSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/SmallWorldTest.h"

using namespace Tovra;
using namespace testing;

namespace {

constexpr std::int64_t Day = 86'400;
// A whole multiple of Day, so anything from Midnight to Midnight + Day - 1 falls on the same day.
constexpr std::int64_t Midnight = 20'000 * Day;

// Gems, a boost, and one that does not exist.
class DailyGifts : public EconomyTest {
 protected:
  DailyGifts() {
    Configure(R"("consumableBoosts": [{"k": "boost"}],
        "dailyRewards": [{"k": "a", "d": 1, "rt": "Gems", "qu": 5},
                         {"k": "b", "d": 2, "rt": "Boost", "rv": "boost", "qu": 2},
                         {"k": "c", "d": 3, "rt": "Boost", "rv": "gone", "qu": 1}])");
    StandAt("1").IsUnlocked = true;
    SetNow(Midnight + 3600);
  }
  // False both when there is nothing to collect and when the claim is refused.
  static bool Claim() {
    const auto gift = DailyRewardManager::FindRewardToCollect();
    return gift && DailyRewardManager::ClaimDailyReward(*gift);
  }
};

TEST_F(DailyGifts, ComeOnceADayInOrderHoweverLongThePlayerStaysAway) {
  const auto gifts = DailyRewardManager::GetAllDailyRewards();
  // The second reward cannot be taken ahead of the first, even when it is handed over directly.
  EXPECT_FALSE(DailyRewardManager::ClaimDailyReward(*gifts[1]));
  EXPECT_TRUE(Claim());
  EXPECT_FALSE(DailyRewardManager::ClaimDailyReward(*gifts[0]));
  EXPECT_FALSE(Claim());
  EXPECT_EQ(state->Gems(), 5);
  SetNow(Midnight + Day - 1);
  EXPECT_FALSE(Claim());
  // A month away neither skips a reward nor starts over: the second one, two boosts, is next.
  SetNow(Midnight + 30 * Day);
  EXPECT_TRUE(Claim());
  EXPECT_EQ(InventoryManager::CountItemAtLocation("boost", "1"), 2);
}

TEST_F(DailyGifts, TheCalendarRestartsAndNothingHoldsItUp) {
  // Three rewards over four days: the fourth claim is "a" again, which makes 5 + 5 = 10 gems. The
  // claim of "c" succeeds although its boost is missing, or the calendar would be stuck there.
  for (int day = 0; day < 4; day++) {
    SetNow(Midnight + day * Day);
    EXPECT_TRUE(Claim()) << day;
  }
  EXPECT_EQ(state->Gems(), 10);
  EXPECT_THAT(TakeLog(), ElementsAre("Daily reward c holds nothing that exists"));
  // The clock was wrong by years.
  SetNow(Midnight - 900 * Day);
  EXPECT_TRUE(Claim());
  EXPECT_FALSE(Claim());
}

TEST_F(DailyGifts, AreNeverResearchPointsThatNobodyNeeds) {
  Configure(R"("skills": [{"Key": "Thrift"}], "dailyRewards": [
      {"k": "a", "d": 1, "rt": "SkillPoints", "qu": 3, "ol": 20}])");
  state->Business->AllSkills.FindOrAdd("Thrift") = Engine::MakePtr<SkillState>("Thrift");
  const int gems = state->Gems();
  EXPECT_TRUE(Claim());
  // The claim pays the 20 from "ol" in gems in place of the 3 points from "qu".
  EXPECT_EQ(state->Gems(), gems + 20);
  EXPECT_EQ(state->Business->SkillPoints, 0);
}

TEST_F(SmallWorldTest, AGiftOfCashHasThePriceOfHomeAlsoAtAnEvent) {
  ConfigureWith(R"("consumableBoosts": [{"k": "cash", "t": "InstantIncome", "d": 14400}])");
  Plant("1", 1, 50);
  DailyRewardSetting gift;
  gift.RewardType = "Boost";
  gift.RewardValue = "cash";
  const std::string price = gift.RewardText();
  state->Business->PreviousLocationId = "1";
  EnterEvent("Cash");
  // Shows that the event does change the boost's own text; without this the next check could pass
  // for no reason.
  EXPECT_NE(GameSettingsManager::FindConsumableBoost("cash")->ShortDescription(), price);
  EXPECT_EQ(gift.RewardText(), price);
}

}  // namespace
