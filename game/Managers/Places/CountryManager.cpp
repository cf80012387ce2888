/*
 * Unlocks countries for cash, and collects the waiting cash of a country's locations at twice its
 * worth. UnlockCountry checks the offer, charges the paying country and does the unlocking in the
 * callback of that payment, where it also has GrowLocationManager open the first location. The
 * skill tree is looked through only when the payment has succeeded.
 */
#include "game/Managers/Places/CountryManager.h"

#include <algorithm>

#include "engine/Scene/Registration.h"
#include "game/Core/SaveRequests.h"
#include "game/Economy/GameStateQuery.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Managers/AnalyticsManager.h"
#include "game/Managers/Cards/SkillTreeManager.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<CountryManager> RegisteredCountryManager;

}  // namespace

Engine::Ptr<CountryState> CountryManager::FindOrCreateCountryState(std::string_view countryId) {
  if (!gameState()) return {};
  return gameState()->FindOrCreateCountryState(countryId);
}

ECountryUnlockResult CountryManager::UnlockCountry(std::string_view countryId) {
  if (const auto answer = CanUnlockCountry(countryId); answer != ECountryUnlockResult::SUCCESS) return answer;
  const auto setting = FindCountrySetting(countryId);
  // The payer is the country whose currency the price is in, which need not be the one being
  // unlocked. Setting and payer are used untested, so a SUCCESS above has to mean that both exist.
  const auto payer = FindCountryState(setting->UnlockCostCountryCurrency);

  const bool isPaid = payer->DeductCash(setting->UnlockCost(), [&] {
    AnalyticsManager::Send("unlock_country", {{"Country", setting->Id},
                                              {"UnlockCost", setting->UnlockCost()},
                                              {"TimeInGame", gameState()->Totals->TimeSpentInGame}});
    FindOrCreateCountryState(setting->Id)->IsUnlocked = true;
    // GrowLocationManager passes over ids without a state when it looks for the next locked
    // location, so each location gets its state here.
    for (const std::string& id : setting->Locations) gameState()->FindOrCreateLocationState(id);
    const auto locations = GrowLocationManager::Instance();
    // The first location has a price of its own, taken by UnlockGrowLocation. If it is refused,
    // the country stays unlocked all the same.
    const bool hasOpened =
        locations && !setting->Locations.empty() &&
        locations->UnlockGrowLocation(setting->Locations.front()) == EUnlockGrowLocationResult::SUCCESS;
    // An opened location has saved the game, but the first one may wait for power.
    if (!hasOpened) SaveRequests::SaveEverywhere();
  });
  if (!isPaid) return ECountryUnlockResult::ERROR;
  // Its own research can begin before anybody travels there.
  SkillTreeManager::CheckForUnlockedNodes();
  return ECountryUnlockResult::SUCCESS;
}

bool CountryManager::CollectTwice(std::string_view countryId) {
  const auto locations = FindLocationsWithWaitingCash(countryId);
  for (const auto& location : locations) {
    // With 100 waiting, the country gets 100 here and the same 100 again from CollectCash. The
    // amount has to be read before it is collected.
    location->countryState()->AddCash(location->UncollectedCash);
    location->CollectCash();
  }
  return !locations.empty();
}

}  // namespace Tovra
