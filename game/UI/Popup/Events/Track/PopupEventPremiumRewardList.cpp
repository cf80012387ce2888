/*
 * Draws an event's goals as a row of items, each with a free and a premium reward, a node and a
 * piece of the progress line. ShowEvent stores the event before it refreshes, because GetDataItems
 * and RefreshDisplayItem read it to fill the items. ShowWay redraws just the line when earnings
 * grow. Flags on the goal state decide what is marked new and whether a lock has yet to spring
 * open. A tap on a reward ends in a tooltip or, for a strain, in its popup.
 */
#include "game/UI/Popup/Events/Track/PopupEventPremiumRewardList.h"

#include <algorithm>

#include "engine/Clips/ClipPlayer.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "game/Managers/Events/EventRewardProgress.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/UI/Components/Motion/GlidingFill.h"
#include "game/UI/Messages/TooltipManager.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<EventRewardCell> RegisteredEventRewardCell;
const Engine::ComponentRegistration<PopupEventPremiumRewardListItem> RegisteredPremiumRewardListItem;
const Engine::ComponentRegistration<PopupEventPremiumRewardList> RegisteredPremiumRewardList;

// Places in a reward's list of drops.
constexpr std::size_t Free = 0;
constexpr std::size_t Premium = 1;
constexpr Engine::Color Reached{0.31f, 0.75f, 0.42f};
constexpr Engine::Color Ahead{0.8f, 0.71f, 0.54f};

Engine::Ptr<EventRewardDrop> DropOf(const EventRewardGoalState& goal, std::size_t place) {
  // Null stands for a missing setting as well as for a list that is too short, so a goal with one
  // drop has no premium reward. Callers then hide the cell or ignore the tap.
  const auto reward = goal.RewardSetting();
  const auto drops = reward ? reward->Rewards() : std::vector<Engine::Ptr<EventRewardDrop>>();
  return place < drops.size() ? drops[place] : nullptr;
}

void Tell(const Engine::SceneObject& about, const std::string& text) {
  TooltipManager::Instance()->ShowTooltip(
      {.Message = text, .Position = about.transform().WorldPosition(), .HideWithTimer = true});
}

}  // namespace

void EventRewardCell::Show(const EventRewardDrop& reward, bool isStashed, bool isNew) {
  const int count = reward.CountFromReward(1);
  _icon->SetSprite(reward.IconSprite());
  _nameLabel->SetText(reward.LabelNoCount());
  _countLabel->SetText(count > 1 ? "x" + std::to_string(count) : "");
  _stashed->SetActive(isStashed);
  _newTag->SetActive(isNew);
}

void EventRewardCell::Highlight(bool isOn) { _highlight->SetActive(isOn); }

void EventRewardCell::StashedTapped() {
  Tell(*_stashed, Lookup("premium-item-vault-info", "You will receive this reward when the event ends."));
}

void EventRewardCell::Fields(Engine::FieldList& f) {
  f("Icon", _icon);
  f("NameLabel", _nameLabel);
  f("CountLabel", _countLabel);
  f("Stashed", _stashed);
  f("Highlight", _highlight);
  f("NewTag", _newTag);
  f("StashedTapped", &EventRewardCell::StashedTapped);
}

void PopupEventPremiumRewardListItem::Show(EventState& event, const Engine::Ptr<EventRewardGoalState>& goal) {
  // Stored before the early return, since the tap handlers read it later. Without a setting the
  // item keeps the look it had.
  _goal = goal;
  const auto reward = goal->RewardSetting();
  if (!reward) return;
  const bool isReached = goal->HasHitTargetValue;
  // A goal stays new until CelebrateNews marks it as seen; the tag goes with the next refresh
  // after that.
  const bool isNew = isReached && !goal->HasSeenTrophyAnimation;
  const auto free = DropOf(*goal, Free);
  _free->Object().SetActive(static_cast<bool>(free));
  if (free) _free->Show(*free, isReached, isNew);
  ShowPremium(event, DropOf(*goal, Premium).Get(), isNew);
  _goalTargetValue->SetText(NumberFormat::LetterSuffix(goal->TargetValue, 1));
  _disc->SetColor(isReached ? Reached : Ahead);
  // A trophy goal shows its trophy whether reached or not and gets no check; a plain goal gets the
  // check once it is reached.
  _check->SetActive(isReached && !reward->AwardsTrophy());
  _trophy->Object().SetActive(reward->AwardsTrophy());
  _trophy->SetSprite(reward->AwardsTrophy() ? reward->TrophySpriteSmall() : nullptr);
}

