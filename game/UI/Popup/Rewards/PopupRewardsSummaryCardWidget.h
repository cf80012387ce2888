#pragma once

#include "game/UI/Popup/Rewards/PopupRewardsModel.h"
#include "game/UI/Widgets/UIListController.h"

namespace Engine {
class ClipPlayer;
}

namespace Tovra {

class PopupRewardsCardVisualWidget;

// One of all rewards at the end of a reveal.
class PopupRewardsSummaryCardWidget final : public Engine::Component {
 public:
  // It springs up after that time.
  void Show(const PopupRewardsCardWidgetModel& card, float delay);

  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::ClipPlayer& Clips() const;

  Engine::Ref<PopupRewardsCardVisualWidget> _front;
  Engine::Ref<Engine::Label> _title;
  float _delay = 0;
};

// Those of one reveal, each a little later than the one before.
class PopupRewardsSummaryCardWidgetListController final
    : public UIListController<PopupRewardsSummaryCardWidget, const PopupRewardsCardWidgetModel*> {
 public:
  // The cards must last until the next are shown.
  void Show(const std::vector<PopupRewardsCardWidgetModel>& cards);

 private:
  std::vector<const PopupRewardsCardWidgetModel*> GetDataItems() override;
  void RefreshDisplayItem(PopupRewardsSummaryCardWidget& item,
                          const PopupRewardsCardWidgetModel* const& card) override;

  const std::vector<PopupRewardsCardWidgetModel>* _cards = nullptr;
  double _shownAt = 0;
};

}  // namespace Tovra
