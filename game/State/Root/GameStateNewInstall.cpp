/*
 * Sets the saved state to that of a fresh install: plain values and emptied collections first,
 * then a card at its start level for the strains and managers of the settings, and last the
 * countries that are open from the beginning. The current location has to be set before
 * CurrentCountryState is asked, and the countries cleared before any is unlocked.
 */
#include "game/Core/BuildInfoManager.h"
#include "game/Core/RateMarks.h"
#include "game/Setting/CountrySetting.h"
#include "game/Setting/DefaultSettings.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Player/OptionsState.h"
#include "game/State/Root/SavedAccount.h"
#include "game/State/Root/SavedBusiness.h"
#include "game/State/Root/SavedGuidance.h"
#include "game/State/Root/SavedTotals.h"

namespace Tovra {

void GameState::LoadDefaults() {
  Totals->TimeSpentInGame = 0;
  CurrentLocationId = TutorialLocationId;
  Guidance->HasCompletedTutorial = false;
  Account->InstallVersion = BuildInfoManager::VersionString();
  Business->mFreeGems = defaultSettings().StartingGems;
  Business->mPaidGems = Business->mFreeChestIndex = Totals->TotalFreeChestsCollected = 0;
  Account->SessionCount = 1;
  Account->Options = Engine::MakePtr<OptionsState>();
  Business->InventoryState.Clear();
  Business->AllCountriesState.Clear();
  Business->AllGrowLocationsState.Clear();

  const GameSettings& world = GameSettingsManager::Settings();
  for (const auto& country : world.Countries)
    Guidance->KnownTicketPrices.Set(country->Id, country->UnlockCost());
  for (const auto& strain : world.Strains) {
    // A card that exists already is reused, and just its level goes back to the start.
    if (const auto card = FindOrCreateStrainState(strain->Key)) card->Level = strain->StartLevel;
  }
  for (const auto& manager : world.Managers) {
    if (const auto& card = FindOrCreateManagerState(manager->Key)) card->Level = manager->StartLevel;
  }
  // This may come back empty when no country is known for the location, hence the test. The next
  // line passes a fixed id, for which a record is created if need be.
  if (const auto& country = CurrentCountryState()) country->IsUnlocked = true;
  FindOrCreateCountryState("1")->IsUnlocked = true;
  // Comes last, when the levels and unlocked countries are in place.
  RateMarks::SettingsChanged();
}

}  // namespace Tovra
