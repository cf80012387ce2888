/*
 * Runs the timed boosts: it starts or extends them, pays out those that are instant income, and
 * clears away what has ended. Profit boosts are listed with the business and growth boosts with
 * the event where the player stands, so ListFor decides both where a boost is kept and whether it
 * can run. BuyBoost ends in ActivateBoost unless the player holds the boost as an item. Step moves
 * ended boosts out of the lists and puts their keys into _expired, from which ExpiredBoosts picks
 * what to offer again and ForgetExpiredBoosts removes what has been told.
 */
#include "game/Managers/Rewards/ConsumableBoostManager.h"

#include <algorithm>
#include <cmath>

#include "engine/Scene/Registration.h"
#include "game/Core/Events/StoreEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/RateMarks.h"
#include "game/Core/RewardPresentation.h"
#include "game/Economy/Prospect.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/HeldItems.h"
#include "game/Managers/Time/TimerManager.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/Event/EventState.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/State/Rewards/Keeper.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"
#include "game/State/Root/SavedTotals.h"
#include "game/State/Store/GemSale.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ConsumableBoostManager> RegisteredConsumableBoostManager;

constexpr int FlyingCoins = 15;
constexpr std::string_view ToldTimerId = "boosts_expired_told";
// A day, counted from the last time that the player was told of something.
constexpr double SecondsBetweenNews = 86'400;

using Boosts = std::vector<Engine::Ptr<ConsumableBoostState>>;

// Null where a boost of that type cannot run.
Boosts* ListFor(ConsumableBoostType type) {
  if (type == ConsumableBoostType::ProfitMultiplier)
    return &BaseComponent::gameState()->Business->ActiveConsumableBoosts;
  if (type != ConsumableBoostType::GrowthMultiplier) return nullptr;
  // Growth belongs to one event, so without an event here there is no list and the boost cannot
  // run.
  const auto& event = EventManager::CurrentLocationEventState();
  return event ? &event->ActiveBoosts : nullptr;
}

void TakeEnded(Boosts& boosts, Boosts& ended) {
  // Null entries are dropped without being reported. The condition may add to ended because it is
  // called once for each entry.
  std::erase_if(boosts, [&](const auto& boost) {
    if (boost && boost->HasTimeLeft()) return false;
    if (boost) ended.push_back(boost);
    return true;
  });
}

void PayIncome(const ConsumableBoostSetting& boost) {
  // Relies on CanActivate having found a current country.
  BaseComponent::gameState()->CurrentCountryState()->AddCash(boost.BaseIncome());
  Presentation::Current().Rewards().DropCash(FlyingCoins);
  Presentation::Current().PlaySound("Cash-Collect");
  AnalyticsManager::Send("cash_boost_purchased", {{"boost_id", boost.Key}});
}

}  // namespace

bool ConsumableBoostManager::CanActivate(const ConsumableBoostSetting& boost) {
  if (!gameState() || !TimerManager::Instance() || !Keeper::Here().GoesOn()) return false;
  // The list itself is the answer: a null pointer turns into false.
  if (!boost.IsInstantIncome()) return ListFor(boost.BoostType);
  const double income = boost.BaseIncome();
  // A sum that is zero, negative or not finite would pay nothing useful or spoil the balance.
  return gameState()->CurrentCountryState() && std::isfinite(income) && income > 0;
}

bool ConsumableBoostManager::WouldHelp(const ConsumableBoostSetting& boost) {
  const auto& here = gameState()->CurrentLocationState();
  // The prospect is worked out just for a boost that can run, and None means that no room holds
  // the growth up.
  return CanActivate(boost) && Prospect::OfBoost(*here, boost).HeldUpBy() == ManagerRoles::None;
}

