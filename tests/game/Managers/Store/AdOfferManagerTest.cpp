/*
 * Checks which ad offer is up as time passes, offers are claimed and the player moves between
 * towns and an event. Tests advance timers, run a frame and call AdOfferManager::UpdateOfferState,
 * then read ActiveOffer. The manager is reached through static calls and keeps its timers and
 * cycle count between them, so helpers clear these where a test needs many draws. The first two
 * fixtures use small configurations in which filters and weights leave few possible results, while
 * the last one draws repeatedly from the settings that EconomyTest provides.
 */
#include <set>

#include "game/Core/Events/LocationEvents.h"
#include "game/Core/TrustedClock.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameConfigData.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Setting/SkillTreeSetting.h"
#include "game/Setting/Store/AdOfferSetting.h"
#include "game/State/Cards/SkillState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/SmallBusinessTest.h"

namespace Tovra {
namespace {

class AdOfferManagerTest : public EconomyTest {
 protected:
  AdOfferManagerTest() {
    // At home just "gems" and "tokins" can be drawn. "far" needs the second town, "early" ends
    // before the first and "fan" is for another kind of player. Those three weigh 99 against 1, so
    // a filter that let one through would show almost at once: a single leak would win 99 draws
    // out of 101.
    Configure(R"("defaults": {"hostOfferDuration": 60, "hostOfferCooldown": 30, "hostOfferMaxPerCycle": 2,
                              "hostOfferCycle": 3600, "eventHostOfferDuration": 40, "eventHostOfferCooldown": 5,
                              "eventHostOfferMaxPerCycle": 9, "eventHostOfferCycle": 100},
        "countries": [{"id": "1", "locations": ["1", "2"]}], "strains": [{"key": "Hay", "l": "1"}],
        "locationSettings": [{"id": "1", "c": "1", "o": 1, "c1": "box", "pgs": [], "ps": []},
                             {"id": "2", "c": "1", "o": 2, "pgs": [], "ps": []}],
        "events": [{"k": "event1", "l": "cards"}], "items": [{"k": "scHay", "iT": "StrainCard", "s": "Hay"}],
        "consumableBoosts": [{"k": "x2", "t": "ProfitMultiplier", "m": 2, "d": 100}],
        "lootBoxes": [{"i": "box", "t": "gems", "qm": 7, "qx": 7}],
        "lootTables": [{"eid": "gems", "tid": "gems", "it": "Gems", "qm": 1, "qx": 1, "w": 1},
                       {"eid": "hay", "tid": "Hay", "it": "StrainCard", "iv": "scHay", "qm": 1, "qx": 1, "w": 1},
                       {"eid": "common", "tid": "Strains_C", "it": "StrainCard", "iv": "scHay", "qm": 1, "qx": 1, "w": 1}],
        "adOffers": [{"k": "gems", "rt": "Gems", "rv": "3", "ml": "1", "xl": "9", "w": 1},
                     {"k": "tokins", "rt": "Buds", "rv": "4", "ml": "1", "xl": "9", "w": 1},
                     {"k": "far", "rt": "Gems", "rv": "9", "ml": "2", "xl": "9", "w": 99},
                     {"k": "early", "rt": "Gems", "rv": "9", "ml": "1", "xl": "0", "w": 99},
                     {"k": "fan", "hvv": true, "rt": "Gems", "rv": "9", "ml": "1", "xl": "9", "w": 99}])");
    // The event's own pause of 8 seconds has to win over the default of 5. Its two heavy offers
    // are both barred at first: "rows" needs 3 to 6 tables, and research is not offered here,
    // which leaves "any" despite its weight of 1.
    PutBalance("cards", R"({"etp": "Card", "eventHostOfferCooldown": 8, "eventAdOffers": [
        {"k": "research", "rt": "SkillPoints", "rv": "1", "w": 99}, {"k": "rows", "rt": "Buds", "rv": "1", "mipt": 3, "mxpt": 6, "w": 99},
        {"k": "any", "rt": "Buds", "rv": "1", "w": 1}]})");
    // In the first days an offer waits for a gift, and other games of this process may have had one.
    SetNow(4 * TrustedClock::SecondsOfDay);
    StandAt("1").IsUnlocked = true;
    StandAt("2");
    // Just the first town is unlocked, and the player has to end up there, since the offers depend
    // on where he stands.
    StandAt("1");
    RunFrames(1);
    // Tests of this fixture therefore start with an offer already running and its 60 seconds
    // untouched.
    AdOfferManager::UpdateOfferState();
  }

  static std::string Offered() {
    const auto& offer = AdOfferManager::ActiveOffer();
    return offer ? offer->Key : "";
  }
  // Timers go first, so that an offer or pause that ends within these seconds has ended by the
  // time the state is updated.
  void Pass(double seconds) {
    TimerManager::Instance()->AdvanceTimers(seconds);
    RunFrames(1);
    AdOfferManager::UpdateOfferState();
  }
  static void Claim(std::string_view type, std::string_view value) {
    AdOfferSetting offer;
    // No configured offer has this key, so the reward is paid while the offer that is up stays.
    // This lets a test claim many rewards in a row without waiting for pauses.
    offer.Key = "test";
    offer.mRewardType = type;
    offer.mRewardValue = value;
    AdOfferManager::ClaimOffer(offer, "Ad");
  }
};

