/*
 * Fills three kinds of card from settings and game state: a location with its stars, a consumable
 * boost, and the figures of the current dispensary. The location card keeps itself up to date: the
 * events it listens to clear _shown, and the next Step sees the difference and refreshes. The
 * boost card is drawn when its owner calls Refresh, and the dispensary card does so on Started as
 * well. Parts that a layout may leave out are marked MayBeAbsent in Fields.
 */
#include "engine/Core/NumberText.h"
#include "engine/Drawing/SpriteRenderer.h"
#include "engine/Scene/Registrations.h"
#include "game/Core/Events/AppEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/DispensaryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Components/Arrangement/OptionalParts.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Records/ConsumableBoostInfoComponent.h"
#include "game/UI/Components/Records/DispensaryStatsUI.h"
#include "game/UI/Components/Records/LocationInfoComponent.h"
#include "game/UI/Components/Text/GainText.h"
#include "game/Util/EngineExtensions.h"
#include "game/Util/SafeConvert.h"
#include "game/Util/Strings.h"

using namespace Engine;
using namespace Tovra::OptionalParts;

namespace Tovra {
namespace {

const ComponentRegistrations<LocationInfoComponent, ConsumableBoostInfoComponent, DispensaryStatsUI>
    RegisteredLocationInfoComponent;

}  // namespace

const Ptr<LocationGameSettings>& LocationInfoComponent::LocationSettings() const {
  return LocationId.empty() ? GameSettingsManager::CurrentLocationSettings()
                            : GameSettingsManager::FindLocation(LocationId);
}

void LocationInfoComponent::Refresh() {
  // Stored before the check, so that Step stays quiet while the location has no settings.
  _shown = LocationSettings();
  if (!_shown) return;
  const bool isEvent = EventManager::IsEventId(_shown->LocationId);
  // An event brings its own landmark as icon, while other locations name theirs. The image gets
  // the small copy, the sprite renderer the icon itself.
  const Sprite* icon = isEvent ? _shown->LandmarkIcon() : AssetManager::FindSprite(_shown->IconName);
  SetSprite(_iconImage, AssetManager::SmallCopyOf(icon));
  if (_iconSpriteRenderer) _iconSpriteRenderer->SetSprite(icon);
  const std::string name = _shown->Name;
  // An event has no stars to leave room for.
  SetText(_nameLabel, isEvent && _nameLabelEvent ? "" : name);
  // An event's name goes to the event label if there is one and otherwise to the plain label, so
  // it is not shown twice.
  SetText(_nameLabelEvent, isEvent ? name : "");
  UpdatePrestigeStars();
}

void LocationInfoComponent::UpdatePrestigeStars() {
  const Ptr<LocationGameSettings>& settings = LocationSettings();
  int count = 0;
  int filled = 0;
  // For an event or without settings both numbers stay 0, which hides all the stars.
  if (settings && !_stars.empty() && !EventManager::IsEventId(settings->LocationId)) {
    const std::string_view id = settings->LocationId;
    // The tutorial borrows its number of stars from the first location.
    count = GameSettingsManager::GetLocationPrestigeSettings(id == TutorialLocationId ? FirstLocationId : id)
                .size();
    // While the player is in the tutorial no star is filled, whichever location the card shows,
    // and no location state is looked up or created.
    if (gameState()->CurrentLocationId != TutorialLocationId) {
      filled = gameState()->FindOrCreateLocationState(id)->DisplayPrestigeLevel();
    }
  }
  // With five stars, three prestige entries and a level of 2, the first three stars are visible
  // and two of them filled.
  for (int index = 0; index < std::ssize(_stars); index++) {
    _stars[index]->SetActive(index < count);
    _stars[index]->Child(1).SetActive(index < filled);
  }
}

void LocationInfoComponent::Started() {
  // Prestige or a new language may leave the settings pointer as it was, so comparing pointers
  // alone would miss them. Clearing _shown forces the refresh, and several events before one step
  // cost only one.
  const auto forget = [this](auto&&...) { _shown = nullptr; };
  GameEvents::OnLocationChanged.Subscribe(*this, forget);
  GameEvents::OnPrestige.Subscribe(*this, forget);
  GameEvents::OnLanguageChanged.Subscribe(*this, forget);
  Step();
}

void LocationInfoComponent::Step() {
  // The stars need the game state, so nothing is drawn until there is one.
  if (gameState() && LocationSettings() != _shown) Refresh();
}

void LocationInfoComponent::Fields(FieldList& f) {
  using enum FieldOption;
  f("locationId", LocationId);
  f("nameLabel", _nameLabel, MayBeAbsent);
  f("nameLabelEvent", _nameLabelEvent, MayBeAbsent);
  f("iconImage", _iconImage, MayBeAbsent);
  f("iconSpriteRenderer", _iconSpriteRenderer, MayBeAbsent);
  f("stars", _stars);
}

void ConsumableBoostInfoComponent::Refresh() {
  if (!Boost) return;
  const ConsumableBoostType type = Boost->BoostType;
  // At most one of the three roots is on, by the type of the boost.
  SetActive(_profitMultiplierRoot, type == ConsumableBoostType::ProfitMultiplier);
  SetActive(_growthMultiplierRoot, type == ConsumableBoostType::GrowthMultiplier);
  SetActive(_instantIncomeRoot, type == ConsumableBoostType::InstantIncome);
  if (_backgroundToggle) _backgroundToggle->Show(EnumName(type));

  SetText(_titleLabel, Boost->BoostName());
  SetColor(_coinBackground, Boost->FrameColor());
  SetSprite(_iconImage, Boost->IconSprite());
  // Comes after the sprite, because the native size is taken from it.
  if (_iconImage && _iconNativeSize) _iconImage->SetNativeSize();

  const std::string duration =
      Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(Boost->Duration));
  SetText(_durationLabel, duration);
  SetText(_cashDurationLabel, duration);
  const std::string multiplier = FloatText(Boost->Multiplier) + "x";
  SetText(_multiplierLabel, multiplier);
  SetText(_growthLabel, multiplier);
  // The last two labels are written only for the type they belong to and otherwise keep their
  // text.
  if (Boost->IsInstantIncome()) SetText(_coinDropLabel, EngineExtensions::Readable(Boost->BaseIncome()));
  if (type == ConsumableBoostType::GrowthMultiplier) SetText(_growthDescriptionLabel, Boost->Description());
}

