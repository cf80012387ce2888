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

const ComponentRegistrations<CurrencySprite, SkillPointIconSprite, TokinSprite> RegisteredCurrencySprite;

bool IsGameLoaded() { return BaseComponent::gameState() && GameSettingsManager::Instance(); }

std::string_view OrCurrent(std::string_view countryId) {
  return countryId.empty() ? BaseComponent::gameState()->CurrentCountryId() : countryId;
}

Ref<CurrencySkin> SkinOfEvent(std::string_view id) {
  if (!EventManager::IsEventId(id)) return nullptr;
  const auto& event = EventManager::FindEventSetting(id);
  return event ? event->currencySkin() : nullptr;
}

}  // namespace

void LocationFollower::Started() {
  GameEvents::OnLocationChanged.Subscribe(*this, [this] {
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
  const auto country = EventManager::IsEventId(id) ? nullptr : GameSettingsManager::FindCountry(id);
  return country ? country->CashIconSprite() : nullptr;
}

void CurrencySprite::Fields(FieldList& f) {
  LocationFollower::Fields(f);
  f("countryId", CountryId);
}

void SkillPointIconSprite::Refresh() { ShowSprite(CurrencySkin::ResearchPointSprite()); }

void TokinSprite::Refresh() {
  const Sprite* sprite = CurrencySkin::TokinSprite();
  ShowSprite(sprite);
  const float scale = EventManager::IsCurrentLocationEvent() ? 0.8f : 1;
  if (sprite && FindOn<Image>(Object())) transform().SetScale({scale, scale});
}

}  // namespace Tovra
