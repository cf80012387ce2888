#pragma once

#include <array>
#include <optional>

#include "engine/Records/EnumNames.h"
#include "game/Economy/StrainStateQuery.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Goals/GoalPlaces.h"
#include "game/Setting/Features/GoalSetting.h"
#include "game/Setting/RarityLevels.h"
#include "game/State/Event/EventState.h"
#include "game/State/GameState.h"
#include "game/State/Goals/GoalState.h"

// What the two tables of goal kinds measure by.
namespace Tovra::GoalMeasures {

inline const GameState& Player() { return *BaseNonComponent::gameState(); }

inline double Counter(const GoalState& goal) { return goal.Counter; }

// Of the event that the player has joined.
template <auto... Totals>
double TotalOfEvent(const GoalState&) {
  const auto& event = EventManager::ActivePlayerEvent();
  return event ? (0.0 + ... + ((*event).*Totals)) : 0;
}

inline bool IsForAny(const GoalState& goal) { return goal.Target() == GoalPlaces::Anywhere; }
inline std::optional<RarityLevels> RarityOf(std::string_view target) {
  return Engine::ParseEnum<RarityLevels>(target);
}
template <class Card>
bool IsOfRarity(const Card& card, const GoalState& goal) {
  return IsForAny(goal) || card.Rarity() == RarityOf(goal.Target());
}

// Legendary strains are asked for only once the player has one.
inline bool HasStrainOfRarity(const GoalSetting& goal) {
  return RarityOf(goal.GoalTarget) != RarityLevels::Legendary ||
         !StrainStateQuery::UnlockedStrainsByRarity(RarityLevels::Legendary).empty();
}

// The totals stand in the order of the rarities.
inline double OfRarity(const GoalState& goal, const std::array<int, 4>& totals) {
  if (IsForAny(goal)) return 0.0 + totals[0] + totals[1] + totals[2] + totals[3];
  const auto rarity = RarityOf(goal.Target());
  return rarity ? totals.at(static_cast<std::size_t>(*rarity)) : 0;
}

// Of the map's cards for which the condition holds.
template <class Cards, class Value>
double SumOf(const Cards& cards, Value value) {
  double sum = 0;
  for (const auto& [key, card] : cards) sum += card ? value(*card) : 0;
  return sum;
}

}  // namespace Tovra::GoalMeasures
