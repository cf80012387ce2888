/*
 * Buys the next cube for a country's power station by going through the countries that may pay for
 * it and charging the first that is unlocked, rested and able. True means that one cube was
 * bought.
 */
#include "tools/lab/Timeline/Energy.h"

#include "game/Managers/GameStateManager.h"
#include "game/Managers/PowerStation/PowerStationSettingsService.h"
#include "game/Managers/TimeManager.h"
#include "game/Setting/Features/PowerStationGeneratorGameSetting.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/PowerStation/PowerStationState.h"

namespace Tools::Lab::Energy {

using namespace Tovra;

bool BuyCube(const std::string& countryId) {
  const PowerStationSetting* station = PowerStationSettingsService::GetPowerStationSetting(countryId);
  if (!station) return false;
  GameState& game = *GameStateManager::State();
  auto& record = game.PowerStations.FindOrAdd(countryId);
  if (!record) record = Engine::MakePtr<PowerStationState>();
  for (const auto& [payerId, rows] : station->Generators) {
    auto& generator = record->Generators.FindOrAdd(payerId);
    if (!generator) generator = Engine::MakePtr<PowerStationGeneratorState>();
    // A generator at level 1 has bought nothing, so this count is also the index of the next row.
    const std::size_t bought = static_cast<std::size_t>(generator->Level) - 1;
    if (bought >= rows.size()) continue;
    // The first cube never waits; later ones wait for the cooldown in their own row.
    const bool isResting =
        bought > 0 && TimeManager::TimeSince(generator->LastLevelUpTime) < rows[bought]->Cooldown;
    const auto payer = game.FindCountryState(payerId);
    if (isResting || !payer || !payer->IsUnlocked) continue;
    const bool isPaid = payer->DeductCash(rows[bought]->Cost, [&] {
      // Level and time change in the payment's callback, so a payment that does not run it leaves
      // both alone.
      generator->Level++;
      generator->LastLevelUpTime = TimeManager::Time();
    });
    if (isPaid) return true;
  }
  return false;
}

}  // namespace Tools::Lab::Energy
