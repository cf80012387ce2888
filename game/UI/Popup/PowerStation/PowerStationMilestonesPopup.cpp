/*
 * Fills two lists with what a power station brings and runs one tooltip shared by the locations.
 * Open stores the station id before Show, because the refill in OnBeforeShow and the tooltip texts
 * read it, and scrolls to the active milestone after the layout. ToggleTooltip, HideTooltip and
 * StepWhileVisible work together through _tooltipLocationId, which tells whose tooltip shows and
 * whether its time runs. OnHide gives the station id up, so another showing has to begin with
 * Open.
 */
#include "game/UI/Popup/PowerStation/PowerStationMilestonesPopup.h"

#include <set>

#include "engine/Arranging/LayoutPass.h"
#include "engine/Core/Clock.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/PowerStationEvents.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/Features/PowerStationSettingsService.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Popup/PowerStation/PowerStationLocationProgressionWidget.h"
#include "game/UI/Popup/PowerStation/PowerStationMilestoneWidget.h"
#include "game/UI/Popup/PowerStation/PowerStationTexts.h"
#include "game/Util/ScrollRectExtensions.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using namespace Engine;
using Language::Lookup;

const ComponentRegistration<PowerStationMilestonesPopup> RegisteredPowerStationMilestonesPopup;

constexpr float TooltipSeconds = 5;
constexpr float TooltipScaleSeconds = 0.1f;
constexpr float ScrollSeconds = 0.8f;
// So many rows show from the top at once.
constexpr std::size_t FirstRows = 3;

// Reached or not.
std::set<BoosterTypes> BoostTypesOf(const std::string& stationId, const std::string& locationId) {
  // A set, so that several boosts of one type make one row in the tooltip. An unknown station or a
  // location without milestones gives an empty set.
  std::set<BoosterTypes> types;
  const PowerStationSetting* station = PowerStationSettingsService::GetPowerStationSetting(stationId);
  const auto* milestones = station ? station->Locations.Find(locationId) : nullptr;
  if (!milestones) return types;
  for (const auto& boost : milestones->Boosts) types.insert(boost->booster.BoosterType);
  return types;
}

}  // namespace

void PowerStationMilestonesPopup::Open(const ScreenRequest& request) {
  _powerStationId = request.Key.empty() ? gameState()->CurrentCountryId() : request.Key;
  AnalyticsManager::Send("mars_progress_view", {{"ui_id", "mars_progress_popup"},
                                                {"ui_type", "popup"},
                                                {"source", "mars_station_screen"},
                                                {"location_id", "mars_power_station"}});
  Show();
  // The scroll target is a share of the list's height, which is settled only once the rows have
  // been laid out.
  AfterLayout(Showing(), [this] { ScrollToActive(); });
}

void PowerStationMilestonesPopup::ToggleTooltip(const std::string& locationId, Vector2 worldPosition) {
  if (_tooltipLocationId == locationId) return HideTooltip(false);
  // Has to be read before the id is overwritten, since it tells a move between two locations from
  // a fresh opening.
  const bool isOpen = !_tooltipLocationId.empty();
  _tooltipLocationId = locationId;
  _timeLeftToHideTooltip = TooltipSeconds;
  const auto& location = GameSettingsManager::FindLocation(locationId);
  _tooltipTitle->SetText(location ? std::string(location->Name) : "");
  _tooltipText->SetText(TooltipTextOf(locationId));

  // A shrink still running from HideTooltip would otherwise end by deactivating the tooltip that
  // opens here.
  Tweens::Kill(_tooltip);
  _tooltip->SetActive(true);
  _tooltip->transform().SetWorldPosition(worldPosition);
  // An open tooltip jumps to its new place at full size, even if its growth was cut short; a fresh
  // one grows from nothing.
  _tooltip->transform().SetScale(isOpen ? Vector2{1, 1} : Vector2{});
  if (!isOpen) TweenScale(_tooltip, 1, TooltipScaleSeconds);
  SoundManager::Play("Mars-Power-Station-Tooltip");
}

void PowerStationMilestonesPopup::HideTooltip(bool instantly) {
  // Cleared at once, not when the shrink ends: the countdown stops, and a tap during the shrink
  // opens the tooltip again instead of closing it.
  _tooltipLocationId.clear();
  Tweens::Kill(_tooltip);
  if (instantly) return _tooltip->SetActive(false);
  TweenScale(_tooltip, 0, TooltipScaleSeconds).OnComplete([tooltip = _tooltip] {
    tooltip->SetActive(false);
  });
}

