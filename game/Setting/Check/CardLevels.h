/*
 * Checks that cards, their levels and the rows for each level fit together, for any level and
 * property types, so that differing lists can share the rules. CheckLevelPrices runs first in both
 * card checks, because the top level it finds for each rarity is what the strain properties and
 * manager upgrades are then measured against. Rows are matched both ways: from each card to its
 * rows, and from each row back to a known card.
 */
#pragma once

#include <map>

#include "engine/Records/EnumNames.h"
#include "game/Setting/Check/Rows.h"
#include "game/Setting/ManagerLevelSettings.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/ManagerUpgradeSettings.h"
#include "game/Setting/StrainLevelSettings.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Setting/StrainSetting.h"

// The levels of cards, which the main game and each card event have in lists of their own.
namespace Tovra::Check {

// Answers the top level of each rarity that a card has.
template <class Level, class Card>
std::map<RarityLevels, int> CheckLevelPrices(const Rows<Level>& levels, const Rows<Card>& cards) {
  // Level 1 may be free, as may anything below it; from level 2 on both prices must be above 0.
  for (const auto& level : levels) {
    level["cr"].Expect(level->Level <= 1 || level->CardsRequired > 0, "a level must cost cards");
    level["bc"].Expect(level->Level <= 1 || level->TokinCost > 0, "a level must cost tokins");
  }
  std::map<RarityLevels, int> topLevels;
  for (const auto& card : cards) {
    // The levels of a rarity are numbered once, at its first card, so a gap is reported once
    // however many cards share the rarity. A rarity without cards gets no entry.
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

template <class Level, class Property>
void CheckStrainCards(const Rows<StrainSetting>& strains, const Rows<Level>& levels,
                      const Rows<Property>& properties, double walkTime) {
  const auto topLevels = CheckLevelPrices(levels, strains);
  strains.ExpectUnique("key", &StrainSetting::Key);
  strains.Expect(!strains.Where([](const auto& strain) { return strain.StartLevel >= 1; }).empty(),
                 R"(no strain has an "sl" of 1 or more, so a new player has nothing to plant)");
  for (const auto& strain : strains) {
    strain["d"].Expect(strain->Duration > walkTime, "must be longer than the walk between plants");
    // at() can't throw here, because CheckLevelPrices went through the same strains and entered
    // the rarity of each. Calling it with other rows would break that.
    properties.Where(&Property::StrainKey, strain->Key)
        .ExpectNumbered("l", &Property::Level, 1, topLevels.at(strain->Rarity), "level",
                        " of " + Quoted(strain->Key));
  }
  // The loop above starts from the strains and so can't see a property whose strain doesn't exist;
  // this one finds it.
  const Ids ids = strains.IdsOf(&StrainSetting::Key);
  for (const auto& property : properties) {
    property["k"].ExpectAmong(ids, property->StrainKey, "strain");
    property["p"].Expect(property->ProfitMultiplier > 0, "must be above 0, or the strain earns nothing");
  }
}

// Declared here for the template below, which hands over each upgrade with its manager's role,
// since the role decides how a boost is read.
void CheckBoosts(const Row<ManagerUpgradeSettings>& upgrade, ManagerRoles role);

template <class Level>
void CheckManagerCards(const Rows<ManagerSetting>& managers, const Rows<Level>& levels,
                       const Rows<ManagerUpgradeSettings>& allUpgrades) {
  const auto topLevels = CheckLevelPrices(levels, managers);
  managers.ExpectUnique("id", &ManagerSetting::Key);
  for (const auto& manager : managers) {
    const auto upgrades = allUpgrades.Where(&ManagerUpgradeSettings::ManagerId, manager->Key);
    upgrades.ExpectNumbered("lvl", &ManagerUpgradeSettings::Level, 1, topLevels.at(manager->Rarity), "level",
                            " of " + Quoted(manager->Key));
    for (const auto& upgrade : upgrades) CheckBoosts(upgrade, manager->Role);
  }
  const Ids ids = managers.IdsOf(&ManagerSetting::Key);
  // Goes through all upgrades, not those matched above, to catch the ones that name no known
  // manager.
  for (const auto& upgrade : allUpgrades) upgrade["id"].ExpectAmong(ids, upgrade->ManagerId, "manager");
}

}  // namespace Tovra::Check
