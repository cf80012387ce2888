/*
 * Checks purchases for money, from the press of a button to the delivery of the goods. Press hands
 * a request to IAPManager, which asks the FakeBank registered as its PurchaseProvider. A sale and
 * the answer to a request are two separate things here: Sell puts an order on the bank's list,
 * where the manager finds it on a later frame, and Reply carries the answer back. Tests therefore
 * run frames after a sale before they look at the state, the answers or the way the order ended.
 */
#include "engine/Scene/World.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/Presentation.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Managers/Store/IAPManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/PurchaseState.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Sells at once, and answers only when the test says so.
struct FakeBank final : PurchaseProvider {
  std::string PriceText(std::string_view, double) const override { return ""; }
  // Only takes notes. The price is kept for the next Sell, and a further request replaces Reply,
  // so a test that needs the older answer has to copy it first.
  void Buy(std::string_view productId, double dollars, std::function<void(Answer)> answer) override {
    Asked.emplace_back(productId);
    Price = dollars;
    Reply = std::move(answer);
  }
  // Renewals go on the same list as purchases, so an empty Asked rules out both.
  void Renew(std::string_view productId, double) override { Asked.emplace_back(productId); }
  // Hands out a copy, so orders can be confirmed or paid back while the caller is still walking
  // through the result.
  std::vector<PurchaseOrder> OpenOrders() const override { return Orders; }
  void Confirm(std::string_view orderId) override { End(orderId, "confirmed "); }
  void PayBack(std::string_view orderId) override { End(orderId, "paid back "); }

  void Sell(std::string_view productId) {
    // Count never goes back, so no id is used twice even after its order has ended. The 500 lies
    // within the sale from 400 to 600, although the clock of the fixture stands at 1000.
    Orders.push_back({"order" + std::to_string(++Count), std::string(productId), Price, 500});
  }
  void End(std::string_view orderId, const char* how) {
    std::erase_if(Orders, [&](const PurchaseOrder& order) { return order.Id == orderId; });
    // Noted even when no such order is open, so an order that is ended twice shows up as an extra
    // entry.
    Ended.push_back(how + std::string(orderId));
  }

  std::vector<std::string> Asked, Ended;
  std::vector<PurchaseOrder> Orders;
  std::function<void(Answer)> Reply;
  double Price = 0;
  int Count = 0;
};

class IAPManagerTest : public EconomyTest, Presentation {
 protected:
  using Answer = PurchaseProvider::Answer;

  IAPManagerTest() {
    // "broken" and "blank" name a strain that does not exist, "ruin" names "gone", which is not
    // configured either, and "odd" has an unheard reward type. They are the goods that cannot be
    // delivered.
    Configure(R"("defaults": {"firstPurchaseIAP": "gems", "firstPurchaseBonusGems": 3},
        "locationSettings": [{"id": "1", "o": 1, "c1": "box", "pgs": [], "ps": []}],
        "events": [{"k": "event1", "l": "balance"}],
        "storeGemOffers": [{"k": "gems", "g": 10, "p": 2}, {"k": "more", "g": 7, "p": 1,
                            "additionalRewardType": "tokins", "additionalReward": "3"}],
        "sales": [{"i": "sale", "st": "GemsMultiplier", "m": 2, "l": 1, "sts": 400, "ets": 600}],
        "storePackages1": [{"k": "pack", "spi": "p.pack", "g": 5, "sc": "chest", "sk": "Hay"},
                           {"k": "broken", "spi": "p.broken", "g": 5, "usr": true, "rt1": "Strain", "rv1": "Gone", "rq1": 2},
                           {"k": "blank", "spi": "p.blank", "g": 5, "sk": "Gone"}],
        "storePackages2": [{"k": "town", "spi": "p.town", "bd": 4, "sc": "chest", "loc": "1"},
                           {"k": "ruin", "spi": "p.ruin", "bd": 4, "b2": "gone"}],
        "permanentOffers": [{"oid": "profit", "iapk": "p.profit", "rt": "ProfitMult", "rv": "2"},
                            {"oid": "odd", "iapk": "p.odd", "rt": "Unheard"}],
        "goldenChickens": [{"k": "1", "InAppId": "p.chicken"}],
        "vip": [{"k": "vip", "IAPId": "p.vip", "Active": true, "Days": 30}],
        "strains": [{"key": "Hay", "n": "Hay", "l": "1"}], "storeChests": [{"k": "chest", "c": "Crate1"}],
        "lootBoxes": [{"i": "box", "t": "tokins", "qm": 1, "qx": 1}],
        "lootTables": [{"eid": "t", "tid": "tokins", "it": "Buds", "qm": 1, "qx": 1, "w": 1}])");
    PutBalance("balance", R"({"ppsi": "p.pass", "eventOffers": [
        {"k": "offer", "iapk": "p.offer", "rws": [{"t": "Gems", "q": 6}]}]})");
    JoinGroup("golden_chicken");
    StandAt("1").IsUnlocked = true;
    SetNow(1000);
    World().Root().AddChild("Store").Add<IAPManager>();
    Service<PurchaseProvider>::Register({bank, bankLife});
    Replacement = this;
    RunFrames();
  }
  // Replacement outlives the test, and would otherwise point at a fixture that is gone.
  ~IAPManagerTest() override { Replacement = nullptr; }

  static Engine::World& World() { return Engine::World::Current(); }
  void ShowMessage(std::string_view) override { Messages++; }
  // Agrees to whatever it is asked, so no test waits for a player.
  bool ShowAlert(std::string_view, std::string_view) override {
    Alerts++;
    return true;
  }

  void Press(std::string_view productId) {
    // The answer is bound to the lifetime of the owner. After owner.reset() this must not be
    // called again, as there is nothing left to dereference.
    IAPManager::BuyProductID(productId, *owner, [this](bool isBought) { Answers.push_back(isBought); });
  }

  FakeBank bank;
  // Declared after the bank, so the registration ends before the bank does.
  Engine::Lifetime bankLife;
  std::optional<Engine::Lifetime> owner{std::in_place};
  std::vector<int> Answers;
  int Messages = 0, Alerts = 0;
};

