/*
 * Runs the screen of one station: it opens for a country, turns a purchase into a sound or a
 * message, and lets the bought cube fly into the tank. BuyLevel asks the manager and reports the
 * result; the cube takes off in answer to the level-up event, through SendCube. Level and cubes
 * are read from the tank widget, so they trail the manager while cubes fly. Open sets the station
 * id before Show, and the other steps rely on it.
 */
#include "game/UI/Popup/PowerStation/PowerStationPopup.h"

#include "engine/Scene/Registration.h"
#include "game/Core/Events/PowerStationEvents.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/State/GameState.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/PowerStation/PowerStationGeneratorWidget.h"
#include "game/UI/Popup/PowerStation/PowerStationWidget.h"

namespace Tovra {

using namespace Engine;

const ComponentRegistration<PowerStationPopup> RegisteredPowerStationPopup;

int PowerStationPopup::PowerStationLevel() const { return _powerStationWidget->GetLevelInt(); }

int PowerStationPopup::PowerStationCubes() const { return _powerStationWidget->GetAmountOfCubes(); }

void PowerStationPopup::Open(const ScreenRequest& request) {
  const std::string id = request.Key.empty() ? gameState()->CurrentCountryId() : request.Key;
  // Tested before the id is stored, so a refused request leaves the held station as it was and
  // sends no analytics event.
  if (!PowerStationManager::DoesCurrentLocationRequireBattery(id)) return;
  _powerStationId = id;
  AnalyticsManager::Send("mars_station_view", {{"ui_id", "mars_station_screen"},
                                               {"ui_type", "screen"},
                                               {"source", request.Source},
                                               {"location_id", "mars_power_station"}});
  Show();
}

void PowerStationPopup::BuyLevel(const std::string& generatorId) {
  using enum EPowerStationGeneratorLevelUpResult;
  const auto result = PowerStationManager::TryLevelUpPowerStationGenerator(_powerStationId, generatorId);
  if (result == SUCCESS) {
    SoundManager::Play("Card-Rare");
  } else if (result == NOT_ENOUGH_RESOURCES || result == ERROR) {
    // A country where the player has never been has no cash either.
    const auto& payer = GameSettingsManager::FindCountry(generatorId);
    // The generator's id doubles as the id of the country that pays, and stands in for the name if
    // no such country is configured.
    Say("not-enough-cash", "Not enough {0} cash", {payer ? payer->Name : generatorId});
  } else if (result == COOLDOWN) {
    const auto generator = PowerStationManager::FindGenerator(_powerStationId, generatorId);
    Say("powerstation-cooldown-message", "Available in {0}",
        {Quelmar::QuelmarTimespanExtensions::ToReadableStringLong(
            Quelmar::Duration(generator->CooldownTimeRemaining()))});
  } else if (result != MAX_LEVEL) {
    // MAX_LEVEL passes without sound, message or log; only a result unknown to the branches above
    // gets here.
    Quelmar::Dev::LogError("Undefined behaviour on power station generator upgrade UI flow");
  }
}

void PowerStationPopup::OnPowerStationInfoClicked() {
  Screens::Show("PopupPowerStationInfo", {.Key = _powerStationId});
}

void PowerStationPopup::ShowMilestones() {
  Screens::Show("PowerStationMilestonesPopup", {.Key = _powerStationId});
}

void PowerStationPopup::OnBeforeShow() {
  // Has to come first: Show gives the tank widget its station id, which Refresh and
  // CountArrivedCubes below read.
  KeepFresh(
      [this] {
        _powerStationWidget->Show(_powerStationId);
        _generatorWidgetListController->ShowStation(_powerStationId);
      },
      {});
  // Follows a count instead of an event. If a purchase takes the manager from 12 cubes to 13 while
  // one flies, the count stays 12 and turns 13 on landing, which is when the tank should change.
  KeepFresh([this] { _powerStationWidget->Refresh(); },
            {[this] { return _powerStationWidget->CountArrivedCubes(); }});
  KeepFresh([this] { _newMilestonesTag->SetActive(PowerStationManager::HasNewMilestones(_powerStationId)); },
            {GameEvents::OnPowerStationNewMilestoneClear, GameEvents::OnPowerStationBoostAchieved,
             GameEvents::OnPowerStationUnlockAchieved});
  GameEvents::OnPowerStationGeneratorLevelUp.Subscribe(
      Showing(), [this](const std::string& stationId, const std::string& generatorId) {
        // The event names its station; a level-up at another one must not send a cube into this
        // tank.
        if (stationId == _powerStationId) SendCube(generatorId);
      });
}

void PowerStationPopup::OnHide() {
  // Ends the flights and the hum before the event goes out, so its listeners find no cube still in
  // the air.
  _powerStationWidget->FinishAnimations();
  GameEvents::TriggerPowerStationPopupClosed();
}

void PowerStationPopup::Fields(FieldList& f) {
  Popup::Fields(f);
  f("PowerStationWidget", _powerStationWidget);
  f("GeneratorWidgetListController", _generatorWidgetListController);
  f("NewMilestonesTag", _newMilestonesTag);
  f("OnPowerStationInfoClicked", &PowerStationPopup::OnPowerStationInfoClicked);
  f("ShowMilestones", &PowerStationPopup::ShowMilestones);
}

void PowerStationPopup::SendCube(const std::string& generatorId) {
  const Ref<PowerStationGeneratorWidget> generator = _generatorWidgetListController->Find(generatorId);
  // Without a widget nothing flies, and as only flying cubes are held back from the count, the new
  // one counts as arrived at once.
  if (!generator) return;
  _powerStationWidget->SpawnCube(generator->GetCubeSpawnPosition(), generator->GetCubeSpawnDelay());
  generator->PlaySpawnCubeAnimation();
}

}  // namespace Tovra
