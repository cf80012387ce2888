/*
 * Decides every second whether a lesson may come, and keeps lessons apart in time. Look lets known
 * lessons pass, then calls at most one that is due. A call raises OnWaiting until Begin is
 * reached, or waits for its sign to be tapped, and Finish or Leave ends it. The calls and
 * _quietSince hold the spacing in memory, while marks and attempts lie in the saved game. Lessons
 * are tried by number, so the lowest one that may come wins.
 */
#include "game/Managers/Lessons/LessonManager.h"

#include <algorithm>

#include "engine/Routines/Routines.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Presentation.h"
#include "game/Core/SaveRequests.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/FeatureManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<LessonManager> RegisteredLessonManager;

constexpr int MostInAWhile = 2;
// Serves three ends: the span in which calls are counted, the time for which an ended call is
// remembered, and the gap between looks that makes a new visit.
constexpr std::int64_t SecondsOfAWhile = 300;
constexpr int MostAttempts = 2;
constexpr std::int64_t SecondsBetween = 60;
constexpr std::int64_t SecondsToSettle = 10;
constexpr std::int64_t SecondsToPlant = 30;

// Each event has its lessons anew, and takes what is noted of them along.
std::string SavedNameOf(const Lesson& lesson) {
  const std::string& place = BaseComponent::gameState()->CurrentLocationId;
  return (EventQueries::IsEventId(place) ? place + '/' : "") + std::string(lesson.Name);
}

}  // namespace

// A lesson with IsMarkedFirst is no longer called once it has begun, since Begin sets its mark.
bool LessonManager::IsCalled(const Lesson& lesson) {
  if (!Instance() || lesson.HasCome()) return false;
  const Call* call = Instance()->FindCall(lesson);
  return call && !call->IsOver;
}

// Holds a sign back only between the first lesson and the call of the sign's own lesson.
bool LessonManager::MayShowSign(std::string_view name) {
  const Lesson& lesson = LessonCalled(name);
  return !TutorialGates::FirstLesson::IsGiven() || lesson.HasCome() || IsCalled(lesson);
}

void LessonManager::Look() {
  if (!TutorialGates::FirstLesson::IsGiven() || !gameState() || !gameState()->Guidance->HasCompletedTutorial)
    return;
  const std::int64_t now = TimeManager::Time();
  // Looks are a second apart while the game runs, so a longer gap means that the player was away.
  if (now - _lastLook > SecondsOfAWhile) BeginVisit(now);
  _lastLook = now;
  // Once an ended call is forgotten, a lesson that was left without its mark may be called again.
  std::erase_if(_calls, [now](const Call& call) { return call.IsOver && !call.IsRecent(now); });
  // He is about to plant the new tables.
  const int rows = gameState()->Totals->RoomExpansionCount;
  // With now at 1000 this gives 970, so the quiet minute is over at 1030, thirty seconds after
  // building. The larger value wins, so a longer wait is not cut short.
  if (std::exchange(_rowsBuilt, rows) != rows)
    _quietSince = std::max(_quietSince, now + SecondsToPlant - SecondsBetween);
  for (const Lesson& lesson : Lessons()) {
    const Call* call = FindCall(lesson);
    // Following a lesson may itself make IsKnown true, which must not pass it while it is running.
    const bool isGoingOn = call && call->HasBegun && !call->IsOver;
    if (!isGoingOn && !lesson.HasCome() && lesson.IsKnown()) Pass(lesson);
  }
  // Moves along while a tutorial runs, so the quiet minute counts from its end.
  if (TutorialGates::IsAnyTutorialActive()) _quietSince = now;
  if (TutorialGates::IsAnyTutorialActive() || Presentation::Current().IsScreenInTheWay()) return;
  for (const Lesson& lesson : Lessons()) {
    if (!lesson.HasScreen && CallIfDue(lesson, now)) break;
  }
  // Raised again at each look until the lesson begins, so a listener that cannot start it yet gets
  // another chance.
  for (const Call& call : _calls) {
    const bool beginsHere = !call.Called->HasSign && !call.Called->HasScreen;
    if (call.HasBegun || !beginsHere || !IsCalled(*call.Called)) continue;
    OnWaiting.Raise(*call.Called);
    // That has begun it.
    if (TutorialGates::IsAnyTutorialActive()) return;
  }
}

void LessonManager::LookAtScreenOf(const Lesson& lesson) {
  if (!TutorialGates::FirstLesson::IsGiven() || TutorialGates::IsAnyTutorialActive()) return;
  // A screen does not override the spacing, since CallIfDue asks for it here too.
  if (IsCalled(lesson) || CallIfDue(lesson, TimeManager::Time())) OnWaiting.Raise(lesson);
}

void LessonManager::Begin(const Lesson& lesson) {
  Call* call = FindCall(lesson);
  // The player may begin one by himself, as by buying what it is about.
  if (!call) call = &Add(lesson, TimeManager::Time());
  // Counts an attempt only at the first Begin of a call. A lesson with a sign was counted when it
  // was called.
  if (!std::exchange(call->HasBegun, true) && !lesson.HasSign) AttemptsAt(lesson)++;
  if (lesson.Opens) FeatureManager::Open(*lesson.Opens);
  // Sets the mark alone. The gift, the clearing of attempts and OnPassed wait for Finish.
  if (lesson.IsMarkedFirst && lesson.HasPlace()) *lesson.Mark() = true;
}

