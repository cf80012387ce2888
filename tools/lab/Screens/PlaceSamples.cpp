/*
 * Opens the details of countries and of places on the map, after setting the money or the unlocked
 * location they depend on.
 */
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// The longest name can be paid for.
void ShowCountry(const std::string& id, bool isLong) {
  // The long variant shows country 6 whatever id was passed. Its price is put, to the exact
  // amount, into the country whose currency it is paid in; otherwise that cash is 0.
  const auto country = GameSettingsManager::FindCountry(isLong ? "6" : id);
  BaseComponent::gameState()
      ->FindOrCreateCountryState(country->UnlockCostCountryCurrency)
      ->SetCash(isLong ? country->UnlockCost() : 0);
  Screens::Show("PopupCountryDetails", {.Key = country->Id});
}

void ShowPlace(bool isLong) {
  BaseComponent::gameState()->FindOrCreateLocationState("1")->IsUnlocked = true;
  Screens::Show("PopupMapDetails", {.Key = isLong ? "1" : "14", .Number = 1});
}

// The far sample passes false on purpose of its own id: true would replace it and fill the purse.
const ScreenSampleRegistration PlaceSamples[] = {
    {"PopupCountryDetails", [](bool isLong) { ShowCountry("2", isLong); }},
    {"PopupCountryDetails far", [](bool isLong) { ShowCountry(isLong ? "6" : "7", false); }},
    {"PopupMapDetails", ShowPlace},
    {"PopupMapDetails from the map",
     [](bool isLong) { Screens::Show("PopupMapDetails", {.Key = isLong ? "24" : "4"}); }}};

}  // namespace
}  // namespace Tools::Lab
