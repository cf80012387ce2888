/*
 * Boosts live in two kinds of list: one in the game state for profit, and one in each event's
 * state for growth. Activation picks the list by the boost's type, adds or extends a record there
 * and then reports that the rates have changed, while the multiplier queries read the same lists.
 * Step later takes out the ended records, drops their timers and keeps their keys until
 * ForgetExpiredBoosts is given them. A boost of instant income goes another way: it pays cash at
 * once and leaves no record.
 */
#include "game/Managers/ConsumableBoostManager.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/Presentation.h"
#include "game/Economy/RateMarks.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Managers/Rewards/InventoryManager.h"
#include "game/Managers/TimerManager.h"
#include "game/Saving/SaveRequests.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Rewards/ConsumableBoostState.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ConsumableBoostManager> RegisteredConsumableBoostManager;

constexpr int FlyingCoins = 15;

using Boosts = std::vector<Engine::Ptr<ConsumableBoostState>>;

// Null unless it is of that type and has time left.
const ConsumableBoostSetting* FindRunning(const Engine::Ptr<ConsumableBoostState>& boost,
                                          ConsumableBoostType type) {
  if (!boost || !boost->HasTimeLeft()) return nullptr;
  const auto& setting = boost->Setting();
  return setting && setting->BoostType == type ? setting.Get() : nullptr;
}

// Multipliers are added, not multiplied: running boosts of 2 and 3 give 5. With none running the
// sum is 0, which is raised to 1 so that callers can multiply by the result without a check.
double MultiplierOf(const Boosts& boosts, ConsumableBoostType type) {
  double sum = 0;
  for (const auto& boost : boosts) {
    if (const auto* setting = FindRunning(boost, type)) sum += setting->Multiplier;
  }
  return std::max(1.0, sum);
}

bool IsRunningAmong(const Boosts& boosts, std::string_view key) {
  return std::ranges::any_of(
      boosts, [&](const auto& boost) { return boost && boost->BoostKey == key && boost->HasTimeLeft(); });
}

// Null where a boost of that type cannot run.
Boosts* ListFor(ConsumableBoostType type) {
  if (type == ConsumableBoostType::ProfitMultiplier)
    return &BaseComponent::gameState()->ActiveConsumableBoosts;
  // Growth depends on where the player stands: without an event state at the current location
  // there is no list, and CanActivate refuses the boost. Profit has its list wherever he is.
  if (type != ConsumableBoostType::GrowthMultiplier) return nullptr;
  const auto& event = EventManager::CurrentLocationEventState();
  return event ? &event->ActiveBoosts : nullptr;
}

void TakeEnded(Boosts& boosts, Boosts& ended) {
  std::erase_if(boosts, [&](const auto& boost) {
    if (boost && boost->HasTimeLeft()) return false;
    // Empty entries are removed as well, but not reported, so callers may dereference whatever
    // lands in the second list.
    if (boost) ended.push_back(boost);
    return true;
  });
}

void PayIncome(const ConsumableBoostSetting& boost) {
  // Relies on CanActivate having found a current country and a finite, positive income.
  BaseComponent::gameState()->CurrentCountryState()->AddCash(boost.BaseIncome());
  Presentation::Current().DropCash(FlyingCoins);
  Presentation::Current().PlaySound("Cash-Collect");
  AnalyticsManager::Send("cash_boost_purchased", {{"boost_id", boost.Key}});
}

}  // namespace

double ConsumableBoostManager::ActiveProfitMultiplier(std::string_view locationId) {
  if (!gameState() || EventManager::IsEventId(locationId)) return 1;
  return MultiplierOf(gameState()->ActiveConsumableBoosts, ConsumableBoostType::ProfitMultiplier);
}

double ConsumableBoostManager::ActiveGrowthMultiplier(std::string_view locationId) {
  if (!EventManager::IsEventId(locationId)) return 1;
  const auto& event = EventManager::FindEventState(locationId);
  return event ? MultiplierOf(event->ActiveBoosts, ConsumableBoostType::GrowthMultiplier) : 1;
}

Boosts ConsumableBoostManager::ActiveBoosts(std::string_view locationId, ConsumableBoostType type) {
  const auto& event = EventManager::FindEventState(locationId);
  // This is a copy, so the filtering and sorting below leave the saved list alone. A location
  // without an event state gets the main game's list.
  Boosts boosts = event ? event->ActiveBoosts : gameState()->ActiveConsumableBoosts;
  std::erase_if(boosts, [&](const auto& boost) { return !FindRunning(boost, type); });
  std::ranges::stable_sort(boosts, {}, [](const auto& boost) {
    // The setting can be dereferenced here because FindRunning has dropped each boost without one.
    // Equal multipliers are ordered by duration, then by gem cost.
    const ConsumableBoostSetting& setting = *boost->Setting();
    return std::tuple(setting.Multiplier, setting.Duration, setting.GemCost);
  });
  return boosts;
}

