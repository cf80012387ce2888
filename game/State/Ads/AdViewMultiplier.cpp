/*
 * Works out by how much a watched video multiplies income, from the base setting, the 4x deal and
 * a bonus for new players. The overload without an argument asks about the player's current
 * location.
 */
#include "game/Core/PlayedGame.h"
#include "game/Setting/DefaultSettings.h"
#include "game/State/Ads/StrongerVideoBoost.h"
#include "game/State/Countdowns.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupQueries.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {

float DefaultSettings::AdViewMultiplierBoost() const {
  return AdViewMultiplierBoost(EventQueries::IsCurrentLocationEvent());
}

float DefaultSettings::AdViewMultiplierBoost(bool isAtEvent) const {
  if (!PlayedGame::State()) return _adViewMultiplierBoost;
  // The deal comes first and excludes the bonus. A base of 2 becomes 4 outside events and stays 2
  // at one.
  if (PlayedGame::State()->Commerce->HasPurchased4xDeal)
    return _adViewMultiplierBoost * (isAtEvent ? 1 : StrongerVideoBoost);
  const bool isNewPlayer = IsAdViewNewPlayerActive && TestGroupQueries::IsInGroup("4x_new_player_ad_bonus") &&
                           Countdowns::GetTimeLeft("adboost_24") > 0;
  return _adViewMultiplierBoost + (isNewPlayer ? AdViewNewPlayerBonus : 0);
}

}  // namespace Tovra
