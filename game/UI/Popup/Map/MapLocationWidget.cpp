/*
 * Runs the marker of one town on the map, from locked through to earning. ViewFor works out the
 * view from the live state, while _view remembers what was last shown; the gap between the two
 * tells the map that an unlock or new power has yet to be played. SetLocationVisuals must come
 * first, as it gives the marker its town. Refresh then stores and draws the view, and the smaller
 * refreshes rely on the stored one.
 */
#include "game/UI/Popup/Map/MapLocationWidget.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Effects/ParticleSystem.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "game/Core/TutorialGates.h"
#include "game/Economy/Purchases/CashAtHand.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/CountryIds.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Components/Pictures/LocationSprites.h"
#include "game/UI/Components/Records/LocationInfoComponent.h"
#include "game/UI/Popup/Map/MapProfitBar.h"
#include "game/UI/Popup/Map/MapVisuals.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {
namespace {

using enum EMapLocationWidgetView;

const Engine::ComponentRegistration<MapLocationWidget> RegisteredMapLocationWidget;

const std::string& CountryOf(std::string_view locationId) {
  return GrowLocationManager::Instance()->FindLocationGameSettings(locationId)->CountryId;
}

// The query hands back the gate that blocks the town. Where there is none, the result is -1.
int RequiredPower(std::string_view locationId) {
  const PowerStationUnlock* gate = nullptr;
  PowerStationManager::IsLocationBlockedByPowerStation(CountryOf(locationId), locationId, &gate);
  return gate ? gate->Setting.Level : -1;
}

}  // namespace

// The order decides. A town without a state is locked, an unlocked one is open whatever the power
// station says, and a power block hides that the town is next in line.
EMapLocationWidgetView MapLocationWidget::ViewFor(std::string_view locationId) {
  const GrowLocationManager& locations = *GrowLocationManager::Instance();
  const auto location = locations.FindGrowLocationState(locationId);
  if (!location) return LOCKED;
  if (location->IsUnlocked) return UNLOCKED;
  if (PowerStationManager::IsLocationBlockedByPowerStation(CountryOf(locationId), locationId))
    return BLOCKED_BY_POWER_STATION;
  return locations.IsLocationNextToUnlockInItsCountry(locationId) ? NEXT_TO_UNLOCK : LOCKED;
}

const std::string& MapLocationWidget::LocationId() const { return _info->LocationId; }

// True from the moment the state is unlocked until the marker is refreshed, so it must be asked
// before Refresh.
bool MapLocationWidget::IsToBeUnlocked() const {
  return _view != UNLOCKED && ViewFor(LocationId()) == UNLOCKED;
}

// The same change that ShowView plays the battery clip for; a Refresh uses it up.
bool MapLocationWidget::HasNewPower() const {
  return _view == BLOCKED_BY_POWER_STATION && ViewFor(LocationId()) == NEXT_TO_UNLOCK;
}

void MapLocationWidget::SetLocationVisuals(MapLocationVisuals& visuals) {
  // What another town has shown is no news of this one.
  _view = LOCKED;
  _mapLocationVisuals = visuals;
  // LocationId() reads from here, so this must precede the icons below, which look up the town's
  // country.
  _info->LocationId = visuals.LocationId;
  Object().SetName("Marker " + visuals.LocationId);
  _button->SetGraphic(visuals.ClickableImage);
  // Tutorials let only the town through that has this name.
  if (visuals.ClickableImage)
    visuals.ClickableImage->Object().SetName("MapLocationClickableImage_" + visuals.LocationId);
  for (const auto& icon : _cashIcons) icon->SetSprite(CurrencySprite::OfCountry(CountryOf(LocationId())));
}

// Moves _view to the live state, so calling it before the unlock animation makes IsToBeUnlocked
// false.
void MapLocationWidget::Refresh() {
  _info->Refresh();
  _currentLocationPin->SetActive(gameState()->CurrentLocationId == LocationId());
  ShowView(ViewFor(LocationId()));
}

