/*
 * Carries one step of a lesson from frame to frame. Step first asks whether it has ended, then
 * whether its place is open to view, and by that shows the content, aims the hand and narrows the
 * input. Two timers run beside this, one for a step that has lost its place or target and one for
 * a player who pays it no heed. Control leaves through End to the next step, or through the
 * FeatureTutorialManager above it, which concludes the lesson, begins it again or gives way.
 */
#include "game/UI/Tutorial/Lessons/LessonStep.h"

#include "engine/Core/Clock.h"
#include "engine/Drawing/View.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Core/Presentation.h"
#include "game/Core/TravelPresentation.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/GameScene.h"
#include "game/Gameplay/OutdoorScene/LocationIntro.h"
#include "game/Gameplay/Rooms/RoomGuide.h"
#include "game/Input/InputManager.h"
#include "game/Input/TouchController.h"
#include "game/Managers/Lessons/Lesson.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Lessons/FeatureTutorialManager.h"
#include "game/Util/Followers.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistration<LessonStep> RegisteredLessonStep;

// The search starts at the root of the scene, so a missing target is looked for at most four times
// a second.
constexpr double SecondsBetweenSearches = 0.25;
constexpr float SecondsToRead = 0.6f;
constexpr double SecondsToHeed = 60;
// Whoever has put the phone down ignores nobody.
constexpr double SecondsToRest = 10;
// He may look around, and is then led back.
constexpr double SecondsToStroll = 10;
// What the HUD covers on either side.
constexpr float ButtonsWidth = 130;

// The hand comes from the middle of the screen, where there is room for it. It points upwards by itself.
float TurnTowards(Vector2 target) {
  // Y grows upwards. On a view of 1000 by 600, a target 300 to the right and 200 below the middle
  // gives 228, and one 300 to the right at middle height gives 310. The left side and the middle
  // share the other two angles.
  const Vector2 side = target - View::Center();
  const bool isLow = side.Y < -View::Size().Y / 4;
  if (side.X > View::Size().X / 4) return isLow ? 228 : 310;
  return isLow ? 136 : 45;
}

}  // namespace

void LessonStep::Tapped(const Touch&) {
  // A tap that comes too early does nothing, so one meant for the step before does not carry the
  // player past this one.
  if (AdvanceOnTap && TimeSinceStepStarted >= SecondsToRead) End();
}

void LessonStep::OnStepStart() {
  TutorialStepController::OnStepStart();
  _target = nullptr;
  _nextSearch = _secondsGone = _secondsIgnored = _secondsIdle = _secondsAstray = 0;
  _hasScrolled = false;
  _isNeeded = true;
  // Stays hidden until Step has found the place and the target.
  Content->SetActive(false);
}

void LessonStep::OnStepExit() {
  Content->SetActive(false);
  // Without this the input filter of a strict step would outlast it.
  Narrow(nullptr);
}

void LessonStep::Step() {
  TutorialStepController::Step();
  const Stand stand = FindStand();
  // Elsewhere nothing can end it, not even that its screen has closed for the journey.
  if (!HasLostItsPlace() && HasEnded()) return End();
  // Once the need has gone, the step comes back only when the need returns and no other tutorial
  // is active, so it does not break into one. FollowsNeed requires a lesson that has an IsDue to
  // call.
  if (FollowsNeed) _isNeeded = OwnLesson().IsDue() && (_isNeeded || !TutorialGates::IsAnyTutorialActive());
  const bool isHere = stand == Stand::Here && IsDue();
  const auto target = isHere ? FindTarget() : nullptr;
  // A step with a hand shows nothing until its target is found, while one without a hand needs
  // only its place.
  const bool isShown = isHere && (target || Hand.empty());
  Content->SetActive(isShown);
  Point(target);
  Narrow(IsStrict ? target.Get() : nullptr);
  const bool isIgnored = IsIgnored(isShown);
  // The time runs only while the place is gone, or open without the target. Patience must be above
  // 0, because _secondsGone is 0 while the step shows and the check below would let it through.
  const bool isWaiting = isShown || stand == Stand::Covered || !IsDue();
  _secondsGone = isWaiting ? 0 : _secondsGone + Clock::Current().FrameSeconds();
  if (!isIgnored && _secondsGone < Patience) return;
  const auto lesson = FindAbove<FeatureTutorialManager>(Object());
  if (isIgnored) return lesson->GiveWay();
  // Conclude counts the lesson as finished, whereas FallBack gives it another try.
  MayClose ? lesson->Conclude() : lesson->FallBack();
}

void LessonStep::Fields(FieldList& f) {
  TutorialStepController::Fields(f);
  f("Content", Content);
  f("HandFollow", HandFollow, FieldOption::MayBeAbsent);
  f("hand", Hand);
  f("place", Place);
  f("opens", Opens);
  f("closes", Closes);
  f("endsWhenKnown", EndsWhenKnown);
  f("followsNeed", FollowsNeed);
  f("seconds", Seconds);
  f("patience", Patience);
  f("mayClose", MayClose);
  f("isStrict", IsStrict);
  f("eventId", EventId);
}

