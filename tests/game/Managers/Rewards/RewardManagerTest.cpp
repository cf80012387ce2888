/*
 * Tests how rewards are booked, shown, held back and bought. A RewardsSource gathers rewards with
 * their origin, the way to show them and an optional location; GiveRewards books and then shows
 * them, while ShowPopupForRewards shows without booking. The fixture installs itself as the
 * presentation: flights are noted as text, and two flags decide whether a reveal happens or
 * throws. PurchaseRewards turns a package or an event's offer into such a source, which then takes
 * the same path.
 */
#include "engine/Records/Json.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/RewardFlight.h"
#include "game/Core/RewardPresentation.h"
#include "game/Managers/Rewards/PurchaseRewards.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Store/StorePackageSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using enum ERewardType;
using enum ERewardSourceType;
using enum ERewardDisplayType;

class RewardManagerTest : public EconomyTest, Presentation, RewardPresentation {
 protected:
  RewardManagerTest() {
    Configure(R"(
        "locationSettings": [{"id": "1", "o": 1, "c1": "box", "pgs": [], "ps": []}],
        "events": [{"k": "event1", "l": "cards"}],
        "strains": [{"key": "Hay", "l": "1", "pli": "ui_icon_gem"}], "managers": [{"id": "Ida", "cty": "1"}],
        "items": [{"k": "scHay", "s": "Hay", "iT": "StrainCard"}, {"k": "album"}],
        "storeChests": [{"k": "chest", "c": "Crate1"}], "consumableBoosts": [{"k": "boost"}],
        "lootBoxes": [{"i": "box", "t": "gems", "qm": 7, "qx": 7}, {"i": "box", "t": "cards", "qm": 2, "qx": 2}],
        "lootTables": [{"eid": "gems", "tid": "gems", "it": "Gems", "qm": 1, "qx": 1, "w": 1},
                       {"eid": "hay", "tid": "cards", "it": "StrainCard", "iv": "scHay", "qm": 1, "qx": 1, "w": 1}])");
    PutBalance("cards", R"({"etp": "Card", "ec1": "basket", "cardEventStrains": [{"key": "Fig"}],
        "eventStoreChests": [{"k": "hamper", "c": "Crate1"}], "eventStoreBoosts": [{"k": "rush"}],
        "eventLootBoxes": [{"i": "basket", "t": "tokins", "qm": 5, "qx": 5}],
        "eventLootTables": [{"eid": "t", "tid": "tokins", "it": "Buds", "qm": 1, "qx": 1, "w": 1}]})");
    StandAt("1").IsUnlocked = true;
    Replacement = this;
  }
  // Taken back before the object goes, as the pointer would otherwise refer to a destroyed
  // fixture.
  ~RewardManagerTest() override { Replacement = nullptr; }

  RewardPresentation& Rewards() override { return *this; }
  void FlyReward(const RewardFlight& flight) override {
    Flights.push_back(std::string(Engine::EnumName(flight.Kind)) + " " + std::to_string(flight.Amount));
  }
  // The result says whether the rewards were revealed; on false the manager lets them fly instead.
  // The callback is not called here, so a test can see whether the manager itself calls it.
  bool ShowRewards(const RewardsSource& source, const std::function<void()>&) override {
    if (IsRevealBroken) throw std::runtime_error("broken reveal");
    if (HasReveal) Revealed = source.Rewards;
    return HasReveal;
  }

  static int Held(std::string_view item, std::string_view location) {
    return InventoryManager::CountItemAtLocation(item, location);
  }

  bool HasReveal = false;
  bool IsRevealBroken = false;
  RewardModels Revealed;
  std::vector<std::string> Flights;
};