void PopupEventPremiumRewardListItem::ShowWay(float share) { _way->Show(share); }

void PopupEventPremiumRewardListItem::Celebrate() { _node->Play(); }

void PopupEventPremiumRewardListItem::HighlightFree(bool isOn) { _free->Highlight(isOn); }

void PopupEventPremiumRewardListItem::FreeItemTapped() {
  Explain(Free, *_free,
          _goal->HasHitTargetValue ? Lookup("premium-item-earned", "Already stashed in your vault!")
                                   : HowToEarn());
}

void PopupEventPremiumRewardListItem::PremiumItemTapped() {
  const bool isReached = _goal->HasHitTargetValue;
  // Once it has sprung open, the lock stays there unseen.
  if (!_goal->HasSeenUnlockAnimation) {
    // ShowLock sets the flag at the first showing with the pass, so while it is unset the lock is
    // still closed.
    _lock->Play("shake");
    return Explain(Premium, *_premium,
                   isReached
                       ? Lookup("premium-stash-required", "Purchase the Golden Vault to stash this item.")
                       : Lookup("premium-unlock-required", "Purchase the Golden Vault to unlock this item."));
  }
  Explain(Premium, *_premium,
          isReached ? Lookup("premium-item-earned", "Already stashed in your vault!") : HowToEarn());
}

void PopupEventPremiumRewardListItem::LockIconTapped() {
  Tell(_lock->Object(), Lookup("premium-lock-info", "The Golden Vault unlocks this."));
  _lock->Play("shake");
}

void PopupEventPremiumRewardListItem::Fields(Engine::FieldList& f) {
  f("Free", _free);
  f("Premium", _premium);
  f("Lock", _lock);
  f("Node", _node);
  f("Disc", _disc);
  f("Check", _check);
  f("Trophy", _trophy);
  f("GoalTargetValue", _goalTargetValue);
  f("Way", _way);
  f("FreeItemTapped", &PopupEventPremiumRewardListItem::FreeItemTapped);
  f("PremiumItemTapped", &PopupEventPremiumRewardListItem::PremiumItemTapped);
  f("LockIconTapped", &PopupEventPremiumRewardListItem::LockIconTapped);
}

void PopupEventPremiumRewardListItem::ShowPremium(EventState& event, const EventRewardDrop* reward,
                                                  bool isNew) const {
  _premium->Object().SetActive(reward);
  if (!reward) return;
  const bool hasPass = event.HasPurchasedPremiumPass();
  // Without the pass the premium cell is neither stashed nor new, even on a reached goal.
  _premium->Show(*reward, hasPass && _goal->HasHitTargetValue, hasPass && isNew);
  ShowLock(event);
}

// It springs open once, the first time that the player sees it after he has bought the pass.
void PopupEventPremiumRewardListItem::ShowLock(EventState& event) const {
  const bool hasPass = event.HasPurchasedPremiumPass();
  // The exchange runs only with the pass, so the flag stays unset before the purchase. It returns
  // the old value and sets the flag, which makes the opening news just once. It has to come before
  // the last test: with a pass owned from the start nothing is played, but the flag is set all the
  // same, and PremiumItemTapped then treats the lock as open.
  const bool isNews = hasPass && !std::exchange(_goal->HasSeenUnlockAnimation, hasPass) &&
                      !event.eventSetting()->BalanceSettings()->PremiumPassOwnedAtStart;
  // A refresh during the clip finds the flag already set; asking whether the clip plays keeps the
  // lock from vanishing halfway.
  _lock->Object().SetActive(!hasPass || isNews || _lock->IsPlaying("open"));
  if (isNews) _lock->Play("open");
  // Puts the lock back to the start of the clip, in case this item last showed an open one.
  if (!hasPass) _lock->Sample(0, "open");
}

