/*
 * Shows the golden chicken's offer and its status, with and without an egg. Country builds a
 * business in the first location of the chosen country and returns its id, under which the screen
 * is then opened.
 */
#include "bench/samples/Furnishing.h"
#include "game/Core/BaseComponent.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// At work. The sixth country has the longest name.
std::string Country(bool isLong) {
  const auto country = GameSettingsManager::FindCountry(isLong ? "6" : "1");
  ::Bench::BuildBusiness({.LocationId = country->Locations.front(), .Rooms = 2, .Level = isLong ? 400 : 30});
  return country->Id;
}

void ShowChickenOffer(bool isLong) { Screens::Show("PopupGoldenChickenOffer", {.Key = Country(isLong)}); }

void ShowChicken(bool isLong, bool hasEgg) {
  const std::string id = Country(isLong);
  // Chickens from an earlier sample would otherwise remain, and the nest might already be empty.
  BaseComponent::gameState()->Commerce->GoldenChickens = {};
  GoldenChickenManager::UnlockGoldenChicken(id);
  // A chicken just unlocked has its egg; claiming it at once leaves the empty nest.
  if (!hasEgg) GoldenChickenManager::ClaimReward(id);
  Screens::Show("PopupGoldenChickenStatus", {.Key = id});
}

const ScreenSampleRegistration ChickenSamples[] = {
    {"PopupGoldenChickenOffer", ShowChickenOffer},
    {"PopupGoldenChickenStatus", [](bool isLong) { ShowChicken(isLong, true); }},
    {"PopupGoldenChickenStatus empty nest", [](bool isLong) { ShowChicken(isLong, false); }}};

}  // namespace
}  // namespace Tools::Lab