void PowerStationMilestonesPopup::OnBeforeShow() {
  KeepFresh(
      [this] {
        // Closed without a tween, as its text and place belong to the rows about to be replaced.
        HideTooltip(true);
        _locationProgressionWidgetListController->ShowStation(_powerStationId);
        _milestoneWidgetListController->ShowStation(_powerStationId);
      },
      {GameEvents::OnPowerStationLevelUp});
}

void PowerStationMilestonesPopup::OnHide() {
  // std::exchange empties the field before the manager is called, so a second OnHide without an
  // Open in between clears nothing.
  if (!_powerStationId.empty()) PowerStationManager::ClearNewMilestones(std::exchange(_powerStationId, {}));
}

void PowerStationMilestonesPopup::StepWhileVisible() {
  if (_tooltipLocationId.empty()) return;
  _timeLeftToHideTooltip -= Clock::Current().FrameSeconds();
  if (_timeLeftToHideTooltip <= 0) HideTooltip(false);
}

void PowerStationMilestonesPopup::Fields(FieldList& f) {
  Popup::Fields(f);
  f("LocationProgressionWidgetListController", _locationProgressionWidgetListController);
  f("MilestoneWidgetListController", _milestoneWidgetListController);
  f("ScrollView", _scrollView);
  f("Tooltip", _tooltip);
  f("TooltipTitle", _tooltipTitle);
  f("TooltipText", _tooltipText);
}

void PowerStationMilestonesPopup::ScrollToActive() {
  const auto active = _milestoneWidgetListController->FindActive();
  if (!active) return;
  const auto index = static_cast<float>(*active);
  const auto count = static_cast<float>(_milestoneWidgetListController->DataItems().size());
  // 1 is the top and 0 the bottom. With 10 rows, active index 2 keeps 1, while index 5 gives 1 -
  // (5 - 0.6) / 10 = 0.56.
  const float target = *active < FirstRows ? 1 : 1 - std::min((index - 0.6f) / count, 1.0f);
  _scrollView->SetNormalizedPosition({0, 1});
  ScrollRectExtensions::ScrollTo(_scrollView, Axis::Vertical, target, ScrollSeconds)
      .WithEase(Ease::InOutCubic);
}

std::string PowerStationMilestonesPopup::TooltipTextOf(const std::string& locationId) const {
  const PowerStationUnlock* gate = nullptr;
  // The order of the checks decides the message: missing power comes before a locked location, so
  // the player is not sent to the map for a place that still waits for its battery. gate is read
  // only when the call returns true.
  if (PowerStationManager::IsLocationBlockedByPowerStation(_powerStationId, locationId, &gate)) {
    return Strings::Format(Lookup("powerstation-location-dark", "No power yet.\nBattery {0} brings it."),
                           {std::to_string(gate->Setting.Level)});
  }
  const auto& state = gameState()->FindLocationState(locationId);
  if (!state || !state->IsUnlocked)
    return Lookup("powerstation-location-locked", "The power is on.\nOpen it on the map!");

  std::string text;
  const auto add = [&text](const std::string& name, const std::string& value) {
    text += (text.empty() ? "" : "\n") + name + ": " + value;
  };
  // LOCATION is left out, because only an unlocked location gets this far. A type without unlocks
  // here gets no row; 2 of 5 reached reads "2/5".
  for (const auto type : {EPowerStationUnlockType::ROOM, EPowerStationUnlockType::RENOVATION}) {
    const auto count = PowerStationManager::CountUnlocks(_powerStationId, locationId, type);
    if (count.All > 0)
      add(PowerStationTexts::NameOf(type), std::to_string(count.Achieved) + '/' + std::to_string(count.All));
  }
  // A type gets its row even when its active effect is 0, which then reads "0%".
  for (const BoosterTypes type : BoostTypesOf(_powerStationId, locationId)) {
    const float effect = PowerStationManager::GetActiveBoostEffect(_powerStationId, locationId, type);
    add(PowerStationTexts::NameOf(type), PowerStationTexts::Percentage(effect));
  }
  return text.empty() ? Lookup("powerstation-location-on", "The power is on.") : text;
}

}  // namespace Tovra
