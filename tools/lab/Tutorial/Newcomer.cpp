/*
 * Follows the tutorial's pointing hand with touches, and so plays without knowing what any step
 * asks for. PlayTo repeats Act until the saved step number is high enough; each Act looks for the
 * hand, taps, closes a screen that has stood too long, and lets the game run on. One scripted
 * finger makes all touches and is bound to the running application, so Return must follow every
 * restart. Places are kept relative to the middle of the screen.
 */
#include "tools/lab/Tutorial/Newcomer.h"

#include <stdexcept>
#include <string>

#include "engine/Application/Application.h"
#include "engine/Drawing/Sorting.h"
#include "engine/Drawing/View.h"
#include "engine/Scene/Search.h"
#include "game/Managers/GameStateManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Popup/IPopup.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/TutorialRoot.h"
#include "tools/lab/Touches/Controls.h"

namespace Tools::Lab {
namespace {

using namespace Engine;
using namespace Tovra;

constexpr double Patience = 120;
constexpr double SecondsBetweenTaps = 0.25;
constexpr int TapsAtAPlace = 8;
// At a quarter of a second each, 16 waits are about four seconds; the 17th closes the screen.
constexpr int WaitsAtAScreen = 16;

// Behind a screen.
bool IsCovered(const SceneObject& hand) {
  // An open screen is taken to hide the hand, unless the hand is drawn in the tutorial's own
  // layer.
  return Screens::IsAnyVisible() && Sorting::InheritedAt(hand).Layer != SortingLayer::Named("Tutorial");
}

// The topmost hand, from the middle of the screen.
std::optional<Vector2> FindHint() {
  if (!TutorialRoot::Instance()) return {};
  std::optional<Vector2> place;
  AnyBelow(TutorialRoot::Instance()->Object(), Among::Active, [&](const SceneObject& object) {
    if (object.Name() == "Tapping hand" && !IsCovered(object))
      place = object.transform().WorldPosition() - View::Center();
    // False keeps the search going to its end, so a hand found later replaces an earlier one.
    return false;
  });
  const Vector2 half = View::Size() * 0.5f;
  const bool isSeen = place && Rect{-half, half}.Contains(*place);
  return isSeen ? place : std::nullopt;
}

}  // namespace

Newcomer::Newcomer(::Bench::PlayedGame& game) : _game(game) { Return(); }

int Newcomer::Step() { return GameStateManager::State()->Guidance->TutorialStepNumber; }

bool Newcomer::HasFinished() { return GameStateManager::State()->Guidance->HasCompletedTutorial; }

void Newcomer::PlayTo(int step) {
  double start = _game.platform.RealTime();
  for (int last = Step(); !HasFinished() && last < step;) {
    Act();
    // The exchange stores the new step and yields the old one, so his patience starts afresh
    // whenever the step changes.
    if (std::exchange(last, Step()) != Step()) start = _game.platform.RealTime();
    if (_game.platform.RealTime() - start > Patience)
      throw std::runtime_error("nothing leads on from step " + std::to_string(last));
  }
}

void Newcomer::Act() {
  if (const auto hint = FindHint()) {
    _lastTap = *hint;
    // Refilled as long as the hand is seen. Once it has gone, seven more taps follow at the same
    // place.
    _tapsLeft = TapsAtAPlace;
  }
  if (_tapsLeft > 0) {
    _tapsLeft--;
    Tap(_lastTap);
  }
  // Counts only turns with a screen open and no taps left; any other turn sets it back to 0.
  _waits = _tapsLeft > 0 || !Screens::IsAnyVisible() ? 0 : _waits + 1;
  if (_waits > WaitsAtAScreen) {
    CloseScreen();
    _waits = 0;
  }
  _game.game.RunFor(SecondsBetweenTaps);
  if (_game.game.RunFrame()) return;
  // He has quit, by mistake.
  _game.Restart(5);
  Return();
}

void Newcomer::Blunder(RandomGenerator& random) {
  const Vector2 half = View::Size() * 0.5f;
  const auto anywhere = [&] { return Vector2{random.Range(-half.X, half.X), random.Range(-half.Y, half.Y)}; };
  // Whatever is not 0, 1 or 2 becomes a plain tap, the most frequent blunder.
  switch (random.Range(0, 5)) {
    case 0:
      _game.platform.Events().PressBack();
      break;
    case 1:
      _game.game.RunFor(random.Range(1, 8));
      break;
    case 2:
      _finger->Press(View::Center() + anywhere());
      _finger->MoveTo(View::Center() + anywhere(), 10);
      _finger->Release();
      break;
    default:
      Tap(anywhere());
  }
  _game.game.RunFor(SecondsBetweenTaps);
}

void Newcomer::Return() {
  _finger.emplace(_game.platform, Application::Current());
  // Taps still due were meant for what the screen showed before.
  _tapsLeft = 0;
}

void Newcomer::CloseScreen() {
  const Ref<IPopup> top = PopupController::Instance()->TopMostPopup();
  if (!top) return;
  const std::vector<Control> controls = FindControls(top->PopupGameObject());
  // What he has asked for by a tap on the floor.
  const auto choice = std::ranges::find_if(controls, [](const Control& control) {
    return control.Name.ends_with("/Select") || control.Name.ends_with("/UpgradeButton") ||
           control.Name.ends_with("/Renovate");
  });
  // He presses a button once. If the same one is found next time, the exchange yields its own name
  // and he goes on to the cross, instead of buying without end.
  if (BuysWhatIsOffered && choice != controls.end() &&
      std::exchange(_lastChoice, choice->Name) != choice->Name)
    return Tap(choice->Place - View::Center());
  // Forgotten on leaving, so that he may buy there again on his next visit.
  _lastChoice.clear();
  const auto cross = std::ranges::find_if(controls, [](const Control& control) {
    return std::ranges::any_of(
        std::initializer_list<std::string_view>{"/Close", "/CloseButton", "/CancelButton"},
        [&](std::string_view name) { return control.Name.ends_with(name); });
  });
  // Without a cross he takes the last control found, and without any control he taps the middle of
  // the screen.
  if (cross != controls.end()) return Tap(cross->Place - View::Center());
  // Some only ask a question.
  Tap(controls.empty() ? Vector2{} : controls.back().Place - View::Center());
}

void Newcomer::Tap(Vector2 point) { _finger->Tap(View::Center() + point); }

}  // namespace Tools::Lab
