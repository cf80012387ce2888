/*
 * Holds one table row for each ERewardType and answers through it how a reward is booked,
 * pictured, named and counted. A caller gets a row by type, which serves as an index, or by a
 * configured name, which is searched for, and then calls the row's function pointers with an id
 * and a location. The booking functions pass the amount on to balances, event state, inventory or
 * card managers and return whether it was taken. Icon and name functions look up the setting
 * first; for cards they fall back to the loot table that the id names, and end in null or an empty
 * text.
 */
#include "game/Managers/Rewards/RewardKind.h"

#include <algorithm>
#include <iterator>
#include <optional>

#include "engine/Records/EnumNames.h"
#include "game/Managers/Cards/ManagerStateController.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/CardSprites.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Managers/Strains/StrainManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/Features/ItemSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Setting/Rewards/LootTableEntrySetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CurrencySkin.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/TheGame.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Quelmar::Dev::LogError;
using Text = std::string_view;

// Gems have no location, so LocationId is not read. This is the one booking that passes IsPaid on.
bool BookGems(const RewardBooking& booking) {
  TheGame().AddGems(booking.Amount, booking.IsPaid, booking.Source);
  return true;
}

bool BookTokins(const RewardBooking& booking) {
  TheGame().AddTokinsAtLocation(booking.Amount, booking.LocationId, booking.Source);
  return true;
}

bool BookSkillPoints(const RewardBooking& booking) {
  TheGame().AddSkillPointsAtLocation(booking.Amount, booking.LocationId, booking.Source);
  return true;
}

// Lets a booking function log and fail in one statement. The false goes back through
// RewardManager::Book to GiveRewards, which then leaves the reward out of what it shows.
bool Refuse(const std::string& reason) {
  LogError(reason);
  return false;
}

bool BookGears(const RewardBooking& booking) {
  // Must come before the next step, which creates a missing event state: without it, an ordinary
  // location would get an event state of its own.
  if (!EventManager::IsEventId(booking.LocationId))
    return Refuse("tried to give gears on a non event location");
  TheGame().Challenges->FindOrCreateEventState(booking.LocationId)->AddGears(booking.Amount, booking.Source);
  return true;
}

// Amount and LocationId are not read: an avatar is had or not, which is also why CountOwned
// answers 1 or 0 for it.
bool BookAvatar(const RewardBooking& booking) {
  if (!GameSettingsManager::FindAvatarByKey(booking.Id))
    return Refuse("There is no avatar " + std::string(booking.Id));
  TheGame().Account->CreateAvatarState(booking.Id);
  return true;
}

// Serves boosts and both kinds of inventory cards directly, and crates after their own check. The
// inventory's answer is the result of the booking.
bool BookItem(const RewardBooking& booking) {
  return InventoryManager::AddItemAtLocation(booking.Id, booking.Amount, booking.LocationId, booking.Source);
}

// The chest must be configured for this id at this location before the item is added, so a key
// without a StoreChestSetting is refused before it reaches the inventory.
bool BookCrate(const RewardBooking& booking) {
  if (!GameSettingsManager::FindStoreChest(booking.Id, booking.LocationId))
    return Refuse("Could not find StoreChestSetting for: " + std::string(booking.Id));
  return BookItem(booking);
}

// Cards is a class with a static AwardCards. Strains and managers share its parameters, so one
// body serves both rows of the table.
template <class Cards>
bool BookCards(const RewardBooking& booking) {
  return Cards::AwardCards(booking.Id, booking.Amount, booking.LocationId, booking.Source);
}

// Cards that are kept as an item go by the item's key.
const Engine::Ptr<StrainSetting>& StrainOf(Text id, Text locationId) {
  // With an item, its Source is the strain's key; without one, the id itself is tried as the key.
  // Both a strain's key and an inventory card's item key therefore lead to the strain.
  const auto& item = GameSettingsManager::FindItem(id, locationId);
  return GameSettingsManager::FindStrain(item ? Text(item->Source) : id);
}

