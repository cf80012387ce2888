/*
 * Buys gems with play money through the payment sheet and checks the purse, the gems and the
 * answer given to the buyer. Press starts a purchase at the IAPManager, Pay clicks the sheet's
 * button, and frames are run until the answer has come back. The sheet's mishap setting decides
 * how that answer goes wrong.
 */
#include "engine/Interface/Button.h"
#include "engine/Layouts/Layouts.h"
#include "engine/Scene/World.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Store/PlayMoney.h"
#include "game/UI/Popup/Purchase/PopupPayment.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using namespace Engine;
using enum PopupPayment::Mishap;

class PopupPaymentTest : public EconomyTest {
 protected:
  PopupPaymentTest() {
    // The sale lies between 5000 and 6000, so at 1000 the plain offers hold: 10 gems for 2
    // dollars, and a hoard for 11, one more than the purse starts with.
    Configure(R"("storeGemOffers": [{"k": "gems", "g": 10, "p": 2}, {"k": "hoard", "g": 900, "p": 11}],
        "sales": [{"i": "sale", "st": "GemsMultiplier", "m": 2, "sts": 5000, "ets": 6000}])");
    SetNow(1000);
    Layouts::Current().Define("Payment", R"(<PopupController><with><ScreenCanvas/></with>
      <Use file="Screens/PopupPayment"/></PopupController>)");
    SceneObject& store = World::Current().Root().AddChild("Store");
    store.Add<PlayMoney>().OnBootupCompleted();
    store.Add<IAPManager>();
    screens = Layouts::Instantiate("Payment", World::Current().Root());
    RunFrames();
  }

  void Press(std::string_view product) {
    IAPManager::BuyProductID(product, owner, [this](bool isBought) { answers.push_back(isBought); });
  }
  Ref<SceneObject> PayButton() const { return FindNamed(*screens, "PayButton"); }
  // Twice, as an eager finger might.
  void Pay() {
    // Looked up once, so the second click reaches the same button even if the first has closed the
    // sheet.
    const Ref<Button> button = FindOn<Button>(*PayButton());
    button->Click();
    button->Click();
    RunFrames(3);
  }
  static PopupPayment& Sheet() { return *PopupPayment::Instance(); }

  Lifetime owner;
  Ref<SceneObject> screens;
  std::vector<int> answers;
};

TEST_F(PopupPaymentTest, HoweverTheAnswerGoesWrongGoodsComeIfAndOnlyIfTheyArePaidFor) {
  // Gems and dollars are running totals. Each paid round adds 10 gems and takes 2 dollars, once
  // only, even if the answer comes twice.
  const struct {
    PopupPayment::Mishap How;
    int Gems;
    double Dollars;
  } cases[] = {{Declines, 0, 10}, {Fails, 0, 10}, {None, 10, 8}, {AnswersTwice, 20, 6}, {AnswersLate, 30, 4}};
  for (const auto& [how, gems, dollars] : cases) {
    answers.clear();
    const int before = state->Gems();
    Sheet().mishap = how;
    Press("gems");
    Pay();
    EXPECT_FALSE(Sheet().IsVisible());
    // Eleven seconds, enough for the late answer to arrive.
    RunFrames(11 * FramesPerSecond);
    EXPECT_EQ(state->Gems(), gems);
    EXPECT_EQ(PlayMoney::Instance()->Dollars(), dollars);
    // Exactly one answer per purchase, stored as 0 or 1.
    EXPECT_THAT(answers, testing::ElementsAre(gems > before));
  }

  Sheet().mishap = AnswersAfterRestart;
  Press("gems");
  Pay();
  EXPECT_EQ(state->Gems(), 30);
  Sheet().mishap = None;
  // The held back purchase is delivered here without another press: 30 gems become 40.
  RunFrames();
  EXPECT_EQ(state->Gems(), 40);
}

TEST_F(PopupPaymentTest, WhatThePurseDoesNotHoldCannotBePaidUntilItDoes) {
  Press("hoard");
  EXPECT_FALSE(PayButton());
  // A day later the purse holds 11 dollars instead of 10, and the open sheet offers its button by
  // itself.
  SetNow(1000 + 86'400);
  RunFrames();
  EXPECT_TRUE(PayButton());
  Sheet().Hide();
  EXPECT_THAT(answers, testing::ElementsAre(0));
  EXPECT_EQ(PlayMoney::Instance()->Dollars(), 11);
}

TEST_F(PopupPaymentTest, ASaleThatEndsBehindTheOpenSheetIsNotPaidForUnseen) {
  SetNow(6000);
  Press("gems");
  SetNow(6001);
  // The terms changed after the sheet opened, so this click costs nothing. The next one pays 2
  // dollars for the plain 10 gems.
  FindOn<Button>(*PayButton())->Click();
  RunFrames(3);
  EXPECT_EQ(PlayMoney::Instance()->Dollars(), 10);
  FindOn<Button>(*PayButton())->Click();
  RunFrames(3);
  EXPECT_EQ(PlayMoney::Instance()->Dollars(), 8);
  EXPECT_EQ(state->Gems(), 10);
}

}  // namespace
}  // namespace Tovra