void MapLocationWidget::RefreshCash() {
  // The price and its bar belong to that view alone, so other markers skip the work.
  if (_view != NEXT_TO_UNLOCK) return;
  const double cost = GrowLocationManager::Instance()->GetGrowLocationUnlockCost(LocationId());
  const auto country = CountryManager::Instance()->FindCountryState(CountryOf(LocationId()));
  const double cash = country ? CashAtHand::In(*country) : 0;
  _unlockButton->SetActive(cash >= cost);
  _unlockNotEnoughButton->SetActive(cash < cost);
  // With 300 of 1200 the bar stands at a quarter. A price of zero fills it instead of dividing by
  // zero.
  _unlockProgress->SetFillAmount(cost > 0 ? static_cast<float>(cash / cost) : 1);
}

void MapLocationWidget::RefreshUncollectedCash() {
  const auto location = GrowLocationManager::Instance()->FindGrowLocationState(LocationId());
  if (location) _accumulatedCashLabel->SetText(NumberFormat::LetterSuffix(location->UncollectedCash, 1));
}

// Goes by the view last shown, so a marker that has just been unlocked takes the mark after its
// Refresh.
void MapLocationWidget::RefreshActionMarker(bool isShown) {
  _actionMarker->SetActive(isShown && _view == UNLOCKED);
}

void MapLocationWidget::RefreshRenovationMark(bool isShown) {
  _renovationMark->SetActive(isShown && _view == UNLOCKED);
}

void MapLocationWidget::ShowView(EMapLocationWidgetView view) {
  // Must be read before _view is overwritten, or the change could no longer be seen.
  const bool hasNewPower = _view == BLOCKED_BY_POWER_STATION && view == NEXT_TO_UNLOCK;
  _view = view;
  _views->Show(Engine::EnumName(view));
  const bool isOpen = view == UNLOCKED;
  ShowLocks(!isOpen);
  // Asked for the town's country, not the town, and applied in every view.
  const bool needsPower = PowerStationManager::DoesCurrentLocationRequireBattery(CountryOf(LocationId()));
  for (const auto& battery : _batteryContainers) battery->SetActive(needsPower);
  if (isOpen) {
    // A newcomer is here for the garage.
    _emptySign->SetActive(TutorialGates::HasCompletedTutorial() &&
                          gameState()->FindLocationState(LocationId())->AssignedPlotCount() == 0);
    RefreshUncollectedCash();
    RefreshProfitBar();
  } else if (view == NEXT_TO_UNLOCK) {
    const double cost = GrowLocationManager::Instance()->GetGrowLocationUnlockCost(LocationId());
    for (const auto& label : _unlockCostLabels) label->SetText(NumberFormat::LetterSuffix(cost, 1));
    // Works because _view is already set above; with the old view it would return at once.
    RefreshCash();
    if (hasNewPower) {
      _powerArrives->Play();
      SoundManager::Play("Mars-Battery-Produced-2");
    }
  } else if (view == BLOCKED_BY_POWER_STATION) {
    _levelRequiredLabel->SetText(std::to_string(RequiredPower(LocationId())));
  }
}

void MapLocationWidget::PlayMapHighlight() {
  if (_mapLocationVisuals) _mapLocationVisuals->PlayMapHighlightAnimation();
}

