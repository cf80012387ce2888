/*
 * Runs the lesson on power stations, from a country's map by way of charging generators to the
 * first town on Mars and its tables. MarsTutorial keeps checking whether its map is up and then
 * has the LessonManager look at the lesson's screen. The steps build on MarsTutorialStep, which
 * reports them to the analytics, and those that charge also on ChargingStep, which hides a button.
 * Station() ties them together: it reads the country from the map on each call, so the map's
 * instance has to exist while they run.
 */
#include <algorithm>

#include "engine/Interface/Label.h"
#include "engine/Routines/Routines.h"
#include "engine/Scene/Registrations.h"
#include "engine/Scene/Search.h"
#include "engine/Scene/World.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Economy/Purchases/GeneratorOffers.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Lessons/LessonManager.h"
#include "game/Setting/Features/PowerStationSettingsService.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/PlotSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Locations/PlotState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Popup/Map/SingleCountryMapPopup.h"
#include "game/UI/Popup/PowerStation/PopupPowerStationInfo.h"
#include "game/UI/Tutorial/Lessons/FeatureTutorialManager.h"
#include "game/UI/Tutorial/Lessons/LessonStep.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

constexpr std::string_view FirstTownOnMars = "31";

// That of the country on the map, which is the one that is being explained. Empty once the map has closed.
const std::string& Station() { return SingleCountryMapPopup::Instance()->CurrentCountryId(); }

// Begins on the map of one country, or of any that has a power station.
class MarsTutorial final : public FeatureTutorialManager {
 public:
  void ShowTutorial() override {
    // Raised before the base shows anything and lowered after the base has hidden or finished.
    // Both ways out have to lower it, or the map would keep it after the lesson.
    SingleCountryMapPopup::Instance()->ShowFromMarsTutorial(true);
    FeatureTutorialManager::ShowTutorial();
  }
  void HideTutorial() override {
    FeatureTutorialManager::HideTutorial();
    SingleCountryMapPopup::Instance()->ShowFromMarsTutorial(false);
  }
  void FinishTutorial() override {
    FeatureTutorialManager::FinishTutorial();
    SingleCountryMapPopup::Instance()->ShowFromMarsTutorial(false);
  }
  void Started() override {
    FeatureTutorialManager::Started();
    // Asked again and again, as the map may open or change country at any time. The lesson is
    // looked up by the name of this scene object, so the two names have to agree.
    Engine::Routines::Every(*this, 1, 1, [this] {
      if (IsAtItsMap()) LessonManager::Instance()->LookAtScreenOf(LessonCalled(Object().Name()));
    });
  }
  void Fields(Engine::FieldList& f) {
    FeatureTutorialManager::Fields(f);
    f("country", _country);
  }

 private:
  bool IsAtItsMap() const {
    const auto map = SingleCountryMapPopup::Instance();
    if (!map || !map->IsVisible() || map->IsChangingCountry()) return false;
    // With no country set, any station with at least one ready generator will do. With one set,
    // the ids must match and the generators are not asked about.
    return _country.empty() ? GeneratorOffers::CountReadyGenerators(Station()) > 0 : Station() == _country;
  }

  std::string _country;
};

// Tells the analytics that it has been seen, also when it is broken off.
struct MarsTutorialStep : LessonStep {
  void OnStepStart() override {
    LessonStep::OnStepStart();
    _wasSeen = false;
  }
  void OnStepExit() override {
    LessonStep::OnStepExit();
    // The mark is cleared as it is read, so a second exit without a new start sends nothing, nor
    // does a step whose content was never active.
    if (std::exchange(_wasSeen, false)) AnalyticsManager::Send("mars_tutorial", {{"step_id", _stepId}});
  }
  void Step() override {
    // Looked at before the base step runs, so the content counts as seen even if the step ends in
    // this same frame. Once set, it stays until the next start or exit.
    _wasSeen |= Content->IsActive();
    LessonStep::Step();
  }
  void Fields(Engine::FieldList& f) {
    LessonStep::Fields(f);
    f("stepId", _stepId);
  }

 private:
  std::string _stepId;
  bool _wasSeen = false;
};

// Meanwhile nothing leads away from the generators.
struct ChargingStep : MarsTutorialStep {
  void OnStepStart() override {
    MarsTutorialStep::OnStepStart();
    // Looked up anew at each start and kept, so that the exit gives back the very object that was
    // hidden. If the path finds nothing, both ends leave it be.
    _milestonesButton = Engine::FindByPath(Engine::World::Current().Root(), "PowerStationPopup/All");
    if (_milestonesButton) _milestonesButton->SetActive(false);
  }
  void OnStepExit() override {
    MarsTutorialStep::OnStepExit();
    if (_milestonesButton) _milestonesButton->SetActive(true);
  }

 private:
  Engine::Ref<Engine::SceneObject> _milestonesButton;
};

