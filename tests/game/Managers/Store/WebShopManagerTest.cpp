/*
 * Checks rewards that arrive by a link from the web shop. Send turns a list of items into JSON and
 * hands it to WebShopManager, which keeps it in the saved state until the player can receive it.
 * Wait moves the clock on by a second and runs frames, and then the manager delivers what it can.
 * The fixture also plays the part of the screen: it can claim to be busy, and it records each
 * reward that would be shown, so tests compare Waiting, Revealed and the balances.
 */
#include "engine/Scene/World.h"
#include "game/Core/Presentation.h"
#include "game/Core/RewardPresentation.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/GameStateManager.h"
#include "game/Managers/Rewards/RewardsSource.h"
#include "game/Managers/Store/WebShopManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/LinkActionWebShopPendingRewardModel.h"
#include "game/State/Store/WebShopManagerState.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeServices.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

class WebShopManagerTest : public EconomyTest, Presentation, RewardPresentation {
 protected:
  WebShopManagerTest() { Replacement = this; }
  // Replacement outlives the test and must not keep pointing at it.
  ~WebShopManagerTest() override { Replacement = nullptr; }

  RewardPresentation& Rewards() override { return *this; }
  bool IsScreenInTheWay(std::string_view) const override { return IsBusy; }
  // Returning true says that the rewards are on show. The callback is never called, so what the
  // tests find in the state was given without it.
  bool ShowRewards(const RewardsSource& source, const std::function<void()>&) override {
    Revealed.push_back(source);
    return true;
  }

  // Not part of the constructor, because the first test brings its own configuration and needs no
  // manager in the world.
  void Open() {
    // At 1000 "eventStills" is running until 5000 and "eventOver" has long ended. In the shop
    // items rt and ri belong together by position, so "gears" is one gem and one gear. Every crate
    // holds exactly 3 tokins.
    Configure(R"("locationSettings": [{"id": "1", "o": 1, "c1": "box", "pgs": [], "ps": []}],
        "events": [{"k": "event1", "l": "fair", "sts": 500, "dd": 1}, {"k": "eventStills", "l": "stills", "sts": 500, "ets": 5000},
                   {"k": "eventOver", "sts": 1, "ets": 2}],
        "storeChests": [{"k": "chest", "c": "Crate1"}], "consumableBoosts": [{"k": "boost"}],
        "lootBoxes": [{"i": "box", "t": "tokins", "qm": 3, "qx": 3}],
        "lootTables": [{"eid": "t", "tid": "tokins", "it": "Buds", "qm": 1, "qx": 1, "w": 1}],
        "webShopItems": [{"id": "gems", "rt": ["Gems"], "ri": ["5"]}, {"id": "tokins", "rt": ["Tokins"], "ri": ["1"]},
                         {"id": "gears", "rt": ["Gems", "Gears"], "ri": ["1", "1"]},
                         {"id": "research", "rt": ["SkillPoints"], "ri": ["1"]},
                         {"id": "pack", "rt": ["Crate", "Boost"], "ri": ["chest", "boost"]}])");
    // This type sets the event apart from "event1" as the one that can use gears.
    PutBalance("stills", R"({"etp": "Concentrate"})");
    StandAt("1").IsUnlocked = true;
    SetNow(1000);
    Engine::World::Current().Root().AddChild("Shop").Add<WebShopManager>();
  }
  // The text in more goes in right behind the list, so it has to begin with a comma.
  void Send(const std::string& items, const std::string& more = "") {
    WebShopManager::AddPendingRewardFromLinkAction("link", R"({"items": [)" + items + "]" + more + "}",
                                                   "webshop");
  }
  // A second later it looks again.
  void Wait() {
    SetNow(TimeManager::Time() + 1);
    RunFrames(2);
  }
  const auto& Waiting() { return state->Commerce->WebShop->LinkActionWebShopPendingRewardModels; }

  FakeServices services;
  bool IsBusy = false;
  std::vector<RewardsSource> Revealed;
};

