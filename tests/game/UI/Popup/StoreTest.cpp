/*
 * Checks the store: its tabs and scrolling, its layout on different phones, the daily deals,
 * purchases, and the work it causes while open or hidden. The fixture builds the store with the
 * screens that ask before a purchase, sets the clock, unlocks the first location and country and
 * puts 1000 gems in the purse. Tests open the store at a tab, buy through the section of that
 * name, press a button on the screen that asks and read the state afterwards. Frames have to run
 * between these steps so that scrolling and screens can settle.
 */
#include "bench/samples/Allocations.h"
#include "bench/samples/Furnishing.h"
#include "engine/Core/Counters.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Core/RateMarks.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/Store/StoreBudOfferSetting.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "game/UI/Popup/Deals/StoreDailyDealSlot.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Store/PopupStore.h"
#include "game/UI/Popup/Store/StoreGoodsSection.h"
#include "game/UI/Popup/Store/StoreGoodsWidget.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using testing::ElementsAreArray;

constexpr std::int64_t Now = 2'000'000'000;

// The shipped goods.
class StoreTest : public EconomyTest {
 protected:
  StoreTest() {
    // A controller with just these four screens, which are the ones the tests buy through or are
    // led to.
    Layouts::Current().Define("StoreScreens", R"(<PopupController><with><ScreenCanvas/></with>
      <Use file="Screens/PopupStore"/><Use file="Screens/PopupChestInfo"/>
      <Use file="Screens/PopupConfirmPurchase"/><Use file="Screens/PopupLazyPurchase"/></PopupController>)");
    screens = Layouts::Instantiate("StoreScreens", World::Current().Root());
    SetNow(Now);
    StandAt("1").IsUnlocked = true;
    state->CurrentCountryState()->IsUnlocked = true;
    // The free crate counts as collected at this very moment, so its wait begins with the test's
    // clock.
    state->Business->SetLastFreeCrateCollectedStamp(Now);
    state->AddGems(1000 - state->Gems(), false, "test");
    RunFrames();
  }

  static void Open(const std::string& tab) { Screens::Show("PopupStore", {.Key = tab}); }
  std::vector<std::string> Tabs() const {
    std::vector<std::string> ids;
    for (const auto& tab : FindAllBelow<ScrollTabButton>(*screens)) ids.push_back(tab->TabId);
    return ids;
  }
  // The first selected tab, or an empty string while none is selected.
  std::string SelectedTab() const {
    for (const auto& tab : FindAllBelow<ScrollTabButton>(*screens))
      if (tab->CurrentState == ScrollTabButton::States::Selected) return tab->TabId;
    return "";
  }
  // And agrees on the screen that then asks.
  void Buy(std::string_view tab, std::string_view key, std::string_view screen, std::string_view button) {
    for (const auto& section : FindAllBelow<StoreGoodsSection>(*screens))
      if (section->Id() == tab) section->Buy(key);
    RunFrames(30);
    Press(screen, button);
  }
  // Twice, as an eager finger might.
  void Press(std::string_view screen, std::string_view name) {
    // Held across both clicks, since the first may already close the screen that the button
    // belongs to.
    const Ref<Button> button =
        FindBelow<Button>(*FindNamed(PopupController::Instance()->Find(screen)->Object(), name));
    button->Click();
    button->Click();
    RunFrames(30);
  }

  Ref<SceneObject> screens;
};

TEST_F(StoreTest, EachTabLeadsToItsSectionAndAStrollPassesThemAll) {
  for (const PixelSize& size : {PixelSize{1440, 1080}, {1920, 1080}, {2400, 1080}}) {
    platform.SetScreenSize(size);
    Open("Home");
    RunFrames(5);
    const std::vector<std::string> tabs = Tabs();
    for (const std::string& tab : tabs) {
      Open(tab);
      RunFrames(60);
      EXPECT_EQ(SelectedTab(), tab) << size.Width;
      // Opening at a tab differs from moving to it: after the store was hidden it gets 2 frames
      // instead of 60, too few for a glide from elsewhere.
      Screens::HideAll();
      Open(tab);
      RunFrames(2);
      EXPECT_EQ(SelectedTab(), tab) << "opened there, at " << size.Width;
      // 1700 lies between the tested widths, so the store grows from 1440 and shrinks from 1920
      // and 2400. The chosen tab must survive the change in both directions.
      platform.SetScreenSize({1700, 1080});
      RunFrames(5);
      EXPECT_EQ(SelectedTab(), tab) << "made wider or narrower from " << size.Width;
      platform.SetScreenSize(size);
      RunFrames(5);
    }
    std::vector<std::string> passed;
    // Walks from one end to the other in steps of 0.005 and notes a tab when the selection
    // changes. A tab that is skipped, or selected again after a step back, makes the list differ
    // from the tabs.
    for (int step = 0; step <= 200; step++) {
      FindBelow<ScrollView>(*screens)->SetNormalizedPosition({step / 200.0f, 0});
      RunFrames();
      if (passed.empty() || passed.back() != SelectedTab()) passed.push_back(SelectedTab());
    }
    EXPECT_THAT(passed, ElementsAreArray(tabs)) << size.Width;
    Screens::HideAll();
  }
}