// Works like StrainOf, except that the manager itself is also looked up by location.
const Engine::Ptr<ManagerSetting>& ManagerOf(Text id, Text locationId) {
  const auto& item = GameSettingsManager::FindItem(id, locationId);
  return GameSettingsManager::FindManager(item ? Text(item->Source) : id, locationId);
}

// All that is known of "3:Strains_E".
struct CardTable {
  // Epic stands when the table has no entries to take a rarity from.
  RarityLevels Rarity = RarityLevels::Epic;
  // Of strains and managers alike, as events deal them.
  bool IsMixed = false;
};

// None for a text of another form.
std::optional<CardTable> FindCardTable(Text cards, Text locationId) {
  // For "3:Strains_E" the colon is at 1 and the table is "Strains_E". The count in front is not
  // read here, as callers bring their own. A text without a colon is no table.
  const std::size_t colon = cards.find(':');
  if (colon == Text::npos) return {};
  const auto entries = LootDropController::FindPlayerLootTable(cards.substr(colon + 1), locationId);
  // A table without entries still counts as found, so the caller shows an epic card instead of
  // nothing.
  if (entries.empty()) return CardTable();
  const auto isStrain = [](const auto& entry) { return entry->IsStrainCard(); };
  // The first entry speaks for the rarity of the whole table. Mixed means at least one strain
  // entry and at least one that is not: two strains and a manager are mixed, three strains are
  // not.
  return CardTable{entries.front()->CardRarityForLocation(locationId),
                   std::ranges::any_of(entries, isStrain) && !std::ranges::all_of(entries, isStrain)};
}

// Of one card and of several, by rarity.
struct CardWords {
  Language::Text One;
  Language::Text Many;
};
// Rows run common, rare, epic, legendary, because CardsOf uses the rarity as the index. The two
// tables below must keep the same order.
constexpr CardWords AnyCards[] = {
    {Language::Text{"common-card", "Common card"}, Language::Text{"common-cards", "Common cards"}},
    {Language::Text{"rare-card", "Rare card"}, Language::Text{"rare-cards", "Rare cards"}},
    {Language::Text{"epic-card", "Epic card"}, Language::Text{"epic-cards", "Epic cards"}},
    {Language::Text{"legendary-card", "Legendary card"},
     Language::Text{"legendary-cards", "Legendary cards"}}};
constexpr CardWords StrainCards[] = {{Language::Text{"common-strain-card", "Common strain card"},
                                      Language::Text{"common-strain-cards", "Common strain cards"}},
                                     {Language::Text{"rare-strain-card", "Rare strain card"},
                                      Language::Text{"rare-strain-cards", "Rare strain cards"}},
                                     {Language::Text{"epic-strain-card", "Epic strain card"},
                                      Language::Text{"epic-strain-cards", "Epic strain cards"}},
                                     {Language::Text{"legendary-strain-card", "Legendary strain card"},
                                      Language::Text{"legendary-strain-cards", "Legendary strain cards"}}};
constexpr CardWords ManagerCards[] = {{Language::Text{"common-manager-card", "Common manager card"},
                                       Language::Text{"common-manager-cards", "Common manager cards"}},
                                      {Language::Text{"rare-manager-card", "Rare manager card"},
                                       Language::Text{"rare-manager-cards", "Rare manager cards"}},
                                      {Language::Text{"epic-manager-card", "Epic manager card"},
                                       Language::Text{"epic-manager-cards", "Epic manager cards"}},
                                      {Language::Text{"legendary-manager-card", "Legendary manager card"},
                                       Language::Text{"legendary-manager-cards", "Legendary manager cards"}}};

// The singular is for exactly 1; a count of 0 takes the plural like 2 or more. The rarity must
// have a row in words, as it is the index.
std::string CardsOf(std::span<const CardWords> words, RarityLevels rarity, int count) {
  const CardWords& word = words[static_cast<int>(rarity)];
  return Language::Lookup(count == 1 ? word.One : word.Many);
}

