/*
 * Tests the screens on which packages, daily deals, stronger videos and a visitor's offer are
 * sold, without the whole game. The fixture writes a small configuration, builds only the needed
 * screens from a layout and hands out 100 gems. Purchases for money end at a till that notes and
 * declines them, while gems and tokins are counted in the state. Several tests change the
 * configuration, the deal or the timer behind an open screen and check that it closes and takes
 * nothing.
 */
#include <gmock/gmock.h>

#include "engine/Core/NumberText.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Store/AdOfferManager.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Store/PermanentOffers.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Store/DailyDealSlotState.h"
#include "game/UI/Popup/Deals/StoreDailyDealSlot.h"
#include "game/UI/Popup/Screens.h"
#include "tests/support/EconomyTest.h"
#include "tests/support/FakeScreens.h"

namespace Tovra {
namespace {

using namespace Engine;

// Notes what it is asked for, and is never paid.
struct ShutTill final : Mortal, PurchaseProvider {
  // Takes the place of the provider of purchases, so what is bought for money arrives here.
  ShutTill() { Service<PurchaseProvider>::Register(this); }

  std::string PriceText(std::string_view, double) const override { return ""; }
  void Buy(std::string_view productId, double, std::function<void(Answer)> answer) override {
    Asked.emplace_back(productId);
    // Answers before Buy returns. A purchase is thus already over when the second click of a pair
    // comes, and both clicks reach the till.
    answer(Answer::Declined);
  }
  void Renew(std::string_view, double) override {}
  std::vector<PurchaseOrder> OpenOrders() const override { return {}; }
  void Confirm(std::string_view) override {}
  void PayBack(std::string_view) override {}

  std::vector<std::string> Asked;
};

class DealScreensTest : public EconomyTest {
 protected:
  DealScreensTest() {
    // The configuration comes first, since the state and the screens below are built upon it.
    SellPackageFor(1);
    // The screens share one tree under a controller, where Click finds them by name. The slot of a
    // daily deal stands among them as it has no screen of its own here.
    Layouts::Current().Define("Deals", R"(<PopupController><with><ScreenCanvas/></with>
      <Use file="Screens/PopupPackageDeal"/><Use file="Screens/PopupAdOffer"/>
      <Use file="Screens/PopupConfirmPurchase"/><Use file="Screens/PopupLazyPurchase"/>
      <Use file="Screens/Popup4xDeal"/>
      <Use file="Screens/Deals/DailyDeal" name="Slot"/></PopupController>)");
    World::Current().Root().AddChild("Purchases").Add<IAPManager>();
    screens = Layouts::Instantiate("Deals", World::Current().Root());
    StandAt("1").IsUnlocked = true;
    // The tests calculate from these 100 gems: 70 are left after the daily deal and 91 after the
    // visitor's offer.
    state->AddGems(100, false, "test");
    RunFrames(2);
  }

