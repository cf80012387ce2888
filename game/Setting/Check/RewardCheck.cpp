/*
 * Checks that the type of a reward is known and that its value fits the type. RewardNames holds
 * the ids that a value may name, from the document alone or adapted to an event. Two notations are
 * read: CheckReward compares the type with text constants, while CheckRewardRow parses it as an
 * ERewardType. They share the rules for amounts and cards but not for crates, whose value is a
 * skin in the first and a store chest in the second.
 */
#include "game/Setting/Check/RewardCheck.h"

#include "engine/Core/ParseNumber.h"
#include "engine/Records/EnumNames.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventKind.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Rewards/CrateSkinType.h"
#include "game/Setting/Rewards/ERewardType.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Setting/Rewards/LootBoxEntrySetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Setting/Store/IAPInfoSetting.h"

namespace Tovra::Check {
namespace {

// A text that does not parse counts as 0, so it fails the same way as 0 and negative numbers.
bool IsAmount(std::string_view text) { return Engine::ParseNumber<int>(text).value_or(0) > 0; }

void CheckAmount(const Place& value, std::string_view text) {
  value.Expect(IsAmount(text), "must be a whole number above 0");
}

void CheckCards(const RewardNames& names, const Place& value, std::string_view text) {
  const std::size_t colon = text.find(':');
  // "5:rare" means 5 cards from the loot table "rare". The table is looked up only when the part
  // before the colon is an amount, so a malformed text gets one finding and not two.
  if (value.Expect(colon != text.npos && IsAmount(text.substr(0, colon)),
                   "must be a number of cards, a colon and a loot table"))
    value.ExpectAmong(names.LootTables, text.substr(colon + 1), "loot table");
}

}  // namespace

RewardNames::RewardNames(const Document& document)
    : LootTables(document.LootTableIds),
      LootBoxes(document.LootBoxIds),
      Boosts(document.BoostIds),
      StoreChests(
          Rows(document["storeChests"], document.Settings.StoreChests).IdsOf(&StoreChestSetting::Key)) {}

// Starts with the names of the document and fits them to the event. Its boosts are added to the
// general ones, while its store chests replace those of the document.
RewardNames::RewardNames(const Document& document, const EventBalanceSetting& balance)
    : RewardNames(document) {
  Boosts.merge(Rows(document, balance.EventStoreBoosts).IdsOf(&ConsumableBoostSetting::Key));
  StoreChests = Rows(document, balance.StoreEventChests).IdsOf(&EventStoreChestSetting::Key);
  // Only an event based on cards replaces the loot tables and loot boxes as well. Others return
  // here and keep those of the document.
  if (!EventKind::Of(balance.EventType).IsCardBased) return;
  LootTables = Rows(document, balance.EventLootTables).IdsOf(&LootTableEntrySetting::TableId);
  LootBoxes = Rows(document, balance.EventLootBoxes).IdsOf(&LootBoxEntrySetting::BoxId);
}

void CheckReward(const RewardNames& names, const Place& type, std::string_view typeText, const Place& value,
                 std::string_view valueText) {
  using namespace RewardDropTypes;
  // Compares the type with a handful of constants, so that types with the same form of value share
  // a branch.
  const auto isOneOf = [typeText](std::initializer_list<std::string_view> types) {
    return std::ranges::find(types, typeText) != types.end();
  };
  if (isOneOf({Gems, Buds, Gear, SkillPoints, StrainReward1, StrainReward2})) {
    CheckAmount(value, valueText);
  } else if (isOneOf({Cards, Cards2, ManagerCards})) {
    CheckCards(names, value, valueText);
  } else if (typeText == Boost) {
    value.ExpectAmong(names.Boosts, valueText, "boost");
  } else if (typeText == Crate) {
    // The value must be the name of a CrateSkinType here, so the ids in LootBoxes are of no use
    // for it.
    value.Expect(Engine::ParseEnum<CrateSkinType>(valueText).has_value(),
                 "no crate is named " + Quoted(valueText));
  } else if (typeText != Avatar) {
    // An avatar is a known type and gets through without a look at its value.
    type.Report("no reward has the type " + Quoted(typeText));
  }
}

void CheckRewardRow(const RewardNames& names, const Place& type, std::string_view typeText, const Place& id,
                    std::string_view idText) {
  const auto reward = Engine::ParseEnum<ERewardType>(typeText);
  // A type that parses but has no name among the enumerators is refused too. Without a known type
  // there is no rule for the value, so the check ends here.
  if (!type.Expect(reward && !Engine::EnumName(*reward).empty(),
                   "no reward has the type " + Quoted(typeText)))
    return;
  // A known type that matches none of these branches passes, and its value is not looked at.
  if (IsCurrency(*reward)) {
    CheckAmount(id, idText);
  } else if (IsCard(*reward)) {
    CheckCards(names, id, idText);
  } else if (*reward == ERewardType::Boost) {
    id.ExpectAmong(names.Boosts, idText, "boost");
  } else if (*reward == ERewardType::Crate) {
    id.ExpectAmong(names.StoreChests, idText, "store chest");
  }
}

// An empty type means that the product has no additional reward, so a value that is set without
// one is ignored.
void CheckAdditionalReward(const RewardNames& names, const Place& product, const IAPInfoSetting& setting) {
  if (!setting.AdditionalRewardType.empty())
    CheckRewardRow(names, product["additionalRewardType"], setting.AdditionalRewardType,
                   product["additionalReward"], setting.AdditionalReward);
}

// The drops use the text constants of CheckReward, so a crate among them names a skin and not a
// store chest.
void CheckDrops(const RewardNames& names, const Rows<EventRewardDrop>& drops) {
  for (const auto& drop : drops)
    CheckReward(names, drop["t"], drop->mRewardType, drop["v"], drop->mRewardValue);
}

}  // namespace Tovra::Check