// The words passed in are for a table of one sort; a mixed table replaces them with AnyCards. With
// StrainCards, a count of 3 and a table of epic strains the result is the text for "Epic strain
// cards". An id that is no table gives an empty name.
std::string CardsName(Text id, int count, Text locationId, std::span<const CardWords> words) {
  const auto table = FindCardTable(id, locationId);
  if (!table) return {};
  return CardsOf(table->IsMixed ? AnyCards : words, table->Rarity, count);
}

// The sprite's key is the prefix and the rarity's name in lower case, so "ui_icon_card_" and Epic
// make "ui_icon_card_epic". A rarity outside the four has no such key and gets the mixedCards
// picture.
const Engine::Sprite* CardSprite(Text prefix, RarityLevels rarity, Text mixedCards) {
  if (rarity < RarityLevels::Common || rarity > RarityLevels::Legendary)
    return AssetManager::FindSprite(mixedCards);
  return AssetManager::FindSprite(std::string(prefix) + Strings::ToLower(Engine::EnumName(rarity)));
}

const Engine::Sprite* GemIcon(Text, Text) { return AssetManager::FindSprite("ui_icon_gem"); }
const Engine::Sprite* TokinIcon(Text, Text location) {
  return CurrencySkin::TokinSpriteForLocation(location);
}
const Engine::Sprite* SkillPointIcon(Text, Text location) {
  return CurrencySkin::ResearchPointSpriteByLocation(location);
}
const Engine::Sprite* GearIcon(Text, Text) { return AssetManager::FindSprite("ui_icon_screw"); }
// Null for a chest that is not configured, which RewardManager::ShowDooberForReward takes as a
// sign to fly nothing.
const Engine::Sprite* CrateIcon(Text id, Text location) {
  const auto chest = GameSettingsManager::FindStoreChest(id, location);
  return chest ? chest->IconSprite() : nullptr;
}
const Engine::Sprite* BoostIcon(Text id, Text location) {
  const auto& boost = GameSettingsManager::FindConsumableBoost(id);
  return boost ? boost->IconSprite(location) : nullptr;
}
// An avatar without an AddressableKey has no picture to load, so it gets null just like an unknown
// id.
const Engine::Sprite* AvatarIcon(Text id, Text) {
  const auto& avatar = GameSettingsManager::FindAvatarByKey(id);
  return avatar && !avatar->AddressableKey.empty() ? AvatarSetting::PictureOf(id) : nullptr;
}
// Tries the strain's own picture first, then a card in the rarity of the table that the id names,
// and is null when the id is neither.
const Engine::Sprite* StrainIcon(Text id, Text location) {
  if (const auto& strain = StrainOf(id, location)) return strain->PlantImageSprite();
  const auto table = FindCardTable(id, location);
  return table ? StrainCardSprite(table->Rarity) : nullptr;
}
// The same steps as StrainIcon, with the manager's head as the picture and one more case for mixed
// tables.
const Engine::Sprite* ManagerIcon(Text id, Text location) {
  if (const auto& manager = ManagerOf(id, location)) return manager->HeadSprite();
  const auto table = FindCardTable(id, location);
  // A card without a face is right for both.
  if (table && table->IsMixed) return StrainCardSprite(table->Rarity);
  return table ? ManagerCardSprite(table->Rarity) : nullptr;
}

