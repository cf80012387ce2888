/*
 * Runs one lesson from its first step and tells LessonManager how it went. A waiting lesson, a HUD
 * alert or TapSign can begin it, and each of them leads to ShowTutorial. Its steps call back from
 * LessonStep::Step: Conclude finishes the lesson, FallBack begins it anew or gives up, and GiveWay
 * leaves it for another time. The end is reported to the analytics when LessonManager announces
 * through OnPassed that this lesson has passed.
 */
#include "game/UI/Tutorial/Lessons/FeatureTutorialManager.h"

#include "engine/Scene/Registration.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Gameplay/OutdoorScene/LocationIntro.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Lessons/LessonManager.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedTotals.h"
#include "game/UI/Hud/Alerts/HUDAlertIcon.h"
#include "game/UI/Hud/Alerts/HUDAlertKind.h"
#include "game/UI/Tutorial/Lessons/LessonStep.h"
#include "game/UI/Tutorial/TutorialRoot.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<FeatureTutorialManager> RegisteredFeatureTutorialManager;

}  // namespace

Engine::Ref<FeatureTutorialManager> FeatureTutorialManager::Find(std::string_view lesson) {
  const auto root = TutorialRoot::Instance();
  const auto found = root ? Engine::FindNamed(root->Object(), lesson) : nullptr;
  return found ? Engine::FindOn<FeatureTutorialManager>(*found) : nullptr;
}

bool FeatureTutorialManager::TapSign(std::string_view lesson) {
  const auto tutorial = Find(lesson);
  if (!tutorial) return false;
  const auto step = tutorial->ActiveTutorialStepController();
  // A running step takes this as a tap on itself, and without one the lesson begins. The result
  // only says that the scene has the tutorial, not that the tap had an effect.
  step ? step->TappedFromUI() : tutorial->ShowTutorial();
  return true;
}

void FeatureTutorialManager::ShowTutorial() {
  Quelmar::QuelmarTransformExtensions::SetChildrenActive(&Object(), true);
  LessonManager::Instance()->Begin(OwnLesson());
  Report(_beginEvent);
  if (!_beginStepId.empty()) AnalyticsManager::TutorialV2Event(_beginStepId);
  _wasGiven = true;
  // ShowStep counts from 1, whereas BeginIfCalled reads the same step as Child(0).
  ShowStep(1);
}

void FeatureTutorialManager::HideTutorial() {
  // Fetched before the base class hides everything, since afterwards the step may no longer count
  // as active. Its OnStepExit must still run, for that lifts the input filter of a strict step.
  const auto step = ActiveTutorialStepController();
  BaseTutorialManager::HideTutorial();
  if (step) step->OnStepExit();
}

void FeatureTutorialManager::FinishTutorial() {
  BaseTutorialManager::HideTutorial();
  LessonManager::Instance()->Finish(OwnLesson());
}

void FeatureTutorialManager::Conclude() {
  // FinishTutorial hides through the base class alone and does not leave the running step, so this
  // has to come first.
  HideTutorial();
  FinishTutorial();
}

// The first call begins the lesson again and the second gives way. Only BeginIfCalled clears the
// flag, so the new beginning made here does not earn another one.
void FeatureTutorialManager::FallBack() {
  // At an event, a lesson of home has lost its place.
  if (std::exchange(_hasFallenBack, true) || !OwnLesson().HasPlace()) return GiveWay();
  HideTutorial();
  ShowTutorial();
}

void FeatureTutorialManager::GiveWay() {
  HideTutorial();
  LessonManager::Instance()->Leave(OwnLesson());
}

bool FeatureTutorialManager::IsShowing() const {
  if (!BaseTutorialManager::IsShowing()) return false;
  const auto step = ActiveTutorialStepController();
  const auto* lessonStep = dynamic_cast<const LessonStep*>(step.Get());
  // A step that is not due yet, such as one waiting for a shift to end, makes the whole lesson
  // count as not showing. Steps of other types have no such say.
  return !lessonStep || lessonStep->IsDue();
}

void FeatureTutorialManager::Started() {
  LessonManager::Instance()->OnWaiting.Subscribe(*this, &FeatureTutorialManager::BeginIfCalled);
  LessonManager::Instance()->OnPassed.Subscribe(*this, [this](const Lesson& lesson) {
    // The news comes for every lesson, so each manager picks out its own by the name of its
    // object.
    if (lesson.Name != Object().Name()) return;
    Report(_endEvent);
    if (std::exchange(_wasGiven, false)) Report(_finishEvent);
  });
  if (_sign.empty()) return;
  GameEvents::OnHUDAlertShown.Subscribe(*this, [this](const Engine::Ref<HUDAlertIcon>& icon) {
    if (icon->Kind->Type == _sign) ShowTutorial();
  });
}

void FeatureTutorialManager::Fields(Engine::FieldList& f) {
  BaseTutorialManager::Fields(f);
  f("sign", _sign);
  f("beginEvent", _beginEvent);
  f("beginStepId", _beginStepId);
  f("endEvent", _endEvent);
  f("finishEvent", _finishEvent);
}

const Lesson& FeatureTutorialManager::OwnLesson() const { return LessonCalled(Object().Name()); }

void FeatureTutorialManager::BeginIfCalled(const Lesson& lesson) {
  const bool isIntroduced = LocationIntro::Instance() && LocationIntro::Instance()->IsRunning();
  if (lesson.Name != Object().Name() || isIntroduced || ReplantingModeManager::IsReplanting()) return;
  // A first step that is no LessonStep gives null here and holds nothing up.
  const auto first = Engine::FindOn<LessonStep>(Steps().Child(0));
  // What comes with the lesson is not there yet.
  if (first && !lesson.IsMarkedFirst && !first->HasTarget()) return;
  _hasFallenBack = false;
  ShowTutorial();
}

void FeatureTutorialManager::Report(const std::string& event) {
  if (!event.empty()) AnalyticsManager::Send(event, {{"time_in_game", gameState()->Totals->TimeSpentInGame}});
}

}  // namespace Tovra