// Pass comes first, so that the save in Leave includes the mark and the gift.
void LessonManager::Finish(const Lesson& lesson) {
  if (lesson.HasPlace()) Pass(lesson);
  Leave(lesson);
}

void LessonManager::Leave(const Lesson& lesson) {
  _quietSince = TimeManager::Time();
  if (Call* call = FindCall(lesson)) {
    call->IsOver = true;
    // From here on the five minutes count from the lesson's end, not from its call.
    call->Time = _quietSince;
  }
  SaveRequests::SaveLocally();
}

void LessonManager::Started() {
  BaseGameManager::Started();
  Engine::Routines::Every(*this, 1, 1, [this] { Look(); });
}

bool LessonManager::Call::IsRecent(std::int64_t now) const { return now - Time < SecondsOfAWhile; }

LessonManager::Call& LessonManager::Add(const Lesson& lesson, std::int64_t now) {
  return _calls.emplace_back(&lesson, gameState()->CurrentLocationId, now);
}

LessonManager::Call* LessonManager::FindCall(const Lesson& lesson) {
  // Searches from the back, as a welcome lesson can have a call for each event and the newest one
  // counts. Lessons are told apart by address.
  const auto found = std::ranges::find(_calls.rbegin(), _calls.rend(), &lesson, &Call::Called);
  return found == _calls.rend() ? nullptr : &*found;
}

// A welcome lesson has its turn once for each location, any other once for as long as its call is
// remembered.
bool LessonManager::HasHadItsTurn(const Lesson& lesson) {
  const Call* call = FindCall(lesson);
  return call && (!lesson.IsWelcome || call->LocationId == gameState()->CurrentLocationId);
}

bool LessonManager::HasGreeted() const {
  return std::ranges::any_of(_calls, [](const Call& call) {
    return call.Called->IsWelcome && call.LocationId == gameState()->CurrentLocationId;
  });
}

void LessonManager::BeginVisit(std::int64_t now) {
  _visitBegan = now;
  // Zero lies far enough back to count as quiet, so only the time since the visit began holds
  // lessons up.
  _quietSince = 0;
  _rowsBuilt = gameState()->Totals->RoomExpansionCount;
  // Their signs have waited in vain.
  std::erase_if(_calls, [](const Call& call) { return !call.HasBegun; });
}

bool LessonManager::MayCall(const Lesson& lesson, std::int64_t now) const {
  const bool isQuiet = now - _quietSince >= SecondsBetween;
  if (lesson.IsWelcome) return isQuiet || !HasGreeted();
  // The earlier lesson must be over and marked; one that was merely left does not lead on.
  const auto leadsOn = [&](const Call& call) {
    return call.IsOver && call.Called->HasCome() && call.Called->Number == lesson.Follows;
  };
  if (std::ranges::any_of(_calls, leadsOn)) return true;
  const auto count = std::ranges::count_if(_calls, [now](const Call& call) {
    // Lessons without IsDue and those that follow another one do not use up the two places.
    return call.IsRecent(now) && call.Called->IsDue && call.Called->Follows == 0;
  });
  // In a visit that began at 1000, a lesson with MayOpenVisit can come from 1010 on, the others
  // from 1060.
  return count < MostInAWhile && isQuiet &&
         now - _visitBegan >= (lesson.MayOpenVisit ? SecondsToSettle : SecondsBetween);
}

bool LessonManager::CallIfDue(const Lesson& lesson, std::int64_t now) {
  // HasCome has to be asked first: a lesson without a place may lack IsDue, or its IsDue may rely
  // on a state that is not there. IsDue is asked last.
  if (lesson.HasCome() || HasHadItsTurn(lesson) || !MayCall(lesson, now) || !lesson.IsDue()) return false;
  // After two attempts the lesson is not called a third time but passed, gift included.
  if (AttemptsAt(lesson) >= MostAttempts) {
    Pass(lesson);
    return false;
  }
  // A sign that nobody taps is an attempt as well.
  if (lesson.HasSign) AttemptsAt(lesson)++;
  Add(lesson, now);
  if (lesson.Opens) FeatureManager::Open(*lesson.Opens);
  _quietSince = now;
  return true;
}

// Needs a lesson with a place, because the mark is written without a check. The callers make sure
// of that.
void LessonManager::Pass(const Lesson& lesson) {
  if (lesson.Give) lesson.Give();
  *lesson.Mark() = true;
  // Should it ever come again, it is a new one.
  gameState()->Guidance->LessonAttempts.Erase(SavedNameOf(lesson));
  OnPassed.Raise(lesson);
}

// Hands out the saved counter itself, so that increments by the callers land in the saved game.
int& LessonManager::AttemptsAt(const Lesson& lesson) {
  return gameState()->Guidance->LessonAttempts.FindOrAdd(SavedNameOf(lesson));
}

}  // namespace Tovra
