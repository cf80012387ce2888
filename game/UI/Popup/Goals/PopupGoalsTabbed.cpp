/*
 * Holds the goals and the daily gifts as two tabs of one screen. OnBeforeShow ties each part to
 * the events and values that can change it, and OnShow then picks the tab to begin with. Selecting
 * a tab comes back through OnTabChanged, which sets the title and, for the gifts, scrolls the list
 * and reports the web shop offer. The badges on the tabs are redrawn apart from the tabs'
 * contents.
 */
#include "game/UI/Popup/Goals/PopupGoalsTabbed.h"

#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Core/Events/InterfaceEvents.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Goals/DailyRewardManager.h"
#include "game/Managers/Goals/MainGameGoalManager.h"
#include "game/Managers/Store/WebShopManager.h"
#include "game/Setting/Language.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalSlotState.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/UI/Popup/Goals/DailyGoalSubPopup.h"
#include "game/UI/Popup/Goals/DailyRewardsSubPopup.h"
#include "game/UI/Popup/Goals/GoalRewardWidget.h"
#include "game/UI/Widgets/UITabController.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupGoalsTabbed> RegisteredPopupGoalsTabbed;

}  // namespace

void PopupGoalsTabbed::Open(const ScreenRequest& request) {
  // Showing comes first, because OnShow selects a tab of its own and the requested one has to win
  // over it. A key that is neither tab changes nothing.
  if (!IsVisible()) Show();
  if (request.Key == Tabs::DailyRewards || request.Key == Tabs::DailyGoals)
    _tabController->SelectTab(request.Key);
}

void PopupGoalsTabbed::OnBeforeShow() {
  // Subscribed before OnShow selects a tab, since the title is set nowhere but in OnTabChanged.
  _tabController->OnTabChanged.Subscribe(Showing(), [this](const std::string& tab) { OnTabChanged(tab); });
  _dailyGoals->Begin();
  KeepFresh([this] { _dailyGoals->Refresh(); },
            {GameEvents::OnGoalsChanged, GameEvents::OnPopupStateChanged});
  // The shown points leave out those still in the air, so their number can change without a goal
  // event and is watched as a value.
  KeepFresh([this] { _dailyGoals->RefreshPoints(); },
            {[] { return GoalRewardWidget::ShownPoints(true); }, GameEvents::OnGoalsChanged,
             GameEvents::OnDailyGoalCrateClaimed, GameEvents::OnWeeklyGoalCrateClaimed});
  KeepFresh([this] { _dailyGoals->RefreshTimes(); }, {TimeManager::Time});
  KeepFresh([this] { _dailyRewards->Refresh(); },
            {Follow::Rates, GameEvents::OnDailyRewardCollected, DailyRewardManager::IsRewardActive});
  KeepFresh(
      [this] { RefreshTabCounts(); },
      {GameEvents::OnGoalsChanged, GameEvents::OnDailyGoalCrateClaimed, GameEvents::OnWeeklyGoalCrateClaimed,
       GameEvents::OnDailyRewardCollected, DailyRewardManager::IsRewardActive});
  MainGameGoalManager::Instance()->OnGoalProgress().Subscribe(Showing(), [this](const auto& slot) {
    _dailyGoals->ShowProgress(slot);
    // Progress short of the target leaves the badges alone; a slot that becomes ready to claim may
    // add to the pending points.
    if (slot->IsReadyToClaim()) RefreshTabCounts();
  });
}

void PopupGoalsTabbed::OnShow() {
  // Whoever has no goals yet comes for the gifts, and so does everybody who knows the screen.
  const bool isForGifts = MainGameGoalManager::AllGoalSlots().empty() ||
                          (DailyRewardManager::IsRewardActive() && gameState()->Guidance->HasSeenGoalsPopup);
  _tabController->SelectTab(isForGifts ? Tabs::DailyRewards : Tabs::DailyGoals, true);
  // Set after the choice above has read it. A player with goals who comes for the first time
  // therefore sees the goals, even if a gift is waiting.
  gameState()->Guidance->HasSeenGoalsPopup = true;
}

void PopupGoalsTabbed::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("TabController", _tabController);
  f("dailyGoals", _dailyGoals);
  f("dailyRewards", _dailyRewards);
  f("titleLabel", _titleLabel);
  f("DailyRewardTabBadge", _dailyRewardTabBadge);
  f("DailyGoalTabBadge", _dailyGoalTabBadge);
  f("DailyGoalTabBadgeLabel", _dailyGoalTabBadgeLabel);
}

void PopupGoalsTabbed::OnTabChanged(const std::string& tab) {
  const bool isForGifts = tab == Tabs::DailyRewards;
  _titleLabel->SetText(isForGifts ? Language::Lookup("goals-dailyrewards-tab", "Daily Rewards")
                                  : Language::Lookup("goals-daily-tab", "Daily Goals"));
  // What follows concerns the gifts alone, so the offer is reported at each change to their tab.
  if (!isForGifts) return;
  _dailyRewards->ScrollToNext();
  AnalyticsManager::SendWebShopOfferView({"daily_reward_popup", "popup", "daily_reward_screen"},
                                         WebShopManager::DailyRewardStatus());
}

void PopupGoalsTabbed::RefreshTabCounts() {
  const int pending = MainGameGoalManager::GetGoalPendingPoints();
  _dailyGoalTabBadge->SetActive(pending > 0);
  _dailyGoalTabBadgeLabel->SetText(std::to_string(pending));
  _dailyRewardTabBadge->SetActive(DailyRewardManager::IsRewardActive());
}

}  // namespace Tovra