std::string GemName(Text, int count, Text) {
  return Language::LookupPlural("gem", "gems", count, "Gem", "Gems");
}
std::string TokinName(Text, int count, Text location) {
  return CurrencySkin::TokinNameDeterminePlurality(count, location);
}
std::string SkillPointName(Text, int count, Text location) {
  // Those of an event count only there.
  if (EventQueries::IsEventId(Sources::OrCurrentLocation(location)))
    return Language::LookupPlural("eventSkillPoint", "eventSkillPoints", count, "Event Research Point",
                                  "Event Research Points");
  return Language::LookupPlural("skillpoint", "skillpoints", count, "Research Point", "Research Points");
}
std::string GearName(Text, int, Text) { return Language::Lookup("gears", "Gears"); }
// An unknown chest gives an empty name, as do an unknown boost and an unknown avatar below.
std::string CrateName(Text id, int, Text location) {
  const auto chest = GameSettingsManager::FindStoreChest(id, location);
  return chest ? chest->ChestName() : std::string();
}
std::string BoostName(Text id, int, Text) {
  const auto& boost = GameSettingsManager::FindConsumableBoost(id);
  return boost ? boost->BoostName() : std::string();
}
// The name is put into a translated pattern. The fallback pattern "{0}" leaves it as it is.
std::string AvatarName(Text id, int, Text) {
  const auto& avatar = GameSettingsManager::FindAvatarByKey(id);
  return avatar ? Strings::Format(Language::Lookup("avatar-title", "{0}"), {avatar->Name}) : std::string();
}
// A single strain goes by its own name whatever the count; the count matters just for the words of
// a table.
std::string StrainName(Text id, int count, Text location) {
  const auto& strain = StrainOf(id, location);
  return strain ? std::string(strain->Name) : CardsName(id, count, location, StrainCards);
}
std::string ManagerName(Text id, int count, Text location) {
  const auto& manager = ManagerOf(id, location);
  return manager ? manager->Name : CardsName(id, count, location, ManagerCards);
}

using enum ERewardType;
// Fixes the template for each card manager, so that the table can hold plain function pointers.
constexpr auto BookStrains = BookCards<StrainManager>;
constexpr auto BookManagers = BookCards<ManagerStateController>;

// In the order of ERewardType.
constexpr RewardKind Kinds[] = {
    {Gems, {"Gems", "Gem"}, BookGems, GemIcon, GemName, DooberKind::Gems, 15, false, true},
    {Tokins,
     {"Tokins", "Tokin", "Buds", "EventToMainTokins"},
     BookTokins,
     TokinIcon,
     TokinName,
     DooberKind::Tokins,
     10,
     false,
     true},
    {SkillPoints,
     {"SkillPoints", "EventSkillPoint"},
     BookSkillPoints,
     SkillPointIcon,
     SkillPointName,
     DooberKind::SkillPoints,
     1,
     false,
     false},
    {Gears, {"Gears", "Gear"}, BookGears, GearIcon, GearName, DooberKind::Gears, 15, false, true},
    {Crate, {"Crate", "Chest"}, BookCrate, CrateIcon, CrateName, DooberKind::Store, 1, true, true},
    {Boost,
     {"Boost", "ConsumableBoost", "Cash"},
     BookItem,
     BoostIcon,
     BoostName,
     DooberKind::Boosts,
     1,
     true,
     true},
    {Avatar, {"Avatar"}, BookAvatar, AvatarIcon, AvatarName, DooberKind::Inventory, 1, false, false},
    {StrainCard,
     {"StrainCard", "Strain", "Card", "Card2", "StrainReward1", "StrainReward2"},
     BookStrains,
     StrainIcon,
     StrainName,
     DooberKind::Strains,
     1,
     false,
     false},
    {InventoryStrainCard,
     {"InventoryStrainCard"},
     BookItem,
     StrainIcon,
     StrainName,
     DooberKind::Strains,
     1,
     true,
     false},
    {ManagerCard,
     {"ManagerCard", "Manager"},
     BookManagers,
     ManagerIcon,
     ManagerName,
     DooberKind::Managers,
     5,
     false,
     false},
    {InventoryManagerCard,
     {"InventoryManagerCard"},
     BookItem,
     ManagerIcon,
     ManagerName,
     DooberKind::Managers,
     5,
     true,
     false}};

}  // namespace

