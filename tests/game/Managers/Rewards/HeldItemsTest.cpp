/*
 * Tests what happens when the player uses crates, boosts and milestone drops that are waiting for
 * them. The fixture sets up a main location and an event, and notes stock and gems at each save
 * request, so a test sees how often a save was asked for and what was booked by then. Tests stock
 * the inventory with Hold, then go through Open, Use or HeldItems itself. Where the player stands
 * decides which items and drops count, so StandAt comes before the calls that depend on it.
 */
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedTotals.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Crate1 holds 7 gems, Crate2 only cards that nobody can win, and Crate3 has no box.
class HeldItemsTest : public EconomyTest {
 protected:
  HeldItemsTest() {
    Configure(R"("defaults": {"minCashPurchaseValue": 10}, "countries": [{"id": "1", "locations": ["1"]}],
        "locationSettings": [{"id": "1", "c": "1", "o": 1, "c1": "box", "c2": "bare", "pgs": [], "ps": []}],
        "events": [{"k": "event1", "l": "cards"}],
        "storeChests": [{"k": "full", "c": "Crate1"}, {"k": "bare", "c": "Crate2"}, {"k": "boxless", "c": "Crate3"},
                        {"k": "later", "c": "Crate1", "minl": "2", "mxl": "9"}],
        "consumableBoosts": [{"k": "b", "m": 3, "d": 60}, {"k": "x", "m": 2, "d": 3600}, {"k": "y", "m": 2, "d": 1800},
                             {"k": "a", "m": 3, "d": 60}, {"k": "far", "m": 1, "d": 60, "ll": "2"},
                             {"k": "feed", "t": "GrowthMultiplier", "m": 3, "d": 60},
                             {"k": "cash", "t": "InstantIncome", "m": 1, "d": 60}],
        "lootBoxes": [{"i": "box", "t": "gems", "qm": 7, "qx": 7}, {"i": "bare", "t": "cards", "qm": 1, "qx": 1}],
        "lootTables": [{"eid": "gems", "tid": "gems", "it": "Gems", "qm": 1, "qx": 1, "w": 1},
                       {"eid": "hay", "tid": "cards", "it": "StrainCard", "iv": "none", "qm": 1, "qx": 1, "w": 1}])");
    // The event has its own table called gems, which gives 5 Buds where the main one gives 1 gem,
    // so the currency tells which table was used.
    PutBalance("cards", R"({"etp": "Card", "eventStoreChests": [{"k": "hamper", "c": "Crate1"}],
        "eventStoreBoosts": [{"k": "rush", "t": "GrowthMultiplier", "m": 2, "d": 60, "ll": "2"},
                             {"k": "idle", "m": 2, "d": 60}],
        "eventLootTables": [{"eid": "t", "tid": "gems", "it": "Buds", "qm": 5, "qx": 5, "w": 1}]})");
    StandAt("1").IsUnlocked = true;
    state->Business->SetLastFreeCrateCollectedStamp(1LL << 40);
    // The line is put together while the save is being requested. A save asked for between
    // spending the first of two crates and booking its gems would read "1 crates, 0 gems".
    SaveRequests::OnRequested.Subscribe(_saves, [this](bool) {
      Saved.push_back(std::to_string(InventoryManager::CountItem("full")) + " crates, " +
                      std::to_string(state->Gems()) + " gems");
    });
  }

  static void Hold(std::initializer_list<const char*> items) {
    for (const char* item : items) InventoryManager::AddItem(item, 1, "test");
  }
  static bool Use(std::string_view boost) {
    return HeldItems::UseBoost(*Lookups::FindConsumableBoost(boost));
  }
  static bool Open(std::string_view chest) { return HeldItems::OpenChest(*Lookups::FindStoreChest(chest)); }

  std::vector<std::string> Saved;

 private:
  // Declared after Saved and therefore destroyed before it, so the handler tied to this lifetime
  // does not outlive the list it writes to.
  Engine::Lifetime _saves;
};

TEST_F(HeldItemsTest, ACrateIsSpentOnceAndSavedTogetherWithWhatItHeld) {
  Hold({"full", "full"});
  EXPECT_TRUE(Open("full"));
  EXPECT_TRUE(Open("full"));
  // The third try finds no crate and asks for no save, which is why Saved has two lines.
  EXPECT_FALSE(Open("full"));
  EXPECT_THAT(Saved, ElementsAre("1 crates, 7 gems", "0 crates, 14 gems"));
}

TEST_F(HeldItemsTest, ACrateThatWouldGiveNothingIsKept) {
  Hold({"bare", "boxless"});
  for (const char* chest : {"bare", "boxless"}) {
    EXPECT_FALSE(Open(chest));
    EXPECT_EQ(InventoryManager::CountItem(chest), 1) << chest;
  }
  EXPECT_EQ(state->Totals->TotalCratesOpened, 0);
  EXPECT_THAT(Saved, IsEmpty());
  TakeLog();
}

