/*
 * Finds the pictures of events, their trophies, offers and rewards. Some come straight from a
 * sprite name, others from the event's currency skin, a reward kind or a store chest. An event's
 * icon may have to be fetched: EventIcon answers at once with what is there, while
 * GetEventIconAsync hands the result to a callback. Both build the name with IconNameOf, so they
 * ask for the same picture.
 */
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Setting/Event/EventOfferRewardSetting.h"
#include "game/Setting/Event/EventOfferSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Rewards/EventStoreChestSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CurrencySkin.h"
#include "game/Skins/RemotePictures.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::Sprite* IconOfOfferedBoost(std::string_view key) {
  const auto& boost = GameSettingsManager::FindConsumableBoost(key);
  if (!boost) return nullptr;
  // Only instant income has the special event pictures; other boosts show their usual icon.
  if (!boost->IsInstantIncome()) return boost->IconSprite();
  // Epic and Legendary get the second cash picture, and each other rarity gets the first.
  const bool isLarge = boost->Rarity == RarityLevels::Epic || boost->Rarity == RarityLevels::Legendary;
  return AssetManager::FindSprite(isLarge ? "ui_item_cash_event_2" : "ui_item_cash_event_1");
}

// Each event has tokins of its own.
const Engine::Sprite* PictureNamed(std::string_view name) {
  return name == "Event-Tokin" ? CurrencySkin::TokinSprite() : AssetManager::FindSprite(name);
}

// An event without an icon name takes one from its skin: the skin id "spring" gives "spring-icon".
std::string IconNameOf(const EventSetting& event) {
  return event.IconName().empty() ? event.LocationSkinId() + "-icon" : event.IconName();
}

}  // namespace

Engine::Ref<CurrencySkin> EventSetting::currencySkin() const {
  return AssetManager::FindPrefab<CurrencySkin>(CashSkinName);
}

const Engine::Sprite* EventSetting::DefaultIcon() { return AssetManager::FindSprite("Event-Trophy-Icon"); }

const Engine::Sprite* EventSetting::EventIcon() const {
  // The HUD asks each second, so a name that is there is not copied.
  const Engine::Sprite* own = IconName().empty() ? nullptr : AssetManager::FindSprite(IconName());
  if (own) return own;
  const std::string name = IconNameOf(*this);
  if (const Engine::Sprite* icon = AssetManager::FindSprite(name)) return icon;
  // Starts the fetch without waiting for it, so this call returns the default icon and a later one
  // can find the picture by the same name.
  RemotePictures::Request(name);
  return DefaultIcon();
}

void EventSetting::GetEventIconAsync(const std::function<void(const Engine::Sprite*)>& callback) const {
  const std::string name = IconNameOf(*this);
  // The callback is captured by copy because the caller's function may be gone by the time the
  // picture arrives. It gets the default icon if the fetch yields null, and an empty callback is
  // allowed.
  RemotePictures::Request(name, [callback](const Engine::Sprite* icon) {
    if (callback) callback(icon ? icon : DefaultIcon());
  });
}

const Engine::Sprite* EventRewardSetting::TrophySpriteBig() const {
  // The name is put in lower case to match the asset names: "Gold" gives "ui_gold_big" here and
  // "ui_icon_gold" for the small one.
  return AssetManager::FindSprite("ui_" + Strings::ToLower(TrophyName) + "_big");
}

const Engine::Sprite* EventRewardSetting::TrophySpriteSmall() const {
  return AssetManager::FindSprite("ui_icon_" + Strings::ToLower(TrophyName));
}

const Engine::Sprite* EventOfferSetting::HudIconSprite() const {
  if (IsManagerOrStrain(HudIconName)) return GetManagerOrStrainIcon(HudIconName, false);
  return PictureNamed(HudIconName);
}

const Engine::Sprite* EventOfferSetting::PictureSprite() const {
  // Must come before the suffix is cut, since the manager or strain is looked up by the full name.
  if (IsManagerOrStrain(HudIconName)) return GetManagerOrStrainIcon(HudIconName, true);
  constexpr std::string_view button = "-Hud";
  std::string_view name = HudIconName;
  // "Event-Tokin-Hud" becomes "Event-Tokin", which PictureNamed then answers with the event's own
  // tokin. A name without the ending is used unchanged.
  if (name.ends_with(button)) name.remove_suffix(button.size());
  return PictureNamed(name);
}

const Engine::Sprite* EventOfferRewardSetting::IconSprite() const {
  switch (Type) {
    case EventOfferRewardTypes::Boost:
      // What Value means depends on Type: here it is the key of a boost, and for Chest the key of
      // a store chest.
      return IconOfOfferedBoost(Value);
    case EventOfferRewardTypes::AdBoost:
      return AssetManager::FindSprite("Computer-Monitor");
    case EventOfferRewardTypes::Gems:
      return RewardKind::Of(ERewardType::Gems).LargeIcon();
    case EventOfferRewardTypes::Tokins:
      return RewardKind::Of(ERewardType::Tokins).LargeIcon();
    case EventOfferRewardTypes::ProfitMult:
      return AssetManager::FindSprite("Golden-Register");
    case EventOfferRewardTypes::SkillPoints:
      return CurrencySkin::ResearchPointSprite();
    case EventOfferRewardTypes::Chest: {
      const auto& chest = GameSettingsManager::FindEventStoreChest(Value);
      // An unknown chest has no icon, just as an unknown boost has none.
      return chest ? chest->IconSprite() : nullptr;
    }
    case EventOfferRewardTypes::Gears:
      return AssetManager::FindSprite("concentrate_token_icon");
    default:
      return nullptr;
  }
}

const Engine::Sprite* EventCompletedState::GetTrophySprite(std::string_view reward) {
  return AssetManager::FindSprite(reward);
}

}  // namespace Tovra