// The type's number is the index, so the rows must follow the enum. The assertion stops a build
// whose rows are out of order; indexing also needs a row for each value from 0 up, without gaps.
// Callers that parse a type from text must refuse unknown values first, as CreateRewardsFromRows
// does.
const RewardKind& RewardKind::Of(ERewardType type) {
  static_assert(std::ranges::is_sorted(Kinds, {}, &RewardKind::Type));
  return Kinds[static_cast<std::size_t>(type)];
}

// Asking is not free of effects: a configured strain or manager without a state gets one here. The
// state is looked up by the setting's key and not by the id, since the id may be that of an item.
Engine::Ptr<CardState> RewardKind::Card(std::string_view id, std::string_view locationId) const {
  if (IsStrainCard()) {
    const auto& strain = StrainOf(id, locationId);
    return strain ? TheGame().FindOrCreateStrainState(strain->Key, locationId) : nullptr;
  }
  // Kinds that are not cards take the empty record and so end in null.
  const auto& manager = IsCard() ? ManagerOf(id, locationId) : NoRecord<ManagerSetting>;
  return manager ? TheGame().FindOrCreateManagerState(manager->Key, locationId) : nullptr;
}

// The amount matters for skill points alone, whose picture depends on the quantity. Kinds without
// a larger picture use their ordinary icon.
const Engine::Sprite* RewardKind::LargeIcon(std::string_view id, int amount,
                                            std::string_view locationId) const {
  if (Type == Gems) return AssetManager::FindSprite("ui_item_gems_2");
  if (Type == Tokins) return CurrencySkin::LargeTokinPackSprite(locationId);
  if (Type == SkillPoints) return CurrencySkin::ResearchPointSpriteByQuantity(amount, locationId);
  return Icon(id, locationId);
}

double RewardKind::CountOwned(std::string_view id, std::string_view locationId) const {
  if (Type == Gems) return TheGame().Gems();
  if (Type == Tokins) return TheGame().GetTokinsAtLocation(locationId);
  if (Type == SkillPoints) return TheGame().GetSkillPointsAtLocation(locationId);
  if (Type == Gears) {
    // An event that has no state yet counts as 0 gears, and none is created by asking.
    const auto& event = EventManager::FindEventState(locationId);
    return event ? event->Gears() : 0;
  }
  if (Type == Avatar) return TheGame().Account->FindAvatarState(id) ? 1 : 0;
  // Kinds kept as items skip Card, so counting them creates no card state and goes on to the
  // inventory. A card whose id names no strain or manager, such as a table, ends there too.
  const auto card = IsKeptAsItem ? nullptr : Card(id, locationId);
  if (card) return card->CardCount(locationId);
  return InventoryManager::CountItemAtLocation(id, locationId);
}

const RewardKind* RewardKind::Find(std::string_view name) {
  // Names has six places and shorter rows are padded with empty texts, so an empty name would
  // otherwise match the first row and pass for gems.
  if (name.empty()) return nullptr;
  // Several names may lead to one row: "Tokins" and "EventToMainTokins" both find Tokins. A name
  // must stay in one row alone, since the first match wins.
  const auto kind = std::ranges::find_if(
      Kinds, [name](const RewardKind& each) { return std::ranges::count(each.Names, name) > 0; });
  return kind == std::end(Kinds) ? nullptr : kind;
}

// Any type that is not a strain card gets the words for managers, so this is for card types.
std::string NameOfCards(ERewardType type, RarityLevels rarity, int count) {
  return CardsOf(IsStrainCard(type) ? StrainCards : ManagerCards, rarity, count);
}

const Engine::Sprite* StrainCardSprite(RarityLevels rarity) {
  return CardSprite("ui_icon_card_", rarity, "ui_icon_card_group");
}

const Engine::Sprite* ManagerCardSprite(RarityLevels rarity) {
  return CardSprite("ui_icon_card_manager_", rarity, "Icon-Manager-Cards");
}

}  // namespace Tovra
