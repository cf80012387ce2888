/*
 * Tests when event offers appear, in which order, to whom, and what buying one does. The fixture
 * joins event1 and stands in for the presentation layer, so popups end up in a list instead of on
 * a screen. A test writes offers into the balance through Offer, then sets off the manager's check
 * with Plant or GoTo, and reads the result with Current. Offers depend on the clock, the player's
 * place and the plots planted, so the order of these steps is part of each test.
 */
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Presentation.h"
#include "game/Economy/ProfitBoostManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventOfferManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/State/Event/EventOfferState.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/SegmentationValue.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Player/TestGroupData.h"
#include "game/State/Root/SavedAccount.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr std::int64_t Start = 1'500'000'000;

class EventOfferManagerTest : public EconomyTest, Presentation {
 protected:
  EventOfferManagerTest() {
    Configure(
        R"("defaults": {"eventPromoDelay": 5, "eventOfferHideTime": 100, "isSegmentedOfferEnabled": true},
        "locationSettings": [{"id": "1", "o": 1, "pgs": [], "ps": []}], "countries": [{"id": "1", "locations": ["1"]}],
        "events": [{"k": "event1", "l": "fair", "sts": 1500000000, "dd": 1}])");
    SetNow(Start);
    // Joined after Configure and SetNow, which is why the member is a pointer filled in here and
    // not a reference set at construction.
    event = &JoinEvent("event1");
    Replacement = this;
  }
  // Replacement is shared beyond this object, so it has to be cleared before the object it points
  // to is gone.
  ~EventOfferManagerTest() override { Replacement = nullptr; }

  // The text in more is pasted directly before eventOffers, so it must end with a comma to keep
  // the JSON valid.
  void Offer(const std::string& offers, std::string_view more = "") {
    PutBalance("fair", R"({"etp": "Card", )" + std::string(more) + R"("eventOffers": [)" + offers + "]}");
    StandAt("event1");
    RunFrames();
  }
  // Each call adds another plot and then raises the event by hand, because changing the state
  // alone tells the manager nothing.
  void Plant() {
    event->locationState()->Plots.emplace_back(Engine::MakePtr<PlotState>())->StrainKey = "Hay";
    GameEvents::Trigger_PlotAssigned(1);
  }
  // Unlike the plain StandAt in Offer, this also raises the location event, on which the manager
  // looks for offers again.
  void GoTo(std::string_view place) {
    StandAt(place);
    GameEvents::Trigger_LocationChanged();
  }
  static std::vector<std::string> Current() {
    return ValuesOf(EventOfferManager::GetActiveOffersForCurrentEvent(), &EventOfferState::OfferId);
  }

  bool IsScreenInTheWay(std::string_view) const override { return !IsFree; }
  bool ShowScreen(std::string_view name, std::string_view key, std::string_view) override {
    Shown.push_back(std::string(name).append(" ").append(key));
    return true;
  }

  EventState* event = nullptr;
  bool IsFree = true;
  std::vector<std::string> Shown;
};

