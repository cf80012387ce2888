/*
 * Draws the strip of countries and reports taps on it. The controller holds the selected id and
 * passes each widget its country and whether it is the selected one. A tap doesn't select by
 * itself: it raises OnTapped on the controller, and whoever listens calls Select to move the mark.
 */
#include "game/UI/Popup/Map/MapCountryWidget.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Drawing/FadeGroup.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Economy/Purchases/PlaceOffers.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Places/CountryManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<MapCountryWidget> RegisteredMapCountryWidget;
const Engine::ComponentRegistration<MapCountryWidgetListController> RegisteredMapCountryWidgetListController;

}  // namespace

void MapCountryWidget::Show(const std::string& countryId, bool isSelected) {
  const CountryManager& countries = *CountryManager::Instance();
  const auto setting = countries.FindCountrySetting(countryId);
  const auto country = countries.FindCountryState(countryId);
  // Compares with what the widget showed before, so it must be read before the id and the mark are
  // overwritten below. A widget that is given another country changes its mark without a clip.
  const bool hasChanged = _countryId == countryId && _selected->IsActive() != isSelected;
  _countryId = countryId;
  _flagIcon->SetSprite(AssetManager::FindSprite(setting->FlagIconName));
  _countryNameLabel->SetText(setting->ShortName());
  _selected->SetActive(isSelected);
  // Whoever opens the map finds it as it is.
  if (hasChanged && Object().IsActiveInTree()) _selection->Play(isSelected ? "selected" : "left");
  // A country that has no state yet is locked as well.
  _locked->Object().SetActive(!country || !country->IsUnlocked);
  _boostVisual->SetActive(countries.IsAnyLocationInCountryWithAdBoost(countryId));
  const auto town = PlaceOffers::TownToRenovate();
  // The selected country gets no dot, even when the town to renovate lies there.
  _renovationDot->SetActive(!isSelected && town && town->CountryId() == countryId);
}

// Waits for the clip's full length, so steps appended by the caller start after the shake. The
// clip player sits on the lock itself, which Show hides for an unlocked country.
Engine::Sequence MapCountryWidget::PlayLockAnimation() {
  return Engine::Sequence(*this).Call([this] { _locked->Play(); }).Wait(_locked->Length());
}

void MapCountryWidget::Fields(Engine::FieldList& f) {
  f("flagIcon", _flagIcon);
  f("countryNameLabel", _countryNameLabel);
  f("selection", _selection);
  f("selected", _selected);
  f("locked", _locked);
  f("boostVisual", _boostVisual);
  f("renovationDot", _renovationDot);
  f("Clicked", &MapCountryWidget::Clicked);
}

void MapCountryWidget::Clicked() {
  SoundManager::Play("UI-Button");
  // The widget must sit below a controller in the scene, as the result is used untested.
  Engine::FindAbove<MapCountryWidgetListController>(Object())->OnTapped.Raise(_countryId);
}

void MapCountryWidgetListController::Select(const std::string& countryId) {
  // Set before Refresh, because RefreshDisplayItem compares each id with it.
  _selectedId = countryId;
  Refresh();
}

std::vector<std::string> MapCountryWidgetListController::GetDataItems() {
  std::vector<std::string> ids;
  for (const auto& country :
       CountryManager::Instance()->FindCountrySettings([](const CountrySetting& setting) {
         return setting.Id != CountryManager::TUTORIAL_COUNTRY_ID && !EventManager::IsEventId(setting.Id);
       })) {
    ids.push_back(country->Id);
  }
  return ids;
}

void MapCountryWidgetListController::RefreshDisplayItem(MapCountryWidget& widget,
                                                        const std::string& countryId) {
  widget.Show(countryId, countryId == _selectedId);
}

}  // namespace Tovra
