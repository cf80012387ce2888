#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/ConcentrateSettings.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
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
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const PlotGroupState& FirstRow() {
  return *BaseComponent::gameState()->CurrentLocationState()->GrowRoom->AllPlotGroups().begin()->second;
}

// Says where the player has come.
struct ConcentrateTutorialStep1 final : LessonStep {
  void OnStepStart() override {
    LessonStep::OnStepStart();
    constexpr Language::Text Welcome{"event-tutorial-welcome-concentrate",
                                     "Welcome to {name}!\\n\\nAre you ready for an all\\nnew challenge?"};
    _speechLabel->SetText(Strings::ReplaceAll(Language::Lookup(Welcome), "{name}",
                                              EventManager::CurrentLocationEventSetting()->Name));
  }
  void Fields(Engine::FieldList& f) {
    LessonStep::Fields(f);
    f("SpeechLabel", _speechLabel);
  }

 private:
  Engine::Ref<Engine::Label> _speechLabel;
};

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
    if (!setting) return;
    constexpr std::string_view Kinds[] = {"pheno_indica", "pheno_sativa", "pheno_hybrid"};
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
    gameState()->Guidance->HasCompletedConcentrateTutorial =
        gameState()->Guidance->HasCompletedEventTutorial = true;
    LessonStep::Tapped(touch);
  }
};

const Engine::ComponentRegistrations<ConcentrateTutorialStep1, ConcentrateTutorialStep3,
                                     ConcentrateTutorialStep4, ConcentrateTutorialStep5>
    RegisteredPressLessonSteps;

}  // namespace
}  // namespace Tovra
