/*
 * Draws an amount from a stock that is divided by kind, and picks a kind for new stock. TakeInTurn
 * removes the kinds it uses up, while TakeAtRandom leaves them in the map at zero.
 */
#include "game/Economy/ConcentrateStock.h"

#include <algorithm>

#include "engine/Core/Random.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/Lookups/ConcentrateLookups.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"

namespace Tovra::ConcentrateStock {

using namespace Engine;

namespace {

// Answers what the stock could not give.
double Take(double& stock, double amount) {
  // The amount must not be negative, which both callers ensure. A stock below zero gives nothing.
  const double taken = std::clamp(stock, 0.0, amount);
  stock -= taken;
  return amount - taken;
}

}  // namespace

std::string_view RandomKey() {
  if (!EventQueries::CurrentKind().MakesConcentrates) return {};
  const auto keys = ConcentrateLookups::GetRandomAvailableConcentrateForCurrentRoom();
  if (!keys.empty()) return keys[Random::Range(0, static_cast<int>(keys.size()))];
  Quelmar::Dev::LogError("this should not be empty ont this location " +
                         BaseNonComponent::gameState()->CurrentLocationId);
  return {};
}

std::string TakeInTurn(Amounts& amounts, double amount, std::string_view key) {
  std::string kind(key);
  while (amount > 0 && !amounts.empty()) {
    if (!amounts.Contains(kind)) kind = amounts.EntryAt(0).first;
    amount = Take(*amounts.Find(kind), amount);
    // Only a kind that fell short goes. Taking 5 from a = 3 and b = 4, starting with a, erases a,
    // leaves b = 2 and answers "b".
    if (amount > 0) amounts.Erase(kind);
  }
  return kind;
}

void TakeAtRandom(Amounts& amounts, double amount) {
  while (amount > 0) {
    double* pick = nullptr;
    int candidates = 0;
    for (auto& [key, stock] : amounts) {
      // The nth kind with stock replaces the pick with a chance of 1 in n, so all are equally
      // likely after one pass.
      if (stock > 0 && Random::Range(0, ++candidates) == 0) pick = &stock;
    }
    if (!pick) return;
    amount = Take(*pick, amount);
  }
}

}  // namespace Tovra::ConcentrateStock
