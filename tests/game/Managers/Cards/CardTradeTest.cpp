/*
 * Carries out trades of cards and tokins and compares what the player holds before and after. The
 * tests set a trade rule, take the offer that follows from it, and call Make or look at its
 * counts. An offer is fixed when taken, so Make has to check it against the present state.
 */
#include "game/Managers/Cards/CardTrade.h"
#include "game/Managers/Cards/TradeOfferManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/CardsTest.h"

using namespace Tovra;

namespace {

// The common strain has 8 cards to spare and the common manager 6; "Rich" and "Bottler" are short.
class CardTradeTest : public CardsTest {
 protected:
  CardTradeTest() {
    Strain("Plain").AwardCards(18, "test");
    Manager("Grower").AwardCards(16, "test");
    Strain("Rich").AwardCards(2, "test");
    Manager("Bottler").AwardCards(9, "test");
    state->SetTokins(30);
  }

  // An input is worth 1.5, and an output 2.
  static std::optional<CardTrade> Offer(const std::string& type, const std::string& inputValue = "1.5") {
    ConfigureCards(
        R"("trades": [{"mi": "1", "ma": "2", "it": "C", "ot": "R", "ov": 2, "mii": 3, "mai": 7, "sw": 1, "iv": )" +
        inputValue + R"(, "tt": ")" + type + "\"}]");
    return CardTrade::Offered();
  }
  // The order is Plain, Grower, Rich, Bottler, tokins, and the Change rows rely on it.
  std::vector<int> Held() {
    return {Strain("Plain").CardCount(), Manager("Grower").CardCount(), Strain("Rich").CardCount(),
            Manager("Bottler").CardCount(), state->Tokins()};
  }
};

TEST_F(CardTradeTest, BothSidesChangeHandsByTheirWorth) {
  // For ss, 7 cards at 1.5 make 10.5, which buys 5.25 cards at 2, rounded up to 6. For ms just 6
  // cards are spare: 9 buys 4.5, so 5. A tokin counts as 1, so st gives 11.
  const struct {
    const char* Type;
    std::vector<int> Change;
  } cases[] = {{"ss", {-7, 0, 6, 0, 0}},  {"sm", {-7, 0, 0, 6, 0}}, {"ms", {0, -6, 5, 0, 0}},
               {"st", {-7, 0, 0, 0, 11}}, {"ts", {0, 0, 4, 0, -7}}, {"tm", {0, 0, 0, 4, -7}}};
  for (const auto& one : cases) {
    // Make moved goods in the round before, so each round starts from the same holdings.
    state->Business->InventoryState.Set("scPlain", 18);
    state->Business->InventoryState.Set("mc_Grower", 16);
    state->Business->InventoryState.Set("scRich", 2);
    state->Business->InventoryState.Set("mc_Bottler", 9);
    state->SetTokins(30);
    const std::vector<int> before = Held();
    const auto trade = Offer(one.Type);
    ASSERT_TRUE(trade) << one.Type;
    EXPECT_TRUE(trade->Make());
    std::vector<int> change = Held();
    for (std::size_t index = 0; index < change.size(); index++) change[index] -= before[index];
    EXPECT_EQ(change, one.Change) << one.Type;
  }
  // These managers have no looks.
  log.Lines.clear();
}

TEST_F(CardTradeTest, CountsAreRoundedUpInSinglePrecision) {
  // With 40 cards the surplus is ample, and the rule's maximum of 7 sets the input.
  state->Business->InventoryState.Set("scPlain", 40);
  // 0.1 times 7, and a half of that.
  EXPECT_EQ(Offer("ss", "0.1")->Received.Count, 1);
  EXPECT_EQ(Offer("ss", "2")->Received.Count, 7);
}

TEST_F(CardTradeTest, ATradeWhoseGoodsAreGoneOrWhosePlaceWasLeftChangesNothing) {
  const auto trade = Offer("ss");
  // The offer asks for 7 cards, so 6 are too few to honour it.
  state->Business->InventoryState.Set("scPlain", 6);
  const std::vector<int> before = Held();
  EXPECT_FALSE(trade->Make());
  state->Business->InventoryState.Set("scPlain", 18);
  state->SetCurrentLocationId("2");
  EXPECT_FALSE(trade->Make());
  state->SetCurrentLocationId("1");
  state->Business->InventoryState.Set("scPlain", 6);
  EXPECT_EQ(Held(), before);
}

}  // namespace
