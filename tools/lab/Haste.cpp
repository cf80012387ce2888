#include <cstdio>
#include <numeric>
#include <set>
#include <stdexcept>

#include "bench/samples/PlayedGame.h"
#include "engine/Application/Application.h"
#include "engine/Core/Arguments.h"
#include "engine/Input/ScriptedFinger.h"
#include "game/Input/InputManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Screens/ScreenSample.h"
#include "tools/lab/Touches/Controls.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;

// All that the player has ever paid with.
double Spent() {
  const SavedTotals& totals = *State().Totals;
  const auto& countries = State().Business->AllCountriesState;
  return std::accumulate(countries.begin(), countries.end(),
                         double(totals.TotalGemsSpent) + totals.mTotalTokinsSpent +
                             totals.TotalSkillPointsSpent + totals.TotalRenovationCount +
                             State().Commerce->TotalPurchaseCount,
                         [](double sum, const auto& entry) { return sum + entry.second->LifeTimeSpend; });
}

std::vector<Control> ControlsOf(const ScreenSample& sample, ::Bench::PlayedGame& played) {
  sample.Open(false);
  played.game.RunFor(1);
  const auto popup = PopupController::Instance()->Find(sample.ScreenClass());
  if (!popup) return {};
  std::vector<Control> controls = FindControls(popup->PopupGameObject());
  // One of each kind.
  std::set<std::string> names;
  std::erase_if(controls, [&](const Control& control) { return !names.insert(control.Name).second; });
  return controls;
}

}  // namespace

void Haste(Arguments& arguments) {
  const std::string filter = arguments.TakeText("--only").value_or("");
  arguments.ExpectEnd();
  ::Bench::PlayedGame played;
  ScriptedFinger finger(played.platform, Application::Current());
  const std::string home = State().CurrentLocationId;
  const auto leave = [&] {
    Screens::HideAll();
    if (State().CurrentLocationId != home) played.TravelTo(home);
    played.game.RunFor(0.3);
  };
  int taps = 0, faults = 0;
  for (const ScreenSample& sample : ScreenSamples()) {
    if (sample.Name.find(filter) == std::string::npos) continue;
    const std::vector<Control> controls = ControlsOf(sample, played);
    leave();
    for (const Control& control : controls) {
      State().AddGems(10'000, false, "lab");
      State().CurrentCountryState()->AddCash(1e12);
      // The first tap hits nothing but what opens the screen.
      InputManager::Instance()->DeactivateInput();
      finger.Tap(control.Place);
      InputManager::Instance()->ActivateInput();
      sample.Open(false);
      played.game.RunFor(0.3);
      const double spent = Spent();
      finger.Tap(control.Place);
      played.game.RunFor(0.1);
      taps++;
      if (Spent() > spent) {
        faults++;
        std::printf("%s: a second tap where the first has opened it pays at %s\n", sample.Name.c_str(),
                    control.Name.c_str());
      }
      leave();
    }
  }
  std::printf("%d double taps have opened a screen and met a button\n", taps);
  if (taps == 0) throw std::invalid_argument("there is no such screen");
  if (faults > 0) throw std::runtime_error("players pay for what they have not read");
}

}  // namespace Tools::Lab