void PopupEventPremiumRewardListItem::Explain(std::size_t place, const EventRewardCell& cell,
                                              const std::string& text) const {
  const auto reward = DropOf(*_goal, place);
  if (!reward) return;
  if (reward->IsStrainReward()) {
    Screens::Show("PopupStrainInfo", {.Key = std::string(reward->StrainId())});
    return;
  }
  Tell(cell.Object(), text);
}

std::string PopupEventPremiumRewardListItem::HowToEarn() const {
  return Strings::Format(Lookup("premium-item-info", "Earn ${0} to stash this item in your vault"),
                         {NumberFormat::LetterSuffix(_goal->TargetValue, 1)});
}

void PopupEventPremiumRewardList::ShowEvent(const Engine::Ptr<EventState>& event) {
  _event = event;
  Refresh();
}

void PopupEventPremiumRewardList::ShowWay() {
  // Progress within a step moves just the pieces on both sides of it. With 3 goals reached these
  // are indices 2 and 3, with none just index 0. The min keeps the unsigned subtraction from
  // wrapping, and the size test drops the index past the end when all goals are reached.
  const auto reached = static_cast<std::size_t>(EventRewardProgress::Of(*_event).Reached);
  // The way between two goals lies half in the piece of each.
  for (std::size_t index = reached - std::min<std::size_t>(reached, 1);
       index <= reached && index < DataItems().size(); index++) {
    // A goal may have no item at the moment; RefreshDisplayItem sets the share when it gets one.
    if (const auto item = DisplayItem(index)) item->ShowWay(ShareOf(index));
  }
}

Engine::Ref<PopupEventPremiumRewardListItem> PopupEventPremiumRewardList::Latest() {
  // Reached is a count, so 4 reached goals give index 3; the max turns none reached into index 0.
  const int reached = EventRewardProgress::Of(*_event).Reached;
  return DataItems().empty() ? nullptr : DisplayItem(static_cast<std::size_t>(std::max(reached - 1, 0)));
}

Engine::Ref<PopupEventPremiumRewardListItem> PopupEventPremiumRewardList::ItemOf(
    const EventRewardSetting& reward) {
  // Compares keys and not objects, so another setting object with the same key still finds its
  // goal. A goal without a setting does not match.
  const auto found = std::ranges::find_if(DataItems(), [&](const auto& goal) {
    const auto setting = goal ? goal->RewardSetting() : nullptr;
    return setting && setting->Key == reward.Key;
  });
  return found == DataItems().end() ? nullptr
                                    : DisplayItem(static_cast<std::size_t>(found - DataItems().begin()));
}

std::vector<Engine::Ptr<EventRewardGoalState>> PopupEventPremiumRewardList::GetDataItems() {
  return _event ? _event->RewardGoalState : std::vector<Engine::Ptr<EventRewardGoalState>>();
}

void PopupEventPremiumRewardList::RefreshDisplayItem(PopupEventPremiumRewardListItem& item,
                                                     const Engine::Ptr<EventRewardGoalState>& goal) {
  item.Show(*_event, goal);
  item.ShowWay(ShareOf(static_cast<std::size_t>(std::ranges::find(DataItems(), goal) - DataItems().begin())));
}

float PopupEventPremiumRewardList::ShareOf(std::size_t index) const {
  const EventRewardProgress progress = EventRewardProgress::Of(*_event);
  // In pieces from the left end. The way to the first goal is half as long as the others.
  const float reached = static_cast<float>(progress.Reached);
  // A goal is reached at the middle of its piece. With 2 reached and ToNext at 0.6 the position is
  // 2.1: pieces 0 and 1 are full, piece 2 gets 0.1 and piece 3 nothing. With none reached and the
  // same 0.6 it is 0.3, still short of the first goal at 0.5.
  const float position = progress.Reached == 0 ? progress.ToNext() / 2 : reached - 0.5f + progress.ToNext();
  return std::clamp(position - static_cast<float>(index), 0.0f, 1.0f);
}

}  // namespace Tovra
