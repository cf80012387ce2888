/*
 * Merges lasting purchases into another game without taking away what that game already owns.
 * Flags are only ever switched on, and a chicken is replaced only by an unlocked one where the
 * target has none unlocked.
 */
#include "game/State/Store/LastingPurchases.h"

#include "game/State/GameState.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/GoldenChickenState.h"

namespace Tovra::LastingPurchases {

void CarryOver(const GameState& from, GameState& to) {
  to.Commerce->HasPurchasedPermanentProfitMult |= from.Commerce->HasPurchasedPermanentProfitMult;
  to.Commerce->HasPurchased4xDeal |= from.Commerce->HasPurchased4xDeal;
  for (const auto& [country, chicken] : from.Commerce->GoldenChickens) {
    // A country that is new to the target gets its entry here, so kept may still be null below.
    auto& kept = to.Commerce->GoldenChickens.FindOrAdd(country);
    if (chicken && chicken->IsUnlocked && !(kept && kept->IsUnlocked)) kept = chicken;
  }
}

}  // namespace Tovra::LastingPurchases
