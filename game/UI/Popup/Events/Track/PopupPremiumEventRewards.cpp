/*
 * Runs the reward track of an event: its goals, the safes, the timer and the celebration of newly
 * reached goals. Open checks the event, shows the popup and reports the view, while OnBeforeShow
 * sets up the parts that are kept fresh. ShowGoals hands the event to the list and may start
 * CelebrateNews, a routine that marks goals as seen, plays the node and the trophy and then offers
 * what follows. The source of the request is kept, as it decides about that offer.
 */
#include "game/UI/Popup/Events/Track/PopupPremiumEventRewards.h"

#include "engine/Arranging/LayoutPass.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Routines/Waits.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Events/EventRewardProgress.h"
#include "game/Managers/MegaRewards/MegaRewardManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Setting/Store/PremiumPassOfferSetting.h"
#include "game/State/Event/EventCompletedState.h"
#include "game/State/Event/EventRewardGoalState.h"
#include "game/State/Event/EventState.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Events/Track/EventOfRequest.h"
#include "game/UI/Popup/Events/Track/PopupEventPremiumRewardList.h"
#include "game/Util/NumberFormat.h"
#include "game/Util/ScrollRectExtensions.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupPremiumEventRewards> RegisteredPopupPremiumEventRewards;

constexpr float ScrollSeconds = 0.5f;
constexpr double SecondsToOpen = 0.35;
constexpr double SecondsOfNode = 0.7;
constexpr double SecondsOfTrophy = 2.4;

bool IsNews(const Engine::Ptr<EventRewardGoalState>& goal) {
  return goal && goal->HasHitTargetValue && !goal->HasSeenTrophyAnimation;
}

// Also who has closed the track before he was.
bool IsToBeCongratulated(const EventState& event) {
  return event.HasClearedAllGoals() && !event.HasSeenMilestonesCompletedPopup;
}

}  // namespace

void PopupPremiumEventRewards::Open(const ScreenRequest& request) {
  _event = EventOfRequest(request);
  _source = request.Source;
  // OnBeforeShow and the reports below use the settings unchecked, so nothing is shown without
  // them.
  if (!_event || !_event->eventSetting() || !_event->eventSetting()->BalanceSettings()) return;
  Show();
  // The items get their places from the layout; scrolling sooner could aim at positions that are
  // not final.
  Engine::AfterLayout(Showing(), [this] { ScrollToLatest(); });
  const EventBalanceSetting& balance = *_event->eventSetting()->BalanceSettings();
  AnalyticsManager::Send("premium_pass_view", {{"ui_id", std::string("premium_pass_screen")},
                                               {"ui_type", std::string("screen")},
                                               {"source", _source},
                                               {"location_id", _event->Key},
                                               {"item_id", balance.PremiumPassSkuID},
                                               {"currency", std::string("usd")},
                                               {"value", balance.PremiumPrice}});
  // Without a matching product this second report is left out, though the first has been sent.
  if (const auto pass = ProductLookups::PremiumPassSettingForProductId(balance.PremiumPassSkuID))
    AnalyticsManager::SendIAPOfferViewForPremiumPass({"premium_pass_screen", "screen", _source}, *pass,
                                                     _event->Key);
}

void PopupPremiumEventRewards::DisplayPremiumOfferPopup() {
  if (!_event->HasCompletedTutorials())
    return Say("premium-tutorial-blocked", "You must complete the event tutorial first!");
  Screens::Show("PopupPremiumVaultOffer", {.Key = _event->Key, .Source = "premium_pass_screen"});
}

void PopupPremiumEventRewards::ShowPremiumInfoPopup() { Screens::Show("PopupPremiumInfo"); }

Engine::Ref<PopupEventPremiumRewardListItem> PopupPremiumEventRewards::ScrollToReward(
    const EventRewardSetting& reward, float seconds) {
  const auto item = _premiumGoalRewardList->ItemOf(reward);
  if (item) ScrollRectExtensions::ScrollXTo(_scrollView, item->Object(), seconds);
  return item;
}

void PopupPremiumEventRewards::OnBeforeShow() {
  if (!_event) return;
  _eventTitle->SetText(std::string(_event->eventSetting()->Name));
  // OnHide can stop the celebration while the trophy is up, so it is put away before the next
  // showing.
  _bigTrophy->SetActive(false);
  // Comes before the progress: ShowProgress calls ShowWay on the list, which needs the event that
  // ShowGoals hands over.
  KeepFresh([this] { ShowGoals(); },
            {GameEvents::OnEventPremiumPassBought, GameEvents::OnEventRewardGoalHasHitTargetValue});
  // Watches the abbreviated text and not the amount, so label and line follow changes of the
  // visible figure.
  KeepFresh([this] { ShowProgress(); },
            {[this] { return NumberFormat::LetterSuffix(EventRewardProgress::Of(*_event).Earned, 1); }});
  KeepFresh(
      [this] {
        _timerLabel->SetText(Quelmar::QuelmarTimespanExtensions::ToReadableString(
            Quelmar::Duration(static_cast<double>(_event->TimeRemaining())), 2));
      },
      {[this] { return _event->TimeRemaining(); }});
}

