/*
 * Turns names and types of cash sprites into the sprites of a currency skin, and picks the art and
 * the names of tokins and research points for a location. One table, Slots, serves both cash
 * lookups: a name leads to a type, and a type to a member of the skin. The location functions are
 * static and ask EventManager what kind of place an id stands for. Card-based events may bring
 * tokins of their own, and the art of home serves where they bring none.
 */
#include "game/Skins/CurrencySkin.h"

#include <algorithm>

#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/Lookups/Sources.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/LocationSkin.h"
#include "game/Skins/LocationSkinManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<CurrencySkin> RegisteredCurrencySkin;

// Ties a type to the member that holds its sprite and to the names that ask for it. Rows with
// fewer than three names leave empty views at the end of Names, which a search by name must not
// match.
struct Slot {
  CashSpriteType Type;
  const Engine::Sprite* CurrencySkin::*Member;
  std::string_view Names[3];
};

using enum CashSpriteType;

constexpr Slot Slots[] = {
    {Currency, &CurrencySkin::Currency, {"Cash-Icon", "ui_icon_cash", "Icon-Cash"}},
    {CashStack, &CurrencySkin::CashStack, {"CashStack", "Cash-Offer"}},
    {IdleCash, &CurrencySkin::IdleCash, {"IdleCash", "Host_Welcome_Back"}},
    {AdBanner, &CurrencySkin::AdBanner, {"AdBanner", "2x-Ad-View-Banner"}},
    {CostReduction,
     &CurrencySkin::CostReduction,
     {"CostReduction", "Icon-Cash-Upgrade", "ui_icon_cash_upgrade"}},
    {CashOffer1, &CurrencySkin::CashOffer1, {"Cash-Offer-1", "Cash-Pack-1-1"}},
    {CashOffer2, &CurrencySkin::CashOffer2, {"Cash-Offer-2", "Cash-Pack-2-1"}},
    {CashOffer3, &CurrencySkin::CashOffer3, {"Cash-Offer-3", "Cash-Pack-3-1"}},
    {CashOffer4, &CurrencySkin::CashOffer4, {"Cash-Offer-4", "Cash-Pack-4-1"}},
    {EventCashOffer1, &CurrencySkin::EventCashOffer1, {"Event-Cash-Offer-1", "ui_item_cash_event_1"}},
    {EventCashOffer2, &CurrencySkin::EventCashOffer2, {"Event-Cash-Offer-2", "ui_item_cash_event_2"}},
    {EventCashOffer3, &CurrencySkin::EventCashOffer3, {"Event-Cash-Offer-3", "ui_item_cash_event_3"}},
    {EventCashOffer4, &CurrencySkin::EventCashOffer4, {"Event-Cash-Offer-4", "ui_item_cash_event_4"}},
};

using PlaceSprite = const Engine::Sprite* LocationSkin::*;

// Null where tokins are those of home. Away from the event its own skin is not there, but its currency's is.
const Engine::Sprite* EventTokins(std::string_view locationId, PlaceSprite picture) {
  // Ids that are not card-based leave here, before EventAt is asked for an event they may not
  // have.
  if (!EventManager::KindAt(locationId).IsCardBased) return nullptr;
  const auto place = LocationSkinManager::CurrentLocationSkin();
  if (place && (*place).*picture) return (*place).*picture;
  // A currency skin has one Tokin only, so on this path the single tokin and both packs get the
  // same sprite.
  const auto skin = Sources::EventAt(locationId)->currencySkin();
  return skin ? skin->Tokin : nullptr;
}

// Any null from EventTokins falls through to the sprite named by ofHome. For a card-based event
// whose skins both lack the picture, TokinSpriteForLocation thus ends at ui_icon_tokin.
const Engine::Sprite* TokinsAt(std::string_view locationId, PlaceSprite ofEvent, std::string_view ofHome) {
  const Engine::Sprite* own = EventTokins(locationId, ofEvent);
  return own ? own : AssetManager::FindSprite(ofHome);
}

}  // namespace

void CurrencySkin::Fields(Engine::FieldList& f) {
  f("Currency", Currency);
  f("CashStack", CashStack);
  f("IdleCash", IdleCash);
  f("AdBanner", AdBanner);
  f("CostReduction", CostReduction);
  f("CashOffer1", CashOffer1);
  f("CashOffer2", CashOffer2);
  f("CashOffer3", CashOffer3);
  f("CashOffer4", CashOffer4);
  f("Tokin", Tokin);
  f("EventCashOffer1", EventCashOffer1);
  f("EventCashOffer2", EventCashOffer2);
  f("EventCashOffer3", EventCashOffer3);
  f("EventCashOffer4", EventCashOffer4);
}

