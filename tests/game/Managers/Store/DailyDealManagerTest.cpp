/*
 * Follows the daily deals from the draw through purchase to the next refresh, with clock and
 * timers moved together. DailyDealManager fills the slots of the place where the player stands,
 * and DailyDeal::In turns a slot into something that can be bought, or into nothing if it is
 * locked, used up or unknown. The fixture's configuration leaves so few candidates that the draws
 * are nearly fixed. The last test instead draws many times from the settings that EconomyTest
 * provides.
 */
#include <set>

#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Managers/Store/DailyDeal.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Store/StoreDailyDealSetting.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;

constexpr std::int64_t Day = 86'400;
// A Sunday at ten to midnight.
constexpr std::int64_t Sunday = 20'003 * Day - 600;

class DailyDealManagerTest : public EconomyTest {
 protected:
  DailyDealManagerTest() {
    // On a Sunday "gift" belongs to slot 1 and "video" to slot 2, which leaves "cards" and
    // "sunday" for slots 3 and 4 in either order. The rest must not appear: "never" has no weight,
    // "far" needs the second town, "monday" has the wrong day and "gone" names a boost that does
    // not exist. "gone" weighs 99, so letting it through would hardly go unnoticed.
    Configure(R"("defaults": {"dailyDealRefreshInterval": 86400},
        "countries": [{"id": "1", "locations": ["1", "2"]}],
        "locationSettings": [{"id": "1", "c": "1", "o": 1, "pgs": [], "ps": []},
                             {"id": "2", "c": "1", "o": 2, "pgs": [], "ps": []}],
        "events": [{"k": "event1", "l": "cards"}], "strains": [{"key": "Hay", "l": "1"}],
        "items": [{"k": "scHay", "iT": "StrainCard", "s": "Hay"}],
        "consumableBoosts": [{"k": "x2", "t": "ProfitMultiplier", "m": 2, "d": 100}],
        "lootTables": [{"eid": "scHay", "tid": "Hay", "it": "StrainCard", "iv": "scHay", "qm": 1, "qx": 1, "w": 1}],
        "skills": [{"Key": "bird", "SkillType": "DailyDealCooldown"}],
        "skillLevels": [{"Key": "bird", "Level": 1, "BoostValue": 0.5, "SkillPointCost": 1}],
        "dailyDealSlots": [{"k": 1, "rl": "1"}, {"k": 2, "rl": "1"}, {"k": 3, "rl": "1"}, {"k": 4, "rl": "2"}],
        "dailyDeals": [
            {"k": "gift", "rt": "Gems", "qm": 5, "qx": 5, "fs": 1, "w1": 1},
            {"k": "video", "rt": "Boost", "rv": "x2", "qm": 1, "qx": 1, "av": 1, "fs": 2, "w1": 1},
            {"k": "cards", "rt": "Card", "rv": "Hay", "qm": 14, "qx": 14, "rtn": 5, "cb": 2, "ms": 1, "w1": 1},
            {"k": "never", "rt": "Gems", "qm": 1, "qx": 1, "w1": 0},
            {"k": "far", "rt": "Gems", "qm": 1, "qx": 1, "ml": "2", "w1": 9},
            {"k": "sunday", "rt": "Buds", "qm": 3, "qx": 3, "cg": 2.5, "ed": "Saturday,Sunday", "ms": 1, "w1": 1},
            {"k": "monday", "rt": "Buds", "qm": 4, "qx": 4, "cg": 2, "ed": "Monday", "ms": 1, "w1": 1},
            {"k": "gone", "rt": "Boost", "rv": "missing", "qm": 1, "qx": 1, "w1": 99}])");
    PutBalance("cards", R"({"etp": "Card", "ddr": 28800, "eventDailyDealSlots": [{"k": 1, "rl": "2"}],
        "eventDailyDeals": [{"k": "fair", "rt": "Buds", "qm": 2, "qx": 2, "w1": 1}]})");
    StandAt("1").IsUnlocked = true;
    // The time has to be set before the frames in which the slots are filled, because the draw
    // depends on the weekday.
    SetNow(Sunday);
    RunFrames(2);
  }

  // Slots count from 1 but the list from 0. A number beyond the list throws, so a missing slot
  // ends the test with an error.
  static Engine::Ptr<DailyDealSlotState> Slot(int number) {
    return DailyDealManager::GetSlotStateList().at(number - 1);
  }
  static auto Offered() {
    return ValuesOf(DailyDealManager::GetSlotStateList(), &DailyDealSlotState::AssignedOffer);
  }
  static std::optional<DailyDeal> DealIn(int number) { return DailyDeal::In(Slot(number)); }
  // Moves clock and timers by the same amount. The clock goes first, so a refresh that comes due
  // draws for the new day. Fractions of a second are cut off the clock but not the timers.
  void Pass(double seconds) {
    SetNow(static_cast<std::int64_t>(state->Account->TrackedTs + seconds));
    TimerManager::Instance()->AdvanceTimers(seconds);
    RunFrames(1);
  }
};

