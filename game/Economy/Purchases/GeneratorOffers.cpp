/*
 * Tells whether the next level of a generator can be bought now and, if not, why.
 * CountReadyGenerators puts the same question for each generator of a station, so its number
 * cannot differ from the single answers.
 */
#include "game/Economy/Purchases/GeneratorOffers.h"

#include <algorithm>

#include "game/Core/PlayedGame.h"
#include "game/Setting/Features/PowerStationSettingsService.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"

namespace Tovra {

EPowerStationGeneratorLevelUpResult GeneratorOffers::CanLevelUpPowerStationGenerator(
    std::string_view stationId, std::string_view generatorId) {
  using enum EPowerStationGeneratorLevelUpResult;
  if (!PowerStationSettingsService::GetPowerStationSetting(stationId)) return POWER_STATION_NOT_FOUND;
  const auto generator = FindGenerator(stationId, generatorId);
  if (!generator) return GENERATOR_NOT_FOUND;
  // Tested before the cooldown, so a generator that is finished and still cooling down answers
  // MAX_LEVEL.
  if (generator->IsAtMaxLevel() || IsFull(stationId)) return MAX_LEVEL;
  if (generator->IsCooldownActive()) return COOLDOWN;
  // The id of a generator is also that of the country whose purse pays for it.
  const auto payer = PlayedGame::State() ? PlayedGame::State()->FindCountryState(generatorId) : nullptr;
  if (!payer) return ERROR;
  return payer->HasCash(generator->GetCurrentLevelUpCostAmount()) ? SUCCESS : NOT_ENOUGH_RESOURCES;
}

int GeneratorOffers::CountReadyGenerators(std::string_view stationId) {
  const PowerStationSetting* station = PowerStationSettingsService::GetPowerStationSetting(stationId);
  // An unknown station counts as one with nothing ready.
  if (!station) return 0;
  return static_cast<int>(std::ranges::count_if(station->Generators, [&](const auto& generator) {
    return CanLevelUpPowerStationGenerator(stationId, generator.first) ==
           EPowerStationGeneratorLevelUpResult::SUCCESS;
  }));
}

}  // namespace Tovra
