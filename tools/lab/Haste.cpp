/*
 * Plays somebody who taps each place twice in quick succession, on every sampled screen. In one
 * round the second tap falls just after the screen has opened, and must not pay for anything; in
 * the other it falls just after the screen has closed, and must not reach what lies below. The
 * controls of a screen are gathered first, then the game is reset and given money before each
 * double tap. Taps and faults are counted per player and summed up at the end, where a single
 * fault fails the run.
 */
#include <cstdio>
#include <functional>
#include <numeric>
#include <set>
#include <stdexcept>

#include "bench/samples/Furnishing.h"
#include "bench/samples/PlayedGame.h"
#include "engine/Application/Application.h"
#include "engine/Core/Arguments.h"
#include "engine/Drawing/View.h"
#include "engine/Input/ScriptedFinger.h"
#include "game/Boot/PreloaderScene.h"
#include "game/Input/InputManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Popup/BasePopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/GameStages.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Screens/ScreenSample.h"
#include "tools/lab/Touches/AnsweredTaps.h"
#include "tools/lab/Touches/Controls.h"
#include "tools/lab/Verbs.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;

// All that the player has ever paid with.
double Spent() {
  // Gems, tokins, skill points, cash and mere counts are added up regardless of their units. The
  // sum means nothing by itself; it only shows whether anything was paid between two calls.
  const SavedTotals& totals = *State().Totals;
  const auto& countries = State().Business->AllCountriesState;
  return std::accumulate(countries.begin(), countries.end(),
                         double(totals.TotalGemsSpent) + totals.mTotalTokinsSpent +
                             totals.TotalSkillPointsSpent + totals.TotalRenovationCount +
                             State().Commerce->TotalPurchaseCount,
                         [](double sum, const auto& entry) { return sum + entry.second->LifeTimeSpend; });
}

using Samples = std::vector<ScreenSample>;

// Somebody who taps twice wherever he taps.
class Eager {
 public:
  // The first tap opens the screen, and the second one must not pay for what it has not let him read.
  void OpenAll(const Samples& samples);
  // The first tap closes the screen, and the second one must not reach what that has uncovered.
  // Below them all lies another one, or the floor.
  void CloseAll(const Samples& samples, std::string_view below = {});

  // Counts only the second taps that were really made, so a control whose first tap closed nothing
  // is left out.
  int Taps = 0, Faults = 0;
  ::Bench::PlayedGame Played;

 private:
  void ForEachControl(const Samples& samples,
                      const std::function<void(const ScreenSample&, const Control&)>& tap);
  // With their places on the screen: the camera may move meanwhile.
  std::vector<Control> ControlsOf(const ScreenSample& sample);
  // The place is an offset from the middle of the view, so the present middle is added. An offset
  // of 300 is tapped at 1300 while the view is centered on 1000, and at 1500 once it has moved to
  // 1200.
  void Tap(const Control& control) {
    ScriptedFinger(Played.platform, Application::Current()).Tap(View::Center() + control.Place);
  }
  void Leave();

  std::string _home;
};

void Eager::OpenAll(const Samples& samples) {
  ForEachControl(samples, [this](const ScreenSample& sample, const Control& control) {
    // The first tap hits nothing but what opens the screen.
    InputManager::Instance()->DeactivateInput();
    Tap(control);
    InputManager::Instance()->ActivateInput();
    // The screen is opened directly, since the first tap was kept from the game.
    sample.Open(false);
    Played.game.RunFor(0.3);
    // Taken after the opening, so that only what the second tap pays is compared.
    const double spent = Spent();
    Tap(control);
    Played.game.RunFor(0.1);
    Taps++;
    if (Spent() == spent) return;
    Faults++;
    std::printf("%s: a second tap where the first has opened it pays at %s\n", sample.Name.c_str(),
                control.Name.c_str());
  });
}