TEST_F(DailyDealManagerTest, EachSlotDrawsWhatIsForItsPlayerAndDay) {
  EXPECT_EQ(Slot(1)->AssignedOffer, "gift");
  EXPECT_EQ(Slot(2)->AssignedOffer, "video");
  EXPECT_THAT((std::vector{Slot(3)->AssignedOffer, Slot(4)->AssignedOffer}),
              testing::UnorderedElementsAre("cards", "sunday"));
  // A locked slot still gets an offer assigned, but no deal can be made from it until its town is
  // open.
  EXPECT_EQ(DealIn(4), std::nullopt) << "its location is locked";
  EXPECT_TRUE(DailyDealManager::HasBoostOfType(ConsumableBoostType::ProfitMultiplier));
  EXPECT_FALSE(DailyDealManager::HasBoostOfType(ConsumableBoostType::GrowthMultiplier));
}

TEST_F(DailyDealManagerTest, NewDealsComeAtMidnightHoweverFarTheClockJumps) {
  EXPECT_EQ(DailyDealManager::SecondsToNewDeals(), 600);
  EXPECT_TRUE(DailyDealManager::HasGift());
  EXPECT_TRUE(DealIn(1)->Buy());
  // The gift was the one free deal. The video in slot 2 costs nothing either but does not count as
  // a present.
  EXPECT_FALSE(DailyDealManager::HasGift()) << "only the first slot has presents";
  Pass(599);
  EXPECT_TRUE(Slot(1)->HasPurchased);
  // Together with the 599 before it this reaches midnight exactly, and the refresh clears the mark
  // of the purchase.
  Pass(1);
  EXPECT_FALSE(Slot(1)->HasPurchased);
  EXPECT_EQ(DailyDealManager::SecondsToNewDeals(), Day);
  EXPECT_THAT(Offered(), testing::Contains("monday"));
  EXPECT_THAT(Offered(), testing::Not(testing::Contains("sunday")));

  // Starting at midnight, 9.5 days skip nine refreshes and end at noon, so half a day is left. The
  // wait is measured from the clock and not from when the late timer was noticed.
  Pass(9.5 * Day);
  EXPECT_EQ(DailyDealManager::SecondsToNewDeals(), Day / 2);
}

TEST_F(DailyDealManagerTest, ResearchShortensTheWaitThatRunsAlready) {
  Pass(600 + Day / 4.0);
  EXPECT_EQ(DailyDealManager::SecondsToNewDeals(), 0.75 * Day);
  state->Business->SkillPoints = 1;
  EXPECT_TRUE(SkillTreeManager::FindOrCreateSkillState("bird")->LevelUp());
  // The skill halves the interval to half a day. The quarter that has passed still counts, so 0.5
  // - 0.25 leaves a quarter; halving what remained would give 0.375.
  EXPECT_EQ(DailyDealManager::SecondsToNewDeals(), Day / 4.0);
}

