/*
 * Steps for lessons at an event: they welcome the player by the event's name, open its prizes and
 * scroll to a strain, open the store of crates, and hand out gifts that fly across the screen.
 * What a step has to do happens in OnStepStart or on a tap, and LessonStep::Step asks HasEnded to
 * learn when to move on. The steps keep no state in common and read the event's state through
 * Event(). SpeakingStep adds the label to those whose sentence is put together while the game
 * runs.
 */
#include <algorithm>

#include "engine/Drawing/View.h"
#include "engine/Interface/Label.h"
#include "engine/Routines/Routines.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Event/EventGifts.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Popup/Events/Track/PopupEventPremiumRewardList.h"
#include "game/UI/Popup/Events/Track/PopupPremiumEventRewards.h"
#include "game/UI/Tutorial/Lessons/LessonStep.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// The pointer is taken without a check, so these steps may run only while the current location has
// an event state.
EventState& Event() { return *EventManager::CurrentLocationEventState(); }

// Its sentence speaks of this event.
struct SpeakingStep : LessonStep {
  void Say(const std::string& sentence) { _speechLabel->SetText(sentence); }
  void Fields(Engine::FieldList& f) {
    LessonStep::Fields(f);
    f("SpeechLabel", _speechLabel);
  }

 private:
  Engine::Ref<Engine::Label> _speechLabel;
};

struct EventTutorialStep1 final : SpeakingStep {
  void OnStepStart() override {
    SpeakingStep::OnStepStart();
    // This text marks its gap with {name} and not with a number, hence ReplaceAll where the other
    // sentences use Format.
    Say(Strings::ReplaceAll(Welcome(), "{name}", std::string(Event().eventSetting()->Name)));
  }

 private:
  static std::string Welcome() {
    // The kind of event is asked first, so an event that makes concentrates gets this welcome even
    // if its key has a text of its own.
    if (EventManager::CurrentKind().MakesConcentrates) {
      return Language::Lookup("event-tutorial-welcome-concentrate",
                              "Welcome to {name}!\\n\\nAre you ready for an all\\nnew challenge?");
    }
    // Later rounds bear a number.
    const std::string& key = Event().Key;
    // A key such as harvest-3 looks up event-welcome-harvest. Without a dash, find gives npos and
    // substr takes the whole key.
    const std::string own = Language::Lookup("event-welcome-" + key.substr(0, key.find('-')));
    return own.empty() ? Language::Lookup("event-tutorial-welcome") : own;
  }
};

struct StrainLockEventTutorialStep1 final : SpeakingStep {
  void OnStepStart() override {
    SpeakingStep::OnStepStart();
    constexpr Language::Text Welcome{"event-strainLock-step1",
                                     "Welcome to {0}! This event works a bit differently than other events."};
    Say(Strings::Format(Language::Lookup(Welcome), {Event().eventSetting()->Name}));
  }
};

// The prizes open by themselves.
struct StrainLockPrizesStep final : LessonStep {
  void OnStepStart() override {
    LessonStep::OnStepStart();
    Screens::Show("PopupPremiumEventRewards", {.Key = Event().Key, .Source = "tutorial"});
  }
};

// Shows the strain among the prizes. It passes by itself where there is none.
struct EventTutorialStep4 : SpeakingStep {
  void OnStepStart() override {
    SpeakingStep::OnStepStart();
    // Set anew on each start, because CardEventTutorialStep5 turns Hand to the close button and a
    // lesson may begin again.
    Hand = "PopupPremiumEventRewards/Highlight";
    _prize = FindPrize();
    if (!_prize) return;
    const auto& strain = GameSettingsManager::FindStrain(_prize->FreeTierRewards.front()->StrainId());
    constexpr Language::Text Exclusive{"event-tutorial-unlock-strain",
                                       "Exclusive to this event you can earn the {0} strain!"};
    constexpr Language::Text Shared{"tutorial-event-4", "{0} is among them, dear, and yours to keep."};
    Say(Strings::Format(Language::Lookup(strain->IsEventStrain() ? Exclusive : Shared), {strain->Name}));
    StartRoutine(DoScrollTo());
  }
  void OnStepExit() override {
    SpeakingStep::OnStepExit();
    StopHighlight();
  }
  bool HasEnded() const override { return !_prize || SpeakingStep::HasEnded(); }

 protected:
  // May be called again and again: the item is let go the first time, and until the scroll is done
  // there is none.
  void StopHighlight() {
    if (_item) _item->HighlightFree(false);
    _item = nullptr;
  }

