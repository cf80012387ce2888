#include "game/UI/Popup/Rewards/PopupRewardsSummaryCardWidget.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Core/Clock.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/UI/Popup/Rewards/PopupRewardsCardWidget.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistrations<PopupRewardsSummaryCardWidget, PopupRewardsSummaryCardWidgetListController>
    RegisteredPopupRewardsSummaryCardWidget;

constexpr float SecondsBetweenCards = 0.05f;

}  // namespace

void PopupRewardsSummaryCardWidget::Show(const PopupRewardsCardWidgetModel& card, float delay) {
  _front->Show(card);
  _title->SetText(card.Title);
  _delay = delay;
  Clips().Sample(0);
  if (delay <= 0) Clips().Play();
}

void PopupRewardsSummaryCardWidget::Step() {
  if (_delay <= 0) return;
  _delay -= Clock::Current().FrameSeconds();
  if (_delay <= 0) Clips().Play();
}

ClipPlayer& PopupRewardsSummaryCardWidget::Clips() const { return *FindOn<ClipPlayer>(Object()); }

void PopupRewardsSummaryCardWidget::Fields(FieldList& f) {
  f("Front", _front);
  f("Title", _title);
}

void PopupRewardsSummaryCardWidgetListController::Show(
    const std::vector<PopupRewardsCardWidgetModel>& cards) {
  _cards = &cards;
  _shownAt = Clock::Current().GameTime();
  Refresh();
}

std::vector<const PopupRewardsCardWidgetModel*> PopupRewardsSummaryCardWidgetListController::GetDataItems() {
  std::vector<const PopupRewardsCardWidgetModel*> items;
  items.reserve(_cards->size());
  for (const PopupRewardsCardWidgetModel& card : *_cards) items.push_back(&card);
  return items;
}

void PopupRewardsSummaryCardWidgetListController::RefreshDisplayItem(
    PopupRewardsSummaryCardWidget& item, const PopupRewardsCardWidgetModel* const& card) {
  const auto turn = static_cast<float>(card - _cards->data()) * SecondsBetweenCards;
  item.Show(*card, turn - static_cast<float>(Clock::Current().GameTime() - _shownAt));
}

}  // namespace Tovra