TEST_F(DailyDealManagerTest, ADealIsPaidAndGivenOnce) {
  int heard = 0;
  GameEvents::OnDailyDealClaimed.Subscribe(*TimerManager::Instance(), [&](const auto&) { heard++; });
  const auto gift = DealIn(1);
  EXPECT_TRUE(gift->Buy());
  EXPECT_FALSE(gift->Buy()) << "a second tap";
  // A used slot gives no deal, while the deal taken from it earlier remains and refuses a second
  // purchase by itself.
  EXPECT_EQ(DealIn(1), std::nullopt);
  EXPECT_EQ(state->Gems(), 5);

  // The draw may put the cards in slot 3 or 4. The other deal is then in slot 7 minus this one.
  const int cards = Slot(3)->AssignedOffer == "cards" ? 3 : 4;
  // Slot 4 opens with town 2, and one of the two deals is in it. The player then returns to town
  // 1, whose slots are under test.
  StandAt("2").IsUnlocked = true;
  StandAt("1");
  const auto deal = DealIn(cards);
  // The 14 cards are rounded to a multiple of 5, giving 15, and at 2 each they cost 30.
  EXPECT_EQ(deal->TokinCost(), 30);
  EXPECT_FALSE(deal->Buy());
  state->SetTokins(31);
  EXPECT_TRUE(deal->Buy());
  EXPECT_EQ(state->Tokins(), 1);
  EXPECT_EQ(state->FindStrainState("Hay")->CardCount(), 15);

  const auto tokins = DealIn(7 - cards);
  EXPECT_EQ(tokins->GemCost(), 8) << "7.5, rounded up";
  // The gift left 5 gems and the price is 8. A refused purchase takes nothing, so adding 3 is
  // exactly enough.
  EXPECT_FALSE(tokins->Buy());
  state->AddGems(3, false, "test");
  EXPECT_TRUE(tokins->Buy());
  EXPECT_EQ(state->Gems(), 0);
  // One was left from buying the cards, and the deal adds 3.
  EXPECT_EQ(state->Tokins(), 4);
  // Gift, cards and tokins: the refused attempts must neither raise the event nor count in the
  // total.
  EXPECT_EQ(heard, 3);
  EXPECT_EQ(state->Totals->TotalDailyDealsClaimed, 3);
}

TEST_F(DailyDealManagerTest, AVideoIsRewardedInFullThoughNewDealsCameMeanwhile) {
  const auto deal = DealIn(2);
  EXPECT_FALSE(deal->Buy()) << "not without a video";
  // Stands in for a refresh while the video plays. The deal in hand remembers what was promised,
  // so the reward is still that boost.
  Slot(2)->AssignedOffer = "gift";
  EXPECT_TRUE(deal->TakeForVideo());
  EXPECT_EQ(InventoryManager::CountItem("x2"), 1);
  EXPECT_FALSE(Slot(2)->HasPurchased) << "that is another deal";

  Slot(2)->AssignedOffer = "video";
  // The slot holds the same offer again and is unused, so this claim succeeds and marks it, which
  // is why the next one fails.
  EXPECT_TRUE(deal->TakeForVideo());
  EXPECT_FALSE(deal->TakeForVideo());
  EXPECT_EQ(InventoryManager::CountItem("x2"), 2);
}

TEST_F(DailyDealManagerTest, ADealThatTheConfigurationNoLongerKnowsMakesRoomForAnother) {
  // Such a key remains in a saved game when a later configuration drops the deal. It gives no deal
  // at once and is replaced when the slots are next checked.
  Slot(1)->AssignedOffer = "discontinued";
  Slot(2)->HasPurchased = true;
  EXPECT_EQ(DealIn(1), std::nullopt);
  GameEvents::OnLocationChanged.Raise();
  EXPECT_EQ(Slot(1)->AssignedOffer, "gift");
  EXPECT_TRUE(Slot(2)->HasPurchased) << "the others stay as they are";
}

TEST_F(DailyDealManagerTest, ACardEventHasDealsAndSlotsOfItsOwn) {
  const auto atHome = Offered();
  JoinEvent("event1");
  GrowLocationState& fair = StandAt("event1");
  RunFrames(1);
  EXPECT_THAT(Offered(), ElementsAre("fair"));
  // The event renews its deals every 28,800 seconds, three times a day. Midnight is one of those
  // times, so the wait is the same as at home.
  EXPECT_EQ(DailyDealManager::SecondsToNewDeals(), 600);
  EXPECT_EQ(DealIn(1), std::nullopt) << "it opens with the first renovation";
  fair.PrestigeCount = 1;
  EXPECT_TRUE(DealIn(1)->Buy());
  EXPECT_EQ(state->GetTokinsAtLocation("event1"), 2);

  StandAt("1");
  // The slots at home are kept apart from the event's and come back unchanged.
  EXPECT_EQ(Offered(), atHome);
}

