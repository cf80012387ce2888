#include "game/Core/BuildInfoManager.h"
#include "game/Core/RateMarks.h"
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

namespace Tovra {

void GameState::LoadDefaults() {
  TimeSpentInGame = 0;
  CurrentLocationId = TutorialLocationId;
  HasCompletedTutorial = false;
  KnowsTicketPrices = true;
  InstallVersion = BuildInfoManager::VersionString();
  mFreeGems = defaultSettings().StartingGems;
  mPaidGems = mFreeChestIndex = TotalFreeChestsCollected = 0;
  SessionCount = 1;
  Options = Engine::MakePtr<OptionsState>();
  InventoryState.Clear();
  AllCountriesState.Clear();
  AllGrowLocationsState.Clear();

  const GameSettings& world = GameSettingsManager::Settings();
  for (const auto& strain : world.Strains) {
    if (const auto card = FindOrCreateStrainState(strain->Key)) card->Level = strain->StartLevel;
  }
  for (const auto& manager : world.Managers) {
    if (const auto& card = FindOrCreateManagerState(manager->Key)) card->Level = manager->StartLevel;
  }
  if (const auto& country = CurrentCountryState()) country->IsUnlocked = true;
  FindOrCreateCountryState("1")->IsUnlocked = true;
  RateMarks::SettingsChanged();
}

}  // namespace Tovra