// The cycle of 3600 seconds runs from the first offer. The steps up to the second offer add up to
// 59 + 1 + 29 + 1 = 90, and 3509 more make 3599, one second short of its end.
TEST_F(AdOfferManagerTest, OffersComeAndGoUntilTheirCycleIsSpent) {
  const std::string first = Offered();
  EXPECT_THAT(first, testing::AnyOf("gems", "tokins"));
  Pass(59);
  EXPECT_EQ(Offered(), first);
  Pass(1);
  EXPECT_EQ(Offered(), "");
  Pass(29);
  EXPECT_EQ(Offered(), "");
  Pass(1);
  EXPECT_THAT(Offered(), testing::AnyOf("gems", "tokins"));
  // The offer just shown is passed over while another can be drawn, and with two candidates that
  // settles the result.
  EXPECT_NE(Offered(), first);
  // Ends the second offer ahead of its time. It counts towards the limit of 2 per cycle just as
  // one that ran out does, so the usual pause of 30 seconds is not enough afterwards.
  AdOfferManager::StartCooldown();
  Pass(3509);
  EXPECT_EQ(Offered(), "") << "two have ended in this hour";
  Pass(1);
  EXPECT_NE(Offered(), "");
}

TEST_F(AdOfferManagerTest, AClaimEndsItsOwnOfferAndNoOther) {
  const std::string first = Offered();
  Claim("Gems", "5");
  EXPECT_EQ(Offered(), first) << "a late answer to an offer before it";
  AdOfferManager::ClaimOffer(*Lookups::FindAdOffer(first), "Gems");
  EXPECT_EQ(Offered(), "");
  // Both claims count in the total, but the cycle counts the one offer that was really up and has
  // ended.
  EXPECT_EQ(state->Totals->TotalAdOffersClaimed, 2);
  EXPECT_EQ(AdOfferManager::CurrentCycleAdOfferCount(), 1);
}