TEST_F(DailyDealManagerTest, ADealOfStrainCardsIsThereThoughItsTableHoldsManagersToo) {
  // The manager card outweighs the strain card by a million to one, so a plain draw from the table
  // would almost surely give "Host". Expecting "Guest" shows that the deal looks for a strain, and
  // that the slot stores the strain found instead of the table's name.
  PutBalance("cards", R"({"etp": "Card", "ddr": 28800, "eventDailyDealSlots": [{"k": 1, "rl": "1"}],
      "eventDailyDeals": [{"k": "cards", "rt": "Card", "rv": "mixed", "qm": 2, "qx": 2, "w1": 1}],
      "eventStrainLevels": [{"ra": "Common", "lv": 2, "cr": 1}],
      "cardEventStrains": [{"key": "Guest", "l": "event", "sl": 1}], "eventAssignedManagers": [{"id": "Host"}],
      "items": [{"k": "scGuest", "iT": "StrainCard", "s": "Guest"}, {"k": "mcHost", "iT": "ManagerCard", "s": "Host"}],
      "eventLootTables": [{"eid": "a", "tid": "mixed", "it": "StrainCard", "iv": "scGuest", "qm": 1, "qx": 1, "w": 1},
                          {"eid": "b", "tid": "mixed", "it": "ManagerCard", "iv": "mcHost", "qm": 1, "qx": 1, "w": 1000000}]})");
  // As whoever joins finds it, so that its managers may be drawn.
  JoinEvent("event1").countryState()->IsUnlocked = true;
  StandAt("event1");
  RunFrames(1);
  EXPECT_EQ(Slot(1)->AssignedOfferValue, "Guest");
}

TEST_F(DailyDealManagerTest, NoneSellsCardsOfWhatHasReachedItsTopLevel) {
  EXPECT_THAT(Offered(), testing::Contains("cards"));
  state->FindOrCreateStrainState("Hay")->RaiseLevel();
  // Deals already drawn stay until midnight, so the refresh has to come before "cards" can be
  // gone.
  Pass(600);
  EXPECT_THAT(Offered(), testing::Not(testing::Contains("cards")));
}

using ShippedDealsTest = EconomyTest;

// An hour's would buy the next town and the next star at once.
TEST_F(ShippedDealsTest, AVideoForCashPaysMinutesInTheFirstCountryAndThenAnHour) {
  for (const auto& [town, seconds] : {std::pair{"5", 600}, {"6", 3600}}) {
    StandAt(town).IsUnlocked = true;
    RunFrames(1);
    std::set<std::string> offered;
    for (int draw = 0; draw < 200; draw++) {
      const auto slot = state->FindDailyDealSlot(2);
      *slot = DailyDealSlotState(2);
      // The slot was just reset to an empty one, and this event makes the manager fill it again.
      // Without the reset the first offer would stay for all 200 draws.
      GameEvents::OnLocationChanged.Raise();
      offered.insert(slot->AssignedOffer);
    }
    for (const auto& key : offered) {
      const auto& deal = GameSettingsManager::FindDailyDeal(key);
      const auto& boost = GameSettingsManager::FindConsumableBoost(deal->RewardValue);
      // Offers other than instant cash pass unchecked; for cash the boost must last exactly as
      // long as the town allows.
      EXPECT_TRUE(!boost || !boost->IsInstantIncome() || boost->Duration == seconds) << key;
    }
    // Makes sure that a cash video was among the draws, since the check above also passes when
    // there was none.
    EXPECT_TRUE(offered.contains(seconds == 600 ? "video_cash_early" : "video_cash"));
  }
}

}  // namespace
}  // namespace Tovra
