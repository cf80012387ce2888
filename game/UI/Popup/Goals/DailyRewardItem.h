#pragma once

#include <vector>

#include "game/Setting/Forward.h"
#include "game/UI/Components/EagerFinger.h"
#include "game/UI/Components/Freshness.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class TransformToggle;

// One day of the calendar of gifts.
class DailyRewardItem final : public BaseComponent {
 public:
  void Show(const Engine::Ptr<DailyRewardSetting>& day);

  void OnClicked();

  void Fields(Engine::FieldList& f);

 private:
  Engine::Ptr<DailyRewardSetting> _day;
  EagerFinger _finger;

  Engine::Ref<Engine::Label> _dayLabel, _rewardLabel, _countLabel;
  Engine::Ref<Engine::Image> _icon;
  // For the last day of each week.
  Engine::Ref<Engine::SceneObject> _rareBackground, _countRoot;
  Engine::Ref<Engine::FadeGroup> _card;
  Engine::Ref<TransformToggle> _stateToggle;
};

// The whole calendar.
class DailyRewardsList final : public UIListController<DailyRewardItem, Engine::Ptr<DailyRewardSetting>> {
 public:
  // The one that the player gets next. None without a calendar.
  Engine::Ref<DailyRewardItem> FindNext();

 private:
  std::vector<Engine::Ptr<DailyRewardSetting>> GetDataItems() override;
  void RefreshDisplayItem(DailyRewardItem& item, const Engine::Ptr<DailyRewardSetting>& day) override {
    item.Show(day);
  }
};

// Counts down to the next gift, in the label of its object.
class DailyRewardCountdown final : public FreshComponent {
 public:
  static std::string Text();

  void Started() override;
};

}  // namespace Tovra
