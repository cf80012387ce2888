/*
 * Shows the milestones of a station as locked, unlocked or current, measured against the station's
 * level. ViewOf is static, so the list can judge a row from its data without a widget. Show uses
 * the same rule, which keeps the arrow in step with the row that FindActive takes for the next
 * one.
 */
#include "game/UI/Popup/PowerStation/PowerStationMilestoneWidget.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Records/EnumNames.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/Features/PowerStationSettingsService.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/PowerStation/PowerStationTexts.h"

namespace Tovra {

const Engine::ComponentRegistration<PowerStationMilestoneWidget> RegisteredPowerStationMilestoneWidget;
const Engine::ComponentRegistration<PowerStationMilestoneWidgetListController> RegisteredMilestoneList;

// At level 3, milestones of levels up to 3 are UNLOCKED, those of level 4 CURRENT and those from 5
// on LOCKED. Milestones that share a level share a view, and once the level has reached the
// highest of them none is CURRENT.
EPowerStationMilestoneWidgetView PowerStationMilestoneWidget::ViewOf(
    const std::string& stationId, const PowerStationMilestoneSetting& milestone) {
  using enum EPowerStationMilestoneWidgetView;
  const int level = PowerStationManager::GetLevel(stationId);
  if (milestone.Level == level + 1) return CURRENT;
  return milestone.Level <= level ? UNLOCKED : LOCKED;
}

void PowerStationMilestoneWidget::Show(const std::string& stationId, const PowerStationMilestone& milestone) {
  const PowerStationMilestoneSetting& setting = milestone.Setting();
  const EPowerStationMilestoneWidgetView view = ViewOf(stationId, setting);
  _locationLandmark->SetSprite(PowerStationTexts::LandmarkOf(setting.LocationId));
  _milestoneLevelLabel->SetText(std::to_string(setting.Level));
  _milestoneDescriptionLabel->SetText(PowerStationTexts::DescribeWithPlace(milestone));
  _activeArrow->SetActive(view == EPowerStationMilestoneWidgetView::CURRENT);
  // Independent of the view: the manager decides what is new, not the comparison of levels.
  _newTag->SetActive(PowerStationManager::IsNewMilestone(stationId, setting.Id));
  _views->Show(Engine::EnumName(view));
}

void PowerStationMilestoneWidget::Fields(Engine::FieldList& f) {
  f("locationLandmark", _locationLandmark);
  f("milestoneLevelLabel", _milestoneLevelLabel);
  f("milestoneDescriptionLabel", _milestoneDescriptionLabel);
  f("activeArrow", _activeArrow);
  f("newTag", _newTag);
  f("views", _views);
}

std::optional<std::size_t> PowerStationMilestoneWidgetListController::FindActive() const {
  const auto& rows = DataItems();
  // Whichever comes first in the list wins. If the row for level 3 is still new and level 4 is
  // next, the result is the index of the former, provided it stands earlier.
  const auto row = std::ranges::find_if(rows, [this](const PowerStationMilestone& milestone) {
    return PowerStationManager::IsNewMilestone(StationId(), milestone.Setting().Id) ||
           PowerStationMilestoneWidget::ViewOf(StationId(), milestone.Setting()) ==
               EPowerStationMilestoneWidgetView::CURRENT;
  });
  // Returns an index into the data, counted from 0, so 0 is a valid find and must not be taken for
  // none.
  return row == rows.end() ? std::nullopt : std::optional<std::size_t>(row - rows.begin());
}

std::vector<PowerStationMilestone> PowerStationMilestoneWidgetListController::GetDataItems() {
  const PowerStationSetting* station = PowerStationSettingsService::GetPowerStationSetting(StationId());
  // A station without settings has no rows, and FindActive then finds none.
  return station ? station->Milestones : std::vector<PowerStationMilestone>();
}

}  // namespace Tovra
