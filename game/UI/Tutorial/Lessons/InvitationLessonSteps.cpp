/*
 * Brings the player into a first event and loads its skin beforehand. On Started the manager waits
 * until the test groups are known and then tries to load; a failed load starts the routine again
 * after a longer wait, until the attempts run out. ShowTutorial starts the event before the base
 * class begins the steps, and JoinEventTutorialStep ends once the player is at an event.
 */
#include <cmath>

#include "engine/Core/Random.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/LiveOps/TestGroupManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Skins/LocationSkinManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/UI/Tutorial/Lessons/FeatureTutorialManager.h"
#include "game/UI/Tutorial/Lessons/LessonStep.h"

namespace Tovra {
namespace {

// Has the player join his first event, whose days begin with that, and fetches its files ahead of time.
class StarterEventManager final : public FeatureTutorialManager {
 public:
  void ShowTutorial() override {
    const std::string& event = defaultSettings().StarterEventId;
    // The lesson can be shown more than once, for instance after a fallback, and must not start an
    // event that has been joined already.
    if (!gameState()->Challenges->FindOrCreateEventState(event)->HasJoinedEvent())
      EventManager::StartAssignedStrainsEvent(event, false);
    FeatureTutorialManager::ShowTutorial();
  }
  void Started() override {
    FeatureTutorialManager::Started();
    StartRoutine(PreloadOnceDrawn());
  }

 private:
  static bool IsAwaited() {
    return EventManager::IsPlayerEligibleForStarterEvent() &&
           !gameState()->Challenges->HasCompletedStarterEvent;
  }

  // Before that he may be eligible or not.
  Engine::Routine<> PreloadOnceDrawn() {
    co_await Engine::Until([] { return TestGroupManager::HasCheckedForAssignments(); });
    auto preloading = IEStarterEventPreloader();
    co_await preloading;
  }
  Engine::Routine<> IEStarterEventPreloader() {
    constexpr int MostAttempts = 10;
    constexpr float DelayPreloader = 5;
    if (PreloadAttempts >= MostAttempts) {
      Quelmar::Dev::LogError("Unable to preload starter Event!!! attempts: " +
                             std::to_string(PreloadAttempts));
      co_return;
    }
    // The wait doubles with each failure: none before the first attempt, then 10 seconds, 20, 40
    // and at last 2560 before the tenth. Up to half as much again is added by chance, so the
    // second attempt comes after 10 to 15 seconds.
    const float wait = PreloadAttempts > 0 ? std::ldexp(DelayPreloader, PreloadAttempts) : 0;
    PreloadAttempts++;
    co_await Engine::Seconds(wait + Engine::Random::Range(0.0f, wait / 2));
    PreloadStarterEventSkin();
  }
  void PreloadStarterEventSkin() {
    const auto skins = LocationSkinManager::Instance();
    // Asked at each attempt, since the event may have been completed in the meantime. No callback
    // follows from here, so this ends the retries too.
    if (!skins || !IsAwaited()) return;
    skins->PreloadLocationBundle(defaultSettings().StarterEventId,
                                 [self = Engine::Ref<StarterEventManager>(*this)](bool hasSucceeded) {
                                   // The load may end after the manager is gone, hence the check
                                   // of self.
                                   if (self && !hasSucceeded)
                                     self->StartRoutine(self->IEStarterEventPreloader());
                                 });
  }

  int PreloadAttempts = 0;
};

// It ends with his arrival.
struct JoinEventTutorialStep final : LessonStep {
  bool HasEnded() const override { return LessonStep::HasEnded() || EventManager::IsCurrentLocationEvent(); }
};

const Engine::ComponentRegistrations<StarterEventManager, JoinEventTutorialStep>
    RegisteredInvitationLessonSteps;

}  // namespace
}  // namespace Tovra
