#include "game/State/Store/LastingPurchases.h"

#include "game/State/GameState.h"
#include "game/State/Store/GoldenChickenState.h"

namespace Tovra::LastingPurchases {

void CarryOver(const GameState& from, GameState& to) {
  to.HasPurchasedPermanentProfitMult |= from.HasPurchasedPermanentProfitMult;
  to.HasPurchased4xDeal |= from.HasPurchased4xDeal;
  for (const auto& [country, chicken] : from.GoldenChickens) {
    auto& kept = to.GoldenChickens.FindOrAdd(country);
    if (chicken && chicken->IsUnlocked && !(kept && kept->IsUnlocked)) kept = chicken;
  }
}

}  // namespace Tovra::LastingPurchases