TEST_F(WebShopManagerTest, ItOpensAtItsTableOrOnceItsTownWasRenovatedMoreOften) {
  // Table 3 is enough by itself, and so is a second renovation with only the first table. One
  // renovation is not yet more than the required 1, so table 2 does not open the shop.
  const struct {
    const char* Enabled;
    int Renovations, Table;
    bool IsAvailable;
  } cases[] = {{"false", 2, 3, false},
               {"true", 0, 3, false},
               {"true", 1, 2, false},
               {"true", 1, 3, true},
               {"true", 2, 1, true}};
  for (const auto& [enabled, renovations, table, isAvailable] : cases) {
    Configure(R"("defaults": {"WebShopLocationRequirement": "2", "WebShopTableRequirement": 3,
        "WebShopLocationPrestigeCountRequirement": 1,
        "webShopUrl": "https://shop.invalid", "WebShopEnabled": )" +
              std::string(enabled) + "}");
    // A new state for each case, or the tables of earlier ones would still count.
    state = Engine::MakePtr<GameState>();
    GameStateManager::SetState(state);
    EXPECT_FALSE(WebShopManager::IsAvailable()) << "in a town that was never reached";
    GrowLocationState& location = StandAt("2");
    location.IsUnlocked = true;
    location.PrestigeCount = renovations;
    // The table is put to use with a strain, not merely created.
    location.FindOrCreatePlot(table)->SetStrainKey("Hay");
    EXPECT_EQ(WebShopManager::IsAvailable(), isAvailable) << renovations << " " << table;
  }
}

TEST_F(WebShopManagerTest, AnOrderIsPaidOnceAsSoonAsThePlayerCanBeShownIt) {
  Open();
  IsBusy = true;
  const std::string order = R"(, "sku": "s", "sourceId": "web", "order_info": {"id": "o1"})";
  // The empty entry in the middle must not keep the items around it from being delivered.
  const std::string items =
      R"({"id": "pack", "quantity": 2}, null, {"id": "gems", "quantity": 3, "is_bonus": true})";
  // The same order id twice, so the second copy is dropped while the first still waits.
  for (int time = 0; time < 2; time++) Send(items, order);
  Wait();
  EXPECT_THAT(Waiting(), SizeIs(1));
  EXPECT_EQ(state->Gems(), 0);
  IsBusy = false;
  Wait();
  EXPECT_THAT(Waiting(), IsEmpty());
  // The full save belongs to the delivery: without it a restart could bring the order back.
  EXPECT_THAT(services.Calls, testing::Contains("full save"));
  ASSERT_THAT(Revealed, SizeIs(1));
  EXPECT_EQ(Revealed[0].SourceId, "web");
  // The item marked as a bonus is shown apart from the rest.
  EXPECT_EQ(Revealed[0].ExtraRewards.at(0)->RewardType, ERewardType::Gems);
  EXPECT_THAT(Revealed[0].Crates, SizeIs(2));
  // Sent once more after it was paid. The sums below hold only if nothing comes of it: 3 * 5 gems,
  // 2 * 3 tokins and 2 boosts.
  Send(items, order);
  Wait();
  EXPECT_EQ(state->Gems(), 15);
  EXPECT_EQ(state->GetTokinsAtLocation("1"), 6);
  EXPECT_EQ(InventoryManager::CountItemAtLocation("boost", "1"), 2);
  // Both crates were opened on delivery, so none is left in the inventory.
  EXPECT_EQ(InventoryManager::CountItemAtLocation("chest", "1"), 0);

  // These carry no order id, so both count: 15 + 2 * 5 = 25.
  for (int time = 0; time < 2; time++) Send(R"({"id": "gems", "quantity": 1})");
  Wait();
  EXPECT_EQ(state->Gems(), 25) << "two gifts that nothing tells apart are two";
}

TEST_F(WebShopManagerTest, WhatThisVersionDoesNotKnowWaitsForTheNextOneAndHoldsNothingElseUp) {
  Open();
  Send(R"({"id": "later", "quantity": 1}, {"id": "gems", "quantity": 1})");
  // The huge and the negative quantity are refused, but the last item of the same link is still
  // paid. With the gems from the link above that makes 5 + 5.
  Send(
      R"({"id": "gems", "quantity": 2000000000}, {"id": "gems", "quantity": -7}, {"id": "gems", "quantity": 1})");
  // Three looks at the same leftovers, yet each is reported only once.
  for (int second = 0; second < 3; second++) Wait();
  EXPECT_EQ(state->Gems(), 10);
  EXPECT_THAT(TakeLog(), ElementsAre(HasSubstr("item setting with id later"), HasSubstr("Nobody is given"),
                                     HasSubstr("Nobody is given")));
  EXPECT_THAT(Waiting(), SizeIs(2));
  // The gems are off the list, so only the unknown item is tried again.
  EXPECT_THAT(Waiting().at(0)->Items, SizeIs(1));
}