// Builds the steps: the battery flies up if there is one in sight, the lock opens, confetti
// follows, the landmark falls, and a last Refresh shows the open town. _view stays as it was until
// that Refresh.
Engine::Sequence MapLocationWidget::PlayUnlockAnimation() {
  constexpr float SecondsToOpenTheLock = 0.45f;
  constexpr float SecondsOfTriumph = 0.2f;
  const auto open = [this] {
    if (_mapLocationVisuals) _mapLocationVisuals->PlayMapTransitionAnimation();
    // Shows the lock without touching _view, since the marker may come from the view of the next
    // town, which has no lock to open.
    _views->Show(Engine::EnumName(LOCKED));
    _lockAnimation->Play();
  };
  const auto celebrate = [this] {
    _confettiParticles->Play();
    SoundManager::Play("Mars-Location-Unlock-2");
    SoundManager::Play("Mars-Location-Unlock-3");
    if (CountryOf(LocationId()) == CountryIds::Mars) SoundManager::Play("Mars-Powering-New-Location");
  };
  const Engine::Sequence sequence(*this);
  // Decided when the sequence is built, not when it plays.
  if (_battery->Object().IsActiveInTree()) {
    constexpr std::string_view FlyingUp = "battery_flying_up";
    sequence.Call([this] { _battery->Play(FlyingUp); }).Wait(_battery->Length(FlyingUp));
  }
  // The opening sound falls 0.45 seconds into the clip and the rest of the clip is waited out: a
  // clip of 1.2 seconds leaves 0.75. A clip shorter than 0.45 leaves zero, not a negative wait.
  sequence.Call(open)
      .Wait(SecondsToOpenTheLock)
      .Call([] { SoundManager::Play("Mars-Location-Unlock-1"); })
      .Wait(std::max(0.0f, _lockAnimation->Length() - SecondsToOpenTheLock))
      .Call(celebrate);
  if (_mapLocationVisuals) sequence.Append(_mapLocationVisuals->PlayLandmarkFallingAnimation());
  return sequence.Wait(SecondsOfTriumph).Call([this] { Refresh(); });
}

void MapLocationWidget::Created() {
  // A full bar updates the cash label, so the amount moves with the bar's rounds.
  _profitBar->OnFull.Subscribe(*this, &MapLocationWidget::RefreshUncollectedCash);
}

void MapLocationWidget::Fields(Engine::FieldList& f) {
  f("Info", _info);
  f("Views", _views);
  f("Button", _button);
  f("lockAnimation", _lockAnimation);
  f("powerArrives", _powerArrives);
  f("battery", _battery);
  f("confettiParticles", _confettiParticles);
  f("currentLocationPin", _currentLocationPin);
  f("batteryContainers", _batteryContainers);
  f("actionMarker", _actionMarker);
  f("renovationMark", _renovationMark);
  f("boostVisual", _boostVisual);
  f("emptySign", _emptySign);
  f("profitBar", _profitBar);
  f("accumulatedCashLabel", _accumulatedCashLabel);
  f("unlockButton", _unlockButton);
  f("unlockNotEnoughButton", _unlockNotEnoughButton);
  f("unlockProgress", _unlockProgress);
  f("unlockCostLabel", _unlockCostLabels);
  f("cashIcons", _cashIcons);
  f("levelRequiredLabel", _levelRequiredLabel);
  f("Clicked", &MapLocationWidget::Clicked);
  f("RenovationClicked", &MapLocationWidget::RenovationClicked);
}

void MapLocationWidget::RenovationClicked() {
  Screens::Show("PopupPrestigeAvailable", {.Key = LocationId(), .Source = "map"});
}

void MapLocationWidget::RefreshProfitBar() {
  const CountryManager& countries = *CountryManager::Instance();
  const std::string& country = CountryOf(LocationId());
  const auto range = countries.CalculateMinAndMaxProfitInCountry(country);
  // Without a range there is nothing to measure against, so the bar and the boost mark stay as
  // they were.
  if (!range) return;
  const bool isBoosted = countries.IsAnyLocationInCountryWithAdBoost(country);
  _boostVisual->SetActive(isBoosted);
  // The bar gets the town's own profit with the country's least and most, so its look is relative
  // to the other towns there.
  _profitBar->Show({.Own = GrowLocationManager::Instance()->CalculateLocationProfitPerSecond(LocationId()),
                    .Least = range->MinProfit,
                    .Most = range->MaxProfit,
                    .IsBoosted = isBoosted});
}

void MapLocationWidget::ShowLocks(bool isLocked) {
  // Rewinds the clip, which an earlier unlock may have left at its end; the lock would otherwise
  // appear open.
  if (isLocked) _lockAnimation->Sample(0);
  _lockAnimation->Object().SetActive(isLocked);
  // The lock itself works without art; only the landmark and its colour need it.
  if (!_mapLocationVisuals) return;
  isLocked ? _mapLocationVisuals->HideLandmark() : _mapLocationVisuals->ShowLandmark();
  isLocked ? _mapLocationVisuals->ShowLockedColor() : _mapLocationVisuals->ShowDefaultColor();
}

}  // namespace Tovra
