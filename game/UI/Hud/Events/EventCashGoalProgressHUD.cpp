/*
 * Runs two HUD parts for the event the player is in: the bar towards the next cash goal, and the
 * offer of the premium pass. Both look up the event anew each time and keep no pointer to it. The
 * bar is refreshed in two halves, since goals change seldom and cash changes often. The halves
 * share _target, which ShowNextGoal writes and ShowProgress reads, so the first must have run
 * before the label is right. Both parts hide during replanting.
 */
#include "game/UI/Hud/Events/EventCashGoalProgressHUD.h"

#include <algorithm>

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "engine/Tweens/Tweens.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Events/EventRewardGoalManager.h"
#include "game/Managers/Events/EventRewardProgress.h"
#include "game/Managers/Places/ReplantingModeManager.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Language.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/UI/Components/Motion/GlidingFill.h"
#include "game/UI/Hud/Events/GoalProgressDotList.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/NumberFormat.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistrations<EventCashGoalProgressHUD, PremiumPassOfferHUD> EventGoalHuds;

// A pointer to the function and not its result, so each use with brackets asks for the current
// event again.
constexpr auto CurrentEvent = EventManager::CurrentLocationEventState;

// Without an event this gives a default progress. ShowNextGoal relies on its Count being 0,
// because it dereferences the event as soon as Count is above that.
EventRewardProgress CurrentProgress() {
  const auto& event = CurrentEvent();
  return event ? EventRewardProgress::Of(*event) : EventRewardProgress();
}

// Reached, and not yet celebrated on the track.
bool HasNews() {
  const auto& event = CurrentEvent();
  return event && std::ranges::any_of(event->RewardGoalState, [](const auto& goal) {
           return goal && goal->HasHitTargetValue && !goal->HasSeenTrophyAnimation;
         });
}

bool HasLearntEvent() { return CurrentEvent() && CurrentEvent()->HasCompletedTutorials(); }

// Used for the label and for the watched value alike. If the two were formatted differently, the
// label could miss a change or be rewritten for nothing.
std::string Amount(double cash) { return NumberFormat::LetterSuffix(cash, 1); }

// A trophy goes before the other rewards. Otherwise the first drop stands for the whole goal, and
// a goal without a setting or drops has no picture.
const Engine::Sprite* PictureOf(const EventRewardGoalState& goal) {
  const auto reward = goal.RewardSetting();
  if (!reward) return nullptr;
  if (reward->AwardsTrophy()) return reward->TrophySpriteSmall();
  const auto drops = reward->Rewards();
  return drops.empty() ? nullptr : drops.front()->IconSprite();
}

}  // namespace

void EventCashGoalProgressHUD::OnClick() {
  if (const auto& event = CurrentEvent())
    Screens::Show(EventManager::GoalsScreenOf(*event), {.Key = event->Key, .Source = "hud_bar"});
}

void EventCashGoalProgressHUD::OnClickStarterEventClaimRewards() {
  if (CurrentEvent()) EventRewardGoalManager::EndStarterEvent(*CurrentEvent());
}

// Both halves watch Reached, since reaching a goal changes the target as well as the label. Only
// the first watches the count, the news and replanting, which decide what is visible.
void EventCashGoalProgressHUD::Started() {
  KeepFresh([this] { ShowNextGoal(); },
            {[] { return CurrentProgress().Reached; }, [] { return CurrentProgress().Count; }, HasNews,
             GameEvents::OnEventRewardGoalHasHitTargetValue, GameEvents::OnLocationChanged,
             GameEvents::OnReplantingModeChanged});
  // Only what the label shows of the cash counts, so that a sale seldom costs anything.
  KeepFresh([this] { ShowProgress(); },
            {[] { return Amount(CurrentProgress().Earned); }, [] { return CurrentProgress().Reached; },
             GameEvents::OnLocationChanged});
}

