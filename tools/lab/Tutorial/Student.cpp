/*
 * Plays the lesson of one course in a game of its own through a scripted player, and throws when
 * the lesson does not come, sticks at a step or ends without its mark. The constructor puts the
 * game into the state the lesson needs. The public runs then alternate between Begin, which waits
 * for a step to show, and ActToNextStep, which acts until the step number changes. They steer by
 * Step(), read afresh from the tutorial each time, and by _hasBegun. ExpectNoMore belongs after a
 * run that has finished the lesson, since it takes a step that shows for a failure.
 */
#include "tools/lab/Tutorial/Student.h"

#include <stdexcept>

#include "engine/Application/Application.h"
#include "engine/Core/RandomGenerator.h"
#include "engine/Graphics/Picture.h"
#include "engine/Storage/Files.h"
#include "game/Core/SaveRequests.h"
#include "game/Managers/Lessons/Lesson.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Hud/Alerts/HUDAlertController.h"
#include "game/UI/Hud/Alerts/HUDAlertIcon.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Lessons/FeatureTutorialManager.h"
#include "game/UI/Tutorial/TutorialStepController.h"
#include "tools/lab/SavedGame.h"
#include "tools/lab/Touches/AnsweredTaps.h"
#include "tools/lab/Touches/Session.h"
#include "tools/lab/Tutorial/Course.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// The visit's first minute, the one between lessons, and the time until a sign finds its place.
constexpr double SecondsToCome = 150;
constexpr double SecondsForAStep = 240;
constexpr double SecondsBetweenVisits = 3600;
// Twenty frames to a simulated second. Restart sets it again for the new start.
constexpr double FrameLength = 0.05;

}  // namespace

Student::Student(const Course& course, Engine::PixelSize screen, std::optional<std::string> pictures)
    : _course(course), _pictures(std::move(pictures)), _game(screen), _player(_game) {
  _game.platform.SetFrameLength(FrameLength);
  State().Guidance->HasCompletedTutorial = true;
  course.Prepare(_game);
  const Lesson& own = LessonCalled(course.Lesson);
  // Marks are set one at a time and own.IsKnown() is asked after each, so the very mark that makes
  // the lesson known is the one taken back.
  for (const Lesson& lesson : Lessons()) {
    if (!lesson.HasPlace()) continue;
    *lesson.Mark() = &lesson != &own;
    // One that teaches the same.
    if (own.HasPlace() && own.IsKnown()) *lesson.Mark() = false;
  }
  // He may be killed before the game saves by itself.
  SaveRequests::SaveLocally();
  _player.BuysWhatIsOffered = true;
  _player.Return();
}

void Student::Follow() {
  Begin();
  while (Step() > 0) {
    Shoot(std::to_string(Step()));
    TapWords();
    // The words were tapped and a second has passed, so the lesson may be over by now and there
    // would be no step to leave.
    if (Step() > 0) ActToNextStep();
  }
  if (!HasLearnt()) throw std::runtime_error("it ended without its mark");
}

// The number of steps played grows by one with each kill. If the lesson starts over each time, one
// of three steps is killed at its first, then after one, then after two, and the fourth pass
// finishes it. Until _hasBegun is set, a mark that stands already does not end the loop.
void Student::FollowThroughKills() {
  for (int kills = 0; !_hasBegun || !HasLearnt(); kills++) {
    Begin();
    for (int step = 0; step < kills && Step() > 0; step++) ActToNextStep();
    if (HasLearnt()) break;
    Restart(5, true);
  }
}

// The number of blunders is drawn anew before each step, with blunders as the bound, and the seed
// makes a run repeatable.
void Student::Stumble(int seed, int blunders) {
  Engine::RandomGenerator random(seed);
  while (!_hasBegun || !HasLearnt()) {
    // One that he left comes in the next visit.
    if (_hasBegun) Restart(SecondsBetweenVisits, false);
    Begin();
    while (Step() > 0) {
      for (int count = random.Range(0, blunders); count > 0; count--) _player.Blunder(random);
      // A blunder may have closed the lesson. With Step() at 0, ActToNextStep would wait for a
      // lesson to begin instead of leaving one.
      if (Step() > 0) ActToNextStep();
    }
  }
}

