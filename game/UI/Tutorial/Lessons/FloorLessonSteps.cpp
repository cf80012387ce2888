#include "engine/Scene/Registrations.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/TutorialGates.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/State/Cards/ManagerLocationState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Tutorial/Lessons/LessonStep.h"

namespace Tovra {
namespace {

// Somebody begins a shift, as soon as there is something to do.
struct ManagerTutorialStep2 final : LessonStep {
  bool IsDue() const override { return locationState()->AssignedPlotCount() > 0; }
  bool HasEnded() const override {
    const auto& staff = locationState()->Managers;
    return std::ranges::any_of(staff, [](const auto& manager) { return manager->IsBoostActive(); });
  }
};

// That shift ends, which may take an hour.
struct ManagerTutorialStep3 final : LessonStep {
  bool IsDue() const override { return _isDue; }
  void Started() override {
    GameEvents::OnManagerDeactivated.Subscribe(*this, [this](const auto&) { _isShiftOver = true; });
  }
  void Step() override {
    _isDue = _isDue || (_isShiftOver && !TutorialGates::IsAnyTutorialActive());
    LessonStep::Step();
  }

 private:
  bool _isShiftOver = false;
  bool _isDue = false;
};

struct AutoReplantTutorialStep2 final : LessonStep {
  bool HasEnded() const override { return ReplantingModeManager::IsReplanting(); }
};

// The store and much else stay away while tables are being moved.
struct AutoReplantTutorialStep4 final : LessonStep {
  void OnStepExit() override {
    LessonStep::OnStepExit();
    ReplantingModeManager::Instance()->SetIsReplanting(false);
  }
};

const Engine::ComponentRegistrations<ManagerTutorialStep2, ManagerTutorialStep3, AutoReplantTutorialStep2,
                                     AutoReplantTutorialStep4>
    RegisteredFloorLessonSteps;

}  // namespace
}  // namespace Tovra