TEST_F(WebShopManagerTest, AFloodComesInPortionsAndCratesWithoutEndAreKept) {
  Open();
  std::string items;
  for (int item = 0; item < 50; item++) items += R"({"id": "gems", "quantity": 1},)";
  Send(items + R"({"id": "pack", "quantity": 1000})");
  Wait();
  // Twenty items of 5 gems in one look. The 50 items therefore need three looks, and the crates
  // come with the last ten.
  EXPECT_EQ(state->Gems(), 100);
  Wait();
  Wait();
  EXPECT_EQ(state->Gems(), 250);
  EXPECT_THAT(Revealed.at(2).Crates, SizeIs(10));
  // Ten of the 1000 crates are opened and shown, and the rest can be opened later.
  EXPECT_EQ(InventoryManager::CountItemAtLocation("chest", "1"), 990);
  EXPECT_THAT(Waiting(), IsEmpty());
  while (WebShopManager::HasRoom()) Send("");
  // Even empty links take up room, and a hundred of them fill the list.
  EXPECT_THAT(Waiting(), SizeIs(100));
}

TEST_F(WebShopManagerTest, WhatIsForAnEventWaitsUntilThePlayerJoinsItAndGoesHomeOnceItIsOver) {
  Open();
  const auto sendFor = [&](const char* place) {
    Send(R"({"id": "tokins", "quantity": 1})",
         std::string(R"(, "requires_event": true, "required_event_location": ")") + place + '"');
  };
  // Creates the state of the event without joining it, which is not enough to receive anything
  // there.
  state->Challenges->FindOrCreateEventState("event1");
  sendFor("event1");
  Wait();
  EXPECT_THAT(Waiting(), SizeIs(1)) << "he has only looked at it";
  // One event has ended and the other does not exist, so nobody can ever join them. Their tokins
  // go to the main game, while those for "event1" keep waiting.
  sendFor("eventOver");
  sendFor("eventUnheard");
  Wait();
  EXPECT_EQ(state->GetTokinsAtLocation("1"), 2);
  EXPECT_THAT(Waiting(), SizeIs(1));
  JoinEvent("event1");
  Wait();
  EXPECT_THAT(Waiting(), IsEmpty());
  EXPECT_EQ(Revealed.back().TargetLocationId, "event1");
  StandAt("event1");
  Send(R"({"id": "tokins", "quantity": 1})", R"(, "requires_main_game": true)");
  Wait();
  EXPECT_EQ(state->GetTokinsAtLocation("1"), 4);
  // This link names no place, and the player stands at the event, yet the points go to location
  // "1".
  Send(R"({"id": "research", "quantity": 1})");
  Wait();
  EXPECT_EQ(state->GetSkillPointsAtLocation("1"), 1) << "nobody can learn anything there";
}

TEST_F(WebShopManagerTest, GearsWaitForAnEventWithStillsAndReachItFromHome) {
  Open();
  Send(R"({"id": "gears", "quantity": 3})");
  JoinEvent("event1");
  // Neither the card event nor the main game will do, so the gears wait wherever the player
  // stands.
  for (const char* place : {"event1", "1"}) {
    StandAt(place);
    Wait();
    EXPECT_THAT(Waiting(), SizeIs(1)) << "nothing there needs them";
  }
  EXPECT_EQ(state->Gems(), 0) << "what belongs together comes together";
  // The player leaves the first event before joining the one with stills. He still stands at "1",
  // so the gears have to reach the event from there.
  EventManager::RemoveEventState("event1");
  const EventState& event = JoinEvent("eventStills");
  Wait();
  EXPECT_EQ(event.Gears(), 3);
  Send(R"({"id": "gears", "quantity": 3})");
  // One second past the end at 5000. The state of the event is still there, but it takes nothing
  // more.
  SetNow(5001);
  Wait();
  EXPECT_THAT(Waiting(), SizeIs(1));
  EXPECT_EQ(event.Gears(), 3) << "the event is over";
}

}  // namespace
}  // namespace Tovra
