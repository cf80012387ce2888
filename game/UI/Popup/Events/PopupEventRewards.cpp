/*
 * Shows the goals of one event as a row of cards, with the player's progress, and scrolls to the
 * goal that he can reach next. Open settles the event, Refresh hands its setting to the list, and
 * the list asks GetDataItems for the goals and has each drawn by its card. Both kinds of card
 * leave the trophy and the marks to ShowProgress. The scroll happens once until the location
 * changes, and waits for the layout.
 */
#include "game/UI/Popup/Events/PopupEventRewards.h"

#include <algorithm>

#include "engine/Arranging/LayoutPass.h"
#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registrations.h"
#include "engine/Scene/Search.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Quelmar/QuelmarTransformExtensions.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/AvatarSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/UI/Components/Pictures/LocationSprites.h"
#include "game/UI/Components/Pictures/PictureEffects.h"
#include "game/UI/Components/Text/UILabel.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/ScrollRectExtensions.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<PopupEventRewardsCashGoalListItem, PopupEventRewardsCashGoalList,
                                     PopupEventRewardsListItem, PopupEventRewardsList, PopupEventRewards>
    RegisteredEventRewards;

constexpr float SecondsToLast = 1.5f;

}  // namespace

// Finds the player's record of the goal and sets the marks by it. The answer is null when he has
// not joined or his record lacks the goal, and the goal then counts as not reached.
Engine::Ptr<EventRewardGoalState> EventGoalCard::ShowProgress(const EventRewardSetting& goal,
                                                              std::string_view eventId) {
  _trophyRoot->Object().SetActive(goal.AwardsTrophy());
  _trophyRoot->SetSprite(goal.TrophySpriteSmall());
  const auto& event = EventManager::FindEventState(eventId);
  const auto record = event ? event->FindRewardGoalState(goal.Key) : nullptr;
  const bool isComplete = record && record->HasHitTargetValue;
  _completedRoot->SetActive(isComplete);
  // Outside an event's location neither mark is shown for a goal that is not reached.
  _incompleteRoot->SetActive(!isComplete && EventManager::IsCurrentLocationEvent());
  return record;
}

void EventGoalCard::Fields(Engine::FieldList& f) {
  f("TrophyRoot", _trophyRoot);
  f("CompletedRoot", _completedRoot);
  f("IncompleteRoot", _incompleteRoot);
}

void PopupEventRewardsCashGoalListItem::Show(const EventRewardSetting& goal, std::string_view eventId) {
  const auto drops = goal.Rewards();
  if (drops.empty()) return;
  const EventRewardDrop& drop = *drops.front();
  const auto& strain = GameSettingsManager::FindStrain(drop.StrainId());
  _strainKey = strain ? strain->Key : std::string();
  // The button works just for a strain, so OnStrainClicked is not reached with the empty key that
  // other rewards leave behind.
  Engine::FindOn<Engine::Button>(Object())->SetInteractable(static_cast<bool>(strain));
  _visibleIfRewardsStrain->SetActive(static_cast<bool>(strain));
  _rewardIcon->Object().SetActive(!strain);
  if (strain) {
    const auto state = gameState()->FindStrainState(strain->Key, FirstLocationId);
    _strainIcon->SetSprite(strain->PlantImageSprite());
    // A strain counts as new both when the player has no state for it and when he has one that is
    // still locked.
    _visibleIfNewStrain->SetActive(!state || !state->IsUnlocked());
  }
  // The large picture of cards is the same for every rarity.
  _rewardIcon->SetSprite(drop.CardCount() > 0 ? drop.IconSprite() : drop.IconLarge());
  // Replaces the picture set just above, so it has to come after it.
  if (drop.RewardType() == RewardDropTypes::Avatar)
    _rewardIcon->SetSprite(AvatarSetting::PictureOf(drop.RewardValue()));
  _goalIcon->SetSprite(CurrencySprite::OfCountry(eventId));
  _rewardTitleLabel->SetText(drop.Label());
  const auto record = ShowProgress(goal, eventId);
  // The target in the player's record goes before that of the setting, which serves until he has
  // joined.
  _goalLabel->SetText(NumberFormat::LetterSuffix(record ? record->TargetValue : goal.GoalTarget, 1));
}

void PopupEventRewardsCashGoalListItem::OnStrainClicked() {
  // A strain that is still new may have no state yet, so one is made before the info screen opens.
  gameState()->FindOrCreateStrainState(_strainKey, FirstLocationId);
  Screens::Show("PopupStrainInfo", {.Key = _strainKey, .Number = 1});
}

void PopupEventRewardsCashGoalListItem::Fields(Engine::FieldList& f) {
  EventGoalCard::Fields(f);
  f("GoalIcon", _goalIcon);
  f("GoalLabel", _goalLabel);
  f("RewardTitleLabel", _rewardTitleLabel);
  f("RewardIcon", _rewardIcon);
  f("StrainIcon", _strainIcon);
  f("VisibleIfRewardsStrain", _visibleIfRewardsStrain);
  f("VisibleIfNewStrain", _visibleIfNewStrain);
  f("OnStrainClicked", &PopupEventRewardsCashGoalListItem::OnStrainClicked);
}

