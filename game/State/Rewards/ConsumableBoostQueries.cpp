/*
 * Answers which consumable boosts are running and how much they multiply. Boosts live in two
 * places: the business holds those for ordinary locations, and each event holds its own. Profit
 * multipliers are read from the first and growth multipliers from the second. A boost counts only
 * while it has time left, and this is checked on each call, so spent boosts may stay in the lists.
 */
#include "game/State/Rewards/ConsumableBoostQueries.h"

#include <algorithm>
#include <tuple>

#include "game/Core/PlayedGame.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/ConsumableBoostState.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedChallenges.h"

namespace Tovra {
namespace {

using Boosts = std::vector<Engine::Ptr<ConsumableBoostState>>;

// Null unless it is of that type and has time left.
const ConsumableBoostSetting* FindRunning(const Engine::Ptr<ConsumableBoostState>& boost,
                                          ConsumableBoostType type) {
  if (!boost || !boost->HasTimeLeft()) return nullptr;
  const auto& setting = boost->Setting();
  return setting && setting->BoostType == type ? setting.Get() : nullptr;
}

// Running boosts add up and are not multiplied together: 2 and 3 give 5. With none the sum is 0,
// which the lower limit of 1 turns into no change.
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

}  // namespace

double ConsumableBoostQueries::ActiveProfitMultiplier(std::string_view locationId) {
  if (!PlayedGame::State() || EventQueries::IsEventId(locationId)) return 1;
  return MultiplierOf(PlayedGame::State()->Business->ActiveConsumableBoosts,
                      ConsumableBoostType::ProfitMultiplier);
}

double ConsumableBoostQueries::ActiveGrowthMultiplier(std::string_view locationId) {
  if (!EventQueries::IsEventId(locationId)) return 1;
  const auto& event = EventQueries::FindEventState(locationId);
  return event ? MultiplierOf(event->ActiveBoosts, ConsumableBoostType::GrowthMultiplier) : 1;
}

Boosts ConsumableBoostQueries::ActiveBoosts(std::string_view locationId, ConsumableBoostType type) {
  const auto& event = EventQueries::FindEventState(locationId);
  // A copy, so that filtering and sorting leave the saved list as it is. Unless the id belongs to
  // an event with a state, a game must be in play.
  Boosts boosts = event ? event->ActiveBoosts : PlayedGame::State()->Business->ActiveConsumableBoosts;
  std::erase_if(boosts, [&](const auto& boost) { return !FindRunning(boost, type); });
  // Must follow the erasing, since the sort key dereferences each boost and its setting. The
  // weakest come first: a multiplier of 2 for 30, then 2 for 60, then 3. Equal ones keep their
  // saved order.
  std::ranges::stable_sort(boosts, {}, [](const auto& boost) {
    const ConsumableBoostSetting& setting = *boost->Setting();
    return std::tuple(setting.Multiplier, setting.Duration, setting.GemCost);
  });
  return boosts;
}

// Needs a game in play. Boosts of an event count only if the player has joined it and it has not
// ended, even if they have time left.
bool ConsumableBoostQueries::IsBoostActive(std::string_view key) {
  return IsRunningAmong(PlayedGame::State()->Business->ActiveConsumableBoosts, key) ||
         std::ranges::any_of(PlayedGame::State()->Challenges->AllEventState, [&](const auto& entry) {
           const auto& event = entry.second;
           return event && event->HasJoinedEvent() && !event->HasEventEnded() &&
                  IsRunningAmong(event->ActiveBoosts, key);
         });
}

}  // namespace Tovra