  // Only the price of "Pack" depends on the argument. A second call replaces the configuration,
  // which is how a test changes a price while the screen is open. The first daily deal gives 6
  // tokins at 5 gems apiece, 30 in all; the visitor's gives 4 for 9 gems.
  static void SellPackageFor(int dollars) {
    Configure(R"("defaults": {"dailyDealRefreshInterval": 86400, "hostOfferCooldown": 30},
        "countries": [{"id": "1", "locations": ["1"]}],
        "locationSettings": [{"id": "1", "c": "1", "o": 1, "pgs": [], "ps": []}],
        "dailyDealSlots": [{"k": 1, "rl": "1"}],
        "dailyDeals": [{"k": "tokins", "rt": "Buds", "qm": 6, "qx": 6, "cg": 5, "w1": 1},
                       {"k": "tomorrow", "rt": "Buds", "qm": 6, "qx": 6, "cg": 1}],
        "adOffers": [{"k": "gift", "rt": "Buds", "rv": "4", "g": 9, "w": 1, "po": "ad-gem"}],
        "storePackages1": [{"k": "Rare", "spi": "rare", "g": 5, "p": 1, "ml": "2"},
                           {"k": "Pack", "spi": "pack", "g": 5, "p": )" +
              std::to_string(dollars) + "}]");
  }
  // Replaces the configuration of the constructor by one that sells a stronger video, and starts
  // the timer of that deal, which has to run for the deal to be on offer.
  static void SellStrongerVideos() {
    Configure(R"("defaults": {"adViewMultiplier": 1.5, "show4xDealIAP": true, "is4xAdBonusEnabled": true},
        "countries": [{"id": "1", "locations": ["1"]}],
        "locationSettings": [{"id": "1", "c": "1", "o": 1, "pgs": [], "ps": []}],
        "permanentOffers": [{"k": "video", "rt": "AdMult", "rv": "4", "iapc": 1, "iapk": "video"}])");
    TimerManager::Instance()->SetTimeLeft(PermanentOffers::Timer4xDeal, 60);
  }
  // Twice, as an eager finger might.
  void Click(std::string_view screen, std::string_view name) {
    const Ref<Button> button = FindBelow<Button>(*FindNamed(*FindNamed(*screens, screen), name));
    button->Click();
    button->Click();
  }

  // Members exist before the body of the constructor runs, so the till is registered when
  // IAPManager is added.
  ShutTill till;
  FakeScreens messages;
  Ref<SceneObject> screens;
};

TEST_F(DealScreensTest, APackageIsPaidForAsItWasShownOrNotAtAll) {
  Screens::Show("PopupPackageDeal", {.Key = "Pack"});
  Click("PopupPackageDeal", "Buy");
  // Two clicks make two requests, as the till has declined the first by the time of the second.
  // Being declined leaves the screen open.
  EXPECT_EQ(till.Asked.size(), 2u) << "the first was declined";
  EXPECT_TRUE(Screens::IsVisible("PopupPackageDeal"));

  // The screen still shows the price of 1. The next click must not ask the till for 2: the count
  // stays, the screen closes and a message tells the player.
  SellPackageFor(2);
  Click("PopupPackageDeal", "Buy");
  EXPECT_EQ(till.Asked.size(), 2u);
  EXPECT_FALSE(Screens::IsVisible("PopupPackageDeal"));
  EXPECT_FALSE(messages.Seen.empty());
}

TEST_F(DealScreensTest, ADealThatRunsOutWhileItIsLookedAtClosesItsScreen) {
  state->Commerce->CurrentFeaturedDeal = "Rare";
  TimerManager::Instance()->SetTimeLeft("featured_deal", 60);
  Screens::Show("PopupPackageDeal", {.Key = "Rare"});
  // The deal must still be open before its time is up, or its closing later would prove nothing.
  RunFrames(2);
  EXPECT_TRUE(Screens::IsVisible("PopupPackageDeal"));
  // Uses up exactly the 60 seconds set above; the screen notices in the frames that follow.
  TimerManager::Instance()->AdvanceTimers(60);
  RunFrames(2);
  EXPECT_FALSE(Screens::IsVisible("PopupPackageDeal"));
}

TEST_F(DealScreensTest, AStrongerBoostOfVideosIsAsStrongAsItsSheetSays) {
  SellStrongerVideos();
  Screens::Show("Popup4xDeal");
  // The texts are read once, before anything is bought. They must name both factors, the one
  // without the purchase and the one with it.
  std::vector<std::string> texts;
  for (const auto& label : FindAllBelow<Label>(*FindNamed(*screens, "Popup4xDeal")))
    texts.push_back(label->Text());
  for (const bool isBought : {false, true}) {
    state->Commerce->HasPurchased4xDeal = isBought;
    const float factor = GameSettingsManager::Defaults().AdViewMultiplierBoost(false);
    EXPECT_THAT(texts, testing::Contains(FloatText(factor) + "x")) << isBought;
  }
}

TEST_F(DealScreensTest, AStrongerBoostOfVideosOffersItselfWhereSomebodyKnowsWhatItIsWorth) {
  SellStrongerVideos();
  constexpr std::int64_t Day = 86'400;
  // The first four cases each miss one condition: the age of the account, a video watched to its
  // end, the right video, or the place. The last meets them all. It has to stay last, since
  // nothing closes the screen between the cases.
  const struct {
    const char *Case, *Video;
    bool WasWatched;
    std::int64_t Age;
    const char* Place;
    bool IsOffered;
  } cases[] = {{"the first day", "2x_boost", true, Day, "1", false},
               {"closed early", "2x_boost", false, 9 * Day, "1", false},
               {"another video", "AdOffer", true, 9 * Day, "1", false},
               {"an event, where it does nothing", "2x_boost", true, 9 * Day, "eventFair", false},
               {"at home", "2x_boost", true, 9 * Day, "1", true}};
  for (const auto& each : cases) {
    // The age is made by moving the installation into the past: 9 * 86,400 is 777,600 seconds.
    state->Account->InstallTimestamp = TimeManager::Time() - each.Age;
    state->CurrentLocationId = each.Place;
    GameEvents::Trigger_AdViewed(each.Video, each.WasWatched);
    EXPECT_EQ(Screens::IsVisible("Popup4xDeal"), each.IsOffered) << each.Case;
  }
}

TEST_F(DealScreensTest, ADailyDealIsConfirmedAndLapsesWithItsDay) {
  StoreDailyDealSlot& slot = *FindBelow<StoreDailyDealSlot>(*screens);
  const auto deal = DailyDealManager::GetSlotStateList().at(0);
  const auto show = [&] { slot.Show(deal); };
  show();
  Click("Slot", "BuyButton");
  EXPECT_TRUE(Screens::IsVisible("PopupConfirmPurchase"));
  // Puts another deal into the slot and keeps the old name for the second half. The question on
  // screen was about the old deal, so it must close without taking gems.
  const std::string today = std::exchange(deal->AssignedOffer, "tomorrow");
  RunFrames(2);
  EXPECT_FALSE(Screens::IsVisible("PopupConfirmPurchase"));
  EXPECT_EQ(state->Gems(), 100);

  deal->AssignedOffer = today;
  // The slot has to be shown again, as its deal was changed behind it.
  show();
  Click("Slot", "BuyButton");
  Click("PopupConfirmPurchase", "Confirm");
  // 6 tokins at 5 gems cost 30, which leaves 70. A second purchase by the second click would leave
  // 40.
  EXPECT_EQ(state->Gems(), 70);
  EXPECT_EQ(state->Tokins(), 6);
}

TEST_F(DealScreensTest, TheVisitorsOfferIsBoughtOnceOrEndsWithItsScreen) {
  const auto offer = [this] {
    state->Commerce->CurrentAdOffer = "gift";
    TimerManager::Instance()->SetTimeLeft("host_offer_timer", 60);
    Screens::Show("PopupAdOffer");
  };
  offer();
  // Closing the screen ends the offer itself, not just its display, so the second half has to set
  // it up again.
  Screens::Hide("PopupAdOffer");
  EXPECT_FALSE(AdOfferManager::IsAdOfferActive());
  EXPECT_EQ(state->Tokins(), 0);

  offer();
  Click("PopupAdOffer", "BuyButton");
  EXPECT_FALSE(Screens::IsVisible("PopupAdOffer"));
  // 100 - 9 gems and 4 tokins: the second click must neither pay nor count again.
  EXPECT_EQ(state->Gems(), 91);
  EXPECT_EQ(state->Tokins(), 4);
  EXPECT_EQ(state->Totals->TotalAdOffersClaimed, 1);
}

}  // namespace
}  // namespace Tovra
