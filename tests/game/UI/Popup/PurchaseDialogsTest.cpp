/*
 * Tests the two dialogs that stand between a player and a purchase: one sells what is missing for
 * gems or a video, the other asks for confirmation. A test sets a balance, makes an offer with a
 * retry callback, and clicks a button by its name. Payment must come once, the goods must be there
 * before the retry runs, and an offer whose owner, location or purpose has gone must lapse without
 * payment. The counter retries shows how often the callback ran.
 */
#include "engine/Interface/Button.h"
#include "engine/Interface/Label.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Ads/AdManager.h"
#include "game/Core/Money.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/Lookups/PriceLookups.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Popup/ConfirmPurchase.h"
#include "game/UI/Popup/Purchase/PopupLazyPurchase.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using enum Shortfall::Currency;

// The shipped world's prices, 100 gems, no tokins and an income.
class PurchaseDialogsTest : public EconomyTest {
 protected:
  PurchaseDialogsTest() {
    Layouts::Current().Define("Dialogs", R"(<PopupController><with><ScreenCanvas/></with>
      <Use file="Screens/PopupLazyPurchase"/><Use file="Screens/PopupConfirmPurchase"/>
      <Use file="Screens/PopupFakeAd"/></PopupController>)");
    World::Current().Root().AddChild("Ads").Add<AdManager>();
    screens = Layouts::Instantiate("Dialogs", World::Current().Root());
    state->AddGems(100, false, "test");
    GrowLocationState& location = StandAt("1");
    location.IsUnlocked = true;
    state->FindOrCreateStrainState("Strain1")->Level = 1;
    // A plot with a level and a strain gives the country its income, from which missing cash is
    // priced.
    location.GrowRoom->FindOrCreatePlotGroup(Lookups::FindLocation("1")->PlotGroups().front()->PlotGroupId);
    location.FindOrCreatePlot(1)->Level = 1;
    location.FindOrCreatePlot(1)->SetStrainKey("Strain1");
    country = state->CurrentCountryState();
    RunFrames();
  }

  // Twice, as an eager finger might.
  void Click(std::string_view name) {
    const Ref<Button> button = FindBelow<Button>(*FindNamed(*screens, name));
    button->Click();
    button->Click();
  }
  void Offer(Shortfall::Currency currency, double cost) {
    Shortfall::Offer(*owner, currency, cost, [this] { retries++; });
  }
  void Ask(int gems) {
    ConfirmPurchase::Ask(*owner,
                         {.Gems = gems, .SpentOn = "test", .IsStillOnOffer = [this] { return isOnOffer; }},
                         [this] { retries++; });
  }
  // Turns the gem price of tokins round. The small addition keeps a quotient such as 19.9999999
  // from being cut down to 19.
  static int TokinsFor(int gems) {
    return static_cast<int>(gems / PriceLookups::FindGemCostFromTokins(1) + 1e-6);
  }
  static PopupLazyPurchase& Dialog() { return *PopupLazyPurchase::Instance(); }

  Ref<SceneObject> screens;
  Ptr<CountryState> country;
  // Optional so that a test can end it: emplace destroys the old lifetime, and the offers tied to
  // it lapse.
  std::optional<Lifetime> owner{std::in_place};
  bool isOnOffer = true;
  int retries = 0;
};

TEST_F(PurchaseDialogsTest, AShortageIsPaidForOnceAndCoveredBeforeTheRetry) {
  // With 0.1 cash in hand, the missing part is charged like skipping 3600 seconds.
  const double cost = country->BaseProfitPerSecond() * 3600.1;
  const int cashGems = TimerManager::Instance()->GemCostToSkip(3600);
  country->SetCash(0.1);
  // Adds 1 only if the cash is already there when the retry runs, so the final count also proves
  // the order.
  Shortfall::Offer(*owner, Cash, cost, [&] { retries += country->HasCash(cost); });
  Click("BuyButton");
  EXPECT_EQ(state->Gems(), 100 - cashGems);

  state->SetTokins(4);
  // With 4 of 15 in hand, 11 are bought, and their price is rounded up to whole gems.
  Offer(Tokins, 15);
  Click("BuyButton");
  EXPECT_EQ(state->Tokins(), 15);
  EXPECT_EQ(state->Gems(), 100 - cashGems - std::ceil(PriceLookups::FindGemCostFromTokins(11)));

  const StrainSetting& strain = *Lookups::FindStrain("Strain1");
  const StrainState& card = *state->FindStrainState("Strain1");
  Shortfall::OfferCards(*owner, strain,
                        [&] { retries += card.CardCount() == card.CardsRequiredForNextLevel(); });
  const int gems = state->Gems();
  Click("BuyButton");
  EXPECT_EQ(gems - state->Gems(), std::ceil(card.CardCount() * Lookups::FindGemCostForStrainCard(strain)));
  // One retry for each of the three purchases, though each button was clicked twice.
  EXPECT_EQ(retries, 3);
  EXPECT_FALSE(Screens::IsAnyVisible());
}

