/*
 * Steps of the lesson on concentrates, held at the first row of the current town. One shows the
 * kind of plant its press favours, one opens and closes the press's screen, and one records the
 * lesson as completed. The first two reach the press through FirstRow, so they speak of the same
 * row as long as the player stays in the town.
 */
#include "engine/Interface/Image.h"
#include "engine/Scene/Registrations.h"
#include "game/Setting/ConcentrateSettings.h"
#include "game/Setting/Lookups/ConcentrateLookups.h"
#include "game/Skins/AssetManager.h"
#include "game/State/GameState.h"
#include "game/State/Locations/ConcentrateState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/GrowRoomState.h"
#include "game/State/Locations/PlotGroupState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Tutorial/Lessons/LessonStep.h"

namespace Tovra {
namespace {

const PlotGroupState& FirstRow() {
  // Needs a current location whose grow room has at least one group of plots, since the first
  // entry is taken as it comes.
  return *BaseComponent::gameState()->CurrentLocationState()->GrowRoom->AllPlotGroups().begin()->second;
}

// Shows the kind of plant that the first press likes.
struct ConcentrateTutorialStep4 final : LessonStep {
  void OnStepStart() override {
    LessonStep::OnStepStart();
    SetPhenoType();
  }
  void SetPhenoType() {
    const auto& press = FirstRow().concentrateState;
    const Engine::Ptr<ConcentrateSettings> setting =
        press ? ConcentrateLookups::GetConcentrateSettings(press->AssignedType) : nullptr;
    // The row may have no press, or its type no setting. The picture then stays as it was.
    if (!setting) return;
    constexpr std::string_view Kinds[] = {"pheno_indica", "pheno_sativa", "pheno_hybrid"};
    // The strain's value is the index, so the names must keep the order of the enum: 0 takes the
    // first, 2 the last. A further kind needs a further name here.
    _phenoType->SetSprite(AssetManager::FindSprite(Kinds[static_cast<int>(setting->ConcentrateBonusStrain)]));
  }
  void Fields(Engine::FieldList& f) {
    LessonStep::Fields(f);
    f("PhenoType", _phenoType);
  }

 private:
  Engine::Ref<Engine::Image> _phenoType;
};

// The screen of the first press opens by itself, and closes behind the last sentence.
struct ConcentrateTutorialStep5 final : LessonStep {
  void OnStepStart() override {
    LessonStep::OnStepStart();
    // Each step of this type asks for the screen at its start, but only the one marked as last
    // hides it, so it can stay open from sentence to sentence.
    Screens::Show("ConcentratePopup", {.Key = FirstRow().PlotGroupId, .Source = "tutorial"});
  }
  void OnStepExit() override {
    LessonStep::OnStepExit();
    if (_isLast) Screens::Hide("ConcentratePopup");
  }
  void Fields(Engine::FieldList& f) {
    LessonStep::Fields(f);
    f("isLast", _isLast);
  }

 private:
  bool _isLast = false;
};

// Whoever has come so far may skip it all at the next event.
struct ConcentrateTutorialStep3 final : LessonStep {
  void Tapped(const Engine::Touch& touch) override {
    // Both flags are set before the base sees the tap, so they hold even if the base ignores it as
    // a quick second one.
    gameState()->Guidance->HasCompletedConcentrateTutorial =
        gameState()->Guidance->HasCompletedEventTutorial = true;
    LessonStep::Tapped(touch);
  }
};

const Engine::ComponentRegistrations<ConcentrateTutorialStep3, ConcentrateTutorialStep4,
                                     ConcentrateTutorialStep5>
    RegisteredPressLessonSteps;

}  // namespace
}  // namespace Tovra
