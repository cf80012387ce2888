#pragma once

#include <algorithm>
#include <functional>
#include <type_traits>
#include <vector>

#include "game/Setting/Forward.h"
#include "game/State/Cards/ManagerState.h"
#include "game/State/Cards/StrainState.h"

// Makes, narrows and sums lists of the player's cards, which never hold a missing record.
namespace Tovra::CardLists {

template <class Card>
using List = std::vector<Engine::Ptr<Card>>;

// Those of the records that exist where the player stands, in the settings' order.
List<StrainState> RecordsOf(RecordSpan<StrainSetting> settings);
List<ManagerState> RecordsOf(RecordSpan<ManagerSetting> settings);
// Empty without an event.
List<StrainState> StrainsOf(const Engine::Ptr<EventState>& event);
List<ManagerState> ManagersOf(const Engine::Ptr<EventState>& event);

// A condition or value is a function of the card, or a member of it.
template <class Card, class... Conditions>
List<Card> Where(List<Card> cards, Conditions... conditions) {
  std::erase_if(cards,
                [&](const Engine::Ptr<Card>& card) { return !(std::invoke(conditions, *card) && ...); });
  return cards;
}

template <class Card>
int Count(const List<Card>& cards) {
  return static_cast<int>(cards.size());
}

template <class Card>
Engine::Ptr<Card> First(const List<Card>& cards) {
  return cards.empty() ? nullptr : cards.front();
}

template <class Card, class Value>
double Sum(const List<Card>& cards, Value value) {
  double sum = 0;
  for (const auto& card : cards) sum += std::invoke(value, *card);
  return sum;
}

// 0 for no cards.
template <class Card, class Value>
auto Highest(const List<Card>& cards, Value value) {
  std::decay_t<std::invoke_result_t<Value, Card&>> highest = 0;
  for (const auto& card : cards) highest = std::max(highest, std::invoke(value, *card));
  return highest;
}

inline bool HasCards(const CardState& card) { return card.HasCardsForLevelUp(); }
inline int LevelUps(const CardState& card) { return card.Level - 1; }
// 0 at the top level.
inline double NextTokinCost(const CardState& card) {
  return card.NextLevelCost().value_or(CardState::LevelCost()).Tokins;
}
// How many levels of such prices the tokins at hand pay for, the cheapest first.
int CountPayable(std::vector<double> prices);
template <class Card>
int CountPayable(const List<Card>& cards) {
  std::vector<double> prices;
  for (const auto& card : Where(cards, &CardState::CanAffordLevelUp)) prices.push_back(NextTokinCost(*card));
  return CountPayable(std::move(prices));
}

inline auto HasRarity(RarityLevels rarity) {
  return [rarity](const CardState& card) { return card.Rarity() == rarity; };
}

}  // namespace Tovra::CardLists