// Whatever he has paid for.
struct MarsTutorialStep3 final : ChargingStep {
  void OnStepStart() override {
    ChargingStep::OnStepStart();
    // The subscription is made in Started and not here, so an earlier payment may already have set
    // this. Clearing it makes only what is paid from now on count.
    _hasPaid = false;
  }
  void Started() override {
    GameEvents::OnCashRemoved.Subscribe(*this, [this](const std::string&, double) { _hasPaid = true; });
  }
  bool HasEnded() const override { return _hasPaid; }

 private:
  bool _hasPaid = false;
};

// A generator rests after each cube, so nobody is kept waiting where they do not suffice for a battery.
struct MarsTutorialStep4 final : ChargingStep {
  bool HasEnded() const override {
    const PowerStationSetting* station = PowerStationSettingsService::GetPowerStationSetting(Station());
    // A country without a station setting ends the step at once, so the lesson does not get stuck
    // on it.
    if (!station) return true;
    // If 5 cubes are asked for and 3 are in, 2 are left. With two generators ready the step goes
    // on, with one it ends, since the player would have to wait for the other. At 0 or below there
    // is nothing left to charge.
    const int cubesLeft = station->CubesAt(1) - GeneratorOffers::GetGeneratorCubes(Station());
    return cubesLeft <= 0 || cubesLeft > GeneratorOffers::CountReadyGenerators(Station());
  }
};

// The first battery forms, where there is one.
struct MarsTutorialStepAnimate1 final : MarsTutorialStep {
  bool HasEnded() const override {
    // At level 0 no battery has formed, which can happen when the charging step gave up for want
    // of ready generators. There is nothing to watch then, so it ends without waiting for the
    // base's conditions.
    return LessonStep::HasEnded() || GeneratorOffers::GetLevel(Station()) == 0;
  }
};

struct MarsTutorialStep5 final : MarsTutorialStep {
  void OnStepStart() override {
    MarsTutorialStep::OnStepStart();
    // The popup is shared and outlives the step, so the exit has to take this back.
    PopupPowerStationInfo::Instance()->ShouldBlock = true;
  }
  void OnStepExit() override {
    MarsTutorialStep::OnStepExit();
    PopupPowerStationInfo::Instance()->ShouldBlock = false;
  }
};

struct MarsTutorialStep7 final : MarsTutorialStep {
  void OnStepStart() override {
    MarsTutorialStep::OnStepStart();
    // The settings must hold this town, as its name is put into the sentence at each start.
    _locationDescription->SetText(
        Strings::Format(Language::Lookup("mars-tutorial-loc-ready", "Let's go to {0}"),
                        {GameSettingsManager::FindLocation(FirstTownOnMars)->Name}));
  }
  // Being there is enough, by whatever way the player has travelled.
  bool HasEnded() const override { return gameState()->CurrentLocationId == FirstTownOnMars; }
  void Fields(Engine::FieldList& f) {
    MarsTutorialStep::Fields(f);
    f("locationDescription", _locationDescription);
  }

 private:
  Engine::Ref<Engine::Label> _locationDescription;
};

// He has arrived, and can do without the rest.
struct MarsTutorialStep8 final : MarsTutorialStep {
  void Step() override {
    // Set as soon as the sentence shows and not when the step ends, so breaking off afterwards
    // still counts as completed. The |= never takes back a flag that was set earlier.
    gameState()->Guidance->HasCompletedMarsTutorial |= Content->IsActive();
    MarsTutorialStep::Step();
  }
};

// Shows a table that is reserved for one strain, or one that is not, to whoever has never planted the first.
struct MarsTutorialStep9 final : MarsTutorialStep {
  void OnStepStart() override {
    MarsTutorialStep::OnStepStart();
    // Searches the tables of all towns, not just this one. One that is assigned and whose setting
    // requires a strain is enough. The answer is found once, at the start, so planting such a
    // table during the step does not change it.
    _isKnown = std::ranges::any_of(gameState()->Business->AllGrowLocationsState, [](const auto& entry) {
      return std::ranges::any_of(entry.second->Plots, [](const auto& table) {
        return table->IsAssigned() && table->plotSetting() && IsReserved(*table->plotSetting());
      });
    });
    const GrowLocationState& town = *locationState();
    const auto table = _isReserved ? town.FirstRequiredStrainPlot() : town.FirstDefaultPlot();
    // The table differs from town to town, so the path is made here: index 4 gives
    // "PlotComponent#4". If the town has no such table, Hand stays as it was.
    if (table) Hand = "PlotComponent#" + std::to_string(table->Index);
  }
  bool HasEnded() const override { return _isKnown; }
  void Fields(Engine::FieldList& f) {
    MarsTutorialStep::Fields(f);
    f("isReserved", _isReserved);
  }

 private:
  static bool IsReserved(const PlotSetting& table) { return !table.RequiredStrainKey.empty(); }

  bool _isReserved = false;
  bool _isKnown = false;
};

const Engine::ComponentRegistrations<MarsTutorial, MarsTutorialStep, MarsTutorialStep3, MarsTutorialStep4,
                                     MarsTutorialStepAnimate1, MarsTutorialStep5, MarsTutorialStep7,
                                     MarsTutorialStep8, MarsTutorialStep9>
    RegisteredPowerLessonSteps;

}  // namespace
}  // namespace Tovra
