/*
 * Carries out a renovation and then travels into the renovated location. Both entry points refuse
 * while the player travels, let GrowLocationManager do the work, and branch on its result. Success
 * goes through Enter, and a location without further levels through SayMaxLevel. They part where
 * something is lacking: StartFresh offers cash and then runs again, while KeepLayout only says
 * what is needed.
 */
#include "game/UI/Popup/Renovation/Renovating.h"

#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Places/GrowLocationManager.h"
#include "game/Managers/Places/TravelManager.h"
#include "game/Managers/PowerStation/PowerStationManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/LocationPrestigeSetting.h"
#include "game/State/Locations/CountryState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/UI/Messages/Say.h"
#include "game/UI/Popup/Screens.h"
#include "game/UI/Popup/Shortfall.h"
#include "game/Util/EngineExtensions.h"

namespace Tovra::Renovating {
namespace {

using enum EPrestigeGrowLocationResult;

bool IsTraveling() { return TravelManager::Instance()->IsTraveling(); }

// Where no settings are found for the location, the message names it by its id.
void SayMaxLevel(const std::string& locationId) {
  const auto& place = GrowLocationManager::Instance()->FindLocationGameSettings(locationId);
  Say("renovation-max-level", "{0} is at max level!", {place ? std::string(place->Name) : locationId});
}

void Enter(const std::string& locationId, bool keepsLayout) {
  SoundManager::Play("ExpandArea");
  Screens::HideAll();
  // The renovation was booked under the given id; just the journey swaps the tutorial location for
  // the first one.
  TravelManager::Instance()->PrestigeLocation(locationId == TutorialLocationId ? FirstLocationId : locationId,
                                              keepsLayout, false);
}

}  // namespace

void StartFresh(const Engine::Mortal& showing, const std::string& locationId) {
  if (IsTraveling()) return;
  // SUCCESS means that the renovation is already done, so the travel check has to stand before
  // this call.
  const auto result = GrowLocationManager::Instance()->PrestigeLocation(locationId);
  if (result == SUCCESS) return Enter(locationId, false);
  if (result == MAX_LEVEL) return SayMaxLevel(locationId);
  if (result != NOT_ENOUGH_CASH) return;
  const auto location = GrowLocationManager::Instance()->FindGrowLocationState(locationId);
  // The retry runs the whole function again, so travel and result are checked anew. It copies the
  // id but holds the screen by reference.
  Shortfall::Offer(
      showing, Shortfall::Currency::Cash, location->NextPrestige()->Cost(),
      [&showing, locationId] { StartFresh(showing, locationId); }, location->countryState());
}

void KeepLayout(const std::string& locationId) {
  if (IsTraveling()) return;
  const auto result = GrowLocationManager::Instance()->DoInstantLocationPrestige(locationId, true);
  if (result == SUCCESS) return Enter(locationId, true);
  if (result == MAX_LEVEL) return SayMaxLevel(locationId);
  if (result == ERROR) return;

  // MAX_LEVEL and ERROR have left by now; what follows dereferences the next renovation and relies
  // on there being one.
  const auto location = GrowLocationManager::Instance()->FindGrowLocationState(locationId);
  const LocationPrestigeSetting& next = *location->NextPrestige();
  if (result == NOT_ENOUGH_CASH) {
    return Say("renovation-needs-cash", "You need {0} Cash first!",
               {EngineExtensions::Readable(next.Cost(), 1, false)});
  }
  // Filled in by the check below, and read only when that reports a block. A result that is
  // neither this nor a lack of cash ends without a message.
  const PowerStationUnlock* unlock = nullptr;
  if (PowerStationManager::IsRenovationBlockedByPowerStation(location->CountryId(), locationId,
                                                             std::to_string(next.Number), &unlock)) {
    Say("renovation-needs-power", "You need {0} Power Station Level!",
        {std::to_string(unlock->Setting.Level)});
  }
}

}  // namespace Tovra::Renovating
