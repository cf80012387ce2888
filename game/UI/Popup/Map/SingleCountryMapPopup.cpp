/*
 * Runs the map of one country at a time, from loading its pictures to buying towns and travelling.
 * A change of country is a routine in _changing, and the opening of a town a sequence in
 * _unlocking; while either runs, RefreshTowns holds back, and StepWhileVisible derives the travel
 * screen and the input shield from them. SetupCountry binds all widgets to a map that has been
 * loaded. Hiding ends both runs and forgets the country.
 */
#include "game/UI/Popup/Map/SingleCountryMapPopup.h"

#include <algorithm>
#include <cmath>

#include "engine/Core/Clock.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Core/Events/PowerStationEvents.h"
#include "game/Economy/HomeCountry.h"
#include "game/Economy/NextActionQuery.h"
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Skins/CountrySkinManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Messages/OverlayMessageManager.h"
#include "game/UI/Popup/Map/MapCountryInfo.h"
#include "game/UI/Popup/Map/MapCountryWidget.h"
#include "game/UI/Popup/Map/MapGoldenChickenWidget.h"
#include "game/UI/Popup/Map/MapLandmarksCountryWidget.h"
#include "game/UI/Popup/Map/MapLocationWidgetListController.h"
#include "game/UI/Popup/Map/MapPowerStationWidget.h"
#include "game/UI/Popup/Map/MapTravelAnimation.h"
#include "game/UI/Popup/Places/TownPurchase.h"
#include "game/UI/Popup/PopupController.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<SingleCountryMapPopup> RegisteredSingleCountryMapPopup;

// Counters that run on their own are read by eye, so a few steps a second will do.
double QuarterSeconds() { return std::floor(Engine::Clock::Current().RealTime() * 4); }

// Falls back to the bare id, so the message always has something to name.
std::string NameOfCountry(const std::string& countryId) {
  const auto country = CountryManager::Instance()->FindCountrySetting(countryId);
  return country ? country->NameWithArticle() : countryId;
}

void TellOfMissingMap(const std::string& countryId) {
  OverlayMessageManager::Instance()->Show(Strings::Format(
      Lookup("map-missing", "The map of {0} could not be loaded."), {NameOfCountry(countryId)}));
}

}  // namespace

Engine::Ref<MapLocationWidget> SingleCountryMapPopup::FindMapLocationWidget(
    std::string_view locationId) const {
  return _mapLocationWidgetListController->FindMapLocationWidget(locationId);
}

void SingleCountryMapPopup::Open(const ScreenRequest& request) {
  // Remembered until SetupCountry, which then shows the country's first town as locked, ready for
  // its opening.
  if (request.Source == "unlocked") _unlockedCountryId = request.Key;
  ShowCountry(request.Key);
}

void SingleCountryMapPopup::ShowCountry(std::string_view countryId) {
  // No country means the home country.
  const std::string wanted = countryId.empty() ? HomeCountryId() : std::string(countryId);
  if (IsVisible()) return ChangeToCountry(wanted);
  // Set before Show, because OnBeforeShow reads it to decide which map to prepare.
  _currentCountryId = wanted;
  Show();
}

void SingleCountryMapPopup::ShowFromMarsTutorial(bool isShown) {
  for (const auto& element : _toHideInTutorial) element->SetActive(!isShown);
}

void SingleCountryMapPopup::OnBeforeShow() {
  if (_currentCountryId.empty()) _currentCountryId = HomeCountryId();
  _countryInfo->Show(_currentCountryId);
  // A map that is already loaded appears at once. Otherwise the popup opens under the travel
  // screen while the map is fetched.
  if (HasMapOf(_currentCountryId)) {
    SetupCountry(_currentCountryId);
  } else {
    ChangeToCountry(_currentCountryId);
  }
  KeepFresh([this] { RefreshTowns(); },
            {Follow::Rates, GameEvents::OnPopupStateChanged, GameEvents::OnLocationBoostExtend,
             GameEvents::OnPowerStationLevelUp});
  // QuarterSeconds changes its value four times a second: 10.30 and 10.45 both give 41, and 10.50
  // gives 42.
  KeepFresh([this] { RefreshCash(); }, {GameEvents::OnCashChanged, QuarterSeconds});
  KeepFresh([this] { RefreshIncome(); }, {QuarterSeconds});
}

