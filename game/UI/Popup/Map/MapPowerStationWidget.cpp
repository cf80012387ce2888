/*
 * Ties the power station marker to one country: whether it shows, where it sits, what it is named
 * and which level it tells. ShowFor stores the country's id, which Refresh and Clicked then work
 * from, so it has to come before them.
 */
#include "game/UI/Popup/Map/MapPowerStationWidget.h"

#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/UI/Popup/Map/MapVisuals.h"
#include "game/UI/Popup/Screens.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<MapPowerStationWidget> RegisteredMapPowerStationWidget;

}  // namespace

void MapPowerStationWidget::ShowFor(const std::string& countryId,
                                    Engine::Ref<MapPowerStationVisuals> visuals) {
  _stationId = countryId;
  _root->SetActive(PowerStationManager::DoesCurrentLocationRequireBattery(countryId));
  // Without visuals the button also keeps its former graphic and name, while the level below still
  // follows the new country.
  if (visuals) {
    visuals->PutOnRoot(Object());
    _button->SetGraphic(visuals->ClickableImage);
    // The tutorial lets only that name through.
    _button->Object().SetName("Map_PowerStation_" + _stationId);
    // The picture serves as the button's graphic, so both carry one name, such as
    // Map_PowerStation_X for country X.
    if (visuals->ClickableImage) visuals->ClickableImage->Object().SetName(_button->Object().Name());
  }
  Refresh();
}

void MapPowerStationWidget::Refresh() {
  _levelLabel->SetText(std::to_string(PowerStationManager::GetLevel(_stationId)));
}

void MapPowerStationWidget::Fields(Engine::FieldList& f) {
  f("Root", _root);
  f("button", _button);
  f("levelLabel", _levelLabel);
  f("Clicked", &MapPowerStationWidget::Clicked);
}

void MapPowerStationWidget::Clicked() {
  Screens::Show("PowerStationPopup", {.Key = _stationId, .Source = "map"});
}

}  // namespace Tovra