TEST_F(RewardManagerTest, EveryKindIsBookedWhereItsSourceSays) {
  EventState& event = JoinEvent("event1");
  // The same amounts go to the main location and to the event, with keys that each of them knows.
  // NONE asks for no display, hence the empty Flights.
  for (const std::string_view target : {"1", "event1"}) {
    const bool isEvent = target == "event1";
    RewardsSource source(TRADE, "test", NONE, target);
    source.Add(Gems, 1).Add(Tokins, 2).Add(SkillPoints, 3).Add(Gears, 4);
    source.Add({isEvent ? "hamper" : "chest", Crate, 5}).Add({isEvent ? "rush" : "boost", Boost, 6});
    source.Add({isEvent ? "Fig" : "Hay", StrainCard, 7}).Add({"kept", InventoryStrainCard, 8});
    RewardManager::GiveRewards(source);
    EXPECT_EQ(state->GetTokinsAtLocation(target), 2);
    EXPECT_EQ(Held(isEvent ? "hamper" : "chest", target), 5);
    EXPECT_EQ(Held(isEvent ? "rush" : "boost", target), 6);
    EXPECT_EQ(state->FindStrainState(isEvent ? "Fig" : "Hay", target)->CardCount(target), 7);
    EXPECT_EQ(Held("kept", target), 8);
  }
  RewardManager::GiveRewards(RewardsSource(TRADE, "test", NONE).Add({"Ida", ManagerCard, 9}));

  // Each round gives 1 gem and 3 skill points. The event's points land at location 1 as well,
  // which makes 6. The gears of the main round are logged and lost, so the event's 4 are all there
  // is.
  EXPECT_EQ(state->Gems(), 2);
  EXPECT_EQ(state->GetSkillPointsAtLocation("1"), 6) << "that event has nothing to learn";
  EXPECT_EQ(event.Gears(), 4);
  EXPECT_EQ(state->FindManagerState("Ida")->CardCount(), 9);
  EXPECT_THAT(Flights, testing::IsEmpty());
  EXPECT_THAT(TakeLog(), ElementsAre("tried to give gears on a non event location"));
}

TEST_F(RewardManagerTest, WhatOnlyTheMainGameKnowsIsKeptThereWhenItIsWonInAnEvent) {
  JoinEvent("event1");
  StandAt("event1");
  // The source names no location and the event's balance knows none of these keys, so everything
  // is stored under location 1. The strain and the manager are kept as card items, scHay and
  // mc_Ida.
  RewardManager::GiveRewards(RewardsSource(WEB_SHOP, "test", NONE)
                                 .Add({"chest", Crate, 1})
                                 .Add({"boost", Boost, 2})
                                 .Add({"Hay", StrainCard, 3})
                                 .Add({"Ida", ManagerCard, 4})
                                 .Add({"album", InventoryStrainCard, 5}));
  int count = 0;
  for (const std::string_view item : {"chest", "boost", "scHay", "mc_Ida", "album"}) {
    EXPECT_EQ(Held(item, "1"), ++count);
    EXPECT_EQ(Held(item, "event1"), 0);
  }
  EXPECT_TRUE(state->FindNonEventStrainState("Hay")->IsUnlocked());
}

TEST_F(RewardManagerTest, OneRewardThatFailsCostsNoOtherAndAllAreShown) {
  GameEvents::OnGemsAdded.Subscribe(*InventoryManager::Instance(),
                                    [](int) { throw std::runtime_error("broken label"); });
  RewardsSource source(DAILY_REWARD, "test", DOOBER);
  // The listener's error does not stop the gem from flying. The unknown crate and the amount of
  // 1e300, which fits no integer, are dropped, and 3.5 is rounded to 4, where 2.5 would give 2.
  RewardManager::GiveRewards(
      source.Add(Gems, 1).Add({"unknown", Crate, 1}).Add(Tokins, 1e300).Add(Tokins, 3.5));

  EXPECT_EQ(state->Tokins(), 4) << "halves go to the even number";
  EXPECT_THAT(Flights, ElementsAre("Gems 1", "Tokins 4"));
  IsRevealBroken = true;
  // Without a third argument the source asks for a reveal. The reveal's error does not reach the
  // caller, and the reward is booked all the same.
  RewardManager::GiveRewards(RewardsSource(DAILY_REWARD, "test").Add(Tokins, 1));
  EXPECT_EQ(state->Tokins(), 5);
  EXPECT_THAT(TakeLog(), testing::SizeIs(4));
}

TEST_F(RewardManagerTest, OnlyGemsThatWereBoughtCountAsPaid) {
  for (const auto type : {IN_APP, VIP, DAILY_REWARD})
    RewardManager::GiveRewards(RewardsSource(type, "", NONE).Add(Gems, 5));
  // IN_APP and VIP both count as paid: 5 + 5.
  EXPECT_EQ(state->Business->mPaidGems, 10);
  EXPECT_EQ(state->Business->mFreeGems, 5);
}