TEST_F(StoreTest, TheFirstVisitLeadsWhereItIsAskedToBesideANotchToo) {
  // The insets are in place before the store is opened for the first time, so its very first
  // layout has to reckon with them when it looks for the tab.
  platform.SetSafeAreaInsets({100, 0, 100, 0});
  RunFrames();
  Open("Crates");
  RunFrames(5);
  EXPECT_EQ(SelectedTab(), "Crates");
}

TEST_F(StoreTest, NoPriceIsHiddenByTheTabsOfAPhoneWithAHomeBar) {
  platform.SetSafeAreaInsets({0, 63, 0, 0});
  Open("Gems");
  RunFrames(5);
  const auto goods = FindAllBelow<StoreGoodsWidget>(*screens);
  // Without goods the loop below would pass and prove nothing.
  ASSERT_FALSE(goods.empty());
  // The upper edge of the row of tabs. The lower edge of each widget must not lie below it.
  const float counter = FindNamed(*screens, "Tabs")->transform().WorldBounds().Max.Y;
  for (const auto& each : goods) EXPECT_GE(each->transform().WorldBounds().Min.Y, counter);
}

TEST_F(StoreTest, TheDealsComeWithTheFirstOpenOneAndPromiseAtMostTwoMore) {
  for (const auto& [town, shown] : {std::pair("", 0), {"1", 4}, {"3", 6}}) {
    // The ids are single digits, so comparing them as text orders them as numbers: for "1" the
    // first location is unlocked, for "3" all three, and for the empty text none.
    for (int id = 1; id <= 3; id++)
      state->FindOrCreateLocationState(std::to_string(id))->IsUnlocked = std::to_string(id) <= town;
    Open("Home");
    RunFrames(2);
    EXPECT_EQ(std::ranges::count(Tabs(), "DailyDeals"), shown > 0 ? 1 : 0) << town;
    EXPECT_EQ(FindAllBelow<StoreDailyDealSlot>(*screens).size(), shown) << town;
    Screens::HideAll();
  }
}

TEST_F(StoreTest, ADealOfCashPromisesMoreAsSoonAsAHigherProfitIsBought) {
  Bench::BuildBusiness({.LocationId = "1"});
  DailyDealSlotState& slot = *DailyDealManager::GetSlotStateList().front();
  // A fresh state with the same index drops whatever the slot held, so the offer set next is the
  // one on show.
  slot = DailyDealSlotState(slot.Index);
  slot.AssignedOffer = "video_cash";
  slot.AssignedOfferDropCount = 1;
  Open("DailyDeals");
  RunFrames(60);
  // Finds the label anew at each call, so it also holds if the slot is rebuilt in between.
  const auto name = [this] {
    SceneObject& deal = FindAllBelow<StoreDailyDealSlot>(*screens).front()->Object();
    return FindBelow<Label>(*FindNamed(deal, "NameLabel"))->Text();
  };
  const std::string before = name();
  // The flag is written straight into the saved state, so the change has to be announced by hand
  // before the text can follow it.
  state->Commerce->HasPurchasedPermanentProfitMult = true;
  RateMarks::ProfitMultipliersChanged();
  RunFrames(2);
  EXPECT_NE(name(), before);
}

