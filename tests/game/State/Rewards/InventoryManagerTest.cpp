/*
 * Checks that items are kept apart for each event and shared among the main game's locations, and
 * that listeners hear of a change after it is made. Adding and counting go by the player's current
 * location unless one is given, so StandAt decides which store a call reaches.
 */
#include "game/Core/Events/EconomyEvents.h"
#include "game/State/Event/EventState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Rewards/InventoryQuery.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using InventoryManagerTest = EconomyTest;

TEST_F(InventoryManagerTest, EachEventKeepsItsItemsApartFromTheMainGames) {
  StandAt("event1");
  InventoryManager::AddItem("box", 1, "test");
  InventoryManager::AddItemAtLocation("box", 2, "3", "test");
  InventoryManager::AddMainGameItem("box", 4, "test");
  InventoryManager::AddItemAtLocation("box", 8, "event2", "test");

  EXPECT_EQ(InventoryManager::CountItem("box"), 1);
  // The amounts are powers of two, so a sum tells which calls reached the store: 6 is the 2 given
  // at location 3 and the 4 of the main game. The 8 for an event without a state is dropped and
  // logged.
  EXPECT_EQ(InventoryManager::CountItemAtLocation("box", "1"), 6);
  EXPECT_EQ(InventoryManager::CountItemAtLocation("box", "event2"), 0);
  EXPECT_THAT(TakeLog(), testing::ElementsAre(testing::HasSubstr("no event state for event2")));
}

TEST_F(InventoryManagerTest, TakesOnlyWhatIsThereAndAnnouncesEachChangeOnceItIsMade) {
  std::vector<std::pair<int, int>> changes;
  GameEvents::OnInventoryChanged.Subscribe(*InventoryManager::Instance(),
                                           [&](const std::string& key, int change) {
                                             // Reading the count inside the handler proves the
                                             // order: an announcement made too early would pair 3
                                             // with 0. The refused deductions of 4 and -1 must not
                                             // appear at all.
                                             changes.emplace_back(change, InventoryManager::CountItem(key));
                                           });

  InventoryManager::AddItem("box", 3, "test");
  EXPECT_FALSE(InventoryManager::DeductItem("box", 4));
  EXPECT_FALSE(InventoryManager::DeductItem("box", -1));
  EXPECT_TRUE(InventoryManager::DeductItem("box", 3));

  EXPECT_THAT(changes, testing::ElementsAre(std::pair(3, 3), std::pair(-3, 0)));
}

TEST_F(InventoryManagerTest, CountsTheBoostsOfATypeThatAreOfUseSomewhere) {
  Configure(R"("events": [{"k": "event1", "l": "fair"}], "consumableBoosts": [
      {"k": "everywhere", "t": "ProfitMultiplier"}, {"k": "there", "t": "ProfitMultiplier", "ll": "2"},
      {"k": "cash", "t": "InstantIncome"}])");
  PutBalance("fair", R"({"eventStoreBoosts": [{"k": "rush", "t": "GrowthMultiplier"}]})");
  JoinEvent("event1");
  StandAt("1");
  for (const char* boost : {"everywhere", "there", "cash"}) InventoryManager::AddItem(boost, 2, "test");
  using enum ConsumableBoostType;
  // The boost bound to location 2 doesn't count at 1, but does when 2 is asked for.
  EXPECT_EQ(InventoryQuery::CountBoostsByType(ProfitMultiplier), 2);
  EXPECT_EQ(InventoryQuery::CountBoostsByType(ProfitMultiplier, "2"), 4);
  StandAt("event1");
  InventoryManager::AddItem("rush", 3, "test");
  EXPECT_EQ(InventoryQuery::CountBoostsByType(GrowthMultiplier), 3);
  // The main game's boosts are still owned, but the event can't use them.
  EXPECT_EQ(InventoryQuery::CountBoostsByType(ProfitMultiplier), 0);
  InventoryManager::RemoveItem("rush");
  EXPECT_EQ(InventoryQuery::CountBoostsByType(GrowthMultiplier), 0);
}

}  // namespace
}  // namespace Tovra