TEST_F(EventOfferManagerTest, EachComesOnceAsTheBusinessGrowsAndIsPaidForOnce) {
  // "broken" asks for as little as "small", but its chest does not exist, so it must not turn up.
  // "next" names "small" in rp and waits until that one is bought.
  Offer(R"({"k": "small", "gc": 30, "pl": 1, "rpl": 1, "d": 3600,
            "rws": [{"t": "Tokins", "q": 5}, {"t": "ProfitMult", "v": "3"}]},
           {"k": "next", "rp": "small", "gc": 30, "pl": 2, "d": 3600, "rws": [{"t": "Tokins", "q": 5}]},
           {"k": "broken", "gc": 1, "pl": 1, "d": 3600, "rws": [{"t": "Chest", "v": "gone"}]})");
  GameEvents::Trigger_LocationChanged();
  EXPECT_THAT(Current(), IsEmpty());
  Plant();
  EXPECT_THAT(Current(), ElementsAre("small"));

  FakeServices services;
  const Engine::Ptr<EventOfferState> small = event->FindOffer("small");
  // Brings the player to exactly 29 gems, one short of the price of 30.
  state->AddGems(29 - state->Gems(), false, "test");
  EXPECT_FALSE(EventOfferManager::BuyForGems(*small, "test"));
  // 29 + 31 = 60 would pay for the offer twice, so the second refusal is not for want of gems, and
  // 30 must be left.
  state->AddGems(31, false, "test");
  EXPECT_TRUE(EventOfferManager::BuyForGems(*small, "test"));
  EXPECT_FALSE(EventOfferManager::BuyForGems(*small, "test"));
  EXPECT_EQ(state->Gems(), 30);
  EXPECT_EQ(state->GetTokinsAtLocation("event1"), 5);
  EXPECT_EQ(ProfitBoostManager::GetEventProfitBoostMultiplier("event1"), 3);
  EXPECT_EQ(services.Calls.back(), "full save");
  // "next" follows at once although one plot has been planted and its pl is 2.
  EXPECT_THAT(Current(), ElementsAre("next"));

  GoTo("1");
  EXPECT_THAT(Current(), IsEmpty());
  // 30 gems would be enough, so what prevents the purchase is that the player is away from the
  // event.
  EXPECT_FALSE(EventOfferManager::BuyForGems(*event->FindOffer("next"), "test"));
  GoTo("event1");
  EXPECT_THAT(Current(), ElementsAre("next"));
  // The offer lasts 3600 seconds, and in the last of them it is already gone. Coming back to the
  // event must not create it anew.
  SetNow(Start + 3600);
  EXPECT_THAT(Current(), IsEmpty());
  GoTo("event1");
  EXPECT_THAT(Current(), IsEmpty()) << "none comes a second time";
}

TEST_F(EventOfferManagerTest, TheEventSaysInWhichOrderTheyShow) {
  // This piece closes the offer's JSON object, so whatever is special to an offer has to stand
  // before it.
  const std::string common = R"("gc": 1, "pl": 1, "d": 3600, "rws": [{"t": "Gems", "q": 1}]})";
  // The row that puts "first" on top applies to the group "test". For others it is skipped and
  // "first" falls to priority 3, behind "second" with 2, against the order of their o values.
  Offer(R"({"k": "first", "o": 1, )" + common + R"(, {"k": "second", "o": 2, )" + common,
        R"("hudOfferPriorities": [{"Id": "first", "Priority": 1, "TestGroupId": "test"},
                                  {"Id": "second", "Priority": 2}, {"Id": "first", "Priority": 3}], )");
  GoTo("event1");
  EXPECT_THAT(Current(), ElementsAre("second", "first"));
  TestGroupData& test = *state->Account->TestGroupDatas.emplace_back(Engine::MakePtr<TestGroupData>());
  test.TestId = "test";
  test.IsAssigned = true;
  GoTo("event1");
  EXPECT_THAT(Current(), ElementsAre("first", "second"));
}

TEST_F(EventOfferManagerTest, EachSlotShowsWhatMattersMost) {
  // Of two equal offers in a slot the later one shows. An rpl of 2 wins against 1 but loses to an
  // offer without rpl, and oo set to True wins against an rpl of 2 even for the earlier offer.
  const struct {
    const char *Earlier, *Later, *Shown;
  } cases[] = {{R"("o": 2)", R"("o": 2)", "later"},
               {R"("o": 2, "rpl": 2)", R"("o": 2, "rpl": 1)", "earlier"},
               {R"("o": 2, "rpl": 2)", R"("o": 2)", "later"},
               {R"("o": 2, "oo": "True")", R"("o": 2, "rpl": 2)", "earlier"},
               {R"("o": 0)", R"("o": 1)", "later"}};
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.Earlier + std::string(" against ") + expected.Later);
    const std::string common = R"(, "gc": 1, "pl": 1, "d": 3600, "rws": [{"t": "Gems", "q": 1}]})";
    // Drops the records of the previous row, whose offers use the same two ids.
    event->EventOffers.clear();
    Offer(R"({"k": "earlier", )" + (expected.Earlier + common) + R"(, {"k": "later", )" + expected.Later +
          common);
    for (const char* id : {"earlier", "later"}) {
      // The list grows by one with each push, so the two records are created one second apart,
      // "earlier" first.
      SetNow(Start + std::ssize(event->EventOffers));
      event->EventOffers.push_back(Engine::MakePtr<EventOfferState>(id));
    }
    GoTo("event1");
    EXPECT_THAT(Current(), ElementsAre(expected.Shown));
  }
}

