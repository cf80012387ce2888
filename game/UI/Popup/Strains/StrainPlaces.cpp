/*
 * Fills the lists that tell where a strain is planted and what it earns there. ShowFor stores the
 * strain and refreshes the list; GetDataItems then supplies ids, and for each of them the row's
 * Show gets the strain and the id and sets its icons and labels. ShowFor has to come before any
 * other refresh, since the rows dereference the stored strain.
 */
#include "game/UI/Popup/Strains/StrainPlaces.h"

#include <algorithm>
#include <tuple>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/StrainPropertySetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Components/Pictures/LocationSprites.h"
#include "game/UI/Popup/Strains/StrainTexts.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistrations<PopupStrainDetailsLocationWithSeed, PopupStrainDetailsLocationsWithSeedsList,
                             PopupStrainDetailsCountryProductionRow, PopupStrainDetailsCountryList>
    RegisteredPopupStrainDetailsLocationWithSeed;

void PopupStrainDetailsLocationWithSeed::Show(const StrainState& strain, const std::string& locationId) {
  _locationId = locationId;
  const LocationGameSettings& location = *GameSettingsManager::FindLocation(locationId);
  _locationIcon->SetSprite(AssetManager::FindSprite(location.IconName));
  _locationNameLabel->SetText(std::string(location.Name));
  _seedCountLabel->SetText('x' + std::to_string(strain.CurrentPlacementCountByLocation(locationId)));
  _locationPps->SetText(StrainTexts::PerSecond(strain.CurrentProductionByLocation(locationId)));
  _locationCashIcon->SetSprite(CurrencySprite::OfCountry(location.CountryId));
}

void PopupStrainDetailsLocationWithSeed::Fields(FieldList& f) {
  f("SeedCountLabel", _seedCountLabel);
  f("LocationNameLabel", _locationNameLabel);
  f("LocationIcon", _locationIcon);
  f("LocationPps", _locationPps);
  f("LocationCashIcon", _locationCashIcon);
}

void PopupStrainDetailsLocationsWithSeedsList::ShowFor(Ptr<StrainState> strain) {
  _strain = std::move(strain);
  Refresh();
}

std::vector<std::string> PopupStrainDetailsLocationsWithSeedsList::GetDataItems() {
  EconomyQueries::Locations locations = EconomyQueries::AllUnlockedNonEventLocations();
  // While the player stands in the tutorial, its location joins the unlocked ones, so that tables
  // there are counted too.
  if (gameState()->CurrentLocationId == TutorialLocationId) locations.push_back(locationState());
  // Tuples compare element by element, so the negated count puts the most tables first, and ties
  // go to the lower Order, then to the id. Tables of 3, 5 and 5 with Orders 1, 4 and 2 become (-3,
  // 1), (-5, 4) and (-5, 2), which sort to (-5, 2), (-5, 4), (-3, 1).
  std::vector<std::tuple<int, int, std::string>> ranks;
  for (const Ptr<GrowLocationState>& location : locations) {
    const int tables = _strain->CurrentPlacementCountByLocation(location->LocationId);
    const auto& setting = GameSettingsManager::FindLocation(location->LocationId);
    // A location without a setting has no Order to rank by, so it is left out like one without
    // tables.
    if (tables > 0 && setting) ranks.emplace_back(-tables, setting->Order, location->LocationId);
  }
  std::ranges::sort(ranks);
  std::vector<std::string> ids;
  for (const auto& rank : ranks) ids.push_back(std::get<std::string>(rank));
  return ids;
}

void PopupStrainDetailsCountryProductionRow::Show(const StrainState& strain, const std::string& countryId) {
  _currencyIcon->SetSprite(CurrencySprite::OfCountry(countryId));
  const bool isPlanted = strain.CurrentPlacementCountByCountry(countryId) > 0;
  _showIf0Planted->SetActive(!isPlanted);
  // Both labels are emptied, or the figures of an earlier Show would remain beside the notice for
  // an unplanted strain.
  if (!isPlanted) {
    _currentProductionLabel->SetText("");
    return _nextProductionLabel->SetText("");
  }
  // An event is its own country and its one location, and the sum by country leaves events out.
  const double production = EventManager::IsEventId(countryId) ? strain.CurrentProductionByLocation(countryId)
                                                               : strain.CurrentProductionByCountry(countryId);
  const auto& next = strain.NextPropertyLevelSettings();
  const double multiplier = strain.ProfitMultiplier();
  _currentProductionLabel->SetText(StrainTexts::PerSecond(production));
  // The next level's income is the present one with its multiplier exchanged: 120 a second at a
  // multiplier of 4 is 30 without it, and a next ProfitMultiplier of 6 makes 180. A multiplier of
  // 0 cannot be divided out, so the label then shows a rate of 0. Without a next level it reads
  // Max.
  _nextProductionLabel->SetText(
      next ? StrainTexts::PerSecond(multiplier > 0 ? production / multiplier * next->ProfitMultiplier : 0)
           : StrainTexts::Max());
}

void PopupStrainDetailsCountryProductionRow::Fields(FieldList& f) {
  f("CurrentProductionLabel", _currentProductionLabel);
  f("NextProductionLabel", _nextProductionLabel);
  f("ShowIf0Planted", _showIf0Planted);
  f("CurrencyIcon", _currencyIcon);
}

void PopupStrainDetailsCountryList::ShowFor(Ptr<StrainState> strain) {
  _strain = std::move(strain);
  Refresh();
}

// Gives a single row. The location's id is passed on as a country id, and the row's Show
// recognises an event by it and sums by location.
std::vector<std::string> PopupStrainDetailsCountryList::GetDataItems() {
  return {gameState()->CurrentLocationId};
}

}  // namespace Tovra