TEST_F(AdOfferManagerTest, EveryKindOfRewardArrives) {
  Claim("Gems", "5");
  EXPECT_EQ(state->Gems(), 5);
  Claim("Buds", "6");
  EXPECT_EQ(state->Tokins(), 6);
  Claim("SkillPoints", "2");
  EXPECT_EQ(state->GetSkillPointsAtLocation("1"), 2);
  // The value reads as a count and a loot table, here four cards from the table "Hay".
  Claim("Card", "4:Hay");
  EXPECT_EQ(state->FindStrainState("Hay")->CardCount(), 4);
  // The configuration has no table Strains_R. The three cards still arrive as Hay, the one strain
  // there is, and 4 + 3 makes 7.
  Claim("Card", "3:Strains_R");
  EXPECT_EQ(state->FindStrainState("Hay")->CardCount(), 7) << "no Rare strain grows in his towns yet";
  // "Crate1" is not a box itself: it leads to the c1 entry of the town, "box", which holds exactly
  // 7 gems, so 5 becomes 12.
  Claim("Crate", "Crate1");
  EXPECT_EQ(state->Gems(), 12);
  Claim("Boost", "x2");
  EXPECT_EQ(ConsumableBoostManager::ActiveProfitMultiplier("1"), 2);
  // The boost starts at once and does not pass through the inventory for later use.
  EXPECT_EQ(InventoryManager::CountItem("x2"), 0);
  EXPECT_EQ(state->Gems(), 12);
  // An unknown type must leave a message in the log instead of failing.
  Claim("Fame", "1");
  EXPECT_THAT(TakeLog(), testing::ElementsAre("Not sure how to award AdOffer type = Fame"));
}

TEST_F(AdOfferManagerTest, AnEmptyListIsReportedOnceUntilThereWasAnOffer) {
  auto& offers = GameConfigData::CurrentData()->Settings.AdOffers;
  // A copy, because the list in the configuration itself is emptied below and put back later.
  const auto all = offers;
  AdOfferManager::StartCooldown();
  offers.clear();
  // Each step is as long as the pause, so the manager looks for an offer in vain again and again,
  // yet one message is expected.
  for (int second = 0; second < 5; second++) Pass(30);
  EXPECT_THAT(TakeLog(), testing::ElementsAre(testing::HasSubstr("Unable to find an offer")));
  offers = all;
  // One second is enough: a failed search must not start another pause of 30 seconds.
  Pass(1);
  EXPECT_NE(Offered(), "");
}

TEST_F(AdOfferManagerTest, AnEventKeepsItsOffersToItself) {
  const std::string atHome = Offered();
  EventState& event = JoinEvent("event1");
  StandAt("event1");
  GameEvents::OnLocationChanged.Raise();
  EXPECT_EQ(Offered(), "any");
  // Lies within the 3 to 6 that "rows" asks for, so at 99 against 1 it is the likely next draw,
  // and "any" was shown last.
  event.TotalTablesPurchased = 5;
  AdOfferManager::StartCooldown();
  Pass(7);
  EXPECT_EQ(Offered(), "") << "the event's own pause holds";
  Pass(1);
  EXPECT_EQ(Offered(), "rows");
  StandAt("1");
  GameEvents::OnLocationChanged.Raise();
  // The offer at home was neither ended by the event's pause nor replaced, as 8 of its 60 seconds
  // have gone by.
  EXPECT_EQ(Offered(), atHome);
}

using EventAdOffersTest = SmallBusinessTest;

TEST_F(EventAdOffersTest, FertilizerIsOfferedOnlyWhereTheOtherRoomsLetItThrough) {
  ConfigureWith(R"("events": [{"k": "event1", "l": "oil"}],
      "consumableBoosts": [{"k": "feed", "t": "GrowthMultiplier", "m": 2, "d": 100}])");
  // Growth outweighs gems by 999999 to 1, so drawing "gems" shows that the boost was excluded and
  // not merely unlucky.
  PutBalance("oil", R"({"plotGroups": [{"pi": 1, "pc": 1}], "plots": [{"pn": 1, "ip": 100}],
      "eventAdOffers": [{"k": "growth", "rt": "Boost", "rv": "feed", "w": 999999}, {"k": "gems", "rt": "Gems", "rv": "1", "w": 1}],
      "curves": {"bottlingProduction_oil": [{"curve": "Linear", "m": 999}], "dispensaryProfit_oil": [{"curve": "Linear", "m": 1}]}})");
  Tunables().EventHostOfferDuration = Tunables().EventHostOfferCooldown = 10;
  // Three offers are drawn below, and the cycle limit must not stop them.
  Tunables().EventHostOfferMaxPerCycle = 9;
  SetNow(4 * TrustedClock::SecondsOfDay);
  JoinEvent("event1");
  GrowLocationState& event = StandAt("event1");
  event.GrowRoom->FindOrCreatePlotGroup("event1_P1");
  SetRates(event, 1, 1, 1);
  // Makes one complete offer per call: it clears the event's pause, draws, and ends the offer
  // again so that the next call draws anew. An offer must be found each time, since its key is
  // read without a check.
  const auto offer = [] {
    TimerManager::Instance()->RemoveTimer("ev_host_offer_cooldown");
    AdOfferManager::UpdateOfferState();
    const std::string key = AdOfferManager::ActiveOffer()->Key;
    AdOfferManager::StartCooldown();
    return key;
  };
  EXPECT_EQ(offer(), "gems") << "the shop sells less than grows";
  EXPECT_EQ(offer(), "gems") << "the same again is still better than nothing";
  // With the last rate raised from 1 to 500 the shop can sell more than grows, so faster growth
  // would bring in more.
  SetRates(event, 1, 1, 500);
  EXPECT_EQ(offer(), "growth");
}