TEST_F(EventOfferManagerTest, ANewOfferIsShownOnceWhenThePlayerHasPaused) {
  Offer(R"({"k": "new", "gc": 1, "pl": 1, "rpl": 1, "d": 3600, "rws": [{"t": "Gems", "q": 1}]},
           {"k": "follows", "rp": "new", "gc": 1, "pl": 1, "d": 3600, "rws": [{"t": "Gems", "q": 1}]})");
  Plant();
  // At sixty frames a second this is four seconds, short of the eventPromoDelay of 5. The second
  // planting starts the wait anew, so eight seconds in two parts show nothing.
  RunFrames(4 * 60);
  Plant();
  RunFrames(4 * 60);
  EXPECT_THAT(Shown, IsEmpty());
  IsFree = false;
  // The wait is now long enough, but a screen is in the way.
  RunFrames(2 * 60);
  EXPECT_THAT(Shown, IsEmpty());
  // Offers share this cooldown with the premium pass, so a pass offer shown just before holds the
  // popup back until the timers have moved on.
  EventManager::RestartPremiumPassPurchaseCooldown(*event->eventSetting());
  IsFree = true;
  RunFrames(10 * 60);
  EXPECT_THAT(Shown, IsEmpty()) << "another offer has just been shown";
  TimerManager::Instance()->AdvanceTimers(601);
  RunFrames(10 * 60);
  EXPECT_THAT(Shown, ElementsAre("PopupEventOffer new"));

  state->AddGems(1, false, "test");
  EXPECT_TRUE(EventOfferManager::BuyForGems(*event->FindOffer("new"), "test"));
  EXPECT_THAT(Current(), ElementsAre("follows"));
  RunFrames(10 * 60);
  // "follows" is active after the purchase, but it must not open a popup of its own.
  EXPECT_EQ(Shown.size(), 1u) << "whoever has just bought is left alone";
}

TEST_F(EventOfferManagerTest, APlayerOfNoKnownSegmentIsOfferedWhatIsForEverybody) {
  const auto offer = [](const char* key, const char* slot, const char* segment) {
    return std::string(R"({"k": ")") + key + R"(", "o": )" + slot + R"(, "sg": ")" + segment +
           R"(", "gc": 1, "pl": 1, "d": 3600, "rws": [{"t": "Gems", "q": 1}]})";
  };
  // The two offers use different slots, so both can show at once. "few" is meant for the segment
  // "fans", which the table gives to the values 1, 2 and 3.
  Offer(offer("all", "1", "") + "," + offer("few", "2", "fans"),
        R"("sks": true, "eventOfferValues": [{"r": 1, "f": 2, "m": 3, "s": "fans"}], )");
  GoTo("event1");
  EXPECT_THAT(Current(), ElementsAre("all"));
  // With values that match the table row the player belongs to "fans" and gets "few" in addition
  // to "all".
  event->SegValue = Engine::MakePtr<SegmentationValue>();
  event->SegValue->R = 1;
  event->SegValue->F = 2;
  event->SegValue->M = 3;
  GoTo("event1");
  EXPECT_THAT(Current(), ElementsAre("all", "few"));
}

}  // namespace
}  // namespace Tovra
