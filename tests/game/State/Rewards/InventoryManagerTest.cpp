#include "game/Core/Events/EconomyEvents.h"
#include "game/State/Event/EventState.h"
#include "game/State/Rewards/InventoryManager.h"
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
  EXPECT_EQ(InventoryManager::CountItemAtLocation("box", "1"), 6);
  EXPECT_EQ(InventoryManager::CountItemAtLocation("box", "event2"), 0);
  EXPECT_THAT(TakeLog(), testing::ElementsAre(testing::HasSubstr("no event state for event2")));
}

TEST_F(InventoryManagerTest, TakesOnlyWhatIsThereAndAnnouncesEachChangeOnceItIsMade) {
  std::vector<std::pair<int, int>> changes;
  GameEvents::OnInventoryChanged.Subscribe(*InventoryManager::Instance(),
                                           [&](const std::string& key, int change) {
                                             changes.emplace_back(change, InventoryManager::CountItem(key));
                                           });

  InventoryManager::AddItem("box", 3, "test");
  EXPECT_FALSE(InventoryManager::DeductItem("box", 4));
  EXPECT_FALSE(InventoryManager::DeductItem("box", -1));
  EXPECT_TRUE(InventoryManager::DeductItem("box", 3));

  EXPECT_THAT(changes, testing::ElementsAre(std::pair(3, 3), std::pair(-3, 0)));
}

}  // namespace
}  // namespace Tovra
