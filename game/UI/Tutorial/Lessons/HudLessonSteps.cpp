#include "engine/Drawing/View.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/ConsumableBoostManager.h"
#include "game/Managers/Store/DailyDealManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/UI/Doobers/DooberController.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Aids/TutorialHighlightController.h"
#include "game/UI/Tutorial/Lessons/LessonStep.h"

namespace Tovra {
namespace {

constexpr double SecondsOfFlight = 1;
constexpr Engine::Vector2 AroundSign{40, 40};

// The player takes a boost from its sign, once for all.
struct BoostTutorialStep1 final : LessonStep {
  void Tapped(const Engine::Touch&) override {
    if (std::exchange(gameState()->HasCompletedBoostTutorial, true)) return;
    const std::string& key = defaultSettings().TutorialBoostKey;
    InventoryManager::AddItem(key, 1, "tutorial");
    if (const auto& boost = GameSettingsManager::FindConsumableBoost(key))
      dooberController()->DropBoost(*boost, 1, 1, Engine::View::Center());
    Engine::Routines::After(*this, SecondsOfFlight, [this] { _hasLanded = true; });
  }
  bool HasEnded() const override { return _hasLanded; }

 private:
  bool _hasLanded = false;
};

struct BoostTutorialStep3 final : LessonStep {
  bool HasEnded() const override {
    return ConsumableBoostManager::ActiveProfitMultiplier(gameState()->CurrentLocationId) > 1;
  }
};

// What is free now may have a price tomorrow.
struct DailyDealTutorialStep2 final : LessonStep {
  void OnStepStart() override {
    LessonStep::OnStepStart();
    Screens::Show("PopupStore", {.Key = "DailyDeals", .Source = "tutorial"});
  }
  bool HasEnded() const override { return !DailyDealManager::HasFreeDeal(); }
};

const Engine::ComponentRegistrations<BoostTutorialStep1, BoostTutorialStep3, DailyDealTutorialStep2>
    RegisteredHudLessonSteps;

}  // namespace
}  // namespace Tovra
