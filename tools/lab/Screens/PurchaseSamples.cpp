/*
 * Registers samples of the payment, purchase summary and VIP windows. The VIP status openers add a
 * paid period for the active setting first and then overwrite parts of the resulting state, so
 * their order matters.
 */
#include "game/Core/BaseComponent.h"
#include "game/Managers/Store/PurchaseProvider.h"
#include "game/Managers/Store/VIPManager.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/Store/VIPSetting.h"
#include "game/State/GameState.h"
#include "game/State/Store/VIPState.h"
#include "game/UI/Popup/Screens.h"
#include "tools/lab/Screens/ScreenSample.h"

namespace Tools::Lab {
namespace {

using namespace Tovra;

// Goes through the purchase provider instead of showing a popup by name. The product is that of
// the active VIP setting whatever the price, and the callback drops the result.
void Pay(double dollars) {
  Service<PurchaseProvider>()->Buy(VIPManager::GetActiveVIPSetting()->IAPId, dollars, [](auto) {});
}

// A VIP for some time, whose status does not renew where the texts are long.
void ShowVipStatus(bool isLong) {
  VIPManager::AddPaidPeriod(*VIPManager::GetActiveVIPSetting());
  BaseComponent::gameState()->vipState()->GemsPendingCollection = isLong ? 1'250'000 : 30;
  VIPManager::SetRenewing(!isLong);
  Screens::Show("PopupVIPStatus");
}

void ShowEndedStatus(bool isLong) {
  VIPManager::AddPaidPeriod(*VIPManager::GetActiveVIPSetting());
  SubscriptionStatus& status = *BaseComponent::gameState()->vipState()->SubscriptionInfo;
  // Puts the end 30 * 86'400 = 2'592'000 seconds, or thirty days, into the past. This has to
  // follow the added period, which concerns the same subscription.
  status.ExpireTs = TimeManager::Time() - 30 * 86'400;
  if (isLong) status.CancelTs = status.ExpireTs;
  Screens::Show("PopupVIPStatus");
}

const ScreenSampleRegistration PurchaseSamples[] = {
    {"PopupPayment", [](bool isLong) { Pay(isLong ? 9.99 : 4.99); }},
    {"PopupPayment short", [](bool isLong) { Pay(isLong ? 29.99 : 10.5); }},
    {"PopupPurchaseSummary",
     [](bool) { Screens::Show("PopupPurchaseSummary", {.Key = "com.quelmar.tovra.eventpremiumpass_01"}); }},
    {"PopupVIPOffer", [](bool) { Screens::Show("PopupVIPOffer"); }},
    {"PopupVIPStatus", ShowVipStatus},
    {"PopupVIPStatus ended", ShowEndedStatus},
};

}  // namespace
}  // namespace Tools::Lab
