/*
 * Registers samples of the renovation windows. Apart from the powerless and tutorial variants, the
 * openers go through Renovated, which sets a location's renovation count, unlocks it and makes it
 * current. They then add what their variant needs, such as cash as a share of the next cost,
 * another current location or a plot with many levels, and show the screen last.
 */
#include "engine/Scene/Search.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/UI/Popup/Renovation/PopupPrestigeCelebration.h"
#include "game/UI/Popup/UpgradeReveal.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// The long form has the longest name.
GrowLocationState& Renovated(bool isLong, int renovations) {
  GameState& state = *BaseComponent::gameState();
  GrowLocationState& location = *state.FindOrCreateLocationState(isLong ? "29" : "2");
  // Overwrites whatever an earlier sample left in the same location, so the order of samples does
  // not change the count.
  location.PrestigeCount = renovations;
  location.IsUnlocked = true;
  state.SetCurrentLocationId(location.LocationId);
  return location;
}

void ShowRenovation(bool isLong, int renovations, double share) {
  GrowLocationState& location = Renovated(isLong, renovations);
  // A share of 1 gives exactly the next cost, and 0.37 gives 370 where the cost is 1000. Without a
  // next renovation the cash stays as it was.
  if (const auto& next = location.NextPrestige()) location.countryState()->SetCash(next->Cost() * share);
  Screens::Show("PopupPrestige", {.Key = location.LocationId});
}

void ShowElsewhere(bool isLong, const char* screen) {
  // Renovated has just made this location current. Moving to location 1 afterwards lets the screen
  // ask about a place where the player is not.
  const std::string id = Renovated(isLong, 2).LocationId;
  BaseComponent::gameState()->SetCurrentLocationId("1");
  Screens::Show(screen, {.Key = id});
}

void ShowTutorial(bool) {
  BaseComponent::gameState()->SetCurrentLocationId("Tutorial");
  // The result of the lookup is used at once, so the tutorial's state must exist by now; nothing
  // here creates it.
  BaseComponent::gameState()->FindLocationState("Tutorial")->countryState()->SetCash(6000);
  Screens::Show("PopupPrestige", {.Key = "Tutorial"});
}

// The long form shows its end.
void Celebrate(bool isLong, int renovations, bool isKept) {
  GrowLocationState& location = Renovated(isLong, renovations);
  PlotState& table = *location.FindOrCreatePlot(1);
  table.SetStrainKey("Strain1");
  // AddLevels takes a difference, so a plot at level 1 gets 299 more, and one that an earlier
  // sample has brought to 300 gets none.
  table.AddLevels(300 - table.Level);
  Screens::Show("PopupPrestigeCelebration", {.Key = location.LocationId, .Number = isKept ? 1.0 : 0.0});
  UpgradeReveal& reveal = *Engine::FindBelow<UpgradeReveal>(PopupPrestigeCelebration::Instance()->Object());
  // Taps and steps the reveal directly, without running the game in between, until it reports its
  // end. The short form never enters the loop and stays at the beginning.
  while (isLong && reveal.CurrentStep() != AnimationSteps::Finished) {
    reveal.Tapped();
    reveal.Step();
  }
}

const ScreenSampleRegistration RenovationSamples[] = {
    {"PopupPrestige", [](bool isLong) { ShowRenovation(isLong, 1, 1); }},
    {"PopupPrestige short of cash", [](bool isLong) { ShowRenovation(isLong, 0, 0.37); }},
    {"PopupPrestige elsewhere", [](bool isLong) { ShowElsewhere(isLong, "PopupPrestige"); }},
    {"PopupPrestige maxed", [](bool isLong) { ShowRenovation(isLong, isLong ? 6 : 5, 1); }},
    {"PopupPrestige powerless",
     [](bool isLong) {
       // Sets only the count: unlike Renovated, it neither unlocks the location nor makes it
       // current.
       BaseComponent::gameState()->FindOrCreateLocationState(isLong ? "34" : "31")->PrestigeCount = 1;
       Screens::Show("PopupPrestige", {.Key = isLong ? "34" : "31"});
     }},
    {"PopupPrestige tutorial", ShowTutorial},
    {"PopupPrestigeAvailable", [](bool isLong) { ShowElsewhere(isLong, "PopupPrestigeAvailable"); }},
    {"PopupPrestigeCelebration", [](bool isLong) { Celebrate(isLong, isLong ? 6 : 1, false); }},
    {"PopupPrestigeCelebration kept", [](bool isLong) { Celebrate(isLong, 2, true); }},
    {"PopupPrestigeCelebration first", [](bool isLong) { Celebrate(isLong, 0, false); }},
};

}  // namespace
}  // namespace Tools::Lab