 private:
  // Gives the first reward, in the order of Rewards(), whose first free item is a strain that the
  // settings know. A strain that is only the second free item is not found. OnStepStart relies on
  // these checks when it calls front() and reads the strain's name.
  static Engine::Ptr<EventRewardSetting> FindPrize() {
    const auto rewards = Event().Rewards();
    const auto found = std::ranges::find_if(rewards, [](const auto& reward) {
      return !reward->FreeTierRewards.empty() && reward->FreeTierRewards.front()->IsStrainReward() &&
             GameSettingsManager::FindStrain(reward->FreeTierRewards.front()->StrainId());
    });
    return found == rewards.end() ? nullptr : *found;
  }
  Engine::Routine<> DoScrollTo() {
    // The screen begins by showing the latest goal.
    constexpr double SecondsToOpen = 1;
    constexpr float ScrollTime = 1.5f;
    // The highlight comes on about 2.5 seconds after the start: 1 for the screen to open and 1.5
    // for the scroll.
    co_await Engine::Seconds(SecondsToOpen);
    // The player may have closed the screen during the wait, and then there is nothing to scroll.
    if (!Screens::IsVisible("PopupPremiumEventRewards")) co_return;
    const auto item = PopupPremiumEventRewards::Instance()->ScrollToReward(*_prize, ScrollTime);
    co_await Engine::Seconds(ScrollTime);
    _item = item;
    if (_item) _item->HighlightFree(true);
  }

  Engine::Ptr<EventRewardSetting> _prize;
  Engine::Ref<PopupEventPremiumRewardListItem> _item;
};

// Whoever has looked at the strain is shown the way back.
struct CardEventTutorialStep5 final : EventTutorialStep4 {
  void Step() override {
    if (Screens::IsVisible("PopupStrainInfo")) {
      // Hand is changed before the base class runs, so that a search in this frame already uses
      // the new path. It stays on the close button after the strain's screen has closed, for only
      // OnStepStart sets it back.
      StopHighlight();
      Hand = "PopupPremiumEventRewards/Close";
    }
    EventTutorialStep4::Step();
  }
};

// A free crate, if he has not had it yet.
struct CardEventTutorialStep6 final : LessonStep {
  void OnStepStart() override {
    LessonStep::OnStepStart();
    if (ChestUtils::CountReadyHere() > 0)
      Screens::Show("PopupEventStore", {.Key = "Crates", .Source = "tutorial"});
  }
  void OnStepExit() override {
    LessonStep::OnStepExit();
    // Also reached when the lesson is hidden halfway, since FeatureTutorialManager::HideTutorial
    // leaves the running step through here.
    Screens::Hide("PopupEventStore");
  }
};

struct EventFertilizerTutorialStep1 final : LessonStep {
  void OnStepStart() override {
    LessonStep::OnStepStart();
    // He comes here again when he could not go on to his bag.
    _hasLanded = Event().HasSeenFertilizerTutorial;
  }
  // Replaces the tap of LessonStep, so neither AdvanceOnTap nor the time to read counts here.
  // Without a boost to give, the tap does nothing. With one, the step ends a second later, when
  // the flight has had its time.
  void Tapped(const Engine::Touch&) override {
    const auto boost = EventGifts::GiveBoost(Event());
    if (!boost) return;
    constexpr double SecondsOfFlight = 1;
    DooberController::Instance()->DropBoost(*boost, 1, 1, Engine::View::Center());
    Engine::Routines::After(*this, SecondsOfFlight, [this] { _hasLanded = true; });
  }
  bool HasEnded() const override { return _hasLanded; }

 private:
  bool _hasLanded = false;
};

struct EventFertilizerTutorialStep3 final : LessonStep {
  bool HasEnded() const override {
    // A multiplier of 1 changes nothing, while 2 ends the step. A boost that is running already
    // lets it pass at once.
    return ConsumableBoostManager::ActiveGrowthMultiplier(gameState()->CurrentLocationId) > 1;
  }
};

struct EventSkillTreeTutorialStep2 final : LessonStep {
  void OnStepStart() override {
    LessonStep::OnStepStart();
    // Given on entry, without a tap. With 0 points nothing flies.
    if (const int points = EventGifts::GiveSkillPoints(Event()))
      DooberController::Instance()->DropSkillPoints(points, 1, Engine::View::Center());
  }
};

const Engine::ComponentRegistrations<EventTutorialStep1, EventTutorialStep4, StrainLockEventTutorialStep1,
                                     StrainLockPrizesStep, CardEventTutorialStep5, CardEventTutorialStep6,
                                     EventFertilizerTutorialStep1, EventFertilizerTutorialStep3,
                                     EventSkillTreeTutorialStep2>
    RegisteredEventLessonSteps;

}  // namespace
}  // namespace Tovra
