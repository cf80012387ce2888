/*
 * Checks the state of a timed event: its balances, gifts, offers, cards, reward goals and cash
 * goals. The fixture joins one event and gives it a small balance text, and the expected numbers
 * are worked out from that text. Tests then change the event's saved records, directly or as JSON,
 * and ask the event for the results. Saved records refer to the balance by key, so an entry in one
 * has to match an entry in the other to have an effect.
 */
#include <climits>

#include "engine/Records/Json.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Event/EventGifts.h"
#include "game/State/Event/EventOfferState.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using Engine::Json::Read;
using testing::ElementsAre;

class EventStateTest : public EconomyTest {
 protected:
  EventStateTest() {
    // The event ends at 10000 and its offers hide 600 before that, so 9400 is the latest that an
    // offer can last.
    Configure(R"(
        "defaults": {"maxEventConvertedTokins": 100, "eventOfferHideTime": 600},
        "events": [{"k": "event1", "l": "cards", "sts": 1, "ets": 10000, "sr1": "Fig", "ar": "Owl"}])");
    PutBalance("cards", R"({"etp": "Card", "ctcr": 0.5, "ab": 2,
        "cardEventStrains": [{"key": "Fig", "sl": 2}], "eventAssignedManagers": [{"id": "Ida", "sl": 3}],
        "eventStrainLevels": [{"ra": "Common", "lv": 2, "pl": 3}, {"ra": "Common", "lv": 3, "pl": 5}],
        "eventOffers": [{"k": "half", "d": 3600, "pl": 2, "rws": [{"t": "ProfitMult", "v": "0.5"}]},
                        {"k": "whole", "rws": [{"t": "ProfitMult", "v": "1"}, {"t": "AdBoost", "v": "4"}]}],
        "eventRewards": [
          {"k": "a", "tr": "1", "gt": 10, "tph": "Trophy2", "r": [{"t": "Gems", "v": "5"}]},
          {"k": "b", "tr": "1", "gt": 20, "tph": "Trophy1", "r": [{"t": "StrainReward1", "v": "7"}], "pr": [{"t": "Avatar"}]},
          {"k": "c", "tr": "1", "gt": 30, "tph": "Trophy4", "r": [{"t": "Buds", "v": "9"}], "pr": [{"t": "Gear", "v": "1"}]}]})");
    StandAt("event1");
    // Matches the "tr" of the goals above. A goal added for another tier would need this changed
    // as well.
    event.AssignedRewardTier = "1";
  }

  // Member initialisers run before the constructor body, so the event is joined before the
  // settings and balance above are put in place. What JoinEvent needs must therefore be there once
  // the base class is built.
  EventState& event = JoinEvent("event1");
};

TEST_F(EventStateTest, ItsBalancesNeitherGoBelowNothingNorWrapAround) {
  event.AddGears(10, "test");
  event.AddSkillPoints(10, "test");
  // 11 is more than the balance of 10. A deduction of -1 would add to the balance if it were let
  // through.
  for (const int refused : {11, -1}) {
    EXPECT_FALSE(event.DeductGears(refused, "test"));
    EXPECT_FALSE(event.DeductSkillPoints(refused));
  }
  EXPECT_TRUE(event.DeductGears(4, "test") && event.DeductSkillPoints(10));
  EXPECT_THAT(
      (std::array{event.Gears(), event.TotalGearsSpent(), event.SkillPoints, event.TotalSkillPointsSpent}),
      ElementsAre(6, 4, 0, 10));

  // Added to the 6 that are left, this would overflow an int, so the balance stops at INT_MAX.
  event.AddGears(INT_MAX, "test");
  EXPECT_EQ(event.Gears(), INT_MAX);
}

TEST_F(EventStateTest, ItsLessonsGiveWhatTheyGiveOnceAlsoToWhoeverSkipsTheOthers) {
  Configure(
      R"("defaults": {"skillEventTutorialPoints": 3}, "events": [{"k": "event1", "l": "lab", "sts": 1, "ets": 10000}])");
  PutBalance(
      "lab",
      R"({"etp": "SkillTree", "tb": "sugar", "eventStoreBoosts": [{"k": "sugar", "t": "GrowthMultiplier"}]})");
  EXPECT_TRUE(EventGifts::GiveBoost(event));
  EXPECT_EQ(EventGifts::GiveSkillPoints(event), 3);
  // Both gifts were already handed out, so skipping the lessons must not give them again, and the
  // single boost and the 3 points stay as they were.
  event.SkipAllEventTutorials();
  EXPECT_FALSE(EventGifts::GiveBoost(event));
  EXPECT_EQ(EventGifts::GiveSkillPoints(event), 0);
  EXPECT_EQ(event.Inventory().Find("sugar")[0], 1);
  EXPECT_EQ(event.SkillPoints, 3);
}

TEST_F(EventStateTest, ConvertsTokinsWithHalvesToEvenUpToTheCap) {
  // The rate is 0.5. 25 gives 12.5, which goes down to the even 12, and 27 gives 13.5, which goes
  // up to the even 14. 1250 would give 625 and is held at the cap of 100.
  for (const auto& [tokins, converted] : {std::pair{25, 12}, {27, 14}, {1250, 100}}) {
    event.EventTokins = tokins;
    EXPECT_EQ(event.GetConvertedTokinCount(), converted);
  }
}