void SingleCountryMapPopup::OnHide() {
  // Both go first, so that neither a late load nor the end of an animation touches a popup that is
  // closing.
  _changing.Stop();
  _unlocking.Kill();
  gameState()->CurrentLocationState()->CollectCash();
  const bool isTraveling = TravelManager::Instance()->IsTraveling();
  const std::string home = HomeCountryId();
  // Only the home country's map is kept for the next opening.
  if (_currentLandmarksCountryWidget && _currentLandmarksCountryWidget->CountryId != home)
    _currentLandmarksCountryWidget->Object().Destroy();
  if (!isTraveling && !EventManager::IsCurrentLocationEvent())
    CountrySkinManager::Instance()->LoadForNextCountry(home, {});
  // With the id gone, an opening that names no country starts from home again.
  _currentCountryId.clear();
  _unlockedCountryId.clear();
}

void SingleCountryMapPopup::StepWhileVisible() {
  // Both follow what goes on, so that nothing that breaks off can leave the player locked out.
  _inputShield->SetActive(_unlocking.IsPlaying());
  _mapTravelAnimation->Object().SetActive(IsChangingCountry());
  // A screen above has the HUD's balances there, and sells for what is in the purse.
  _countryInfo->Object().SetActive(IsOnTop());
  if (!IsOnTop()) gameState()->CurrentLocationState()->CollectCash();
  // A travel that has failed may have taken the map's pictures.
  if (!IsChangingCountry() && !TravelManager::Instance()->IsTraveling() && !HasMapOf(_currentCountryId))
    ChangeToCountry(_currentCountryId);
}

void SingleCountryMapPopup::Created() {
  _mapLocationWidgetListController->OnTapped.Subscribe(*this, &SingleCountryMapPopup::OnLocationTapped);
  _mapCountryWidgetListController->OnTapped.Subscribe(*this, &SingleCountryMapPopup::OnCountryTapped);
}

void SingleCountryMapPopup::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("landmarksCountryWidgetRoot", _landmarksCountryWidgetRoot);
  f("inputShield", _inputShield);
  f("toHideInTutorial", _toHideInTutorial);
  f("mapLocationWidgetListController", _mapLocationWidgetListController);
  f("mapCountryWidgetListController", _mapCountryWidgetListController);
  f("countryInfo", _countryInfo);
  f("nextCountryWidget", _nextCountryWidget);
  f("powerStationWidget", _powerStationWidget);
  f("goldenChickenWidget", _goldenChickenWidget);
  f("mapTravelAnimation", _mapTravelAnimation);
}

void SingleCountryMapPopup::ChangeToCountry(const std::string& countryId) {
  // Asking for the country on show only redraws it, unless a change is under way, which is then
  // replaced.
  if (countryId == _currentCountryId && HasMapOf(countryId) && !IsChangingCountry()) return Invalidate();
  // One that is overtaken never comes to fill the screen.
  _changing.Stop();
  _unlocking.Kill();
  OnStartChangeToCountry.Raise(countryId);
  // _currentCountryId is still the country being left, as SetupCountry replaces it only after the
  // load. The choice of plane or rocket needs both.
  _mapTravelAnimation->Show(_currentCountryId, countryId);
  _changing = StartRoutine(Change(countryId));
}