void ConsumableBoostInfoComponent::Fields(FieldList& f) {
  using enum FieldOption;
  f("coinBackground", _coinBackground, MayBeAbsent);
  f("iconImage", _iconImage, MayBeAbsent);
  f("iconNativeSize", _iconNativeSize);
  f("profitMultiplierRoot", _profitMultiplierRoot, MayBeAbsent);
  f("instantIncomeRoot", _instantIncomeRoot, MayBeAbsent);
  f("growthMultiplierRoot", _growthMultiplierRoot, MayBeAbsent);
  f("backgroundToggle", _backgroundToggle, MayBeAbsent);
  f("titleLabel", _titleLabel, MayBeAbsent);
  f("durationLabel", _durationLabel, MayBeAbsent);
  f("cashDurationLabel", _cashDurationLabel, MayBeAbsent);
  f("multiplierLabel", _multiplierLabel, MayBeAbsent);
  f("growthLabel", _growthLabel, MayBeAbsent);
  f("coinDropLabel", _coinDropLabel, MayBeAbsent);
  f("growthDescriptionLabel", _growthDescriptionLabel, MayBeAbsent);
}

void DispensaryStatsUI::Refresh() {
  using namespace GainText;
  const Ptr<GrowLocationState> location = locationState();
  if (!location) return;
  const Ptr<DispensaryState>& now = location->Dispensary;
  // Asks for the figures of the dispensary NumberOfLevels ahead. The addition saturates, so a
  // large look-ahead cannot overflow the level.
  const Ptr<DispensaryState> next = GameStateQuery::Instance()->GetDispensaryStats(
      *location, SafeConvert::SaturatingAdd(now->Level, NumberOfLevels));
  SetText(_levelLabel, Strings::Format(Language::Lookup("popup-dispensary-title", "Dispensary Level {0}"),
                                       {std::to_string(now->Level)}));

  const float perMinute = now->CustomerRate() * 60;
  // The gain is the difference of the unrounded rates: 12.5 customers a minute now and 15.75 later
  // show 12 with a gain of 3 /m. A difference that comes to 0 or less adds nothing.
  const int moreCustomers = SafeConvert::ToInt(next->CustomerRate() * 60 - perMinute);
  SetText(_customerRateLabel, FixedText(std::floor(perMinute), 0) +
                                  (moreCustomers > 0 ? Gain(std::to_string(moreCustomers) + " /m") : ""));
  const bool canGain = !now->MaxLevelReached();
  SetText(_valuePerSaleLabel, AmountWithGain(now->TovraSoldPerSale(), next->TovraSoldPerSale(), canGain));
  SetText(_profitPerSecondLabel, AmountWithGain(now->ProfitPerSecond(), next->ProfitPerSecond(), canGain));
}

void DispensaryStatsUI::Fields(FieldList& f) {
  using enum FieldOption;
  f("numberOfLevels", NumberOfLevels);
  f("levelLabel", _levelLabel, MayBeAbsent);
  f("customerRateLabel", _customerRateLabel, MayBeAbsent);
  f("valuePerSaleLabel", _valuePerSaleLabel, MayBeAbsent);
  f("profitPerSecondLabel", _profitPerSecondLabel, MayBeAbsent);
}

}  // namespace Tovra
