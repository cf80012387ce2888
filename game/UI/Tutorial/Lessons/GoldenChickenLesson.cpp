/*
 * Begins a lesson when the player's first hen is unlocked, waits while she moves in, and later
 * waits until her egg is gone. The manager replaces Started without calling the base class, so
 * neither a waiting lesson nor a HUD alert begins it, and the unlocking does so instead. Both
 * steps replace HasEnded, which LessonStep::Step asks in each frame.
 */
#include <algorithm>

#include "engine/Scene/Registrations.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Gameplay/Dispensary/GoldenChickenDispensaryController.h"
#include "game/Gameplay/GameScene.h"
#include "game/Managers/Store/GoldenChickenManager.h"
#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/GoldenChickenState.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Lessons/FeatureTutorialManager.h"
#include "game/UI/Tutorial/Lessons/LessonStep.h"

namespace Tovra {
namespace {

constexpr std::string_view StatusScreen = "PopupGoldenChickenStatus";

// Follows the player's first hen, wherever she was bought.
struct CollectGoldenChickenTutorial final : FeatureTutorialManager {
  void Started() override {
    GameEvents::OnGoldenChickenUnlocked.Subscribe(*this, [this](const auto&) {
      // Counts on the new hen being marked as unlocked before the event goes out: the first then
      // gives 1, and a second gives 2 and begins nothing.
      const auto count = std::ranges::count_if(gameState()->Commerce->GoldenChickens,
                                               [](const auto& entry) { return entry.second->IsUnlocked; });
      if (count == 1 && TutorialGates::FirstLesson::IsGiven() && !TutorialGates::IsAnyTutorialActive())
        ShowTutorial();
    });
  }
};

// She moves in, and lays. Bought from afar, she shows on her screen alone.
struct CollectGoldenChickenTutorialStep1 final : LessonStep {
  bool HasEnded() const override {
    // Without this pause the step could end before she has begun to move. Where there is no corner
    // for her, it ends after the same half second.
    constexpr float SecondsToBegin = 0.5f;
    const auto corner = Engine::FindBelow<GoldenChickenDispensaryController>(GameScene::Instance()->Object());
    return Screens::IsVisible(StatusScreen) ||
           (TimeSinceStepStarted > SecondsToBegin && !(corner && corner->IsMovingIn()));
  }
};

struct CollectGoldenChickenTutorialStep3 final : LessonStep {
  bool HasEnded() const override {
    const auto chicken = GoldenChickenManager::GetGoldenChickenController(gameState()->CurrentCountryId());
    // A country without a controller lets the step pass, so that the lesson does not wait for an
    // egg that is not there.
    return !chicken || !chicken->HasEgg();
  }
};

const Engine::ComponentRegistrations<CollectGoldenChickenTutorial, CollectGoldenChickenTutorialStep1,
                                     CollectGoldenChickenTutorialStep3>
    RegisteredCollectGoldenChickenTutorial;

}  // namespace
}  // namespace Tovra