// Takes the id by value, since the routine runs on after the caller's string may be gone.
Engine::Routine<> SingleCountryMapPopup::Change(std::string countryId) {
  // Counted from before the load: one of 0.4 seconds leaves 0.6 to wait, and one of 3 seconds
  // leaves none.
  const double arrival = Engine::Clock::Current().GameTime() + MapTravelAnimation::MIN_LOADING_TIME;
  const std::string missing = countryId;
  auto load = LoadMap(countryId);
  const bool hasMap = co_await load;
  if (!hasMap) {
    // If B fails while A is shown, the popup goes back to A. If A itself fails, it tries home.
    countryId = countryId == _currentCountryId ? HomeCountryId() : _currentCountryId;
    auto loadFormer = LoadMap(countryId);
    const bool hasFormer = co_await loadFormer;
    if (!hasFormer) {
      TellOfMissingMap(missing);
      Hide();
      co_return;
    }
  }
  SetupCountry(countryId);
  const auto hasArrived = [arrival] { return Engine::Clock::Current().GameTime() >= arrival; };
  co_await Engine::Until(hasArrived);
  // Told only after the flight, when the map that took its place is there.
  if (!hasMap) TellOfMissingMap(missing);
  Invalidate();
  // This may name the country fallen back to, not the one that OnStartChangeToCountry announced.
  OnChangeToCountry.Raise(countryId);
}

Engine::Routine<bool> SingleCountryMapPopup::LoadMap(std::string countryId) {
  CountrySkinManager& skins = *CountrySkinManager::Instance();
  const auto skin = skins.CurrentCountrySkin();
  // What stands in for a map that could not be had is worth another attempt.
  if (skin && skin->CountryId == countryId && !skin->Map) skins.ReleaseOpHandle();
  // Shared with the callback, which may still report after this routine has been stopped. It
  // starts out false.
  const auto hasEnded = std::make_shared<bool>();
  skins.LoadForNextCountry(countryId, [hasEnded](const auto& report) { *hasEnded = report.Completed; });
  const auto isThere = [&hasEnded] { return *hasEnded; };
  co_await Engine::Until(isThere);
  // The end of a load is no proof of success, so the answer rests on what the skin manager holds
  // now.
  co_return HasMapOf(countryId);
}

bool SingleCountryMapPopup::IsOnTop() const {
  return PopupController::Instance()->TopMostPopup().Get() == this;
}

bool SingleCountryMapPopup::HasMapOf(std::string_view countryId) const {
  const auto skin = CountrySkinManager::Instance()->CurrentCountrySkin();
  return skin && skin->Map && skin->CountryId == countryId;
}

// Needs HasMapOf(countryId) to be true, as the skin and its map are used unchecked below. Both
// callers see to that.
void SingleCountryMapPopup::SetupCountry(const std::string& countryId) {
  _currentCountryId = countryId;
  Engine::Ref<MapLandmarksCountryWidget>& map = _currentLandmarksCountryWidget;
  // The copy is replaced only for another country. The reference stands for the member itself, so
  // assigning to it updates the popup.
  if (!map || map->CountryId != countryId) {
    if (map) map->Object().Destroy();
    map = Engine::FindOn<MapLandmarksCountryWidget>(Engine::Instantiate(
        *CountrySkinManager::Instance()->CurrentCountrySkin()->Map, *_landmarksCountryWidgetRoot));
  }
  _mapLocationWidgetListController->ShowMap(*map);
  _powerStationWidget->ShowFor(countryId, map->PowerStationVisuals);
  _goldenChickenWidget->ShowFor(countryId, map->GoldenChickenVisuals);
  _mapCountryWidgetListController->Select(countryId);
  _countryInfo->Show(countryId);
  RefreshCash();
  const auto country = CountryManager::Instance()->FindCountrySetting(countryId);
  // Goes on only for the country just unlocked, and clears the mark so that a later visit shows
  // its towns as they are.
  if (_unlockedCountryId != countryId || country->Locations.empty()) return;
  // It is about to open before the player's eyes.
  _unlockedCountryId.clear();
  if (const auto first = FindMapLocationWidget(country->Locations.front()))
    first->ShowView(EMapLocationWidgetView::LOCKED);
}