TEST_F(RewardManagerTest, WithoutARevealTheRewardsFlyAndTheCallerGoesOn) {
  bool isHidden = false;
  const auto show = [&](ERewardSourceType type) {
    Flights.clear();
    RewardsSource source(type, "test");
    source.Add(Gems, 2).Add(SkillPoints, 1).Add({"chest", Crate, 1}).Add({"Hay", StrainCard, 3});
    RewardManager::ShowPopupForRewards(source, [&] { isHidden = true; });
    return source;
  };
  const auto source = show(FREE_CRATE);
  // HasReveal is false so far, so the manager starts the flights and calls the callback itself.
  EXPECT_THAT(Flights, ElementsAre("Gems 2", "SkillPoints 1", "Inventory 1", "Strains 3"));
  EXPECT_TRUE(std::exchange(isHidden, false));
  show(AD_OFFER);
  // The same crate flies as Store instead of Inventory when it comes from an ad offer.
  EXPECT_THAT(Flights, testing::Contains("Store 1"));

  HasReveal = true;
  isHidden = false;
  // The callback is now left to the reveal, and since the fixture does not call it, isHidden stays
  // false.
  show(FREE_CRATE);
  EXPECT_THAT(Flights, testing::IsEmpty());
  EXPECT_THAT(Revealed, testing::SizeIs(4));
  EXPECT_FALSE(isHidden);
  // After a reveal just a part still flies: skill points and strain cards are left out.
  RewardManager::ShowDooberForRewardsAfterPopup(source);
  EXPECT_THAT(Flights, ElementsAre("Gems 2", "Inventory 1"));
  EXPECT_EQ(state->Gems(), 0) << "showing books nothing";
}

TEST_F(RewardManagerTest, WhatHasNowhereToGoIsNotRevealed) {
  HasReveal = true;
  // Location 1 takes no gears, so they are logged and taken out before the reveal gets the list.
  RewardManager::GiveRewards(RewardsSource(DAILY_GOAL, "test").Add(Gears, 4).Add(Gems, 5));
  EXPECT_THAT(ValuesOf(Revealed, &RewardModel::RewardType), ElementsAre(Gems));
  EXPECT_THAT(TakeLog(), testing::SizeIs(1));
}

TEST_F(RewardManagerTest, WhatIsNotYetRevealedIsKnownByTheRewardItself) {
  RewardManager& rewards = *RewardManager::Instance();
  RewardsSource source;
  source.Add(Gems, 5)
      .Add(Gems, 5)
      .Add({"Hay", StrainCard, 2})
      .Add({"Hay", StrainCard, 3})
      .Add({"Fig", StrainCard, 4});
  for (const auto& reward : source.Rewards) rewards.AddCacheForReward(reward);
  rewards.AddCacheForReward(source.Rewards[0]);
  // The first reward was added twice and counts twice: 5 + 5 + 5.
  EXPECT_EQ(RewardManager::GetCachedAmount(Gems), 15);
  // The answer is the amount of the other Hay reward. Its own 2 and the 4 of Fig are left out.
  EXPECT_EQ(rewards.GetCacheForReward(source.Rewards[2]), 3);

  rewards.ReleaseCacheForReward(source.Rewards[0]);
  // A copy with the same content was not cached itself, so releasing it changes nothing. The line
  // before it takes one 5 off the 15.
  rewards.ReleaseCacheForReward(Engine::MakePtr<RewardModel>(*source.Rewards[0]));
  EXPECT_EQ(RewardManager::GetCachedAmount(Gems), 10);
}

