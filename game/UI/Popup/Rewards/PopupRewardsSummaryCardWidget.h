#pragma once

#include "game/UI/Popup/Rewards/PopupRewardsModel.h"
#include "game/UI/Widgets/UIListController.h"

namespace Engine {
class ClipPlayer;
}

namespace Tovra {

class PopupRewardsCardCount;
class PopupRewardsCardVisualWidget;

// One of all rewards at the end of a reveal.
class PopupRewardsSummaryCardWidget final : public Engine::Component {
 public:
  // Out of sight until it lands.
  void Show(const PopupRewardsCardWidgetModel& card, bool hasLanded);
  void Land();
  void Rest();

  void Fields(Engine::FieldList& f);

 private:
  Engine::ClipPlayer& Clips() const;

  Engine::Ref<PopupRewardsCardVisualWidget> _front;
  Engine::Ref<PopupRewardsCardCount> _cardCount;
  Engine::Ref<Engine::Label> _title, _line;
};

// Those of one reveal, which are dealt one after the other. Those further down lie there already when the
// player scrolls to them.
class PopupRewardsSummaryCardWidgetListController final
    : public UIListController<PopupRewardsSummaryCardWidget, const PopupRewardsCardWidgetModel*> {
 public:
  // The cards must last until the next are shown.
  void Show(const std::vector<PopupRewardsCardWidgetModel>& cards);
  bool AreAllDealt() const { return _dealt >= ItemCount(); }
  void DealAll();

  void Step() override;

 private:
  std::vector<const PopupRewardsCardWidgetModel*> GetDataItems() override;
  void RefreshDisplayItem(PopupRewardsSummaryCardWidget& item,
                          const PopupRewardsCardWidgetModel* const& card) override;
  float SecondsBetweenCards() const;
  void DealNext();

  const std::vector<PopupRewardsCardWidgetModel>* _cards = nullptr;
  std::size_t _dealt = 0;
  // Since the first was dealt, and when one was last heard.
  float _time = 0;
  float _heard = 0;
};

}  // namespace Tovra
