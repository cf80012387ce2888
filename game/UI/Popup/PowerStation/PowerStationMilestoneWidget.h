#pragma once

#include <string>

#include "game/Setting/Features/PowerStationMilestones.h"
#include "game/UI/Popup/PowerStation/PowerStationList.h"

namespace Tovra {

class TransformToggle;

enum class EPowerStationMilestoneWidgetView { LOCKED, UNLOCKED, CURRENT };
constexpr auto EnumNames(EPowerStationMilestoneWidgetView) { return "LOCKED, UNLOCKED, CURRENT"; }

// What one battery of a power station brings.
class PowerStationMilestoneWidget final : public BaseComponent {
 public:
  // CURRENT is what the next battery brings.
  static EPowerStationMilestoneWidgetView ViewOf(const std::string& stationId,
                                                 const PowerStationMilestoneSetting& milestone);

  void Show(const std::string& stationId, const PowerStationMilestone& milestone);

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<Engine::Image> _locationLandmark;
  Engine::Ref<Engine::Label> _milestoneLevelLabel, _milestoneDescriptionLabel;
  Engine::Ref<Engine::SceneObject> _activeArrow, _newTag;
  Engine::Ref<TransformToggle> _views;
};

// All that the batteries of a station bring, in the order of its milestones.
class PowerStationMilestoneWidgetListController final
    : public PowerStationList<PowerStationMilestoneWidget, PowerStationMilestone> {
 public:
  // Where the news begin: the first row that is new or next. None when there is neither.
  std::optional<std::size_t> FindActive() const;

 private:
  std::vector<PowerStationMilestone> GetDataItems() override;
};

}  // namespace Tovra
