#pragma once

#include <string>

#include "engine/Math/Vector2.h"
#include "game/UI/Popup/BasePopup.h"

namespace Engine {
class ScrollView;
}

namespace Tovra {

class PowerStationLocationProgressionWidgetListController;
class PowerStationMilestoneWidgetListController;

// All that the batteries of a power station bring, and how far each of its country's locations has come.
class PowerStationMilestonesPopup final : public BasePopup<PowerStationMilestonesPopup> {
 public:
  // Reads the station from Key, which may be empty for the current country's.
  void Open(const ScreenRequest& request) override;

  // A second tap on a location closes its tooltip, and so does time.
  void ToggleTooltip(const std::string& locationId, Engine::Vector2 worldPosition);
  void HideTooltip(bool instantly);

  void OnBeforeShow() override;
  void OnHide() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

 private:
  void ScrollToActive();
  // What it has of the power station, or why it has nothing.
  std::string TooltipTextOf(const std::string& locationId) const;

  Engine::Ref<PowerStationLocationProgressionWidgetListController> _locationProgressionWidgetListController;
  Engine::Ref<PowerStationMilestoneWidgetListController> _milestoneWidgetListController;
  Engine::Ref<Engine::ScrollView> _scrollView;
  Engine::Ref<Engine::SceneObject> _tooltip;
  Engine::Ref<Engine::Label> _tooltipTitle, _tooltipText;
  std::string _powerStationId;
  // Empty while no tooltip shows.
  std::string _tooltipLocationId;
  float _timeLeftToHideTooltip = 0;
};

}  // namespace Tovra