// The first round stays in the running visit, the second follows an absence of an hour. Both look
// around 150 times, and each look lets the game run for a second.
void Student::ExpectNoMore() {
  for (const double secondsAway : {0.0, SecondsBetweenVisits}) {
    if (secondsAway > 0) Restart(secondsAway, false);
    for (double second = 0; second < SecondsToCome; second++) {
      LookAround();
      if (Step() > 0) throw std::runtime_error("it has come again");
    }
  }
  Session::ExpectNoErrors(_game);
}

// A tutorial that is absent, not showing or without a step controller counts as 0, which is why
// the loops take 0 for no lesson.
int Student::Step() const {
  const auto tutorial = FeatureTutorialManager::Find(_course.Lesson);
  const auto step = tutorial && tutorial->IsShowing() ? tutorial->ActiveTutorialStepController() : nullptr;
  return step ? step->StepNumber() : 0;
}

// The mark alone is not enough: while a step still shows, the lesson is not over.
bool Student::HasLearnt() const { return LessonCalled(_course.Lesson).HasCome() && Step() == 0; }

// Returns with a step showing, or with none if the lesson was learnt in an earlier visit, so
// callers have to ask Step() again.
void Student::Begin() {
  const double start = _game.platform.RealTime();
  while (Step() == 0) {
    if (_hasBegun && HasLearnt()) return;
    if (_game.platform.RealTime() - start > SecondsToCome) throw std::runtime_error("it does not come");
    LookAround();
    if (!_course.Sign.empty() && Step() == 0) TapSign();
  }
  _hasBegun = true;
}

void Student::ActToNextStep() {
  const double start = _game.platform.RealTime();
  // The step is fixed on entry, and any other number ends the loop, also the 0 of a finished
  // lesson. Act() stands in the loop's increment, so continue still leads to it.
  for (const int step = Step(); Step() == step; _player.Act()) {
    if (_game.platform.RealTime() - start < SecondsForAStep) continue;
    Shoot("failure");
    throw std::runtime_error("nothing leads on from step " + std::to_string(step));
  }
}

void Student::TapWords() {
  _game.game.RunFor(1);
  const auto speech = Engine::FindNamed(FeatureTutorialManager::Find(_course.Lesson)->Object(), "Speech");
  if (!speech) return;
  // Made before the tap, so that it is there when the tap is answered.
  const AnsweredTaps answered;
  Engine::ScriptedFinger(_game.platform, Engine::Application::Current()).Tap(*speech);
  if (!answered.Last().empty())
    throw std::runtime_error("a tap on Grandma's words reaches " + answered.Last());
}

void Student::LookAround() {
  constexpr std::string_view Map = "SingleCountryMapPopup";
  _game.game.RunFor(1);
  const bool isAtMap = !_course.MapOf.empty() && Screens::IsVisible(Map);
  // A step that shows must not lose its screen to HideAll, and a map that is already open needs no
  // second opening.
  if (Step() > 0 || isAtMap) return;
  if (Screens::IsAnyVisible()) Screens::HideAll();
  if (!_course.MapOf.empty()) Screens::Show(Map, {.Key = std::string(_course.MapOf)});
}

void Student::TapSign() {
  const auto icon = HUDAlertController::Instance()->FindUIForAlert(_course.Sign);
  if (!icon) return;
  // The icon is found first and tapped a second later, when it has come to rest.
  _game.game.RunFor(1);
  Engine::ScriptedFinger(_game.platform, Engine::Application::Current()).Tap(icon->Object());
  _game.game.RunFor(0.5);
}

void Student::Restart(double secondsAway, bool isKilled) {
  _game.Restart(secondsAway, isKilled);
  _game.platform.SetFrameLength(FrameLength);
  _player.Return();
}

// Without a folder this returns at once. With one it lets the game run for up to five seconds, so
// runs with pictures take more game time. The map's key is part of the name, so one lesson taught
// on several maps does not overwrite its own pictures: step 2 of a lesson without a map ends in
// "-2.png".
void Student::Shoot(const std::string& name) {
  if (!_pictures) return;
  constexpr int MostSecondsToShow = 5;
  const auto tutorial = FeatureTutorialManager::Find(_course.Lesson);
  // Some steps lead the eye there first.
  for (int second = 0; second < MostSecondsToShow; second++) {
    _game.game.RunFor(1);
    if (Engine::FindNamed(tutorial->Object(), "Speech")) break;
  }
  const std::string file = std::string(_course.Lesson) + std::string(_course.MapOf) + '-' + name + ".png";
  Engine::Files::Write(Engine::Files::Inside(*_pictures, file), _game.game.Capture().ToPng());
}

}  // namespace Tools::Lab
