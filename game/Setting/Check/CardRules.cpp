#include <map>

#include "engine/Core/ParseNumber.h"
#include "engine/Records/EnumNames.h"
#include "game/Setting/Check/Rules.h"
#include "game/Setting/ManagerLevelSettings.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/TradeSetting.h"

namespace Tovra::Check {
namespace {

// Answers the top level of each rarity that a card has.
template <class Level, class Card>
std::map<RarityLevels, int> CheckLevelPrices(const Rows<Level>& levels, const Rows<Card>& cards) {
  for (const auto& level : levels) {
    level["cr"].Expect(level->Level <= 1 || level->CardsRequired > 0, "a level must cost cards");
    level["bc"].Expect(level->Level <= 1 || level->TokinCost > 0, "a level must cost tokins");
  }
  std::map<RarityLevels, int> topLevels;
  for (const auto& card : cards) {
    if (!topLevels.contains(card->Rarity)) {
      topLevels[card->Rarity] =
          levels.Where(&Level::Rarity, card->Rarity)
              .ExpectNumbered("lv", &Level::Level, 1, 1, "level",
                              " of the rarity " + Quoted(Engine::EnumName(card->Rarity)));
    }
    card["sl"].Expect(card->StartLevel <= topLevels[card->Rarity], "lies above the top level of its rarity");
  }
  return topLevels;
}

void CheckStrains(const Document& document) {
  const auto& strains = document.Strains;
  const Rows properties(document["strainProperties"], document.Settings.StrainProperties);
  const auto topLevels =
      CheckLevelPrices(Rows(document["strainLevels"], document.Settings.strainLevelSettings), strains);
  strains.ExpectUnique("key", &StrainSetting::Key);
  strains.ExpectAmong(document.StrainIds, "Strain1", "strain");
  strains.Expect(!strains.Where([](const auto& strain) { return strain.StartLevel >= 1; }).empty(),
                 R"(no strain has an "sl" of 1 or more, so a new player has nothing to plant)");
  for (const auto& strain : strains) {
    strain["l"].ExpectAmong(document.LocationIds, strain->LocationId, "location");
    strain["d"].Expect(strain->Duration > document.Defaults.WalkTimeBetweenPlants,
                       "must be longer than the walk between plants");
    properties.Where(&StrainPropertySetting::StrainKey, strain->Key)
        .ExpectNumbered("l", &StrainPropertySetting::Level, 1, topLevels.at(strain->Rarity), "level",
                        " of " + Quoted(strain->Key));
  }
  for (const auto& property : properties) {
    property["k"].ExpectAmong(document.StrainIds, property->StrainKey, "strain");
    property["p"].Expect(property->ProfitMultiplier > 0, "must be above 0, or the strain earns nothing");
  }
}

bool IsReduction(const Engine::Ptr<Booster>& boost, ManagerRoles role) {
  return boost && (boost->BoosterType == BoosterTypes::UpgradeCost ||
                   (boost->BoosterType == BoosterTypes::Duration && role == ManagerRoles::GrowRoom));
}

void CheckBoost(const Place& place, const Engine::Ptr<Booster>& boost, ManagerRoles role) {
  if (!boost) return;
  const bool isFraction = boost->BoosterEffect > 0 && boost->BoosterEffect < 1;
  if (IsReduction(boost, role)) {
    place["e"].Expect(isFraction, "is the share taken off, and must lie between 0 and 1");
  } else if (boost->BoosterType == BoosterTypes::Duration && role == ManagerRoles::StockRoom) {
    place["e"].Expect(isFraction, "is a factor on the time, and must lie between 0 and 1");
  }
}

void CheckManagers(const Document& document) {
  const auto& managers = document.Managers;
  const auto topLevels =
      CheckLevelPrices(Rows(document["managerLevels"], document.Settings.ManagerLevels), managers);
  managers.ExpectUnique("id", &ManagerSetting::Key);
  for (const auto& manager : managers) {
    manager["cty"].ExpectAmong(document.CountryIds, manager->CountryId, "country");
    const auto upgrades = document.ManagerUpgrades.Where(&ManagerUpgradeSettings::ManagerId, manager->Key);
    upgrades.ExpectNumbered("lvl", &ManagerUpgradeSettings::Level, 1, topLevels.at(manager->Rarity), "level",
                            " of " + Quoted(manager->Key));
    for (const auto& upgrade : upgrades) {
      CheckBoost(upgrade["b"], upgrade->Boost, manager->Role);
      CheckBoost(upgrade["b2"], upgrade->Boost2, manager->Role);
      const bool repeats = IsReduction(upgrade->Boost, manager->Role) && upgrade->Boost2 &&
                           upgrade->Boost2->BoosterType == upgrade->Boost->BoosterType;
      upgrade["b2"].Expect(!repeats, "two reductions of one type multiply, and give less than either");
    }
  }
  for (const auto& upgrade : document.ManagerUpgrades)
    upgrade["id"].ExpectAmong(document.ManagerIds, upgrade->ManagerId, "manager");
}

void CheckTrades(const Document& document) {
  static const Ids types = {"ss", "sm", "ms", "mm", "st", "mt", "ts", "tm"};
  Ids goods = document.CardIds;
  goods.insert({"C", "R", "E", "L"});
  const Rows trades(document["trades"], document.Settings.TradeSettings);
  trades.ExpectUnique("k", &TradeSetting::Key);
  for (const auto& trade : trades) {
    trade["tt"].ExpectAmong(types, trade->TradeType, "kind of trade");
    trade["it"].ExpectEmptyOrAmong(goods, trade->TradeInputType, "card or rarity");
    trade["ot"].ExpectEmptyOrAmong(goods, trade->TradeOutputType, "card or rarity");
    const auto first = Engine::ParseNumber<int>(trade->MinLocation);
    const auto last = Engine::ParseNumber<int>(trade->MaxLocation);
    trade.Expect(first && last && *first <= *last, R"("mi" and "ma" must be a range of location numbers)");
    trade["ov"].Expect(trade->OutputValue > 0, "must be above 0");
    trade["mii"].Expect(trade->MinInputQuantity * trade->InputValue >= trade->OutputValue,
                        "the least input must be worth one of the output");
    trade["mai"].Expect(trade->MaxInputQuantity >= trade->MinInputQuantity, R"(must not be below "mii")");
  }
}

}  // namespace

void CheckCards(const Document& document) {
  CheckStrains(document);
  CheckManagers(document);
  CheckTrades(document);
}

}  // namespace Tovra::Check