TEST_F(RewardManagerTest, ACrateIsRolledOnceAndRevealedAfterTheRest) {
  RewardsSource source(CRATE, "test");
  source.OpenCrate(CrateSkinType::Crate1).Add({"boost", Boost, 1}).OpenCrate(CrateSkinType::Trophy1);
  source.AddExtra(RewardsSource().Add(Tokins, 1).Rewards);
  // The crate is rolled inside OpenCrate, so its 7 gems and 2 cards stand in the list where it was
  // opened, and AddExtra puts its reward in front. For the screen, the crate's contents move
  // behind the loose rewards. Trophy1 adds neither rewards nor a crate.
  EXPECT_THAT(ValuesOf(source.Rewards, &RewardModel::RewardType),
              ElementsAre(Tokins, Gems, StrainCard, Boost));
  EXPECT_THAT(ValuesOf(source.OrderRewardsForUI(), &RewardModel::RewardType),
              ElementsAre(Tokins, Boost, Gems, StrainCard));
  EXPECT_THAT(source.Crates, testing::SizeIs(1));
  EXPECT_EQ(state->Totals->TotalCratesOpened, 1);
  EXPECT_THAT(TakeLog(), testing::SizeIs(2)) << "trophies have no box";

  RewardManager::GiveRewards(source);
  EXPECT_EQ(state->Gems(), 7);
  EXPECT_EQ(state->FindStrainState("Hay")->CardCount(), 2);
}

TEST_F(RewardManagerTest, APackageReachesTheMainGameFromAnEventAndItsGearsTheEvent) {
  const auto package = Engine::Json::Parse<StorePackageSetting>(
      R"({"k": "deal", "sc": "chest", "g": 100, "bd": 3, "gr": 2, "b": "boost"})");
  // Gears need an event to go to, whether they come from gr or from a listed row.
  EXPECT_FALSE(PurchaseRewards::CanDeliver(package));
  EXPECT_FALSE(PurchaseRewards::CanDeliver(
      Engine::Json::Parse<StorePackageSetting>(R"({"k": "deal", "usr": true, "rt1": "Gear", "rq1": 1})")));
  EventState& event = JoinEvent("event1");
  StandAt("event1");
  EXPECT_FALSE(PurchaseRewards::CanDeliver(package)) << "nothing there needs gears";
  // The event's balance is replaced by one of another type, in which gears have a use.
  PutBalance("cards", R"({"etp": "Concentrate"})");
  ASSERT_TRUE(PurchaseRewards::CanDeliver(package));
  const auto source = PurchaseRewards::OfPackage(package);
  RewardManager::GiveRewards(source);

  EXPECT_THAT(ValuesOf(source.Rewards, &RewardModel::RewardType),
              ElementsAre(Gems, Tokins, Gears, Boost, Gems, StrainCard));
  EXPECT_THAT(source.Crates.at(0).Rewards, testing::SizeIs(2));
  // 100 from the package and 7 from its crate, which count as bought too. The rest is booked at
  // location 1 although the player stands in the event; the gears alone go to the event.
  EXPECT_EQ(state->Business->mPaidGems, 107);
  EXPECT_EQ(state->GetTokinsAtLocation("1"), 3);
  EXPECT_EQ(event.Gears(), 2);
  EXPECT_EQ(Held("boost", "1"), 1);
  EXPECT_EQ(Held("scHay", "1"), 2);
}

TEST_F(RewardManagerTest, APackageMayListItsRewardsAndAnEventsOfferStaysInTheEvent) {
  const auto package = Engine::Json::Parse<StorePackageSetting>(
      R"({"k": "deal", "usr": true, "rt1": "Chest", "rq1": 9, "rv1": "chest", "rt2": "Buds", "rq2": 4, "rt3": "Fame"})");
  RewardManager::GiveRewards(PurchaseRewards::OfPackage(package));
  // The chest row gives one crate despite its quantity of 9.
  EXPECT_EQ(Held("chest", "1"), 1);
  EXPECT_EQ(state->Tokins(), 4);
  EXPECT_THAT(TakeLog(), ElementsAre("No reward defined for Fame"));

  JoinEvent("event1");
  const auto offer = Engine::Json::Parse<EventOfferSetting>(R"({"k": "offer", "rws": [
      {"t": "Gems", "q": 2}, {"t": "AdBoost"}, {"t": "Chest", "v": "hamper"}, {"t": "Boost", "q": 3, "v": "rush"}]})");
  RewardManager::GiveRewards(PurchaseRewards::OfEventOffer(offer, "event1"));
  EXPECT_EQ(state->Business->mPaidGems, 2);
  // The hamper is opened at once with the event's own box, basket, which makes 5 draws of 1 Buds
  // each. The boost is stored under the event that the call names.
  EXPECT_EQ(state->GetTokinsAtLocation("event1"), 5);
  EXPECT_EQ(Held("rush", "event1"), 3);
}

}  // namespace
}  // namespace Tovra
