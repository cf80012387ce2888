#pragma once

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class DailyRewardsList;
class TransformToggle;
class VideoReward;

// All four weeks of gifts at a glance.
class PopupDailyRewards final : public BasePopup<PopupDailyRewards> {
 public:
  void CollectButtonClicked();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

 private:
  void Refresh();

  Engine::Ref<DailyRewardsList> _rewardsList;
  Engine::Ref<TransformToggle> _collectButtonToggle;
  Engine::Ref<VideoReward> _collectVideo;
};

}  // namespace Tovra
