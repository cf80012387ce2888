/*
 * Tells the player that a battery is missing, reports the view to analytics with the source of the
 * request, and leads on to the station. The id kept from Key in Open is what the button later
 * passes to the station's screen, with this popup as the source.
 */
#include "game/UI/Popup/PowerStation/PopupNotEnoughBatteries.h"

#include "engine/Records/FieldList.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/AnalyticsManager.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupNotEnoughBatteries> RegisteredPopupNotEnoughBatteries;

constexpr const char* UiId = "mars_battery_lock_popup";

}  // namespace

void PopupNotEnoughBatteries::Open(const ScreenRequest& request) {
  _powerStationId = request.Key;
  Show();
  AnalyticsManager::Send("mars_battery_lock_view",
                         {{"ui_id", UiId}, {"ui_type", "popup"}, {"source", request.Source}});
}

void PopupNotEnoughBatteries::OnGoToPower() {
  Screens::Show("PowerStationPopup", {.Key = _powerStationId, .Source = UiId});
  Hide();
}

void PopupNotEnoughBatteries::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("OnGoToPower", &PopupNotEnoughBatteries::OnGoToPower);
}

}  // namespace Tovra
