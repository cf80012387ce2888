/*
 * Turns a tap on the golden chicken into the right popup and binds the art of a country's map. The
 * chicken's art holds no country of its own: it takes the id from the map root above it.
 */
#include "game/UI/Popup/Map/MapLandmarksCountryWidget.h"

#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<MapGoldenChickenVisuals> RegisteredMapGoldenChickenVisuals;
const Engine::ComponentRegistration<MapLandmarksCountryWidget> RegisteredMapLandmarksCountryWidget;

// The art must sit below a map root, as the search result is used untested.
const std::string& CountryOf(const MapGoldenChickenVisuals& chicken) {
  return Engine::FindAbove<MapLandmarksCountryWidget>(chicken.Object())->CountryId;
}

}  // namespace

// Owning her is tested before buying her. Where neither holds, the tap does nothing.
void MapGoldenChickenVisuals::OnButtonClicked() {
  const std::string& country = CountryOf(*this);
  if (GoldenChickenManager::IsGoldenChickenUnlocked(country)) {
    Screens::Show("PopupGoldenChickenStatus", {.Key = country, .Source = "map"});
  } else if (GoldenChickenManager::CanPurchaseGoldenChicken(country)) {
    Screens::Show("PopupGoldenChickenOffer", {.Key = country, .Source = "map"});
  }
}

void MapGoldenChickenVisuals::Fields(Engine::FieldList& f) {
  MapVisuals::Fields(f);
  f("balloonObject", BalloonObject);
  f("OnButtonClicked", &MapGoldenChickenVisuals::OnButtonClicked);
}

void MapLandmarksCountryWidget::Fields(Engine::FieldList& f) {
  using enum Engine::FieldOption;
  f("countryId", CountryId);
  f("locationVisuals", LocationVisuals);
  // A map may lack a power station or a nest, so these two may stay unbound.
  f("powerStationVisuals", PowerStationVisuals, MayBeAbsent);
  f("goldenChickenVisuals", GoldenChickenVisuals, MayBeAbsent);
}

}  // namespace Tovra
