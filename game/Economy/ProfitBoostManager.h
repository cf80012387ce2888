/*
 * Declares the calculation of profit factors for a location given by its id. A caller asks for the
 * whole product, for its permanent or timed part, for a chosen set of types, or for a single
 * source. The class declares no data and its methods are static, so results follow the game's
 * state at the moment of the call.
 */
#pragma once

#include <span>
#include <string_view>

#include "game/Core/BaseGameManager.h"

namespace Tovra {

// Permanent means not counted as a timed boost; the factor can still change, for instance with the
// prestige or the friends.
enum class EPermanentProfitBoostTypes {
  PRESTIGE,
  FRIENDS,
  PERMANENT_OFFER,
  SKILL_TREE,
  EVENT_PROFIT_BOOST,
  GOLDEN_CHICKEN
};
enum class ETimedProfitBoostTypes { BOOSTS, AD };

// Multiplies together every source of extra profit at a location. One that does not apply gives 1.
class ProfitBoostManager final : public BaseGameManager<ProfitBoostManager> {
 public:
  using PermanentTypes = std::span<const EPermanentProfitBoostTypes>;
  using TimedTypes = std::span<const ETimedProfitBoostTypes>;

  static PermanentTypes GetPermanentProfitBoostTypes();
  static TimedTypes GetTimedProfitBoostTypes();

  // The product of the two below: a permanent 3 and a timed 2 give 6.
  static double GetTotalProfitBoostMultiplierInLocation(std::string_view locationId);
  static double GetPermanentProfitBoostMultiplierInLocation(std::string_view locationId);
  static double GetTimedProfitBoostMultiplierInLocation(std::string_view locationId);
  // For callers that want to leave a source out. A type that is listed twice is multiplied in
  // twice.
  static double GetProfitBoostMultiplierInLocation(std::string_view locationId, PermanentTypes permanent,
                                                   TimedTypes timed);
  // The permanent part alone, and 1 where the player's game has no such location.
  static double GetBaseProfitMultiplierForLocation(std::string_view locationId);

  static double GetPermanentProfitBoostMultiplier(std::string_view locationId,
                                                  EPermanentProfitBoostTypes type);
  static double GetTimedProfitBoostMultiplier(std::string_view locationId, ETimedProfitBoostTypes type);
  static double GetPrestigeMultiplier(std::string_view locationId);
  static double GetFriendsMultiplier(std::string_view locationId);
  static double GetPermanentOfferMultiplier(std::string_view locationId);
  // What it gives there to whoever has bought it.
  static double WorthOfPermanentOffer(std::string_view locationId);
  static double GetSkillTreeMultiplier(std::string_view locationId);
  static double GetEventProfitBoostMultiplier(std::string_view locationId);
  static double GetGoldenChickenMultiplier(std::string_view locationId);
  static double GetMultiplierFromBoosts(std::string_view locationId);
  static double GetAdMultiplier(std::string_view locationId);
};

}  // namespace Tovra