TEST_F(PurchaseDialogsTest, MissingCashIsSaidInTheTimeThatItTakesToEarn) {
  country->SetCash(0);
  const double rate = country->ProfitPerSecond();
  // Cash is zero, so the whole amount has to be earned: 7200 seconds are 2 hours, and 302,400 are
  // 3 days and 12 hours.
  for (const auto& [seconds, wait] : {std::pair{7200.0, "takes 2h."}, {3.5 * 86'400, "takes 3d 12h."}}) {
    Offer(Cash, rate * seconds);
    EXPECT_THAT(FindOn<Label>(*FindByPath(*screens, "PopupLazyPurchase/Text"))->Text(),
                testing::HasSubstr(wait));
  }
}

TEST_F(PurchaseDialogsTest, ThePlayerPaysForWhatIsMissingAtTheTapAndNeverMoreThanWasShown) {
  // The offer is made with 50 of 100 tokins, so 50 are shown as missing. With 75 at the tap only
  // 25 are bought; with 100 nothing is, and the retry still runs. With none, 100 would be needed,
  // which is more than was shown, so nothing is bought and nothing retried.
  const struct { int TokinsAtTap, Bought, Retries; } cases[] = {{75, 25, 1}, {100, 0, 1}, {0, 0, 0}};
  for (const auto& [tokinsAtTap, bought, expectedRetries] : cases) {
    const int gems = state->Gems();
    retries = 0;
    state->SetTokins(50);
    Offer(Tokins, 100);
    state->SetTokins(tokinsAtTap);
    FindOn<Button>(*FindNamed(*screens, "BuyButton"))->Click();
    EXPECT_EQ(gems - state->Gems(), std::ceil(PriceLookups::FindGemCostFromTokins(bought)));
    EXPECT_EQ(retries, expectedRetries);
  }
}

TEST_F(PurchaseDialogsTest, WhatGemsCannotCoverIsNotOffered) {
  const double tooLong = country->BaseProfitPerSecond() * (defaultSettings().LazyPurchaseMaxSeconds() + 60);
  // Cash that takes a minute too long to earn, a price that is none, a value that is not a number,
  // a sum of tokins beyond the purse, and gems themselves. The dialog still opens each time, but
  // has neither price nor button.
  const std::pair<Shortfall::Currency, double> cases[] = {
      {Cash, tooLong}, {Cash, Money::NotForSale}, {Cash, NAN}, {Tokins, 1e12}, {Gems, 101}};
  for (const auto& [currency, cost] : cases) {
    Offer(currency, cost);
    EXPECT_TRUE(Dialog().IsVisible());
    EXPECT_EQ(Dialog().GemCost(), std::nullopt) << cost;
    EXPECT_FALSE(FindNamed(*screens, "BuyButton"));
  }
}

TEST_F(PurchaseDialogsTest, WithTooFewGemsNothingIsBoughtAndThePlayerIsToldHowManyAreMissing) {
  // Costs 120 gems with 100 in hand, so the dialog turns to the 20 that are missing.
  Offer(Tokins, TokinsFor(120));
  Click("BuyButton");
  EXPECT_EQ(Dialog().CurrencyDifference(), 20);
  Click("CloseButton");

  Ask(130);
  Click("Confirm");
  EXPECT_TRUE(Dialog().IsVisible());
  EXPECT_EQ(Dialog().CurrencyDifference(), 30);
  EXPECT_EQ(state->Gems(), 100);
  EXPECT_EQ(state->Tokins(), 0);
  EXPECT_EQ(retries, 0);
}

TEST_F(PurchaseDialogsTest, AnOfferLapsesUnpaidWithItsOwnerItsLocationOrItsPurpose) {
  // The first ends the owner's lifetime, the second walks off to another location.
  const std::function<void()> lapses[] = {[this] { owner.emplace(); }, [this] { StandAt("2"); }};
  for (const auto& lapse : lapses) {
    for (const bool isShortage : {true, false}) {
      // Undoes the walk of the round before, so that each offer is made at the first location.
      StandAt("1");
      isShortage ? Offer(Tokins, 100) : Ask(10);
      lapse();
      Click(isShortage ? "BuyButton" : "Confirm");
      EXPECT_FALSE(Screens::IsAnyVisible());
    }
  }
  Ask(10);
  isOnOffer = false;
  // Here no click is needed: a frame is enough for the dialog to see that its purpose has gone.
  RunFrames();
  EXPECT_FALSE(Screens::IsAnyVisible());
  EXPECT_EQ(state->Gems(), 100);
  EXPECT_EQ(retries, 0);

  isOnOffer = true;
  Ask(10);
  Click("Confirm");
  EXPECT_EQ(state->Gems(), 90);
  EXPECT_EQ(retries, 1);
}

TEST_F(PurchaseDialogsTest, AVideoCoversASmallShortageOnly) {
  const int small = TokinsFor(defaultSettings().MinGemsLazyAd);
  // One tokin above the limit takes the video away.
  Offer(Tokins, small + 1);
  EXPECT_FALSE(FindNamed(*screens, "AdButton"));
  Offer(Tokins, small);
  Click("AdButton");
  // Lets thirty seconds pass for the video to end. The tokins then come without a gem being spent.
  RunFrames(30 * FramesPerSecond);
  EXPECT_EQ(state->Tokins(), small);
  EXPECT_EQ(state->Gems(), 100);
  EXPECT_EQ(retries, 1);
}

TEST_F(PurchaseDialogsTest, AVideoCoversMinutesOfIncomeInTheFirstCountryAndThenAnHour) {
  country->SetCash(0);
  country->IsUnlocked = true;
  // Makes a new offer on each call, worth the given minutes of base income.
  const auto isCovered = [this](double minutes) {
    Offer(Cash, country->BaseProfitPerSecond() * minutes * 60);
    return static_cast<bool>(FindNamed(*screens, "AdButton"));
  };
  EXPECT_TRUE(isCovered(10));
  EXPECT_FALSE(isCovered(20));
  // A second unlocked country raises the limit: 20 minutes were too much before, now 60 are
  // covered and 75 are not.
  state->FindOrCreateCountryState("2")->IsUnlocked = true;
  EXPECT_TRUE(isCovered(60));
  EXPECT_FALSE(isCovered(75));
}

}  // namespace
}  // namespace Tovra
