/*
 * Limits what events offer unasked by the general offer pace and by one timer. Restart sets that
 * timer from one of two cooldowns in the event's balance file, and the tests ask whether it has
 * finished. Since the timer is shared, a restart for one event holds back the others too.
 */
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Store/OfferPace.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/Event/EventBalanceSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/State/Event/EventState.h"

// How often an event offers something by itself, be it its premium pass or one of its offers.
namespace Tovra {
namespace {

// One for all events.
constexpr std::string_view CooldownId = "event_premium_pass_purchase_popup_cooldown";

// The member pointer chooses which cooldown is read. Without a timer manager or a balance file,
// the timer stays as it was.
void Restart(const EventSetting& event, float EventBalanceSetting::*cooldown) {
  if (TimerManager::Instance() && event.BalanceSettings())
    TimerManager::Instance()->SetTimeLeft(CooldownId, (*event.BalanceSettings()).*cooldown);
}

}  // namespace

bool EventManager::MayOfferPremiumPass(EventState& event) {
  return event.ShouldEventShowPremiumRewards() && !event.HasPurchasedPremiumPass() && OfferPace::MayOffer();
}

bool EventManager::ShouldShowPremiumPassPurchaseForEvent(EventState& event) {
  // A missing timer manager means no here, whereas MayOfferAgain takes it for yes.
  return MayOfferPremiumPass(event) && TimerManager::Instance() &&
         TimerManager::Instance()->HasFinished(CooldownId, false);
}

bool EventManager::MayOfferAgain() {
  return !TimerManager::Instance() || TimerManager::Instance()->HasFinished(CooldownId, true);
}

void EventManager::RestartPremiumPassInitialPurchaseCooldown(const EventSetting& event) {
  Restart(event, &EventBalanceSetting::InitialPurchaseScreenCooldown);
}

void EventManager::RestartPremiumPassPurchaseCooldown(const EventSetting& event) {
  Restart(event, &EventBalanceSetting::PurchaseScreenCooldown);
}

}  // namespace Tovra
