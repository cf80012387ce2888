/*
 * Works out by how much the profit at a location is multiplied. The summary methods pass lists of
 * types to GetProfitBoostMultiplierInLocation, which asks for the factor of each type and
 * multiplies them. The two methods by type send each request on to the method of that source,
 * which reads the saved game, the settings or another manager. A source that has nothing to give
 * answers 1, so the product needs no special cases.
 */
#include "game/Economy/ProfitBoostManager.h"

#include "engine/Scene/Registration.h"
#include "game/Core/PlayedGame.h"
#include "game/Economy/GlobalAdBoostManager.h"
#include "game/Quelmar/Util/DevLog.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/State/Cards/ActiveSkills.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Locations/GrowLocationState.h"
#include "game/State/Player/FriendQueries.h"
#include "game/State/Rewards/ConsumableBoostQueries.h"
#include "game/State/Root/SavedCommerce.h"
#include "game/State/Store/GoldenChickenQueries.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<ProfitBoostManager> RegisteredProfitBoostManager;

using enum EPermanentProfitBoostTypes;
using enum ETimedProfitBoostTypes;

// A new type counts towards the totals only when it is listed here and has its own case in
// GetPermanentProfitBoostMultiplier. The getters hand out spans over these arrays, which stay
// valid because the arrays are static.
constexpr EPermanentProfitBoostTypes AllPermanent[] = {
    PRESTIGE, FRIENDS, PERMANENT_OFFER, SKILL_TREE, EVENT_PROFIT_BOOST, GOLDEN_CHICKEN};
constexpr ETimedProfitBoostTypes AllTimed[] = {BOOSTS, AD};

// Null without a loaded game or when the id has no state in it. The pointer does not own the
// location, so use it at once and do not store it.
const GrowLocationState* PlaceAt(std::string_view id) {
  const auto& game = PlayedGame::State();
  return game ? game->FindLocationState(id).Get() : nullptr;
}

// Turns an added share into a factor: 0.25 gives 1.25, and no skill at all gives 1.
double OnePlus(std::optional<float> share) { return 1 + share.value_or(0); }

}  // namespace

ProfitBoostManager::PermanentTypes ProfitBoostManager::GetPermanentProfitBoostTypes() { return AllPermanent; }

ProfitBoostManager::TimedTypes ProfitBoostManager::GetTimedProfitBoostTypes() { return AllTimed; }

double ProfitBoostManager::GetTotalProfitBoostMultiplierInLocation(std::string_view locationId) {
  return GetProfitBoostMultiplierInLocation(locationId, AllPermanent, AllTimed);
}

double ProfitBoostManager::GetPermanentProfitBoostMultiplierInLocation(std::string_view locationId) {
  return GetProfitBoostMultiplierInLocation(locationId, AllPermanent, {});
}

double ProfitBoostManager::GetTimedProfitBoostMultiplierInLocation(std::string_view locationId) {
  return GetProfitBoostMultiplierInLocation(locationId, {}, AllTimed);
}

// Boosts compound instead of adding up: factors of 2 and 1.5 give 3, not 2.5. Empty lists give 1,
// which is how the callers leave out one kind.
double ProfitBoostManager::GetProfitBoostMultiplierInLocation(std::string_view locationId,
                                                              PermanentTypes permanent, TimedTypes timed) {
  double product = 1;
  for (const auto type : permanent) product *= GetPermanentProfitBoostMultiplier(locationId, type);
  for (const auto type : timed) product *= GetTimedProfitBoostMultiplier(locationId, type);
  return product;
}

// The check matters because some sources do not look at the location's state: a bought permanent
// offer would give 2 even for an id that the game does not hold.
double ProfitBoostManager::GetBaseProfitMultiplierForLocation(std::string_view locationId) {
  return PlaceAt(locationId) ? GetPermanentProfitBoostMultiplierInLocation(locationId) : 1;
}

