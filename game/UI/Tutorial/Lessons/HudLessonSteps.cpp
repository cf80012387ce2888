/*
 * Steps for what the HUD offers: taking and using a boost, the daily deals and the way to friends.
 * BoostTutorialStep1 gives its boost on a tap and keeps a highlight around the sign that the hand
 * points at. The others watch the game's state or its screens. All of them replace HasEnded
 * without asking the base class, so fields such as Opens, Closes and Seconds do not end them.
 */
#include "engine/Drawing/View.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Lessons/Lesson.h"
#include "game/Managers/Rewards/ConsumableBoostManager.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Aids/TutorialHighlightController.h"
#include "game/UI/Tutorial/BaseTutorialManager.h"
#include "game/UI/Tutorial/Lessons/LessonStep.h"
#include "game/Util/Followers.h"

namespace Tovra {
namespace {

constexpr double SecondsOfFlight = 1;
constexpr Engine::Vector2 AroundSign{20, 20};

// The player takes a boost from its sign, once for all.
struct BoostTutorialStep1 final : LessonStep {
  void Tapped(const Engine::Touch&) override {
    if (gameState()->Guidance->HasCompletedBoostTutorial) return;
    // The lesson is found by the name of the manager's object, as LessonStep does for itself.
    LessonCalled(Manager()->Object().Name()).Give();
    // With a key that the settings do not know, nothing flies, but the step still ends a second
    // later.
    if (const auto& boost = GameSettingsManager::FindConsumableBoost(defaultSettings().TutorialBoostKey))
      DooberController::Instance()->DropBoost(*boost, 1, 1, Engine::View::Center());
    Engine::Routines::After(*this, SecondsOfFlight, [this] { _hasLanded = true; });
  }
  void OnStepExit() override {
    LessonStep::OnStepExit();
    HideHighlight();
  }
  void Step() override {
    LessonStep::Step();
    // The base class has to run first: it decides in this frame whether Content shows and where
    // HandFollow aims, and both are read here.
    Content->IsActive() && !gameState()->Guidance->HasCompletedBoostTutorial ? HighlightSign()
                                                                             : HideHighlight();
  }
  bool HasEnded() const override { return _hasLanded; }

 private:
  // Signs slide to their places, and on as others leave.
  void HighlightSign() {
    const auto highlight = TutorialHighlightController::Instance();
    // The exchange keeps the present target and gives back the one before. So the highlight is
    // shown again only when the sign has changed or the highlight has gone, and not in each frame.
    const bool isNew = std::exchange(_sign, HandFollow->Target) != HandFollow->Target;
    if (isNew || !highlight->IsShowing()) highlight->Show(*_sign, AroundSign, {}, true);
  }
  static void HideHighlight() {
    if (const auto highlight = TutorialHighlightController::Instance()) highlight->Hide();
  }

  Engine::Ref<Engine::SceneObject> _sign;
  bool _hasLanded = false;
};

struct BoostTutorialStep3 final : LessonStep {
  bool HasEnded() const override {
    // A multiplier of 1 changes nothing, while 1.5 ends the step, as does a boost that was running
    // before.
    return ConsumableBoostManager::ActiveProfitMultiplier(gameState()->CurrentLocationId) > 1;
  }
};

// What is free now may have a price tomorrow.
struct DailyDealTutorialStep2 final : LessonStep {
  void OnStepStart() override {
    LessonStep::OnStepStart();
    Screens::Show("PopupStore", {.Key = "DailyDeals", .Source = "tutorial"});
  }
  // Ends when no free deal is left, not when the store closes.
  bool HasEnded() const override { return !DailyDealManager::HasFreeDeal(); }
};

// Whoever has a name already is led to his friends at once.
struct SocialTutorialStep1 final : LessonStep {
  bool HasEnded() const override {
    return Screens::IsVisible("PopupChooseName") || Screens::IsVisible("PopupSocial");
  }
};

const Engine::ComponentRegistrations<BoostTutorialStep1, BoostTutorialStep3, DailyDealTutorialStep2,
                                     SocialTutorialStep1>
    RegisteredHudLessonSteps;

}  // namespace
}  // namespace Tovra
