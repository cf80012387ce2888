#include "game/Managers/ConsumableBoostManager.h"

#include <algorithm>
#include <cmath>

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

double MultiplierOf(const Boosts& boosts, ConsumableBoostType type) {
  double sum = 0;
  for (const auto& boost : boosts) {
    if (!boost || !boost->HasTimeLeft()) continue;
    if (const auto& setting = boost->Setting(); setting && setting->BoostType == type)
      sum += setting->Multiplier;
  }
  return std::max(1.0, sum);
}

// Null where a boost of that type cannot run.
Boosts* ListFor(ConsumableBoostType type) {
  if (type == ConsumableBoostType::ProfitMultiplier)
    return &BaseComponent::gameState()->ActiveConsumableBoosts;
  if (type != ConsumableBoostType::GrowthMultiplier) return nullptr;
  const auto& event = EventManager::CurrentLocationEventState();
  return event ? &event->ActiveBoosts : nullptr;
}

void TakeEnded(Boosts& boosts, Boosts& ended) {
  std::erase_if(boosts, [&](const auto& boost) {
    if (boost && boost->HasTimeLeft()) return false;
    if (boost) ended.push_back(boost);
    return true;
  });
}

void PayIncome(const ConsumableBoostSetting& boost) {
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

bool ConsumableBoostManager::CanActivate(const ConsumableBoostSetting& boost) {
  if (!gameState() || !timerManager()) return false;
  if (!boost.IsInstantIncome()) return ListFor(boost.BoostType);
  const double income = boost.BaseIncome();
  return gameState()->CurrentCountryState() && std::isfinite(income) && income > 0;
}

bool ConsumableBoostManager::ActivateBoost(const ConsumableBoostSetting& boost) {
  if (!CanActivate(boost)) return false;
  if (boost.IsInstantIncome()) return PayIncome(boost), true;
  Boosts* boosts = ListFor(boost.BoostType);

  Engine::Ptr<ConsumableBoostState> running =
      FirstRecord(*boosts, [&](const ConsumableBoostState& listed) { return listed.BoostKey == boost.Key; });
  if (!running) running = boosts->emplace_back(Engine::MakePtr<ConsumableBoostState>(boost.Key));
  running->ExtendTimer(boost.Duration);
  if (boost.BoostType == ConsumableBoostType::ProfitMultiplier) {
    RateMarks::ProfitMultipliersChanged();
  } else {
    RateMarks::LocationChanged(gameState()->CurrentLocationId);
  }
  GameEvents::Trigger_ConsumableBoostStateChange(boost.Key);
  Presentation::Current().PlaySound("PowerupActivated");
  return true;
}

bool ConsumableBoostManager::BuyBoost(const ConsumableBoostSetting& boost, int gemOverride) {
  if (InventoryManager::HasItem(boost.Key, 1)) return HeldItems::UseBoost(boost);
  const int gems = gemOverride > 0 ? gemOverride : boost.GemCost;
  const char* category = gemOverride > 0 ? "BoostPurchaseDiscount" : "BoostPurchase";
  if (!CanActivate(boost) || !gameState()->DeductGems(gems, "Buy-Boost-" + boost.Key, category)) return false;
  ActivateBoost(boost);
  SaveRequests::SaveLocally();
  return true;
}

void ConsumableBoostManager::RemoveEndedBoosts() {
  // Without the timers every boost would seem to have ended.
  if (!gameState() || !timerManager()) return;
  Boosts ended;
  TakeEnded(gameState()->ActiveConsumableBoosts, ended);
  for (const auto& [key, event] : gameState()->AllEventState) {
    if (event) TakeEnded(event->ActiveBoosts, ended);
  }
  for (const auto& boost : ended) timerManager()->RemoveTimer(boost->TimerKey());
  for (const auto& boost : ended) GameEvents::Trigger_ConsumableBoostStateChange(boost->BoostKey);
}

}  // namespace Tovra