void EventCashGoalProgressHUD::Fields(Engine::FieldList& f) {
  f("Root", _root);
  f("NewTag", _newTag);
  f("Bar", _bar);
  f("StarterEventClaimRewardsButton", _starterEventClaimRewardsButton);
  f("NextGoalRewardIcon", _nextGoalRewardIcon);
  f("ProgressLabel", _progressLabel);
  f("ProgressFill", _progressFill);
  f("Goals", _goals);
  f("OnClick", &EventCashGoalProgressHUD::OnClick);
  f("OnClickStarterEventClaimRewards", &EventCashGoalProgressHUD::OnClickStarterEventClaimRewards);
}

// When hidden, the method leaves early and the parts inside the root keep their last state. This
// exit also protects the lines after it, which use the event without testing it.
void EventCashGoalProgressHUD::ShowNextGoal() {
  const EventRewardProgress progress = CurrentProgress();
  const bool isShown = progress.Count > 0 && !ReplantingModeManager::IsReplanting();
  _root->SetActive(isShown);
  if (!isShown) return;
  const auto& event = CurrentEvent();
  // Only a starter event can be ended from the HUD, and only with all its goals reached. The claim
  // button then takes the place of the bar.
  const bool mayEnd =
      progress.HasReachedAll() && event->eventSetting() && event->eventSetting()->IsStarterEvent();
  _starterEventClaimRewardsButton->SetActive(mayEnd);
  _bar->SetActive(!mayEnd);
  _newTag->SetActive(HasNews());
  _goals->Refresh();
  // Kept as text for ShowProgress, which joins it to the amount earned.
  _target = Amount(progress.To);
  // Reached is also the index of the next goal. With 5 goals and 2 reached it picks index 2, the
  // third. With all 5 reached, index 5 would be past the end, so the limit of 4 keeps the last
  // goal's picture.
  const auto& goal = event->RewardGoalState[std::min(progress.Reached, progress.Count - 1)];
  _nextGoalRewardIcon->SetSprite(goal ? PictureOf(*goal) : nullptr);
}

// Once all goals are reached there is no next target, so a sentence replaces the two amounts.
void EventCashGoalProgressHUD::ShowProgress() {
  const EventRewardProgress progress = CurrentProgress();
  _progressLabel->SetText(progress.HasReachedAll()
                              ? Language::Lookup("event-all-cash-goals-cleared", "All Goals Cleared!")
                              : Amount(progress.Earned) + " / " + _target);
  _progressFill->Show(progress.ToNext());
}

void PremiumPassOfferHUD::OfferButtonClicked() {
  if (CurrentEvent()) Screens::Show("PopupPremiumVaultOffer", {.Key = CurrentEvent()->Key, .Source = "hud"});
}

// HasLearntEvent is watched as a value, while the other changes that matter here announce
// themselves as events.
void PremiumPassOfferHUD::Started() {
  KeepFresh([this] { CheckToShowHUD(); },
            {HasLearntEvent, GameEvents::OnLocationChanged, GameEvents::OnVIPSubscriptionChanged,
             GameEvents::OnEventPremiumPassBought, GameEvents::OnReplantingModeChanged});
}

void PremiumPassOfferHUD::Fields(Engine::FieldList& f) {
  f("Root", _root);
  f("OfferButtonClicked", &PremiumPassOfferHUD::OfferButtonClicked);
}

// HasLearntEvent must stand first: it is false without an event, which keeps the later tests from
// using a null one. The offer is for VIPs who have not bought the pass of this event.
void PremiumPassOfferHUD::CheckToShowHUD() {
  const auto& event = CurrentEvent();
  const bool isShown = HasLearntEvent() && VIPManager::IsVipUser() &&
                       event->ShouldEventShowPremiumRewards() && !event->HasPurchasedPremiumPass() &&
                       !ReplantingModeManager::IsReplanting();
  // The root is asked before it is switched on, so the bounce from a tenth to full size plays only
  // when the offer appears. Asked afterwards, it would already be active and the bounce would
  // never play.
  if (isShown && !_root->IsActive())
    Engine::TweenScale(_root, 1, 0.5f).From(0.1f).WithEase(Engine::Ease::OutBounce);
  _root->SetActive(isShown);
}

}  // namespace Tovra
