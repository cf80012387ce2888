/*
 * Shows the web shop's daily gift either as ready or with the time left until the next one.
 * KeepFresh redraws it as the game's time moves on, so the change from cooldown to ready needs no
 * event. A click is reported to the analytics and then opens the shop's page, whichever of the two
 * states is shown.
 */
#include "game/UI/Popup/Goals/WebDailyRewardWidget.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Rewards/RewardUtils.h"
#include "game/Managers/Store/WebShopManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"

namespace Tovra {
namespace {

using Shop = WebShopManager;

const Engine::ComponentRegistration<WebDailyRewardWidget> RegisteredWebDailyRewardWidget;

}  // namespace

void WebDailyRewardWidget::OnClaimClicked() {
  AnalyticsManager::SendWebShopOfferClick({"daily_reward_popup", "popup", "daily_reward_screen"},
                                          Shop::DailyRewardStatus());
  Shop::OpenWebShopDailyReward();
}

void WebDailyRewardWidget::Started() {
  KeepFresh([this] { Refresh(); }, {TimeManager::Time});
}

void WebDailyRewardWidget::Refresh() {
  const bool isReady = Shop::HasDailyRewardAvailable(Shop::DailyRewardKey);
  // A ready gift is the next one to fetch; during the cooldown the picture is that of the current
  // one.
  const auto& gift = isReady ? Shop::GetNextDailyRewardWebShopItemSetting(Shop::DailyRewardKey)
                             : Shop::GetCurrentDailyRewardWebShopItemSetting(Shop::DailyRewardKey);
  // Without a configured gift the picture is emptied, so that none stays from an earlier refresh.
  _rewardImage->SetSprite(gift ? RewardUtils::GetSpriteForWebShopItemSetting(*gift) : nullptr);
  _stateToggle->Show(isReady ? "Ready" : "Cooldown");
  // The label is left as it was when the gift is ready, as the countdown belongs to the cooldown.
  if (!isReady)
    _nextRewardTimeLabel->SetText(Quelmar::QuelmarTimespanExtensions::ToReadableString(
        Quelmar::Duration(Shop::GetTimeUntilNextDailyReward(Shop::DailyRewardKey)), 2));
}

void WebDailyRewardWidget::Fields(Engine::FieldList& f) {
  f("RewardImage", _rewardImage);
  f("NextRewardTimeLabel", _nextRewardTimeLabel);
  f("StateToggle", _stateToggle);
  f("OnClaimClicked", &WebDailyRewardWidget::OnClaimClicked);
}

}  // namespace Tovra