TEST_F(StoreTest, GoodsArePaidForOnceAndComeAtOnce) {
  Open("Home");
  Buy("Tokins", "tokins_1", "PopupConfirmPurchase", "Confirm");
  // The confirming button is pressed twice, so a purchase that went through twice would show here
  // as double the amount.
  EXPECT_EQ(state->Tokins(), Lookups::Settings().StoreBudOffers.front()->Buds);
  Buy("Boosts", "boost_profit_2x_10m", "PopupConfirmPurchase", "Confirm");
  EXPECT_EQ(ConsumableBoostManager::ActiveProfitMultiplier("1"), 2);
  Buy("Cash", "boost_cash_1h", "PopupConfirmPurchase", "Confirm");
  EXPECT_EQ(state->CurrentCountryState()->Cash(),
            Lookups::FindConsumableBoost("boost_cash_1h")->BaseIncome());
  Buy("ManagerCrates", "chest-Manager1", "PopupChestInfo", "Buy");
  EXPECT_EQ(state->Totals->TotalCratesOpened, 1);
  // The four purchases above, each paid for once, taken from the 1000 gems of the fixture.
  const int left = 1000 - Lookups::Settings().StoreBudOffers.front()->GemCost -
                   Lookups::FindConsumableBoost("boost_profit_2x_10m")->GemCost -
                   Lookups::FindConsumableBoost("boost_cash_1h")->GemCost -
                   Lookups::FindStoreChest("chest-Manager1")->GemCost;
  EXPECT_EQ(state->Gems(), left);

  InventoryManager::AddItem("boost_profit_3x_1h", 1, "test");
  Open("Home");
  // No screen asks for consent here, because the boost comes from the inventory; closing the store
  // stands in for that press.
  Buy("Boosts", "boost_profit_3x_1h", "PopupStore", "Close");
  // The boost of 2 still runs and the one of 3 is added to it: 2 + 3 = 5, not 2 * 3 = 6.
  EXPECT_EQ(ConsumableBoostManager::ActiveProfitMultiplier("1"), 5);
  EXPECT_EQ(state->Gems(), left) << "the player's own one is used first";
}

TEST_F(StoreTest, WhoIsShortOfGemsKeepsThemAndIsLedToWhereTheyAreSold) {
  state->AddGems(10 - state->Gems(), false, "test");
  Open("Home");
  Buy("Tokins", "tokins_4", "PopupConfirmPurchase", "Confirm");
  // Closes the first offer, so that the one pressed below comes from the refused chest.
  Screens::Hide("PopupLazyPurchase");
  Buy("Crates", "chest-Crate4", "PopupChestInfo", "Buy");
  EXPECT_EQ(state->Gems(), 10);
  EXPECT_EQ(state->Tokins(), 0);
  Press("PopupLazyPurchase", "StoreButton");
  EXPECT_FALSE(Screens::IsVisible("PopupChestInfo")) << "it would hide them";
  RunFrames(60);
  EXPECT_EQ(SelectedTab(), "Gems");
}

TEST_F(StoreTest, WhatTheConfigurationSellsNoLongerLeavesTheOpenShelves) {
  Open("Cash");
  RunFrames(5);
  // The configuration changes under an open store, and its sections have to go within two frames,
  // without being opened again.
  Configure("");
  RunFrames(2);
  for (const auto& section : FindAllBelow<StoreGoodsSection>(*screens))
    EXPECT_FALSE(section->Object().IsActive()) << section->Id();
}

TEST_F(StoreTest, TheCountdownIsWrittenOnceASecondAndAHiddenStoreCostsNothing) {
  // Lets the start settle, then counts the steps of 60 frames as the measure for a hidden store
  // further down.
  RunFrames(30);
  Counters::Work = {};
  RunFrames(60);
  const std::int64_t stepsWithoutStore = Counters::Work.Steps;

  Open("Crates");
  RunFrames(60);
  // Counting starts after the store has opened and settled, so the texts made on opening are left
  // out.
  Counters::Work = {};
  for (int second = 1; second <= 3; second++) {
    // The clock moves once in 60 frames. Three seconds therefore give 3 new texts over 180 frames,
    // while writing in each frame would give far more.
    SetNow(Now + second);
    RunFrames(60);
  }
  EXPECT_EQ(Counters::Work.TextMeshes, 3);

  Screens::HideAll();
  RunFrames(30);
  Counters::Work = {};
  // Once the closing is over, a hidden store may not allocate at all.
  EXPECT_EQ(AllocationsDuring([&] { RunFrames(60); }), 0);
  // Compares all the counters: the steps must match those from before the store was opened, and
  // the rest must be zero.
  EXPECT_EQ(Counters::Work, (Counters::WorkCounts{.Steps = stepsWithoutStore}));
}

}  // namespace
}  // namespace Tovra