TEST_F(HeldItemsTest, WhoeverFailsToHearOfItKeepsNothingFromBeingBookedAndSaved) {
  Hold({"full", "x"});
  // Both handlers throw in the middle of the work. The error still reaches the caller, but the
  // crate, its gems and the save must be complete by then.
  GameEvents::OnGemsAdded.Subscribe(*InventoryManager::Instance(),
                                    [](int) { throw std::runtime_error("broken label"); });
  GameEvents::OnInventoryChanged.Subscribe(*InventoryManager::Instance(), [](const std::string&, int) {
    throw std::runtime_error("broken badge");
  });
  EXPECT_ANY_THROW(Open("full"));
  EXPECT_THAT(Saved, ElementsAre("0 crates, 7 gems"));
  EXPECT_ANY_THROW(Use("x"));
  EXPECT_EQ(InventoryManager::CountItem("x"), 0);
  EXPECT_EQ(ConsumableBoostManager::ActiveProfitMultiplier("1"), 2);
  EXPECT_THAT(Saved, testing::SizeIs(2));
  TakeLog();
}

TEST_F(HeldItemsTest, ABoostIsUsedOnlyWhereItWorks) {
  EXPECT_FALSE(Use("x")) << "none is held";
  Hold({"x", "feed", "cash"});
  EXPECT_TRUE(Use("x"));
  EXPECT_FALSE(Use("x"));
  EXPECT_EQ(ConsumableBoostManager::ActiveProfitMultiplier("1"), 2);
  EXPECT_FALSE(Use("feed")) << "outside events nothing grows faster";
  EXPECT_EQ(InventoryManager::CountItem("feed"), 1);

  const double before = state->CurrentCountryState()->Cash();
  const double income = Lookups::FindConsumableBoost("cash")->BaseIncome();
  EXPECT_EQ(income, 600);
  EXPECT_TRUE(Use("cash"));
  // The one piece is used up, so the income is paid once and the difference below is 600, not
  // 1200.
  EXPECT_FALSE(Use("cash"));
  EXPECT_EQ(state->CurrentCountryState()->Cash() - before, income);
  EXPECT_THAT(TakeLog(), ElementsAre("The curve dispensaryProfit_1 is missing"));
}

TEST_F(HeldItemsTest, WhatCanBeUsedHereIsListedFromWeakToStrongAndCounted) {
  Hold({"b", "x", "y", "a", "far", "full", "full", "later"});
  // The order is by multiplier, then by duration: y and x both have 2, with 1800 before 3600. a
  // and b are equal in both, and a comes first although b was configured and added earlier. far
  // and later name 2 in ll and minl and are left out at location 1.
  EXPECT_THAT(ValuesOf(HeldItems::Boosts(), &ConsumableBoostSetting::Key), ElementsAre("y", "x", "a", "b"));
  EXPECT_THAT(ValuesOf(HeldItems::Chests(), &StoreChestSetting::Key), ElementsAre("full"));
  // Pieces are counted, not kinds: four boosts and two crates of the same key.
  EXPECT_EQ(HeldItems::Count(), 6);

  JoinEvent("event1");
  StandAt("event1");
  EXPECT_EQ(HeldItems::Count(), 0);
  Hold({"rush", "idle", "hamper", "full"});
  // rush is offered although its ll is 2, the value that kept far out at location 1.
  EXPECT_THAT(ValuesOf(HeldItems::Boosts(), &ConsumableBoostSetting::Key), ElementsAre("rush"));
  EXPECT_THAT(ValuesOf(HeldItems::Chests(), &StoreChestSetting::Key), ElementsAre("hamper"));
  EXPECT_EQ(HeldItems::Count(), 2);
  EXPECT_FALSE(HeldItems::UseBoost(*Lookups::FindConsumableBoost("idle"))) << "it would do nothing here";
  EXPECT_TRUE(HeldItems::UseBoost(*HeldItems::Boosts().front()));
  EXPECT_EQ(ConsumableBoostManager::ActiveGrowthMultiplier("event1"), 2);
}

TEST_F(HeldItemsTest, TheCardsOfMilestonesAreOpenedAllAtOnceWhereTheyWereEarned) {
  state->Business->PendingMilestoneLootTables = {"gems", "gems", "gems"};
  EXPECT_FALSE(HeldItems::OpenMilestoneDrops()) << "only the test group earns them in the main game";
  JoinGroup("milestone_drop_main");
  EXPECT_EQ(HeldItems::Count(), 3);

  EventState& event = JoinEvent("event1");
  event.PendingMilestoneLootTables = {"gems", "gems"};
  StandAt("event1");
  // Two draws from the event's table give 2 x 5 tokins. The three main drops stay pending until
  // the player stands at location 1 again, where they give 3 gems.
  EXPECT_TRUE(HeldItems::OpenMilestoneDrops());
  EXPECT_FALSE(HeldItems::OpenMilestoneDrops());
  EXPECT_EQ(state->GetTokinsAtLocation("event1"), 10);
  EXPECT_EQ(state->Gems(), 0);

  StandAt("1");
  EXPECT_TRUE(HeldItems::OpenMilestoneDrops());
  EXPECT_EQ(state->Gems(), 3);
  EXPECT_EQ(HeldItems::Count(), 0);

  state->Business->PendingMilestoneLootTables = {"gems", "unknown"};
  // One drop that gives something is enough for true. The unknown table stays in the list, and the
  // next call, which finds nothing else, returns false.
  EXPECT_TRUE(HeldItems::OpenMilestoneDrops());
  EXPECT_EQ(state->Gems(), 4);
  EXPECT_FALSE(HeldItems::OpenMilestoneDrops());
  EXPECT_EQ(HeldItems::PendingMilestoneDrops(), 1) << "what gives nothing yet is kept";
}

}  // namespace
}  // namespace Tovra