TEST_F(EventStateTest, OnlyBoughtOffersRaiseItsMultipliers) {
  const struct {
    const char* Offers;
    float Profit, Ad;
  } cases[] = {{R"([{"id": "whole", "pc": 3}, null, {"id": "gone", "pc": 3, "pt": 1}])", 1, 2},
               {R"([{"id": "half", "pc": 1, "pt": 1}])", 1, 2},
               {R"([{"id": "half", "pc": 2, "pt": 1}, {"id": "whole", "pc": 1, "pt": 1}])", 2, 4}};
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.Offers);
    event.EventOffers.clear();
    Read(expected.Offers, event.EventOffers);
    EXPECT_EQ(event.ProfitBoostMultiplier(), expected.Profit);
    EXPECT_EQ(event.AdBoostMultiplier(), expected.Ad);
  }
}

TEST_F(EventStateTest, AnOfferEndsWithItsTimeItsLimitOrShortlyBeforeTheEvent) {
  SetNow(1000);
  // The offer takes its start from the clock when it is made, so the time has to be set first. It
  // runs from 1000 to 4600, which leaves 3500 at 1100.
  const EventOfferState early("half");
  SetNow(1100);
  EXPECT_EQ(early.OfferTimeRemaining(), 3500);

  SetNow(9000);
  // Its 3600 seconds would reach 12600, but the hide time ends it at 9400, 400 seconds from now.
  EventOfferState late("half");
  EXPECT_FALSE(early.IsActive());
  EXPECT_EQ(late.OfferTimeRemaining(), 400);
  EXPECT_TRUE(late.IsActive());
  // The "pl" of this offer is 2, so the second purchase ends it although time is left.
  late.PurchaseCount = 2;
  EXPECT_FALSE(late.IsActive());
}

TEST_F(EventStateTest, ItsCardsStartAtTheirLevelAndTheirSeedsFollowIt) {
  EXPECT_EQ(event.FindOrCreateManagerState("Ida")->Level, 3);
  // This strain is not among the event's own, so it has no level to give it seeds, whatever its
  // stored count says.
  const auto stranger = event.FindOrCreateStrainState("Hay");
  stranger->SetEventSeedCount(9);
  EXPECT_EQ(stranger->MaxSeedsAvailable(), 0);

  const auto fig = event.FindOrCreateStrainState("Fig");
  // Fig starts at level 2, which allows 3 seeds. This table uses one, leaving 2, and level 3
  // allows 5, leaving 4.
  event.locationState()->Plots.emplace_back(Engine::MakePtr<PlotState>())->StrainKey = "Fig";
  EXPECT_EQ(fig->MaxSeedsAvailable(), 3);
  EXPECT_EQ(fig->CurrentSeedsAvailable(), 2);
  EXPECT_EQ(fig->SeedsAvailableAtNextLevel(), 4);
}

TEST_F(EventStateTest, ClearedGoalsGiveTheirDropsAndTheHighestTrophy) {
  Read(
      R"([{"k": "a", "lid": "event1", "hhtv": true}, {"k": "b", "lid": "event1"}, {"k": "c", "lid": "event1"}])",
      event.RewardGoalState);
  EXPECT_FALSE(event.HasEarnedPremiumRewards());
  // Goal "a" has no premium reward, so clearing it earns none and asking for five finds the two of
  // "b" and "c".
  ASSERT_EQ(event.NextPremiumRewards(5).size(), 2);
  EXPECT_EQ(event.NextPremiumRewards(1).at(0)->RewardType(), "Avatar");
  event.RewardGoalState[1]->HasHitTargetValue = true;
  // One level beyond the cleared goals is on offer. With "b" cleared, that is the premium reward
  // of "c".
  event.eventSetting()->BalanceSettings()->FinalOfferExtraLevels = 1;
  event.BuyNextPremiumRewards();
  EXPECT_TRUE(event.HasBoughtNextPremiumRewards());

  EventState::BoxEntries lines;
  event.AddClearedFreeGoalRewards(lines, "box", CrateSkinType::Crate1);
  event.AddClearedPremiumGoalRewards(lines, "box", CrateSkinType::Crate1);

  // Of the third goal only what was bought, and no trophy.
  ASSERT_THAT(ValuesOf(lines, &LootBoxEntrySetting::TableId), ElementsAre("gems", "Fig", "avatar", "gear"));
  EXPECT_THAT(ValuesOf(lines, &LootBoxEntrySetting::QuantityMin), ElementsAre(5, 7, 1, 1));
  // The avatar reward names no value itself. It gets its item from the event's "ar" setting, as
  // the seed reward gets Fig from "sr1".
  EXPECT_EQ(lines[2]->LootTable().at(0)->ItemValue, "Owl");
  // Goal "b" was cleared later but carries Trophy1, so the highest trophy counts and not the
  // latest.
  EXPECT_EQ(event.HighestTrophyEarned(), "Trophy2");
  EXPECT_FALSE(event.HasClearedAllGoals());
}

TEST_F(EventStateTest, TheNextCashGoalIsTheFirstAboveWhatItHasEarned) {
  const struct {
    double Earned;
    const char* Next;
    // A goal is reached at its exact value: with 20 earned the next is "c" at 30, and 20 is the
    // previous one. Before the first goal and after the last, the previous value is 1.
    double Previous;
  } cases[] = {{0, "a", 1}, {20, "c", 20}, {30, "", 1}};
  for (const auto& expected : cases) {
    event.countryState()->LifeTimeEarning = expected.Earned;
    EXPECT_EQ(event.NextCashGoalReward() ? event.NextCashGoalReward()->Key : "", expected.Next);
    EXPECT_EQ(event.PreviousCashGoalRewardTargetValue(), expected.Previous);
  }
  // The earnings are still 30 from the last case. The goal's own saved target of 40 lies above
  // them and takes the place of the 30 in the balance.
  event.FindOrCreateRewardGoalState("c")->TargetValue = 40;
  EXPECT_EQ(event.NextCashGoalReward()->Key, "c")
      << "a new balance file has lowered it, but not his own goal";
}

}  // namespace
}  // namespace Tovra
