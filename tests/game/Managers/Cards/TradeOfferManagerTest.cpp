/*
 * Checks which trade the manager offers for the cards and tokins a player holds, and how long that
 * offer stands. The tests set a rule, ask GetEligibleTradeItems for the given and the wanted item,
 * and compare the pair. The manager keeps an offer between calls, so what a call returns can
 * depend on earlier ones.
 */
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Cards/TradeOfferManager.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/TradeSetting.h"
#include "game/State/Root/SavedBusiness.h"
#include "tests/support/CardsTest.h"

using namespace Tovra;
using namespace testing;

namespace {

// The common cards have 8 and 6 to spare, and the rare ones are short.
class Trades : public CardsTest {
 protected:
  Trades() {
    Strain("Plain").AwardCards(18, "test");
    Manager("Grower").AwardCards(16, "test");
    Strain("Rich").AwardCards(2, "test");
    Manager("Bottler").AwardCards(9, "test");
    state->SetTokins(30);
  }

  // The first letter of a type tells what is given and the second what is received: s for a
  // strain's cards, m for a manager's, t for tokins. The rule is returned so that a test can bend
  // it.
  static TradeSetting& SetRule(const std::string& type) {
    ConfigureCards(
        R"("trades": [{"mi": "1", "ma": "2", "it": "C", "iv": 1.5, "ot": "R", "ov": 2, "mii": 5, "mai": 7, "sw": 1, "tt": ")" +
        type + "\"}]");
    return *Lookups::Settings().TradeSettings.front();
  }

  TradeOfferManager& trades = *TradeOfferManager::Instance();
};

TEST_F(Trades, EachTypeOffersSurplusForWhatIsShort) {
  // Tokins appear as an amount: for st, 7 cards at 1.5 make 10.5, rounded up to 11, and for mt the
  // 6 spare cards make 9.
  const std::pair<std::string, std::vector<std::string>> cases[] = {{"ss", {"Plain", "Rich"}},
                                                                    {"sm", {"Plain", "Bottler"}},
                                                                    {"ms", {"Grower", "Rich"}},
                                                                    {"mm", {"Grower", "Bottler"}},
                                                                    {"st", {"Plain", "11"}},
                                                                    {"mt", {"Grower", "9"}},
                                                                    {"ts", {"7", "Rich"}},
                                                                    {"tm", {"7", "Bottler"}},
                                                                    {"tt", {}},
                                                                    {"xs", {}},
                                                                    {"s", {}}};
  for (const auto& [type, items] : cases) {
    SetRule(type);
    EXPECT_EQ(trades.GetEligibleTradeItems(), items) << type;
  }
}

TEST_F(Trades, NothingIsOfferedOutsideTheRulesBounds) {
  // SetRule renews the rule for each case, but changes to the state last, so those cases belong at
  // the end. The upper location is exclusive: a maximum of 1 already rules out a player at 1.
  const struct {
    const char* Type;
    std::function<void(TradeSetting&)> Change;
  } cases[] = {{"st", [](TradeSetting& rule) { rule.MinInputQuantity = 9; }},
               {"ss", [](TradeSetting& rule) { rule.MaxInputQuantity = 3; }},
               {"ss", [](TradeSetting& rule) { rule.OutputValue = 0; }},
               {"st", [](TradeSetting& rule) { rule.InputValue = 0; }},
               {"ss", [](TradeSetting& rule) { rule.TradeOutputType = "E"; }},
               {"ss", [](TradeSetting& rule) { rule.MinLocation = "3"; }},
               {"ss", [](TradeSetting& rule) { rule.MaxLocation = "1"; }},
               {"ss", [](TradeSetting& rule) { rule.MaxLocation = ""; }},
               {"ts", [&](TradeSetting&) { state->SetTokins(4); }},
               {"sm", [&](TradeSetting&) { state->Business->InventoryState.Set("mc_Bottler", 1); }},
               {"ss", [&](TradeSetting&) { state->Business->InventoryState.Set("scRich", 10); }},
               {"mt", [&](TradeSetting&) { Manager("Grower").Level = 3; }}};
  for (const auto& one : cases) {
    one.Change(SetRule(one.Type));
    // The loop variable must be a reference into the array for this to give its index.
    EXPECT_THAT(trades.GetEligibleTradeItems(), IsEmpty()) << "case " << &one - cases;
  }
}

TEST_F(Trades, TheLastCardForALevelThatTakesOneOrTwoIsOffered) {
  SetRule("ts");
  const auto& level = *Lookups::Settings().strainLevelSettings[4];
  // Guards the fixed index, which would otherwise silently pick another level if the settings were
  // reordered.
  ASSERT_EQ(level.CardsRequired, 10) << "of a rare strain's second level";
  state->Business->InventoryState.Set("scRich", 0);
  for (const auto& [required, isOffered] : {std::pair(1, true), {2, false}}) {
    Lookups::Settings().strainLevelSettings[4]->CardsRequired = required;
    EXPECT_EQ(!trades.GetEligibleTradeItems().empty(), isOffered) << required;
    // Offers stand between calls, so the first round's must go before the second.
    trades.ClearTrades();
  }
}

TEST_F(Trades, AnOfferStandsUntilOneOfItsCardsRisesOrThePlayerTravels) {
  SetRule("ts");
  state->SetTokins(40);
  EXPECT_THAT(trades.GetEligibleTradeItems(), ElementsAre("7", "Rich"));
  EXPECT_TRUE(Strain("Plain").LevelUp());
  EXPECT_THAT(trades.GetEligibleTradeItems(), ElementsAre("7", "Rich"));
  state->SetTokins(6);
  EXPECT_THAT(trades.GetEligibleTradeItems(), ElementsAre("6", "Rich")) << "he can't pay 7 any more";
  state->SetTokins(4);
  // 4 is below the minimum of 5, while 6 was not and merely shrank the offer.
  EXPECT_THAT(trades.GetEligibleTradeItems(), IsEmpty());
  state->SetTokins(40);
  EXPECT_THAT(trades.GetEligibleTradeItems(), ElementsAre("7", "Rich"));
  state->Business->InventoryState.Set("scRich", 10);
  // Rich now has the 10 cards it needs, so the search after the journey finds nothing short.
  GameEvents::Trigger_LocationChanged();
  EXPECT_THAT(trades.GetEligibleTradeItems(), IsEmpty());

  SetRule("mm");
  EXPECT_THAT(trades.GetEligibleTradeItems(), ElementsAre("Grower", "Bottler"));
  state->SetTokins(30);
  // The level uses up Grower's surplus, so no new offer follows the ended one.
  EXPECT_TRUE(Manager("Grower").LevelUp());
  EXPECT_THAT(trades.GetEligibleTradeItems(), IsEmpty());
}

TEST_F(Trades, AnEventTradesItsOwnCardsByItsOwnRules) {
  SetRule("ss");
  // This rule names the card Guest where the others give a rarity, and leaves out locations and
  // minimum. The ss rule of the main game must not apply here.
  StartCardEvent(
      R"("trades": [{"tt": "sm", "it": "Guest", "iv": 1, "ot": "R", "ov": 1, "mai": 9, "sw": 1}])");
  StandAt("eventA");
  Strain("Guest").AwardCards(5, "test");
  Manager("Host").AwardCards(2, "test");
  EXPECT_THAT(trades.GetEligibleTradeItems(), ElementsAre("Guest", "Host"));
  EXPECT_EQ(trades.GetInputCountForStrain(Strain("Guest")), 2);
}

}  // namespace