bool ConsumableBoostManager::IsBoostActive(std::string_view key) {
  return IsRunningAmong(gameState()->ActiveConsumableBoosts, key) ||
         std::ranges::any_of(gameState()->AllEventState, [&](const auto& entry) {
           const auto& event = entry.second;
           // A boost in an event that the player has not joined, or that is over, does not count,
           // even with time left on it.
           return event && event->HasJoinedEvent() && !event->HasEventEnded() &&
                  IsRunningAmong(event->ActiveBoosts, key);
         });
}

bool ConsumableBoostManager::CanActivate(const ConsumableBoostSetting& boost) {
  if (!gameState() || !timerManager()) return false;
  if (!boost.IsInstantIncome()) return ListFor(boost.BoostType);
  // An infinite or undefined income is refused along with zero, or it would be added to the
  // country's cash.
  const double income = boost.BaseIncome();
  return gameState()->CurrentCountryState() && std::isfinite(income) && income > 0;
}

bool ConsumableBoostManager::ActivateBoost(const ConsumableBoostSetting& boost) {
  if (!CanActivate(boost)) return false;
  if (boost.IsInstantIncome()) return PayIncome(boost), true;
  Boosts* boosts = ListFor(boost.BoostType);

  // A boost has one record per list, so activating it twice lengthens it instead of adding its
  // multiplier again: a boost of 2 stays at 2.
  Engine::Ptr<ConsumableBoostState> running =
      FirstRecord(*boosts, [&](const ConsumableBoostState& listed) { return listed.BoostKey == boost.Key; });
  if (!running) running = boosts->emplace_back(Engine::MakePtr<ConsumableBoostState>(boost.Key));
  running->ExtendTimer(boost.Duration);
  if (boost.BoostType == ConsumableBoostType::ProfitMultiplier) {
    // Rates are reported as changed only after the list is. A growth boost concerns just the
    // current location, since ListFor took the list from the event there.
    RateMarks::ProfitMultipliersChanged();
  } else {
    RateMarks::LocationChanged(gameState()->CurrentLocationId);
  }
  GameEvents::Trigger_ConsumableBoostStateChange(boost.Key);
  Presentation::Current().PlaySound("PowerupActivated");
  return true;
}

bool ConsumableBoostManager::BuyBoost(const ConsumableBoostSetting& boost, int gemOverride) {
  // A held boost is used up before gems are considered, even when another price was passed.
  if (InventoryManager::HasItem(boost.Key, 1)) return HeldItems::UseBoost(boost);
  // An override of zero or less means none, so it can't make the boost free: with a cost of 50, an
  // override of 30 charges 30, and one of 0 charges 50.
  const int gems = gemOverride > 0 ? gemOverride : boost.GemCost;
  const char* category = gemOverride > 0 ? "BoostPurchaseDiscount" : "BoostPurchase";
  // The order matters: whether the boost can run is settled before any gems are taken, so a
  // refusal costs nothing.
  if (!CanActivate(boost) || !gameState()->DeductGems(gems, "Buy-Boost-" + boost.Key, category)) return false;
  ActivateBoost(boost);
  SaveRequests::SaveLocally();
  return true;
}

std::vector<Engine::Ptr<ConsumableBoostSetting>> ConsumableBoostManager::ExpiredBoosts() const {
  std::vector<Engine::Ptr<ConsumableBoostSetting>> boosts;
  for (const std::string& key : _expired) {
    const auto& boost = GameSettingsManager::FindConsumableBoost(key);
    // A key skipped here stays in _expired, so the boost can still turn up in a later call, for
    // instance once the player is back in an event.
    if (!boost || !CanActivate(*boost) || IsBoostActive(key)) continue;
    // What is only won has no price, and must not be had for nothing.
    if (boost->GemCost > 0 || InventoryManager::HasItem(key, 1)) boosts.push_back(boost);
  }
  return boosts;
}

void ConsumableBoostManager::ForgetExpiredBoosts(
    const std::vector<Engine::Ptr<ConsumableBoostSetting>>& told) {
  // Only what was told is forgotten; keys that were passed over or have run out since remain.
  for (const auto& boost : told) std::erase(_expired, boost->Key);
}

void ConsumableBoostManager::Step() {
  // Without the timers every boost would seem to have ended.
  if (!gameState() || !timerManager()) return;
  // Ended boosts are gathered from the main game and all events first, so that no list is being
  // walked when timers are removed or listeners called.
  Boosts ended;
  TakeEnded(gameState()->ActiveConsumableBoosts, ended);
  for (const auto& [key, event] : gameState()->AllEventState) {
    if (event) TakeEnded(event->ActiveBoosts, ended);
  }
  for (const auto& boost : ended) {
    timerManager()->RemoveTimer(boost->TimerKey());
    // The same boost may end in several lists at once, but its key is kept only once.
    if (!std::ranges::count(_expired, boost->BoostKey)) _expired.push_back(boost->BoostKey);
  }
  // Listeners come last, when lists, timers and _expired agree. One that starts a boost again
  // can't have its new timer removed by the loop above.
  for (const auto& boost : ended) GameEvents::Trigger_ConsumableBoostStateChange(boost->BoostKey);
}

}  // namespace Tovra