class ShippedAdOffersTest : public EconomyTest {
 protected:
  ShippedAdOffersTest() {
    SetNow(4 * TrustedClock::SecondsOfDay);
    for (const auto* town : {"1", "2", "3", "4", "5"}) StandAt(town);
    // The right side of an assignment is evaluated first, so the player visits town 2 and then
    // stays in town 1.
    StandAt("1").IsUnlocked = StandAt("2").IsUnlocked = true;
  }

  // Collects the keys seen in 200 draws. Were the draws independent, an offer with a twentieth of
  // the weight would be missed about once in 28,000 runs, so absence from the set is good evidence
  // that an offer is barred.
  static std::set<std::string> Draw() {
    std::set<std::string> drawn;
    for (int offer = 0; offer < 200; offer++) {
      // Without this reset and the removal of the pause, the cycle limit would soon leave no offer
      // to read.
      AdOfferManager::SetCurrentCycleAdOfferCount(0);
      TimerManager::Instance()->RemoveTimer("host_offer_cooldown");
      AdOfferManager::UpdateOfferState();
      drawn.insert(AdOfferManager::ActiveOffer()->Key);
      AdOfferManager::StartCooldown();
    }
    return drawn;
  }
};

TEST_F(ShippedAdOffersTest, VisitorsOfEachEventBringMoreThanFertilizer) {
  for (const auto& event : Lookups::Settings().Events) {
    // Fans and others see separate lists, so each group needs an offer of its own that is not a
    // boost.
    for (const bool isFan : {false, true}) {
      EXPECT_TRUE(std::ranges::any_of(event->BalanceSettings()->EventAdOffers, [=](const auto& offer) {
        return offer->HVV == isFan && offer->RewardType() != RewardDropTypes::Boost;
      })) << event->Key;
    }
  }
}

TEST_F(ShippedAdOffersTest, TheGiftsOfLaterCountriesWaitForTheFirstOnesFourthTown) {
  const auto ofLaterCountries = testing::Contains(testing::HasSubstr("_far"));
  EXPECT_THAT(Draw(), testing::Not(ofLaterCountries));
  StandAt("4").IsUnlocked = true;
  EXPECT_THAT(Draw(), ofLaterCountries);
}

TEST_F(ShippedAdOffersTest, NobodyWhoHasLearnedEverythingIsOfferedResearch) {
  StandAt("3").IsUnlocked = true;
  // Shows first that research can be drawn at all; otherwise its absence below would prove
  // nothing.
  EXPECT_THAT(Draw(), testing::Contains("ad_research"));
  for (const auto& skill : Lookups::Settings().Skills)
    state->Business->AllSkills.Set(skill->Key, Engine::MakePtr<SkillState>(skill->Key))->Level =
        skill->MaxUpgradeLevel();
  EXPECT_THAT(Draw(), testing::Not(testing::Contains("ad_research")));
}

}  // namespace
}  // namespace Tovra
