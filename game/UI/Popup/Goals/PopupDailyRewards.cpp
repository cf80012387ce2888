/*
 * Shows the list of daily gifts with one collect button, whose look and list are redrawn when
 * rates, a collected gift or the way to collect change. Both the button and a rewarded video end
 * in CollectButtonClicked, which clicks the next gift in the list and closes the screen.
 */
#include "game/UI/Popup/Goals/PopupDailyRewards.h"

#include "game/Ads/AdRewardManager.h"
#include "game/Core/Events/GoalEvents.h"
#include "game/Economy/EconomyQueries.h"
#include "game/Managers/Goals/DailyRewardManager.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/Goals/DailyRewardItem.h"
#include "game/UI/Widgets/VideoReward.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<PopupDailyRewards> RegisteredPopupDailyRewards;

// Serves both as the name of the button's view and as a value that KeepFresh watches.
std::string_view WayToCollect() {
  if (!DailyRewardManager::IsRewardActive()) return "Waiting";
  return EconomyQueries::IsPlayerGeneratingRevenue() ? "Collect" : "AdCollect";
}

}  // namespace

void PopupDailyRewards::CollectButtonClicked() {
  if (const auto next = _rewardsList->FindNext()) next->OnClicked();
  // The reward of a video can arrive when the screen is closed already, hence the question.
  if (IsVisible()) Hide();
}

void PopupDailyRewards::OnBeforeShow() {
  // A video that was watched is rewarded even after the screen has closed.
  _collectVideo->Begin(*this, {.Show = AdRewardManager::ShowDailyRewardAd,
                               .Reward = [this](bool) { CollectButtonClicked(); }});
  KeepFresh([this] { Refresh(); }, {Follow::Rates, GameEvents::OnDailyRewardCollected, WayToCollect});
}

void PopupDailyRewards::Fields(Engine::FieldList& f) {
  Popup::Fields(f);
  f("RewardsList", _rewardsList);
  f("CollectButtonToggle", _collectButtonToggle);
  f("CollectVideo", _collectVideo);
  f("CollectButtonClicked", &PopupDailyRewards::CollectButtonClicked);
}

void PopupDailyRewards::Refresh() {
  _rewardsList->Refresh();
  _collectButtonToggle->Show(WayToCollect());
}

}  // namespace Tovra