TEST_F(IAPManagerTest, EveryKindOfProductIsDeliveredOnceByItsIdAlone) {
  // Without a joined event neither "p.offer" nor "p.pass" could be delivered, as a later test
  // shows.
  EventState& event = JoinEvent("event1");
  // Has is read before and after the order, and Gives is the difference. "more" brings 7 * 2 = 14
  // in the sale and "gems" 10 * 3 = 30 with the bonus, although it is not the first purchase of
  // all. The pack counts 5 gems tenfold plus 1 tokin from its chest, 51, and the town 4 + 1
  // tokins.
  const struct {
    const char* Product;
    std::function<double()> Has;
    double Gives;
  } cases[] = {
      // In the sale, of which a player has one; then with the bonus for first buyers, and without either.
      {"more", [&] { return state->Gems(); }, 14},
      {"gems", [&] { return state->Gems(); }, 30},
      {"gems", [&] { return state->Gems(); }, 10},
      {"p.pack", [&] { return state->Gems() * 10 + state->Tokins(); }, 51},
      {"p.town", [&] { return state->Tokins(); }, 5},
      {"p.offer", [&] { return state->Gems(); }, 6},
      {"p.profit", [&] { return state->Commerce->HasPurchasedPermanentProfitMult; }, 1},
      {"p.chicken", [] { return GoldenChickenManager::IsGoldenChickenUnlocked("1"); }, 1},
      {"p.vip", [] { return VIPManager::StatusSecondsLeft() / 86'400; }, 30},
      {"p.pass", [&] { return event.HasPurchasedPremiumPass(); }, 1},
  };
  for (const auto& [product, has, gives] : cases) {
    const double before = has();
    // Nobody has pressed a button, so the id in the order is all there is to go by, as after a
    // restart.
    bank.Sell(product);
    RunFrames(3);
    // Not an exact comparison, because the VIP time is turned from seconds into days.
    EXPECT_NEAR(has() - before, gives, 0.001) << product;
    EXPECT_EQ(state->Commerce->Purchases.back()->ProductId, product);
  }
  // The orders are still open and are met again on every frame, so this count also shows that none
  // was delivered a second time.
  EXPECT_EQ(state->Commerce->TotalPurchaseCount, std::ssize(cases));
  // Without a save on the disk, every order waits for its end.
  EXPECT_THAT(bank.Ended, IsEmpty());

  // Nobody pays twice for what he can have only once.
  for (const char* product : {"p.profit", "p.chicken", "p.pass"}) {
    bank.Sell(product);
    RunFrames();
    EXPECT_EQ(bank.Ended.back(), "paid back " + std::string("order") + std::to_string(bank.Count));
  }
}

TEST_F(IAPManagerTest, WhoeverPaysByALinkGetsSomethingOnTop) {
  // The tokins add up over both rounds, so the provider that brings none has to come first.
  for (const auto& [provider, tokins] :
       {std::pair(EInAppProviders::AppStore, 0), {EInAppProviders::PAYMENT_LINK, 3}}) {
    bank.Sell("more");
    // Set before the next frame, when the manager reads the order.
    bank.Orders.back().Provider = provider;
    RunFrames();
    EXPECT_EQ(state->Tokins(), tokins);
  }
}

TEST_F(IAPManagerTest, WhatCannotBeDeliveredIsNeitherSoldNorKeptWhenPaidFor) {
  int failures = 0;
  GameEvents::OnPurchase.Subscribe(*owner, [&](const auto& purchase) { failures += !purchase.isSuccess; });
  // The offer and the pass are properly configured, but the player has not joined their event. The
  // empty id can be pressed but not sold, which is why eight presses lead to only seven orders.
  const char* const products[] = {"",       "unknown", "p.broken", "p.blank",
                                  "p.ruin", "p.offer", "p.pass",   "p.odd"};
  for (const char* product : products) {
    // A press is refused before the bank hears of it. An order that turns up all the same has to
    // be paid back.
    Press(product);
    EXPECT_THAT(bank.Asked, IsEmpty()) << product;
    if (*product) bank.Sell(product);
    RunFrames(2);
  }
  // Eight zeros, a false for each press.
  EXPECT_EQ(Answers, std::vector<int>(std::size(products)));
  // The presses are answered with a message, the paid orders with an alert.
  EXPECT_EQ(Messages, std::ssize(products));
  EXPECT_EQ(std::ssize(bank.Ended), 7);
  EXPECT_EQ(Alerts, 7);
  EXPECT_EQ(failures, 7);
  EXPECT_THAT(bank.Orders, IsEmpty());
  EXPECT_EQ(state->Gems() + state->Commerce->TotalPurchaseCount, 0);
}

TEST_F(IAPManagerTest, HoweverItIsAnsweredTheBuyerHearsOfItOnceAndAfterTheGoods) {
  // IsSold says whether an order reaches the bank, Replies what the bank says about it. The order
  // decides: with one on the list, even Failed counts as bought.
  const struct {
    bool IsSold;
    std::vector<Answer> Replies;
    int Messages = 0;
  } cases[] = {{false, {Answer::Declined}},
               {false, {Answer::Failed, Answer::Failed}, 1},
               {true, {Answer::Paid, Answer::Paid}},
               {true, {Answer::Failed}},
               // It was told to the next frame instead.
               {true, {}}};
  for (const auto& [isSold, replies, messages] : cases) {
    Answers.clear();
    Messages = 0;
    const int before = state->Gems();
    Press("more");
    // Refused at once, because the first request is still open. That is the false at the head of
    // Answers.
    Press("gems");
    EXPECT_THAT(Answers, ElementsAre(false)) << "one at a time";
    if (isSold) bank.Sell("more");
    // Copied, since the next Press puts another function in its place.
    const auto reply = bank.Reply;
    for (const Answer answer : replies) reply(answer);
    RunFrames();
    // One entry for the outcome, even where the bank has answered twice.
    EXPECT_THAT(Answers, ElementsAre(false, isSold));
    EXPECT_EQ(state->Gems() > before, isSold);
    EXPECT_EQ(Messages, messages) << "only a payment that has failed is told";
    // A late one does not end the next purchase.
    Press("gems");
    reply(Answer::Declined);
    EXPECT_TRUE(IAPManager::IsBuying());
    // Ends the purchase begun above, so the next case does not start with one still open.
    bank.Reply(Answer::Declined);
  }
  EXPECT_THAT(bank.Asked, testing::Each(testing::AnyOf("more", "gems")));
}

TEST_F(IAPManagerTest, VipStatusRenewsOnItsLastDayUnlessThePlayerHasEndedIt) {
  bank.Sell("p.vip");
  RunFrames(2);
  EXPECT_THAT(bank.Asked, IsEmpty());
  // 29.5 of the 30 days have passed. The multiplication comes first, because 59 / 2 alone would be
  // cut to 29.
  SetNow(1000 + 86'400 * 59 / 2);
  RunFrames();
  EXPECT_THAT(bank.Asked, ElementsAre("p.vip"));
  VIPManager::SetRenewing(false);
  RunFrames();
  EXPECT_THAT(bank.Asked, testing::SizeIs(1));
}

TEST_F(IAPManagerTest, ABuyerWhoHasLeftStillGetsHisGoods) {
  Press("more");
  // Ends the lifetime that the answer hangs on. The delivery depends on the order alone and goes
  // on without it.
  owner.reset();
  bank.Sell("more");
  RunFrames();
  EXPECT_GT(state->Gems(), 0);
  EXPECT_THAT(Answers, IsEmpty());
}

}  // namespace
}  // namespace Tovra
