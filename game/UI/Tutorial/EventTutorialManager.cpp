/*
 * Looks once a second whether the event at the current location still has a lesson to give, and
 * speaks its sentences one by one. Teach finds the lesson, waits for the intro, the lock and open
 * popups, looks again and shows the first sentence. Each AdvanceTutorial then drops one, until
 * FinishTutorial records the lesson as seen, runs its End and saves. The lesson under way is kept
 * in _lesson, and what is left of it in _sentences.
 */
#include "game/UI/Tutorial/EventTutorialManager.h"

#include "engine/Interface/Label.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/SaveRequests.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/OutdoorScene/LocationIntro.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/UI/Tutorial/TutorialStepController.h"

namespace Tovra {
namespace {

using Language::Text;

const Engine::ComponentRegistration<EventTutorialManager> RegisteredEventTutorialManager;

constexpr double SecondsBetweenLooks = 1;

std::vector<Text> FirstVisit(const EventState& event) {
  return {
      Text{"event-lesson-start", "Here everybody starts from scratch, dear, and your own cash stays home."},
      event.eventSetting()->Kind().Lesson,
      Text{"event-lesson-prizes", "Earn cash for prizes, and I'll keep them until the end."}};
}

// Empty if the balance settings name no known boost; the first lesson's End relies on that to drop
// the fertilizer lesson.
std::string GiftOf(const EventState& event) {
  const auto& boost =
      GameSettingsManager::FindConsumableBoost(event.eventSetting()->BalanceSettings()->TutorialBoostDropId);
  return boost ? boost->Key : std::string();
}

bool HasPlanted(const EventState& event, int tables) {
  return event.locationState()->AssignedPlotCount() >= tables;
}

}  // namespace

// One row of the lesson table: the saved flag, when it is due, what is said and what follows. The
// flag is a pointer to a member, so the same code can test and set it for whichever lesson it is.
struct EventTutorialManager::Lesson {
  bool SavedEvent::*HasSeen;
  bool (*IsDue)(const EventState&);
  std::vector<Text> (*Sentences)(const EventState&);
  void (*End)(EventState&);
};

const EventTutorialManager::Lesson* EventTutorialManager::FindDueLesson() {
  static const Lesson Lessons[] = {
      {.HasSeen = &SavedEvent::HasSeenTutorial,
       .IsDue = [](const EventState&) { return true; },
       .Sentences = FirstVisit,
       .End =
           [](EventState& event) {
             // Whatever has nothing more to say follows from it.
             event.HasSeenSkillTutorial = true;
             // Without a gift this lesson counts as seen, so it neither speaks nor adds an item
             // without a key. The |= leaves a flag that is set already as it is.
             event.HasSeenFertilizerTutorial |= GiftOf(event).empty();
             event.HasSeenLeaderboardTutorial |= !event.IsTournamentEvent();
           }},
      {.HasSeen = &SavedEvent::HasSeenFertilizerTutorial,
       .IsDue = [](const EventState& event) { return HasPlanted(event, 2); },
       .Sentences = [](const EventState&) -> std::vector<Text> {
         return {Text{"event-lesson-gift", "My best fertilizer is among your items now, dear, so use it!"}};
       },
       .End = [](EventState& event) { InventoryManager::AddItem(GiftOf(event), 1, "tutorial"); }},
      {.HasSeen = &SavedEvent::HasSeenLeaderboardTutorial,
       .IsDue = [](const EventState& event) { return HasPlanted(event, 3); },
       .Sentences = [](const EventState&) -> std::vector<Text> {
         return {Text{"event-lesson-rank", "Others play here too, dear, so show them who earns the most!"}};
       },
       .End = [](EventState&) {}}};

  if (!EventManager::IsCurrentLocationEvent()) return nullptr;
  const auto& event = EventManager::CurrentLocationEventState();
  // GiftOf reads the balance settings without a check, so an event without them has to be turned
  // away here.
  if (!event->HasJoinedEvent() || event->HasEventEnded() || !event->eventSetting()->BalanceSettings())
    return nullptr;
  // The presses have a lesson of their own, which comes first.
  if (TutorialGates::FirstLesson::IsGiven() && EventManager::CurrentKind().MakesConcentrates &&
      !event->ConcentrateFirstRoomTutorialSeen)
    return nullptr;
  for (const Lesson& lesson : Lessons) {
    // The first unseen lesson alone decides, so the order of the table matters. With three tables
    // planted and both later lessons unseen, fertilizer comes before the leaderboard; with one
    // table planted, neither is due.
    if (!((*event).*lesson.HasSeen)) return lesson.IsDue(*event) ? &lesson : nullptr;
  }
  return nullptr;
}

void EventTutorialManager::AdvanceTutorial() {
  // Goes through sentences, not steps: of three, the first two calls say the second and third, and
  // the third call finishes.
  if (!_sentences.empty()) _sentences.erase(_sentences.begin());
  _sentences.empty() ? FinishTutorial() : Say();
}

void EventTutorialManager::FinishTutorial() {
  // The base version would switch the whole object off; here it stays active for the lessons still
  // to come.
  HideTutorial();
  const auto& event = EventManager::CurrentLocationEventState();
  if (!_lesson || !event || !event->eventSetting()) return;
  (*event).*_lesson->HasSeen = true;
  // The pointer is cleared before End runs, so a second call returns above and cannot hand out the
  // gift twice.
  std::exchange(_lesson, nullptr)->End(*event);
  SaveRequests::SaveLocally();
}

void EventTutorialManager::Started() { StartRoutine(Teach()); }

Engine::Routine<> EventTutorialManager::Teach() {
  // The wait stands in the loop's head, so a continue below passes through it too and the loop
  // cannot spin.
  for (;; co_await Engine::Seconds(SecondsBetweenLooks)) {
    const Lesson* due = FindDueLesson();
    if (!due) continue;
    // Where the first lesson is not given, the event's lessons are skipped as well instead of
    // taught.
    if (!TutorialGates::FirstLesson::IsGiven()) {
      EventManager::CurrentLocationEventState()->SkipAllEventTutorials();
      continue;
    }
    co_await Engine::Until(
        [] { return !LocationIntro::Instance() || !LocationIntro::Instance()->IsRunning(); });
    auto lock = WaitForGlobalTutorialLock();
    co_await lock;
    auto closing = WaitForAllPopupsClosed();
    co_await closing;
    // Meanwhile he may have gone elsewhere.
    _lesson = FindDueLesson();
    if (_lesson) {
      _sentences = _lesson->Sentences(*EventManager::CurrentLocationEventState());
      ShowTutorial();
      Say();
      // Leaving the location ends the wait without FinishTutorial, so the flag stays unset and the
      // lesson can come up again.
      co_await Engine::Until([this] { return !IsShowing() || !EventManager::IsCurrentLocationEvent(); });
      HideTutorial();
    }
    // Reached whether or not a lesson was still due, or other tutorials would go on waiting for
    // the lock.
    ReleaseTutorialLock();
  }
}

void EventTutorialManager::Say() {
  // Needs at least one sentence, for front() of an empty vector is undefined; AdvanceTutorial
  // checks this before it calls.
  _speechLabel->SetText(Language::Lookup(_sentences.front()));
  // One step serves all sentences and is started anew for each; ShowTutorial has shown it without
  // starting it.
  if (const auto step = ActiveTutorialStepController()) step->OnStepStart();
}

void EventTutorialManager::Fields(Engine::FieldList& f) {
  BaseTutorialManager::Fields(f);
  f("SpeechLabel", _speechLabel);
}

}  // namespace Tovra