void PopupPremiumEventRewards::OnHide() {
  // Otherwise the routine could go on and open an offer after the popup has closed.
  _celebration.Stop();
  AnalyticsManager::ResetOfferImpressionTimestamp();
}

void PopupPremiumEventRewards::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("EventTitle", _eventTitle);
  f("TimerLabel", _timerLabel);
  f("TooltipCashLabel", _tooltipCashLabel);
  f("TrophyName", _trophyName);
  f("PremiumGoalRewardList", _premiumGoalRewardList);
  f("ScrollView", _scrollView);
  f("LockedSafe", _lockedSafe);
  f("UnlockedSafe", _unlockedSafe);
  f("BigTrophy", _bigTrophy);
  f("ConfettiParticles", _confettiParticles);
  f("TrophyIcon", _trophyIcon);
  f("DisplayPremiumOfferPopup", &PopupPremiumEventRewards::DisplayPremiumOfferPopup);
  f("ShowPremiumInfoPopup", &PopupPremiumEventRewards::ShowPremiumInfoPopup);
}

void PopupPremiumEventRewards::ShowGoals() {
  const bool hasPass = _event->HasPurchasedPremiumPass();
  _premiumGoalRewardList->ShowEvent(_event);
  _lockedSafe->SetActive(!hasPass);
  _unlockedSafe->SetActive(hasPass);
  _confettiParticles->SetActive(_event->HasSeenMilestonesCompletedPopup);
  // A running celebration is left to finish; a second one would take over its handle.
  if (!_celebration.IsRunning() &&
      (std::ranges::any_of(_event->RewardGoalState, IsNews) || IsToBeCongratulated(*_event)))
    _celebration = StartRoutine(CelebrateNews());
}

void PopupPremiumEventRewards::ShowProgress() {
  _tooltipCashLabel->SetText(NumberFormat::LetterSuffix(EventRewardProgress::Of(*_event).Earned, 1));
  _premiumGoalRewardList->ShowWay();
}

void PopupPremiumEventRewards::ScrollToLatest() {
  if (const auto latest = _premiumGoalRewardList->Latest())
    ScrollRectExtensions::ScrollXToLeft(_scrollView, latest->Object(), ScrollSeconds);
}

Engine::Routine<> PopupPremiumEventRewards::CelebrateNews() {
  co_await Engine::Seconds(SecondsToOpen);
  Engine::Ptr<EventRewardGoalState> latest;
  // Goals reached during the wait still count, as the loop comes after it. All news is marked, but
  // just the last in the list is celebrated: if goals 2, 3 and 4 are new, goal 4 gets the show.
  // Marking before the animations keeps them from repeating when the popup is closed halfway.
  for (const auto& goal : _event->RewardGoalState) {
    if (!IsNews(goal)) continue;
    goal->HasSeenTrophyAnimation = true;
    latest = goal;
  }
  // Null means no news, or a last new goal without a setting; the congratulation may still be due.
  const auto reward = latest ? latest->RewardSetting() : nullptr;
  if (!reward) {
    if (IsToBeCongratulated(*_event)) Congratulate();
    co_return;
  }
  ScrollToLatest();
  if (const auto item = _premiumGoalRewardList->Latest()) item->Celebrate();
  SoundManager::Play("Milestone-Reached");
  co_await Engine::Seconds(SecondsOfNode);
  if (reward->AwardsTrophy()) {
    // Sprite and title are set while the trophy is hidden, so it does not appear with those of an
    // earlier goal.
    _trophyIcon->SetSprite(reward->TrophySpriteBig());
    _trophyName->SetText(EventCompletedState::GetRewardTitle(reward->TrophyName));
    _bigTrophy->SetActive(true);
    co_await Engine::Seconds(SecondsOfTrophy);
    _bigTrophy->SetActive(false);
  }
  // Comes last, so that a popup it opens does not cover the animations.
  OfferWhatFollows(*reward);
}

void PopupPremiumEventRewards::Congratulate() {
  Screens::Show("PopupEventMilestonesCompleted", {.Key = _event->Key});
  // ShowGoals may have run before the congratulation set its flag, so the confetti is switched on
  // here without waiting for a refresh.
  _confettiParticles->SetActive(true);
}

void PopupPremiumEventRewards::OfferWhatFollows(const EventRewardSetting& reward) {
  // The order sets the precedence. A finished event gets the congratulation whatever the source.
  // Otherwise the source "milestone_reached" leads to the vault offer if the pass may be offered
  // and the reward's behaviour is BOTH, and to the mega reward content if not. With another source
  // nothing opens.
  if (_event->HasClearedAllGoals()) {
    Congratulate();
  } else if (_source == "milestone_reached" && EventManager::MayOfferPremiumPass(*_event) &&
             reward.AutoOpenBehaviour() == EEventRewardAutoOpenBehaviour::BOTH) {
    Screens::Show("PopupPremiumVaultOffer", {.Key = _event->Key, .Source = _source});
  } else if (_source == "milestone_reached") {
    MegaRewardManager::ShowMegaRewardContentForTrigger(EMegaRewardTriggerTypes::EventMilestone_AutoOpen);
  }
}

}  // namespace Tovra
