/*
 * Keeps the page of daily gifts current and scrolls it to the gift that comes next. Refresh
 * redraws the list and shows either the ready or the waiting root; ScrollToNext looks the gift up
 * in that same list, so it belongs after a Refresh.
 */
#include "game/UI/Popup/Goals/DailyRewardsSubPopup.h"

#include "engine/Arranging/LayoutPass.h"
#include "engine/Interface/ScrollView.h"
#include "game/Managers/Goals/DailyRewardManager.h"
#include "game/Managers/Store/WebShopManager.h"
#include "game/UI/Popup/Goals/DailyRewardItem.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/ScrollRectExtensions.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<DailyRewardsSubPopup> RegisteredDailyRewardsSubPopup;

constexpr float ScrollSeconds = 0.5f;

}  // namespace

void DailyRewardsSubPopup::Refresh() {
  const bool isReady = DailyRewardManager::IsRewardActive();
  _rewards->Refresh();
  _readyRoot->SetActive(isReady);
  _waitingRoot->SetActive(!isReady);
  _webReward->SetActive(WebShopManager::IsAvailable());
}

void DailyRewardsSubPopup::ScrollToNext() {
  // Items have their final positions only after the layout, so both the search and the scroll wait
  // for it. Without a next gift the view stays where it is.
  Engine::AfterLayout(*this, [this] {
    if (const auto next = _rewards->FindNext())
      ScrollRectExtensions::ScrollXTo(_scrollView, next->Object(), ScrollSeconds);
  });
}

void DailyRewardsSubPopup::ShowCalendar() { Screens::Show("PopupDailyRewards", {.Source = "goals"}); }

void DailyRewardsSubPopup::Fields(Engine::FieldList& f) {
  f("rewards", _rewards);
  f("scrollView", _scrollView);
  f("readyRoot", _readyRoot);
  f("waitingRoot", _waitingRoot);
  f("webReward", _webReward);
  f("ShowCalendar", &DailyRewardsSubPopup::ShowCalendar);
}

}  // namespace Tovra