double ProfitBoostManager::GetPermanentProfitBoostMultiplier(std::string_view locationId,
                                                             EPermanentProfitBoostTypes type) {
  switch (type) {
    case PRESTIGE:
      return GetPrestigeMultiplier(locationId);
    case FRIENDS:
      return GetFriendsMultiplier(locationId);
    case PERMANENT_OFFER:
      return GetPermanentOfferMultiplier(locationId);
    case SKILL_TREE:
      return GetSkillTreeMultiplier(locationId);
    case EVENT_PROFIT_BOOST:
      return GetEventProfitBoostMultiplier(locationId);
    case GOLDEN_CHICKEN:
      return GetGoldenChickenMultiplier(locationId);
  }
  // Reached only by a value without a case above. The factor of 1 leaves the rest of the product
  // intact.
  Quelmar::Dev::LogError("No behaviour defined for " + std::to_string(static_cast<int>(type)));
  return 1;
}

double ProfitBoostManager::GetTimedProfitBoostMultiplier(std::string_view locationId,
                                                         ETimedProfitBoostTypes type) {
  return type == AD ? GetAdMultiplier(locationId) : type == BOOSTS ? GetMultiplierFromBoosts(locationId) : 1;
}

double ProfitBoostManager::GetPrestigeMultiplier(std::string_view locationId) {
  const GrowLocationState* location = PlaceAt(locationId);
  return location ? location->PrestigeProfitMultiplier() : 1;
}

// The bonus is a percentage, so 100 doubles the profit. Events are left out.
double ProfitBoostManager::GetFriendsMultiplier(std::string_view locationId) {
  return EventQueries::IsEventId(locationId) ? 1 : 1.0 + FriendQueries::FriendBonus() / 100;
}

// Whether it was bought is asked here, and how much it is worth in WorthOfPermanentOffer, so the
// worth can also be told to someone who has not bought it.
double ProfitBoostManager::GetPermanentOfferMultiplier(std::string_view locationId) {
  const auto& game = PlayedGame::State();
  return game && game->Commerce->HasPurchasedPermanentProfitMult ? WorthOfPermanentOffer(locationId) : 1;
}

double ProfitBoostManager::WorthOfPermanentOffer(std::string_view locationId) {
  return EventQueries::IsEventId(locationId) ? 1 : 2;
}

// In the main game the skill for the country and the one for "All" multiply each other: shares of
// 0.5 and 0.2 give 1.5 * 1.2 = 1.8. At an event location only the event skill counts.
double ProfitBoostManager::GetSkillTreeMultiplier(std::string_view locationId) {
  const GrowLocationState* location = PlaceAt(locationId);
  if (!location) return 1;
  if (!location->IsEventLocation()) {
    // Kept between calls and shared by all locations. Being constinit, it is ready before any code
    // runs and needs no check on each call.
    static constinit ActiveSkills::Reader everywhere(SkillTreeSkills::Profit, "All");
    return OnePlus(ActiveSkills::At(locationId, SkillTreeSkills::Profit, location->CountryId())) *
           OnePlus(everywhere.At(locationId));
  }
  return OnePlus(ActiveSkills::At(locationId, SkillTreeSkills::ProfitEvent));
}

double ProfitBoostManager::GetEventProfitBoostMultiplier(std::string_view locationId) {
  if (!EventQueries::IsEventId(locationId)) return 1;
  const auto& event = EventQueries::FindEventState(locationId);
  return event ? event->ProfitBoostMultiplier() : 1;
}

// Finds the country through the settings, not the saved game, so the location needs no state. One
// that belongs to no country gets 1.
double ProfitBoostManager::GetGoldenChickenMultiplier(std::string_view locationId) {
  if (!GoldenChickenQueries::IsAvailable()) return 1;
  const auto& location = GameSettingsManager::FindLocation(locationId);
  if (!location || location->CountryId.empty()) return 1;
  return GoldenChickenQueries::GetGoldenChickenProfitBoostMultiplier(location->CountryId);
}

double ProfitBoostManager::GetMultiplierFromBoosts(std::string_view locationId) {
  return ConsumableBoostQueries::ActiveProfitMultiplier(locationId);
}

// The manager may not exist, and then there is no ad boost.
double ProfitBoostManager::GetAdMultiplier(std::string_view locationId) {
  const auto ads = GlobalAdBoostManager::Instance();
  return ads ? ads->ActiveProfitMultiplier(locationId) : 1;
}

}  // namespace Tovra
