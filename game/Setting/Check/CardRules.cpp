/*
 * Applies the card rules to the main game's strains, managers and trades. CheckCards runs the
 * three groups, which don't depend on each other's results. The strains and managers go through
 * the shared templates first and then get the checks that need the document, such as locations and
 * countries. The templates call back into CheckBoosts for each manager upgrade.
 */
#include "engine/Core/ParseNumber.h"
#include "game/Setting/Check/CardLevels.h"
#include "game/Setting/Check/Rules.h"
#include "game/Setting/TradeSetting.h"

namespace Tovra::Check {
namespace {

// The same booster type can be a reduction for one role and not for another: Duration counts as
// one only in the grow room, UpgradeCost for every role. A null boost is none.
bool IsReduction(const Engine::Ptr<Booster>& boost, ManagerRoles role) {
  return boost && (boost->BoosterType == BoosterTypes::UpgradeCost ||
                   (boost->BoosterType == BoosterTypes::Duration && role == ManagerRoles::GrowRoom));
}

// An upgrade may lack a boost, so null passes. The bounds are exclusive: 0.25 passes, while 0, 1
// and 25 are reported. In the stock room a Duration effect has the same range but is a factor,
// hence the other message. Other combinations have no limit here.
void CheckBoost(const Place& place, const Engine::Ptr<Booster>& boost, ManagerRoles role) {
  if (!boost) return;
  const bool isFraction = boost->BoosterEffect > 0 && boost->BoosterEffect < 1;
  if (IsReduction(boost, role)) {
    place["e"].Expect(isFraction, "is the share taken off, and must lie between 0 and 1");
  } else if (boost->BoosterType == BoosterTypes::Duration && role == ManagerRoles::StockRoom) {
    place["e"].Expect(isFraction, "is a factor on the time, and must lie between 0 and 1");
  }
}

void CheckStrains(const Document& document) {
  const auto& strains = document.Strains;
  CheckStrainCards(strains, Rows(document["strainLevels"], document.Settings.strainLevelSettings),
                   Rows(document["strainProperties"], document.Settings.StrainProperties),
                   document.Defaults.WalkTimeBetweenPlants);
  // Demands that the document has this very ID, whatever other strains there are.
  strains.ExpectAmong(document.StrainIds, "Strain1", "strain");
  for (const auto& strain : strains)
    strain["l"].ExpectAmong(document.LocationIds, strain->LocationId, "location");
}

void CheckManagers(const Document& document) {
  CheckManagerCards(document.Managers, Rows(document["managerLevels"], document.Settings.ManagerLevels),
                    document.ManagerUpgrades);
  for (const auto& manager : document.Managers)
    manager["cty"].ExpectAmong(document.CountryIds, manager->CountryId, "country");
}

void CheckTrades(const Document& document) {
  static const Ids types = {"ss", "sm", "ms", "mm", "st", "mt", "ts", "tm"};
  // A copy, because the extra codes are valid only as goods of a trade and must not become card
  // IDs of the document.
  Ids goods = document.CardIds;
  goods.insert({"C", "R", "E", "L"});
  const Rows trades(document["trades"], document.Settings.TradeSettings);
  trades.ExpectUnique("k", &TradeSetting::Key);
  for (const auto& trade : trades) {
    trade["tt"].ExpectAmong(types, trade->TradeType, "kind of trade");
    trade["it"].ExpectEmptyOrAmong(goods, trade->TradeInputType, "card or rarity");
    trade["ot"].ExpectEmptyOrAmong(goods, trade->TradeOutputType, "card or rarity");
    // The locations are written as text. Both must parse before they are compared, which is why
    // the test for a value comes before the dereference; a range of one location, such as 3 to 3,
    // is valid.
    const auto first = Engine::ParseNumber<int>(trade->MinLocation);
    const auto last = Engine::ParseNumber<int>(trade->MaxLocation);
    trade.Expect(first && last && *first <= *last, R"("mi" and "ma" must be a range of location numbers)");
    trade["ov"].Expect(trade->OutputValue > 0, "must be above 0");
    // With an input value of 50 and an output value of 100, a least input of 2 passes (2 * 50 =
    // 100) and one of 1 is reported.
    trade["mii"].Expect(trade->MinInputQuantity * trade->InputValue >= trade->OutputValue,
                        "the least input must be worth one of the output");
    trade["mai"].Expect(trade->MaxInputQuantity >= trade->MinInputQuantity, R"(must not be below "mii")");
  }
}

}  // namespace

void CheckBoosts(const Row<ManagerUpgradeSettings>& upgrade, ManagerRoles role) {
  CheckBoost(upgrade["b"], upgrade->Boost, role);
  CheckBoost(upgrade["b2"], upgrade->Boost2, role);
  // Only the first boost is tested as a reduction: the second has the same type and role, so it is
  // one too. Shares of 0.5 and 0.2 would multiply to 0.1, less than either alone.
  const bool repeats = IsReduction(upgrade->Boost, role) && upgrade->Boost2 &&
                       upgrade->Boost2->BoosterType == upgrade->Boost->BoosterType;
  upgrade["b2"].Expect(!repeats, "two reductions of one type multiply, and give less than either");
}

void CheckCards(const Document& document) {
  CheckStrains(document);
  CheckManagers(document);
  CheckTrades(document);
}

}  // namespace Tovra::Check