bool ConsumableBoostManager::ActivateBoost(const ConsumableBoostSetting& boost) {
  if (!CanActivate(boost)) return false;
  // Instant income ends here, with no record, timer or change of rates.
  if (boost.IsInstantIncome()) return PayIncome(boost), true;
  // Not null, since CanActivate has just asked for the same list.
  Boosts* boosts = ListFor(boost.BoostType);

  Engine::Ptr<ConsumableBoostState> running =
      FirstRecord(*boosts, [&](const ConsumableBoostState& listed) { return listed.BoostKey == boost.Key; });
  // A boost that already runs gets more time instead of a second record, so a list gains no two
  // records of one key here.
  if (!running) running = boosts->emplace_back(Engine::MakePtr<ConsumableBoostState>(boost.Key));
  running->ExtendTimer(boost.Duration);
  // Profit boosts have their own mark, while a growth boost touches the rates of the current
  // location. The total counts extensions of profit boosts too, but not growth boosts.
  if (boost.BoostType == ConsumableBoostType::ProfitMultiplier) {
    gameState()->Totals->TotalBoostsStarted++;
    RateMarks::ProfitMultipliersChanged();
  } else {
    RateMarks::LocationChanged(gameState()->CurrentLocationId);
  }
  GameEvents::Trigger_ConsumableBoostStateChange(boost.Key);
  Presentation::Current().PlaySound("PowerupActivated");
  return true;
}

bool ConsumableBoostManager::BuyBoost(const ConsumableBoostSetting& boost, int gemOverride) {
  // A held boost goes first, and then no gems are taken and gemOverride plays no part.
  if (InventoryManager::HasItem(boost.Key, 1)) return HeldItems::UseBoost(boost);
  // Zero or less means no other price: with a GemCost of 50, an override of 30 sells for 30 and
  // one of 0 for 50.
  const int gems = gemOverride > 0 ? gemOverride : boost.GemCost;
  const char* category = gemOverride > 0 ? "BoostPurchaseDiscount" : "BoostPurchase";
  // Asked before the sale, so that no gems go for a boost that cannot run.
  return CanActivate(boost) &&
         GemSale::Sell(gems, "Buy-Boost-" + boost.Key, category, [&] { ActivateBoost(boost); });
}

std::vector<Engine::Ptr<ConsumableBoostSetting>> ConsumableBoostManager::ExpiredBoosts() const {
  std::vector<Engine::Ptr<ConsumableBoostSetting>> boosts;
  for (const std::string& key : _expired) {
    const auto& boost = GameSettingsManager::FindConsumableBoost(key);
    // What is passed over stays in _expired, and may be offered later or in another place.
    if (!boost || !HeldItems::IsUsableHere(*boost) || !WouldHelp(*boost) || IsBoostActive(key)) continue;
    // What is only won has no price, and must not be had for nothing.
    if (boost->GemCost > 0 || InventoryManager::HasItem(key, 1)) boosts.push_back(boost);
  }
  return boosts;
}

bool ConsumableBoostManager::ShouldTellOfExpired() const {
  return defaultSettings().BoostRefillsEnabled && TimerManager::Instance()->HasFinished(ToldTimerId, true) &&
         !ExpiredBoosts().empty();
}

void ConsumableBoostManager::ForgetExpiredBoosts(
    const std::vector<Engine::Ptr<ConsumableBoostSetting>>& told) {
  // An empty list must not start the timer, or the next real news would be held back for a day.
  if (!told.empty()) TimerManager::Instance()->SetTimeLeft(ToldTimerId, SecondsBetweenNews);
  for (const auto& boost : told) std::erase(_expired, boost->Key);
}

void ConsumableBoostManager::Step() {
  // Without the timers every boost would seem to have ended.
  if (!gameState() || !TimerManager::Instance()) return;
  Boosts ended;
  TakeEnded(gameState()->Business->ActiveConsumableBoosts, ended);
  // Goes through the events where the player is not, too, as their boosts run out all the same.
  for (const auto& [key, event] : gameState()->Challenges->AllEventState) {
    if (event) TakeEnded(event->ActiveBoosts, ended);
  }
  for (const auto& boost : ended) {
    TimerManager::Instance()->RemoveTimer(boost->TimerKey());
    // Keeps each key once, though a boost may end in several events or again before the player is
    // told.
    if (!std::ranges::count(_expired, boost->BoostKey)) _expired.push_back(boost->BoostKey);
  }
  // A loop of its own, so that listeners run after the lists, timers and _expired are settled.
  for (const auto& boost : ended) GameEvents::Trigger_ConsumableBoostStateChange(boost->BoostKey);
}

}  // namespace Tovra
