/*
 * Shows for one location of a station's country whether it has power and how many of its
 * milestones are achieved. The list looks the station's id up as a country id and offers that
 * country's locations; its base passes each drawn location to Show together with the station. Show
 * keeps the location's id, which a tap later hands to the milestones screen.
 */
#include "game/UI/Popup/PowerStation/PowerStationLocationProgressionWidget.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/UI/Popup/PowerStation/PowerStationMilestonesPopup.h"
#include "game/UI/Popup/PowerStation/PowerStationTexts.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PowerStationLocationProgressionWidget> RegisteredProgressionWidget;
const Engine::ComponentRegistration<PowerStationLocationProgressionWidgetListController>
    RegisteredProgressionList;

}  // namespace

void PowerStationLocationProgressionWidget::Show(const std::string& stationId,
                                                 const std::string& locationId) {
  _locationId = locationId;
  const bool hasPower = !PowerStationManager::IsLocationBlockedByPowerStation(stationId, locationId);
  const auto count = PowerStationManager::CountMilestones(stationId, locationId);
  _landmarkIcon->SetSprite(PowerStationTexts::LandmarkOf(locationId));
  // Without power the landmark is tinted as unlit, and the power sign below is hidden to match.
  _landmarkIcon->SetColor(hasPower ? Engine::Color() : PowerStationTexts::Unlit);
  _powerSign->SetActive(hasPower);
  // With 2 of 5 milestones achieved this reads 2/5.
  _progressLabel->SetText(
      Strings::Format("{0}/{1}", {std::to_string(count.Achieved), std::to_string(count.All)}));
}

void PowerStationLocationProgressionWidget::OnButtonClicked() {
  // Passes a world position, so that the screen need not know this widget's layout. If that screen
  // does not exist, the tap does nothing.
  if (const auto screen = PowerStationMilestonesPopup::Instance())
    screen->ToggleTooltip(_locationId, _tooltipPosition->transform().WorldPosition());
}

void PowerStationLocationProgressionWidget::Fields(Engine::FieldList& f) {
  f("landmarkIcon", _landmarkIcon);
  f("progressLabel", _progressLabel);
  f("powerSign", _powerSign);
  f("tooltipPosition", _tooltipPosition);
  f("OnButtonClicked", &PowerStationLocationProgressionWidget::OnButtonClicked);
}

std::vector<std::string> PowerStationLocationProgressionWidgetListController::GetDataItems() {
  const auto& country = GameSettingsManager::FindCountry(StationId());
  // An id that matches no country gives an empty list.
  return country ? country->Locations : std::vector<std::string>();
}

}  // namespace Tovra
