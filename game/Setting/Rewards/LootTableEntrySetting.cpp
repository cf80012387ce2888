/*
 * Finds the strain, manager or boost behind a loot table entry and draws its random amounts. For a
 * card, ItemValue names an item whose Source is the key of the strain or manager; for a boost it
 * is the boost's own key. Cards found in the main game's data are remembered in the entry, while
 * at events they are searched for on each call.
 */
#include "game/Setting/Rewards/LootTableEntrySetting.h"

#include <cmath>

#include "engine/Core/Random.h"
#include "engine/Records/FieldList.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {
namespace {

// Outside events a card's item always stands for the same card.
template <class Card, class Search>
const Engine::Ptr<Card>& CardOf(const LootTableEntrySetting& entry, std::string_view locationId,
                                const RememberedRecord<Card>& remembered,
                                ByKey<Card> GameSettingsIndex::*cards, Search search) {
  // An empty location is resolved to the current one before the check, so a player who is at an
  // event skips the remembered card, too.
  if (!EventLookups::IsEventId(Sources::OrCurrentLocation(locationId))) {
    // Both steps read the main game's data and not the current location's, so what is remembered
    // does not depend on where the player was at the first call.
    const auto& card = remembered.Get([&]() -> const Engine::Ptr<Card>& {
      const auto& item = Sources::Main().Items.Find(entry.ItemValue);
      return item ? (Sources::Main().*cards).Find(item->Source) : NoRecord<Card>;
    });
    // A card that the main game does not have is still searched for at the given location below.
    if (card) return card;
  }
  const auto& item = GameSettingsManager::FindItem(entry.ItemValue, locationId);
  return item ? search(item->Source) : NoRecord<Card>;
}

}  // namespace

void LootTableEntrySetting::Fields(Engine::FieldList& f) {
  f("eid", EntryId);
  f("tid", TableId);
  f("t", Title);
  f("it", DropType);
  f("iv", ItemValue);
  f("qm", QuantityMin);
  f("qx", QuantityMax);
  f("w", Weight);
}

// Tokins come under two drop types, so a test for Buds alone would miss the other.
bool LootTableEntrySetting::IsTokinsCard() const {
  return DropType == LootDropTypes::Buds || DropType == LootDropTypes::EventToMainTokins;
}

// Gears do not count as a resource here.
bool LootTableEntrySetting::IsResourceCard() const {
  return IsGemsCard() || IsCashCard() || IsTokinsCard() || IsSkillPointCard();
}

int LootTableEntrySetting::QuantityMinInt() const { return SafeConvert::ToInt(QuantityMin); }

int LootTableEntrySetting::QuantityMaxInt() const { return SafeConvert::ToInt(QuantityMax); }

double LootTableEntrySetting::RandomQuantities(int times) const {
  const double least = QuantityMinInt();
  const double most = QuantityMaxInt();
  // Equal or reversed bounds yield the least each time without drawing a random number: 5 times 3
  // is 15.
  if (most <= least) return least * times;
  // Each round is rounded before it is added, so the total is a whole number. With bounds 2 and 6,
  // a random value of 0.4 gives 2 + 4 * 0.4 = 3.6, which counts as 4.
  double total = 0;
  while (times-- > 0) total += std::nearbyint(least + (most - least) * Engine::Random::Value());
  return total;
}

const Engine::Ptr<StrainSetting>& LootTableEntrySetting::StrainSettingForLocation(
    std::string_view locationId) const {
  if (!IsStrainCard()) return NoRecord<StrainSetting>;
  // The lambda must return a reference, because CardOf hands the result on as one; a copy would
  // leave it dangling.
  return CardOf(
      *this, locationId, _strain, &GameSettingsIndex::Strains,
      [](const auto& key) -> auto& { return GameSettingsManager::FindStrain(key); });
}

const Engine::Ptr<ManagerSetting>& LootTableEntrySetting::ManagerSettingForLocation(
    std::string_view locationId) const {
  if (!IsManagerCard()) return NoRecord<ManagerSetting>;
  return CardOf(
      *this, locationId, _manager, &GameSettingsIndex::Managers,
      [](const auto& key) -> auto& { return GameSettingsManager::FindManager(key); });
}

Engine::Ptr<ConsumableBoostSetting> LootTableEntrySetting::BoostSetting() const {
  return GameSettingsManager::FindConsumableBoost(ItemValue);
}

// The two card lookups give null for an entry of another type, so each falls through to the next.
// BoostSetting() does not look at the type, hence the test before it. A card or boost that is not
// found counts as Common.
RarityLevels LootTableEntrySetting::CardRarityForLocation(std::string_view locationId) const {
  if (const auto manager = ManagerSettingForLocation(locationId)) return manager->Rarity;
  if (const auto strain = StrainSettingForLocation(locationId)) return strain->Rarity;
  if (const auto boost = IsBoostCard() ? BoostSetting() : nullptr) return boost->Rarity;
  return RarityLevels::Common;
}

}  // namespace Tovra
