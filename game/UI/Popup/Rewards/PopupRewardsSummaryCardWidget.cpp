/*
 * Deals the cards of a finished reveal one after the other. Show takes the cards and starts the
 * count at zero, and Step then deals as many as the elapsed time calls for, each with its clip and
 * some with a sound. The count of dealt cards ties it together: a widget filled for a card below
 * that count rests at the end of its clip, and one filled for a later card waits at the start.
 * Once the next card has no awake widget, all the rest count as dealt.
 */
#include "game/UI/Popup/Rewards/PopupRewardsSummaryCardWidget.h"

#include <algorithm>

#include "engine/Clips/ClipPlayer.h"
#include "engine/Core/Clock.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/UI/Popup/Rewards/PopupRewardsCardWidget.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistrations<PopupRewardsSummaryCardWidget, PopupRewardsSummaryCardWidgetListController>
    RegisteredPopupRewardsSummaryCardWidget;

// Many cards are dealt faster, so that nobody waits long.
constexpr float SecondsToDeal = 1.6f;
constexpr float ShortestPause = 0.05f;
constexpr float LongestPause = 0.16f;
// More would be a rattle.
constexpr float SecondsBetweenSounds = 0.09f;

}  // namespace

void PopupRewardsSummaryCardWidget::Show(const PopupRewardsCardWidgetModel& card, bool hasLanded) {
  _front->Show(card);
  _title->SetText(card.Title);
  _cardCount->Object().SetActive(card.Rarity.has_value());
  if (card.Rarity) _cardCount->Show(card, card.Owned);
  _line->SetText(card.SummaryLine());
  hasLanded ? Rest() : Clips().Sample(0);
}

void PopupRewardsSummaryCardWidget::Land() { Clips().Play(); }

void PopupRewardsSummaryCardWidget::Rest() { Clips().Sample(Clips().Length()); }

ClipPlayer& PopupRewardsSummaryCardWidget::Clips() const { return *FindOn<ClipPlayer>(Object()); }

void PopupRewardsSummaryCardWidget::Fields(FieldList& f) {
  f("Front", _front);
  f("Title", _title);
  f("CardCount", _cardCount);
  f("Line", _line);
}

void PopupRewardsSummaryCardWidgetListController::Show(
    const std::vector<PopupRewardsCardWidgetModel>& cards) {
  _cards = &cards;
  _dealt = 0;
  _time = 0;
  // One pause before zero, so that the card dealt at time 0 is heard. This and the count must be
  // set before Refresh, which may fill widgets by the count.
  _heard = -SecondsBetweenSounds;
  Refresh();
}

void PopupRewardsSummaryCardWidgetListController::DealAll() {
  while (!AreAllDealt()) {
    const std::size_t index = _dealt++;
    // A card without an awake widget is only counted. Its widget is put to rest when
    // RefreshDisplayItem fills it.
    if (IsAwake(index)) DisplayItem(index)->Rest();
  }
}

void PopupRewardsSummaryCardWidgetListController::Step() {
  // The first is in sight once the list is laid out.
  if (AreAllDealt() || (_dealt == 0 && !IsAwake(0))) return;
  while (!AreAllDealt() && _time >= static_cast<float>(_dealt) * SecondsBetweenCards()) DealNext();
  // Added after the dealing, so the first card falls at time 0. A long frame deals several: with
  // 10 cards and 0.5 seconds gone, those due at 0, 0.16, 0.32 and 0.48 are all out.
  _time += Clock::Current().FrameSeconds();
}

std::vector<const PopupRewardsCardWidgetModel*> PopupRewardsSummaryCardWidgetListController::GetDataItems() {
  std::vector<const PopupRewardsCardWidgetModel*> items;
  items.reserve(_cards->size());
  for (const PopupRewardsCardWidgetModel& card : *_cards) items.push_back(&card);
  return items;
}

void PopupRewardsSummaryCardWidgetListController::RefreshDisplayItem(
    PopupRewardsSummaryCardWidget& item, const PopupRewardsCardWidgetModel* const& card) {
  // The pointer leads into the vector itself, so its distance from the start is the card's index.
  // This holds only while that vector is neither moved nor resized.
  item.Show(*card, static_cast<std::size_t>(card - _cards->data()) < _dealt);
}

float PopupRewardsSummaryCardWidgetListController::SecondsBetweenCards() const {
  // Up to 10 cards fall 0.16 seconds apart, 20 cards 0.08, and 32 or more 0.05.
  return std::clamp(SecondsToDeal / static_cast<float>(ItemCount()), ShortestPause, LongestPause);
}

void PopupRewardsSummaryCardWidgetListController::DealNext() {
  if (!IsAwake(_dealt)) return DealAll();
  DisplayItem(_dealt++)->Land();
  if (_time < _heard + SecondsBetweenSounds) return;
  _heard = _time;
  SoundManager::PlayRising("Card-Flip", static_cast<float>(_dealt) / static_cast<float>(ItemCount()), 0);
}

}  // namespace Tovra
