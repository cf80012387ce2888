/*
 * Opens the inventory popup over a game with one unlocked town and checks what its slots and
 * labels show as items and boosts change. Items are added straight to InventoryManager, and the
 * open popup has to pick them up within a few frames. Use is tried with a scripted finger rather
 * than a direct call, so the taps pass through the input module.
 */
#include "bench/samples/Furnishing.h"
#include "engine/Input/ScriptedFinger.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Core/RateMarks.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Input/FilteredInputModule.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/UI/Popup/Rewards/PopupInventory.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using enum InventoryItemType;

// The shipped items.
class InventoryTest : public EconomyTest {
 protected:
  InventoryTest() {
    Layouts::Current().Define("InventoryScreens", R"(<PopupController><with><ScreenCanvas/></with>
      <Use file="Screens/PopupInventory"/></PopupController>)");
    screens = Layouts::Instantiate("InventoryScreens", World::Current().Root());
    SetNow(2'000'000'000);
    StandAt("1").IsUnlocked = true;
  }

  void Open() {
    PopupInventory::Instance()->Show();
    RunFrames(60);
  }
  std::vector<Ref<InventoryItemWidget>> Slots() const { return FindAllBelow<InventoryItemWidget>(*screens); }
  // The types in slot order, with Empty for the unused ones, so a test can compare the whole
  // layout at once.
  std::vector<InventoryItemType> Types() const {
    std::vector<InventoryItemType> types;
    for (const auto& slot : Slots()) types.push_back(slot->Type());
    return types;
  }

  Ref<SceneObject> screens;
  ScriptedFinger finger{platform, Application::Current()};
};

TEST_F(InventoryTest, ARowOfSlotsAlwaysShowsAndMoreComeAsTheyAreNeeded) {
  Open();
  EXPECT_THAT(Types(), testing::Each(Empty));
  EXPECT_EQ(Types().size(), 10);
  EXPECT_TRUE(FindNamed(*screens, "Hint")) << "Empty slots tell what comes here.";
  // Six boosts take two rows of five with four slots left empty, and the chest starts a row of its
  // own with four more: 15 slots in all.
  for (const char* key : {"boost_profit_2x_10m", "boost_profit_2x_1h", "boost_profit_2x_4h", "boost_cash_1h",
                          "boost_cash_4h", "boost_cash_12h", "chest-Crate1"})
    InventoryManager::AddItem(key, 1, "test");
  RunFrames(2);
  EXPECT_THAT(Types(), testing::ElementsAre(Boost, Boost, Boost, Boost, Boost, Boost, Empty, Empty, Empty,
                                            Empty, Chest, Empty, Empty, Empty, Empty));
  EXPECT_FALSE(FindNamed(*screens, "Hint"));
}

TEST_F(InventoryTest, ItTellsWhatTheRunningBoostsComeTo) {
  GlobalAdBoostManager::ExtendLocationBoost("1", 60);
  Open();
  EXPECT_EQ(FindBelow<Label>(*FindNamed(*screens, "Active"))->Text(), "x1.5 Active");
}

TEST_F(InventoryTest, CashItemsBringMoreAsSoonAsAHigherProfitIsBought) {
  Bench::BuildBusiness({.LocationId = "1"});
  InventoryManager::AddItem("boost_cash_1h", 1, "test");
  Open();
  // The reference is kept across the purchase, so the same label must change its text while the
  // popup stays open.
  const Label& value = *FindBelow<Label>(*FindNamed(Slots().front()->Object(), "ValueLabel"));
  const std::string before = value.Text();
  state->Commerce->HasPurchasedPermanentProfitMult = true;
  RateMarks::ProfitMultipliersChanged();
  RunFrames(2);
  EXPECT_NE(value.Text(), before);
}

TEST_F(InventoryTest, ASecondTapNeverUsesTheItemThatMovedUp) {
  InventoryManager::AddItem("boost_profit_2x_10m", 1, "test");
  InventoryManager::AddItem("boost_profit_2x_1h", 1, "test");
  // Added for this test alone, as it is the one that taps through real input.
  screens->Add<FilteredInputModule>();
  Open();
  // The first slot is looked up for each tap. Once the first item is gone, the next tap lands on
  // the item that took its place, and that one must not be used.
  const auto tapUse = [this] { finger.Tap(*FindNamed(Slots().front()->Object(), "Use")); };
  for (int tap = 0; tap < 3; tap++) tapUse();
  EXPECT_EQ(InventoryManager::CountItem("boost_profit_2x_10m"), 0);
  EXPECT_EQ(InventoryManager::CountItem("boost_profit_2x_1h"), 1);
  // After a pause a tap counts as a new one, so the second item can be used.
  RunFrames(60);
  tapUse();
  EXPECT_EQ(InventoryManager::CountItem("boost_profit_2x_1h"), 0);
}

}  // namespace
}  // namespace Tovra
