/*
 * Answers questions about a country's golden chicken through a controller built afresh from its
 * setting and its saved state. Apart from IsAvailable, the queries all go through
 * GetGoldenChickenController, and where that yields nothing they fall back to false, 0 seconds or
 * a multiplier of 1.
 */
#include "game/State/Store/GoldenChickenQueries.h"

#include "game/Core/PlayedGame.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/State/FindRecord.h"
#include "game/State/GameState.h"
#include "game/State/Player/TestGroupQueries.h"
#include "game/State/Root/SavedCommerce.h"

namespace Tovra {

bool GoldenChickenQueries::IsAvailable() {
  return GameSettingsManager::Defaults().GoldenChickenEnabled ||
         TestGroupQueries::IsInGroup("golden_chicken");
}

std::optional<IGoldenChickenController> GoldenChickenQueries::GetGoldenChickenController(
    std::string_view countryId) {
  // Used for a country that has a chicken on offer but no record in the save. As a static it
  // outlives every controller built from it.
  static const GoldenChickenState Locked;
  const auto& setting = GameSettingsManager::FindGoldenChickenOffer(countryId);
  // The played game is tested here because its Commerce is read next.
  if (!setting || !PlayedGame::State() || !IsAvailable()) return {};
  const auto& state = FindRecord(PlayedGame::State()->Commerce->GoldenChickens, countryId);
  return IGoldenChickenController(*setting, state ? *state : Locked);
}

bool GoldenChickenQueries::IsGoldenChickenUnlocked(std::string_view countryId) {
  const auto chicken = GetGoldenChickenController(countryId);
  return chicken && chicken->IsUnlocked();
}

bool GoldenChickenQueries::IsGoldenChickenRewardReadyToClaim(std::string_view countryId) {
  const auto chicken = GetGoldenChickenController(countryId);
  return chicken && chicken->HasEgg();
}

double GoldenChickenQueries::SecondsToEgg(std::string_view countryId) {
  const auto chicken = GetGoldenChickenController(countryId);
  // As 0 can also mean that there is no chicken, IsGoldenChickenRewardReadyToClaim is the one to
  // ask about an egg.
  return chicken ? chicken->SecondsToEgg() : 0;
}

float GoldenChickenQueries::GetGoldenChickenProfitBoostMultiplier(std::string_view countryId) {
  const auto chicken = GetGoldenChickenController(countryId);
  // A factor of 1 changes no product, so callers can multiply without first asking whether the
  // chicken is unlocked.
  return chicken && chicken->IsUnlocked() ? chicken->Setting().ProfitBoostMultiplier : 1;
}

}  // namespace Tovra