void Eager::CloseAll(const Samples& samples, std::string_view below) {
  ForEachControl(samples, [this, below](const ScreenSample& sample, const Control& control) {
    if (!below.empty()) Screens::Show(below);
    sample.Open(false);
    Played.game.RunFor(1);
    // A screen that did not open here has nothing to close, and is not counted.
    if (!Screens::IsVisible(sample.ScreenClass())) return;
    Tap(control);
    Played.game.RunFor(0.3);
    // The game may have begun anew.
    if (!PopupController::Instance() || Screens::IsVisible(sample.ScreenClass())) return;
    // Made only after the first tap, so that what answers that one is not mistaken for an answer
    // to the second.
    const AnsweredTaps answered;
    Tap(control);
    Taps++;
    if (answered.Last().empty()) return;
    Faults++;
    std::printf("%s: a second tap where the first has closed it by %s reaches %s\n", sample.Name.c_str(),
                control.Name.c_str(), answered.Last().c_str());
  });
}

void Eager::ForEachControl(const Samples& samples,
                           const std::function<void(const ScreenSample&, const Control&)>& tap) {
  _home = State().CurrentLocationId;
  for (const ScreenSample& sample : samples) {
    // The list is taken once, and the screen left again, because each double tap has to start with
    // the screen closed.
    const std::vector<Control> controls = ControlsOf(sample);
    Leave();
    for (const Control& control : controls) {
      // Refilled before every control, so that a payment does not fail for want of money and so go
      // unseen.
      State().AddGems(10'000, false, "lab");
      State().CurrentCountryState()->AddCash(1e12);
      tap(sample, control);
      Leave();
    }
  }
}

std::vector<Control> Eager::ControlsOf(const ScreenSample& sample) {
  sample.Open(false);
  Played.game.RunFor(1);
  const auto popup = PopupController::Instance()->Find(sample.ScreenClass());
  // A sample that shows no such popup yields no controls and is passed over.
  if (!popup) return {};
  std::vector<Control> controls = FindControls(popup->PopupGameObject());
  // One of each kind.
  std::set<std::string> names;
  // Names that were seen before are dropped: of A, B, A the first two stay. A list of like items
  // is thus tapped at its first entry only.
  std::erase_if(controls, [&](const Control& control) { return !names.insert(control.Name).second; });
  for (Control& control : controls) control.Place = control.Place - View::Center();
  return controls;
}

void Eager::Leave() {
  // Some taps end the game, or begin it anew.
  if (!Played.game.RunFrame()) Played.Restart(1);
  // A game that starts anew has no popups for a while, and hiding the screens has to wait for
  // them.
  Played.RunUntil([] { return PopupController::Instance() && !PreloaderScene::Instance(); });
  Screens::HideAll();
  // The tap may have sent the player to another place, and the next one has to begin at the same
  // spot.
  if (State().CurrentLocationId != _home) Played.TravelTo(_home);
  Played.game.RunFor(0.3);
}

}  // namespace

void Haste(Arguments& arguments) {
  const std::string filter = arguments.TakeText("--only").value_or("");
  arguments.ExpectEnd();
  const auto choose = [&](Samples samples) {
    std::erase_if(samples,
                  [&](const ScreenSample& sample) { return sample.Name.find(filter) == std::string::npos; });
    return samples;
  };
  int faults = 0;
  const auto count = [&](const std::function<void(Eager&)>& play) {
    // Each round gets a player with a game of its own, so that nothing bought or opened in one
    // round carries over to the next.
    Eager player;
    play(player);
    faults += player.Faults;
    return player.Taps;
  };
  const int opened = count([&](Eager& player) { player.OpenAll(choose(ScreenSamples())); });
  // No tap at all is taken to mean that the filter fits no screen.
  if (opened == 0) throw std::invalid_argument("there is no such screen");
  std::printf("%d double taps have opened a screen and met a button\n", opened);
  const int closed = count([&](Eager& player) {
    ::Bench::Furnish(player.Played, {.LocationId = "2", .Rooms = 2, .Level = 20});
    player.CloseAll(choose(ScreenSamples()));
    // The same screens again, now with another popup beneath them, which the second tap might
    // reach instead of the floor.
    player.CloseAll(choose(ScreenSamples()), "SingleCountryMapPopup");
  });
  const int closedAtEvent = count([&](Eager& player) {
    StandAtEvent(player.Played, "eventLemonade");
    player.CloseAll(choose(ScreensOfNewcomers()));
  });
  std::printf("%d double taps have closed one, %d of them at an event\n", closed + closedAtEvent,
              closedAtEvent);
  if (faults > 0) throw std::runtime_error("players pay for what they have not read");
}

}  // namespace Tools::Lab