void SingleCountryMapPopup::RefreshTowns() {
  // Each of these has all drawn anew at its end.
  if (IsChangingCountry() || _unlocking.IsPlaying()) return;
  const auto& markers = _mapLocationWidgetListController->CurrentDisplayItems();
  const auto opened =
      std::ranges::find_if(markers, [](const auto& marker) { return marker->IsToBeUnlocked(); });
  // Plays one opening at a time and leaves the rest of the redraw to its end, where Invalidate
  // gives the next opened town its turn.
  if (opened != markers.end() && IsOnTop()) return PlayUnlockAnimation(**opened);
  // Under another screen, towns just opened or newly powered keep their old look. On top, only an
  // opened one would, and it has been dealt with above.
  for (const auto& marker : markers) {
    // What is news waits for the player's eyes.
    if (!marker->IsToBeUnlocked() && (IsOnTop() || !marker->HasNewPower())) marker->Refresh();
  }
  _mapCountryWidgetListController->Refresh();
  _powerStationWidget->Refresh();
  RefreshCash();
  RefreshIncome();
}

void SingleCountryMapPopup::RefreshCash() {
  for (const auto& marker : _mapLocationWidgetListController->CurrentDisplayItems()) marker->RefreshCash();
  _countryInfo->RefreshCash();
  _nextCountryWidget->RefreshFor(_currentCountryId);
}

void SingleCountryMapPopup::RefreshIncome() {
  const std::string next = NextActionQuery::FindLocation(_currentCountryId);
  // Asked for without a country, so it may match none of these markers.
  const auto renovation = PlaceOffers::TownToRenovate();
  for (const auto& marker : _mapLocationWidgetListController->CurrentDisplayItems()) {
    const bool isToRenovate = renovation && marker->LocationId() == renovation->LocationId;
    marker->RefreshRenovationMark(isToRenovate);
    // Renovation goes first: a town that is both to renovate and next in line bears only the
    // renovation mark.
    marker->RefreshActionMarker(!isToRenovate && marker->LocationId() == next);
  }
  _countryInfo->RefreshIncome();
}

void SingleCountryMapPopup::OnLocationTapped(MapLocationWidget& marker) {
  // The second tap on a price.
  if (marker.IsToBeUnlocked()) return;
  // Goes by the view on the marker, so a tap does what the player sees. Locked, tutorial and
  // blocked towns all lead to the details.
  switch (marker.View()) {
    case EMapLocationWidgetView::UNLOCKED:
      return TravelTo(marker.LocationId());
    case EMapLocationWidgetView::NEXT_TO_UNLOCK:
      // The marker tells by itself that its town has opened.
      return TownPurchase::Buy(Showing(), marker.LocationId(), [this] { Invalidate(); });
    default:
      Screens::Show("PopupMapDetails", {.Key = marker.LocationId()});
  }
}

void SingleCountryMapPopup::OnCountryTapped(const std::string& countryId) {
  const auto country = CountryManager::Instance()->FindCountryState(countryId);
  // A country without a state counts as locked and shows its details. A tap on the unlocked
  // country already on show does nothing.
  if (country && country->IsUnlocked) {
    if (countryId != _currentCountryId) ChangeToCountry(countryId);
  } else {
    Screens::Show("PopupCountryDetails", {.Key = countryId});
  }
}

void SingleCountryMapPopup::TravelTo(const std::string& locationId) {
  // The player is already in this town, so closing the map is enough.
  if (locationId == gameState()->CurrentLocationId) return Hide();
  TravelManager::Instance()->TravelTo(locationId, false);
}

void SingleCountryMapPopup::PlayUnlockAnimation(MapLocationWidget& marker) {
  SoundManager::Play("Store-Collect-Reward");
  // The redraw is appended to the marker's own sequence, so it comes after the town is shown open.
  _unlocking = marker.PlayUnlockAnimation().Call([this] { Invalidate(); });
  // Raised at once rather than at the next step, so that no tap slips in between. StepWhileVisible
  // lowers it when the sequence is over.
  _inputShield->SetActive(true);
}

}  // namespace Tovra