CashSpriteType CurrencySkin::NameToSpriteType(std::string_view name) {
  for (const Slot& slot : Slots) {
    // Without the test for an empty name, such a name would match the unused third place of
    // CashStack, the first row with a gap, and not end in the error and Unknown.
    if (!name.empty() && std::ranges::count(slot.Names, name) > 0) return slot.Type;
  }
  Quelmar::Dev::LogError("Couldn't parse " + std::string(name) + " to CurrencySkin::CashSpriteType");
  return Unknown;
}

const Engine::Sprite* CurrencySkin::GetCashSprite(CashSpriteType type) const {
  // Unknown has no row and takes the error path, as would a new type that is added to the enum but
  // not to Slots. A null without an error means that the row exists and this skin leaves the
  // sprite unset.
  if (const Slot* slot = std::ranges::find(Slots, type, &Slot::Type); slot != std::end(Slots))
    return this->*slot->Member;
  Quelmar::Dev::LogError("Failed to find Currency Sprite for type: " + std::string(Engine::EnumName(type)));
  return nullptr;
}

const Engine::Sprite* CurrencySkin::TokinSpriteForLocation(std::string_view locationId) {
  if (locationId.empty()) return nullptr;
  return TokinsAt(locationId, &LocationSkin::TokinSpriteSingle, "ui_icon_tokin");
}

const Engine::Sprite* CurrencySkin::ResearchPointSpriteByLocation(std::string_view locationId) {
  if (locationId.empty()) return nullptr;
  return AssetManager::FindSprite(EventManager::KindAt(locationId).HasOwnSkillTree ? "ui_icon_event_skill"
                                                                                   : "ui_icon_skill");
}

std::string CurrencySkin::TokinNameForLocation(std::string_view locationId, bool isPlural) {
  // An empty id counts as home here, while the sprite functions for a location answer it with
  // null.
  if (locationId.empty() || !EventManager::KindAt(locationId).IsCardBased)
    return isPlural ? Language::Lookup("tokins", "Tokins") : Language::Lookup("tokin", "Tokin");
  const std::string& skinId = Sources::EventAt(locationId)->LocationSkinId();
  // The inner Lookup runs first and its text is the default of the outer one. With a skin id of
  // beach, the plural tries beach-tokins, then event-tokins, then the literal E-Coins.
  return isPlural ? Language::Lookup(skinId + "-tokins", Language::Lookup("event-tokins", "E-Coins"))
                  : Language::Lookup(skinId + "-tokin", Language::Lookup("event-tokin", "E-Coin"));
}

const Engine::Sprite* CurrencySkin::TokinSprite() {
  return TokinSpriteForLocation(Sources::Player().CurrentLocationId());
}

const Engine::Sprite* CurrencySkin::SmallTokinPackSprite(std::string_view locationId) {
  return TokinsAt(Sources::OrCurrentLocation(locationId), &LocationSkin::TokinSpriteSmallPack, "Buds-Offer");
}

const Engine::Sprite* CurrencySkin::LargeTokinPackSprite(std::string_view locationId) {
  return TokinsAt(Sources::OrCurrentLocation(locationId), &LocationSkin::TokinSpriteLargePack,
                  "ui_item_tokin_3");
}

const Engine::Sprite* CurrencySkin::ResearchPointSprite() {
  return ResearchPointSpriteByLocation(Sources::Player().CurrentLocationId());
}

const Engine::Sprite* CurrencySkin::ResearchPointSpriteByQuantity(int quantity, std::string_view locationId) {
  // The event is tested before the quantity, since a place with its own skill tree shows one icon
  // for every amount.
  if (EventManager::KindAt(Sources::OrCurrentLocation(locationId)).HasOwnSkillTree)
    return AssetManager::FindSprite("ui_icon_event_skill");
  // Anything below 2, zero and negatives too, gives SkillPoints-1. Then 2 and 3 give
  // SkillPoints-3, and 4 or more gives SkillPoints-6.
  if (quantity < 2) return AssetManager::FindSprite("SkillPoints-1");
  return AssetManager::FindSprite(quantity <= 3 ? "SkillPoints-3" : "SkillPoints-6");
}

std::string CurrencySkin::TokinNameDeterminePlurality(int count, std::string_view locationId) {
  // Both 0 and 1 take the singular. TokinNameSingular and TokinNamePlural pass 1 and 2 to land on
  // either side of this limit.
  return TokinNameForLocation(Sources::OrCurrentLocation(locationId), count > 1);
}

}  // namespace Tovra
