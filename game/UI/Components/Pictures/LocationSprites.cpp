/*
 * Finds the sprite or the word that fits the current country or event and puts it on the object's
 * image, sprite renderer or label. LocationFollower calls Refresh when it starts, provided the
 * game is loaded, and again when the location changes; each class derived from it here supplies
 * its own Refresh. Sprites go out through ShowSprite, which binds them late. For an event its
 * currency skin is asked first.
 */
#include "game/UI/Components/Pictures/LocationSprites.h"

#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Interface/Image.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CurrencySkin.h"
#include "game/State/GameState.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/Util/Strings.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistrations<CurrencySprite, CountrySpecificSprite, SkillPointIconSprite, TokinSprite,
                             TokinLocationLabel, TokinLocationLabelInserter>
    RegisteredCurrencySprite;

bool IsGameLoaded() { return BaseComponent::gameState() && GameSettingsManager::Instance(); }

// Reads the game state unchecked, so callers ask IsGameLoaded first.
std::string_view OrCurrent(std::string_view countryId) {
  return countryId.empty() ? BaseComponent::gameState()->CurrentCountryId() : countryId;
}

// Null both for a country and for an event without a setting or a skin, so one check is enough to
// fall back.
Ref<CurrencySkin> SkinOfEvent(std::string_view id) {
  if (!EventManager::IsEventId(id)) return nullptr;
  const auto& event = EventManager::FindEventSetting(id);
  return event ? event->currencySkin() : nullptr;
}

std::string Placeholder(int index) { return "{" + std::to_string(index) + "}"; }

}  // namespace

void LocationFollower::Started() {
  GameEvents::OnLocationChanged.Subscribe(*this, [this] {
    // The flag is read when the event comes, so it can be switched while the object lives.
    if (RefreshOnLocationChange) Refresh();
  });
  if (IsGameLoaded()) Refresh();
}

void LocationFollower::Fields(FieldList& f) { f("refreshOnLocationChange", RefreshOnLocationChange); }

void LocationFollower::ShowSprite(const Sprite* sprite) {
  if (!sprite) return;
  sprite = AssetManager::LateBindSprite(sprite);
  if (const auto image = FindOn<Image>(Object())) image->SetSprite(sprite);
  if (const auto renderer = FindOn<SpriteRenderer>(Object())) renderer->SetSprite(sprite);
}

const Sprite* CurrencySprite::OfCountry(std::string_view countryId) {
  if (!IsGameLoaded()) return nullptr;
  const std::string_view id = OrCurrent(countryId);
  if (const Ref<CurrencySkin> skin = SkinOfEvent(id)) return skin->Currency;
  // An event without a skin is not looked up as a country. It ends in null, and ShowSprite then
  // leaves the icon as it is.
  const auto country = EventManager::IsEventId(id) ? nullptr : GameSettingsManager::FindCountry(id);
  return country ? country->CashIconSprite() : nullptr;
}

void CurrencySprite::Fields(FieldList& f) {
  LocationFollower::Fields(f);
  f("countryId", CountryId);
}

void CountrySpecificSprite::CountrySpriteSetting::Fields(FieldList& f) {
  f("countryId", CountryId);
  f("spriteName", SpriteName);
}

void CountrySpecificSprite::Refresh() {
  if (!IsGameLoaded()) return;
  // The object's own sprite is read once, before the first ShowSprite replaces it; later it could
  // be the art of an earlier location. With both parts present the image's sprite wins.
  if (!std::exchange(_knowsDefault, true)) {
    if (const auto renderer = FindOn<SpriteRenderer>(Object())) _defaultSprite = renderer->sprite();
    if (const auto image = FindOn<Image>(Object())) _defaultSprite = image->sprite();
  }
  const std::string_view id = OrCurrent(CountryId);
  const Sprite* sprite = nullptr;
  if (const Ref<CurrencySkin> skin = SkinOfEvent(id)) {
    // The default's name tells which kind of cash art to ask the skin for. An object without a
    // sprite counts as plain cash from here on.
    if (!_defaultSprite) _defaultSprite = AssetManager::FindSprite("ui_icon_cash");
    if (_defaultSprite) sprite = skin->GetCashSprite(CurrencySkin::NameToSpriteType(_defaultSprite->Name));
  } else if (const auto own = std::ranges::find(Settings, id, &CountrySpriteSetting::CountryId);
             own != Settings.end()) {
    sprite = AssetManager::FindSprite(own->SpriteName);
  }
  // The default also takes back the art of the last location where nothing else fits.
  ShowSprite(sprite ? sprite : _defaultSprite);
}

void CountrySpecificSprite::Fields(FieldList& f) {
  LocationFollower::Fields(f);
  f("countryId", CountryId);
  f("settings", Settings);
}

void SkillPointIconSprite::Refresh() { ShowSprite(CurrencySkin::ResearchPointSprite()); }

void TokinSprite::Refresh() {
  const Sprite* sprite = CurrencySkin::TokinSprite();
  ShowSprite(sprite);
  const float scale = EventManager::IsCurrentLocationEvent() ? 0.8f : 1;
  // The scale is set outright, back to 1 outside events. Objects without an image keep theirs.
  if (sprite && FindOn<Image>(Object())) transform().SetScale({scale, scale});
}

void TokinLocationLabel::Refresh() { FindOrAdd<UILabel>(Object()).SetText(CurrencySkin::TokinNamePlural()); }

void TokinLocationLabelInserter::Refresh() {
  if (!_tokinLabel) _tokinLabel = FindOrAdd<UILabel>(Object());
  // LateStep comes here in every frame, and "{0}" marks a text that is not filled yet. With the
  // default indices filling takes it away, so the work is done once for each text given.
  if (_tokinLabel->Text().find("{0}") == std::string::npos || !IsGameLoaded()) return;

  const bool hasBoth = HasEventAndStandardTokinNamesInString;
  // With both names and the default indices, "{0}" becomes the name used here and "{1}" the
  // standard one. With one name the indices are ignored.
  std::string text = Strings::ReplaceAll(
      _tokinLabel->Text(), Placeholder(hasBoth ? IndexOfEventTokinName : 0), CurrencySkin::TokinNamePlural());
  if (hasBoth) {
    text = Strings::ReplaceAll(text, Placeholder(IndexOfStandardTokinName),
                               Language::Lookup("tokins", "Tokins"));
  }
  _tokinLabel->SetText(
      Strings::ReplaceAll(text, "{3}", std::to_string(defaultSettings().EventMaxConvertedTokins)));
}

void TokinLocationLabelInserter::Fields(FieldList& f) {
  LocationFollower::Fields(f);
  f("hasEventAndStandardTokinNamesInString", HasEventAndStandardTokinNamesInString);
  f("indexOfEventTokinName", IndexOfEventTokinName);
  f("indexOfStandardTokinName", IndexOfStandardTokinName);
}

}  // namespace Tovra