// One condition is enough, and a field left empty or at 0 is not asked. With Closes set, the step
// ends at once if that screen is not open when it begins.
bool LessonStep::HasEnded() const {
  if (!Opens.empty() && Screens::IsVisible(Opens)) return true;
  if (!Closes.empty() && !Screens::IsVisible(Closes)) return true;
  if (Seconds > 0 && TimeSinceStepStarted >= Seconds) return true;
  return EndsWhenKnown && (OwnLesson().HasCome() || OwnLesson().IsKnown());
}

void LessonStep::End() {
  // Sent only when the step itself is done, not when the lesson gives way or falls back.
  if (!EventId.empty()) TriggerTutorialAnalyticsEvent(EventId);
  NextTutorialStep();
}

const Lesson& LessonStep::OwnLesson() const { return LessonCalled(Manager()->Object().Name()); }

// He has gone to an event, or come back from there.
bool LessonStep::HasLostItsPlace() const { return OwnLesson().IsDue && !OwnLesson().HasPlace(); }

// Covered stops the time that counts towards Patience, and Gone lets it run. A step without a
// Place belongs to the game itself and is Gone only when the lesson has lost its place.
LessonStep::Stand LessonStep::FindStand() const {
  if (HasLostItsPlace()) return Stand::Gone;
  const bool isIntroduced = LocationIntro::Instance() && LocationIntro::Instance()->IsRunning();
  if (Place.empty())
    return isIntroduced || Presentation::Current().IsScreenInTheWay() ? Stand::Covered : Stand::Here;
  if (IsOnTop(Place)) return Stand::Here;
  return Screens::IsVisible(Place) || Presentation::Current().Travel().IsTravelScreenShowing()
             ? Stand::Covered
             : Stand::Gone;
}

Ref<SceneObject> LessonStep::FindTarget() {
  // A target is kept as long as it is active, so a new path in Hand takes hold only after the old
  // target has gone.
  if (_target && _target->IsActiveInTree()) return _target;
  const double now = Clock::Current().RealTime();
  if (Hand.empty() || now < _nextSearch) return nullptr;
  _nextSearch = now + SecondsBetweenSearches;
  return _target = FindByPath(World::Current().Root(), Hand);
}

void LessonStep::Point(const Ref<SceneObject>& target) {
  if (!HandFollow) return;
  HandFollow->Object().SetActive(static_cast<bool>(target));
  if (!target) return;
  HandFollow->AimAt(target);
  const Vector2 place = target->transform().WorldBounds().Center();
  // Only the first child is turned, and the object that follows the target keeps its own rotation.
  HandFollow->Object().Child(0).transform().SetRotation(TurnTowards(place));
  // Only what stands in the game scene can be scrolled to, not a sign of the HUD.
  if (Place.empty() && target->IsWithin(GameScene::Instance()->Object())) LeadBackTo(*target);
}

bool LessonStep::IsIgnored(bool isShown) {
  const double seconds = Clock::Current().FrameSeconds();
  // The seconds add up over the whole step and a pause does not clear them: 40 before a break and
  // 20 after it make the full minute.
  _secondsIdle = TouchController::GetTouches().empty() ? _secondsIdle + seconds : 0;
  // On a screen he may have much to look at, and all other lessons wait for that to close anyway.
  if (isShown && Place.empty() && _secondsIdle < SecondsToRest) _secondsIgnored += seconds;
  return _secondsIgnored >= SecondsToHeed;
}

void LessonStep::LeadBackTo(const SceneObject& target) {
  const Rect free = View::SafeArea().Inset({ButtonsWidth, 0, ButtonsWidth, 0});
  const bool isSeen = free.Contains(target.transform().WorldBounds().Center());
  // Whoever is busy there is left alone.
  const bool isBusy = !TouchController::GetTouches().empty();
  _secondsAstray = isSeen || isBusy ? 0 : _secondsAstray + Clock::Current().FrameSeconds();
  // The first time the limit is 0 and the view moves at once. After that the target must be out of
  // sight for 10 seconds on end, with no touch in between.
  if (isSeen || _secondsAstray < (_hasScrolled ? SecondsToStroll : 0)) return;
  // Whoever moves tables cannot leave their room, and is led on in the next frame.
  if (ReplantingModeManager::IsReplanting()) return ReplantingModeManager::Instance()->SetIsReplanting(false);
  _hasScrolled = true;
  _secondsAstray = 0;
  RoomGuide::ScrollTo(target);
}

void LessonStep::Narrow(const SceneObject* target) {
  // Called in each frame, but the filter is touched only on a change. Without an InputManager the
  // exchange is not reached, so the flag still tells what was really set.
  if (!InputManager::Instance() || std::exchange(_isNarrow, target != nullptr) == (target != nullptr)) return;
  target ? InputManager::Instance()->SetNameFilter(target->Name())
         : InputManager::Instance()->UnsetNameFilter();
}

}  // namespace Tovra
