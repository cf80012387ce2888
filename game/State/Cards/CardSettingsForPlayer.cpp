/*
 * Links strain and manager settings to the player's saved state for their location, card or
 * country.
 */
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"

namespace Tovra {

Engine::Ptr<GrowLocationState> StrainSetting::locationState() const {
  // A state is created just for a configured location of the main game; an event's or an unknown
  // location is looked up and may be missing.
  const bool isOfMainGame = !GameSettingsManager::IsEventId(LocationId) && LocationSetting();
  return isOfMainGame ? gameState()->FindOrCreateLocationState(LocationId)
                      : gameState()->FindLocationState(LocationId);
}

bool ManagerSetting::HasBoostType(BoosterTypes type) const {
  if (!gameState()) return false;
  const auto& card = gameState()->FindOrCreateManagerState(Key, {});
  return card && card->HasBoostType(type);
}

Engine::Ptr<CountryState> ManagerSetting::countryState() const {
  if (!gameState()) return {};
  // A manager of the live card event belongs to the country state kept under that event's key;
  // others use their configured CountryId.
  return gameState()->FindCountryState(
      EventQueries::IsLiveCardEventManager(Key) ? EventQueries::LiveOrActiveEventSetting()->Key : CountryId);
}

}  // namespace Tovra