void PopupEventRewardsListItem::Show(const EventRewardSetting& goal, std::string_view eventId) {
  _goalTitleLabel->SetText(goal.Title());
  // The card can be drawn more than once, and without this its rewards would be added to those of
  // the last time.
  Quelmar::QuelmarTransformExtensions::DestroyChildrenImmediate(*_dropRoot);
  for (const auto& drop : goal.Rewards()) {
    const LabeledIcon& reward = Engine::Instantiate(*_dropPreset, *_dropRoot);
    // Cards have the colour of their rarity.
    reward.Icon->SetSprite(drop->IconSprite());
    reward.label->SetText(drop->Label());
  }
  ShowProgress(goal, eventId);
}

void PopupEventRewardsListItem::Fields(Engine::FieldList& f) {
  EventGoalCard::Fields(f);
  f("GoalTitleLabel", _goalTitleLabel);
  f("DropRoot", _dropRoot);
  f("DropPreset", _dropPreset);
}

// Gives the goals of the player's record once he has joined, and those of the setting before.
// Since the body stands in a .cpp, it exists just for the kinds of card instantiated here; a list
// of another kind used elsewhere would not link.
template <class Card>
std::vector<Engine::Ptr<EventRewardSetting>> EventGoalList<Card>::GetDataItems() {
  if (!_event) return {};
  const auto& record = EventManager::FindEventState(_event->Key);
  return record ? record->Rewards() : _event->Rewards();
}

// _event is set whenever this runs for a goal, because GetDataItems gives no goals without it.
template <class Card>
void EventGoalList<Card>::RefreshDisplayItem(Card& card, const Engine::Ptr<EventRewardSetting>& goal) {
  card.Show(*goal, _event->Key);
}

void PopupEventRewards::Open(const ScreenRequest& request) {
  const auto& event = request.Key.empty() ? EventManager::LiveOrActiveEventSetting()
                                          : EventManager::FindEventSetting(request.Key);
  if (!event) return;
  _eventId = event->Key;
  Show();
}

// Scrolls from the start so that the goal comes into view with some of its neighbours. Of 10
// goals, the one at index 5 gives a target of 7 / 10 = 0.7 and, with 1.5 seconds for the row,
// takes 0.75. Index 9 would give 1.1 and is held to 1, while indexes 0 to 2 stay at the start.
// Index 0 would take no time at all, so it gets 0.1.
void PopupEventRewards::ScrollToReward(const EventRewardSetting& goal, float seconds) {
  constexpr int FirstInView = 3;
  const auto& goals = _cashGoalRewardList->DataItems();
  // Compared by key, as the goal passed in may be another object than the one in the list.
  const auto found = std::ranges::find(goals, goal.Key, [](const auto& other) { return other->Key; });
  if (found == goals.end()) return;
  const auto index = static_cast<float>(found - goals.begin());
  const auto count = static_cast<float>(goals.size());
  const float target = index < FirstInView ? 0 : std::min(1.f, (index + 2) / count);
  _scrollView->SetNormalizedPosition({0, 0});
  ScrollRectExtensions::ScrollTo(_scrollView, Engine::Axis::Horizontal, target,
                                 index < 1 ? 0.1f : index * seconds / count);
}

void PopupEventRewards::OnBeforeShow() {
  // The list is drawn again for a bought pass and the time by the clock, so a tick does not
  // rebuild the cards.
  KeepFresh([this] { Refresh(); }, {GameEvents::OnEventPremiumPassBought});
  KeepFresh([this] { ShowTime(); }, {TimeManager::Time});
}

void PopupEventRewards::OnShow() {
  const auto& event = EventManager::CurrentLocationEventState();
  if (_hasScrolledToNextEarn || !event || event->Key != _eventId || !event->HasCompletedTutorials()) return;
  _hasScrolledToNextEarn = true;
  // The scroll needs the sizes of the cards, which are known after the layout. The lambda holds
  // its own pointer to the record, as the reference may be gone by then. When no goal is left to
  // earn, it goes to the last one.
  Engine::AfterLayout(*this, [this, record = event] {
    const auto next = record->NextCashGoalReward();
    const auto& goals = _cashGoalRewardList->DataItems();
    if (!goals.empty()) ScrollToReward(next ? *next : *goals.back(), SecondsToLast);
  });
}

void PopupEventRewards::Started() {
  GameEvents::OnLocationChanged.Subscribe(*this, [this] { _hasScrolledToNextEarn = false; });
}

void PopupEventRewards::Refresh() {
  const auto& event = EventManager::FindEventSetting(_eventId);
  if (!event) return Hide();
  _titleLabel->SetText(std::string(event->Name));
  _cashGoalRewardList->ShowFor(event);
}

void PopupEventRewards::ShowTime() {
  const auto& event = EventManager::FindEventSetting(_eventId);
  if (!event) return Hide();
  const std::int64_t left = event->TimeRemaining();
  // Counts to the end while the event runs and to the start before that. Once it is over both are
  // used up: with a start at 5000 and the clock at 9000 this gives -4000, and the timer is hidden.
  const std::int64_t seconds = left > 0 ? left : event->StartTimestamp() - TimeManager::Time();
  _timerRoot->SetActive(seconds > 0);
  _timerLabel->SetText(
      Quelmar::QuelmarTimespanExtensions::ToReadableString(std::chrono::seconds(seconds), 3));
}

void PopupEventRewards::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("TitleLabel", _titleLabel);
  f("TimerLabel", _timerLabel);
  f("TimerRoot", _timerRoot);
  f("ScrollView", _scrollView);
  f("CashGoalRewardList", _cashGoalRewardList);
}

}  // namespace Tovra
