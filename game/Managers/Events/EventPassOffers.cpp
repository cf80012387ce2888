#include "game/Managers/Events/EventManager.h"
#include "game/Managers/TimerManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventState.h"

// How often an event offers its premium pass by itself.
namespace Tovra {
namespace {

// One for all events.
constexpr std::string_view CooldownId = "event_premium_pass_purchase_popup_cooldown";

void Restart(const EventSetting& event, float EventBalanceSetting::*cooldown) {
  if (TimerManager::Instance() && event.BalanceSettings())
    TimerManager::Instance()->SetTimeLeft(CooldownId, (*event.BalanceSettings()).*cooldown);
}

}  // namespace

bool EventManager::ShouldShowPremiumPassPurchaseForEvent(EventState& event) {
  return !event.HasPurchasedPremiumPass() && TimerManager::Instance() &&
         TimerManager::Instance()->HasFinished(CooldownId, false);
}

void EventManager::RestartPremiumPassInitialPurchaseCooldown(const EventSetting& event) {
  Restart(event, &EventBalanceSetting::InitialPurchaseScreenCooldown);
}

void EventManager::RestartPremiumPassPurchaseCooldown(const EventSetting& event) {
  Restart(event, &EventBalanceSetting::PurchaseScreenCooldown);
}

}  // namespace Tovra
