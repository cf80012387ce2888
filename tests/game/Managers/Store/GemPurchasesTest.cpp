/*
 * Checks what gems can buy and where the goods end up. The fixture sets up one main game location,
 * "1", and a card event, each with its own crates, and the tests then move the player, hand out
 * gems and buy through GemPurchases. Every save request is noted as a line of text with the tokins
 * and gems of that moment, so a test can see both the result and the order of steps.
 */
#include "game/Core/SaveRequests.h"
#include "game/Managers/Store/GemPurchases.h"
#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/Store/StoreBudOfferSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "tests/support/EconomyTest.h"

namespace Tovra {
namespace {

using testing::ElementsAre;

// Crate1 holds 7 tokins in the main game and 9 at the event, Crate2 only cards that nobody can win.
class GemPurchasesTest : public EconomyTest {
 protected:
  GemPurchasesTest() {
    // The lower and upper quantities are equal and each table has a single entry, so no roll is
    // left to chance. "later" differs from "full" by its minl and mxl and "prize" by its missing
    // "is"; neither is expected on the shelf.
    Configure(R"("countries": [{"id": "1", "locations": ["1"]}],
        "locationSettings": [{"id": "1", "c": "1", "o": 1, "c1": "box", "c2": "bare", "pgs": [], "ps": []}],
        "events": [{"k": "event1", "l": "cards"}],
        "storeChests": [{"k": "full", "c": "Crate1", "g": 20, "is": true}, {"k": "bare", "c": "Crate2", "g": 20, "is": true},
                        {"k": "later", "c": "Crate1", "g": 20, "is": true, "minl": "2", "mxl": "9"},
                        {"k": "prize", "c": "Crate1", "g": 20}],
        "lootBoxes": [{"i": "box", "t": "tokins", "qm": 7, "qx": 7}, {"i": "bare", "t": "cards", "qm": 1, "qx": 1}],
        "lootTables": [{"eid": "t", "tid": "tokins", "it": "Buds", "qm": 1, "qx": 1, "w": 1},
                       {"eid": "hay", "tid": "cards", "it": "StrainCard", "iv": "none", "qm": 1, "qx": 1, "w": 1}])");
    // The event uses the names "full" and "box" again with other numbers, so a mix-up shows at
    // once: 9 tokins for 10 gems here, 7 for 20 at home.
    PutBalance(
        "cards",
        R"({"etp": "Card", "ec1": "box", "eventStoreChests": [{"k": "full", "c": "Crate1", "g": 10, "is": true}],
        "eventStoreBudOffers": [{"k": "pack", "g": 9, "b": 30}],
        "eventLootBoxes": [{"i": "box", "t": "tokins", "qm": 9, "qx": 9}],
        "eventLootTables": [{"eid": "t", "tid": "tokins", "it": "Buds", "qm": 1, "qx": 1, "w": 1}]})");
    StandAt("1").IsUnlocked = true;
    SaveRequests::OnRequested.Subscribe(_saves, [this](bool) {
      Saved.push_back(std::to_string(state->GetTokinsAtLocation("1")) + " tokins, " +
                      std::to_string(state->Gems()) + " gems");
    });
  }

  static bool Buy(std::string_view crate) {
    return GemPurchases::BuyCrate(*Lookups::FindStoreChest(crate, "1"));
  }

  std::vector<std::string> Saved;

 private:
  // Declared after Saved, so the subscription ends before the list it writes to is gone.
  Engine::Lifetime _saves;
};

TEST_F(GemPurchasesTest, ACrateBelongsToTheMainGameWhereverThePlayerStandsAndIsSavedWithItsPrice) {
  EXPECT_THAT(ValuesOf(GemPurchases::Crates(), &StoreChestSetting::Key), ElementsAre("full", "bare"));
  JoinEvent("event1");
  StandAt("event1");
  // One gem short of two crates: 39 - 20 leaves 19, and a second one costs 20.
  state->AddGems(39, false, "test");
  EXPECT_TRUE(Buy("full"));
  EXPECT_FALSE(Buy("full")) << "there are 19 gems left";
  EXPECT_EQ(state->GetTokinsAtLocation("event1"), 0);
  EXPECT_THAT(Saved, ElementsAre("7 tokins, 19 gems"));
}

TEST_F(GemPurchasesTest, ACardEventSellsItsOwnGoodsWhichStayThere) {
  JoinEvent("event1");
  StandAt("event1");
  state->AddGems(20, false, "test");
  // An assertion that stops the test, because front() of an empty list is undefined.
  ASSERT_EQ(GemPurchases::Crates().size(), 1u);
  EXPECT_TRUE(GemPurchases::BuyCrate(*GemPurchases::Crates().front()));
  EXPECT_TRUE(GemPurchases::BuyTokins(*GemPurchases::TokinPacks().at(0)));
  EXPECT_EQ(state->GetTokinsAtLocation("event1"), 9 + 30);
  EXPECT_EQ(state->GetTokinsAtLocation("1"), 0);
  // 20 gems less 10 for the crate and 9 for the pack.
  EXPECT_EQ(state->Gems(), 1);
}

TEST_F(GemPurchasesTest, WhatHoldsNothingIsNotSold) {
  state->AddGems(100, false, "test");
  // The gems would do for five crates, so the refusal can only come from the contents.
  EXPECT_FALSE(Buy("bare"));
  EXPECT_FALSE(GemPurchases::BuyTokins({}));
  EXPECT_EQ(state->Gems(), 100);
  EXPECT_THAT(Saved, testing::IsEmpty());
}

}  // namespace
}  // namespace Tovra
