/*
 * Turns settings or an event's entries into lists of card records, and counts the level-ups that
 * the player's tokins cover. The list makers share one loop and differ in how an entry yields its
 * record. Without a game they give empty lists, and the count starts from 0 tokins.
 */
#include "game/State/Cards/CardLists.h"

#include "game/Setting/ManagerSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/State/Event/EventState.h"
#include "game/State/Event/EventStrainState.h"
#include "game/State/GameState.h"

namespace Tovra::CardLists {
namespace {

template <class Card, class Source, class Find>
List<Card> Collect(const Source& source, Find find) {
  List<Card> cards;
  // The finders passed in for settings dereference the game state, so this check must come before
  // the loop.
  if (!BaseNonComponent::gameState()) return cards;
  for (const auto& entry : source) {
    // A setting without a record yields null and is dropped here, so users of the list may
    // dereference its cards.
    if (Engine::Ptr<Card> card = find(entry)) cards.push_back(std::move(card));
  }
  return cards;
}

constexpr auto ValueOf = [](const auto& entry) { return entry.second; };

}  // namespace

List<StrainState> RecordsOf(RecordSpan<StrainSetting> settings) {
  return Collect<StrainState>(settings, [](const auto& strain) {
    return BaseNonComponent::gameState()->FindStrainState(strain->Key, {});
  });
}

List<ManagerState> RecordsOf(RecordSpan<ManagerSetting> settings) {
  return Collect<ManagerState>(settings, [](const auto& manager) {
    return BaseNonComponent::gameState()->FindManagerState(manager->Key, {});
  });
}

List<StrainState> StrainsOf(const Engine::Ptr<EventState>& event) {
  return event ? Collect<StrainState>(event->EventStrains, ValueOf) : List<StrainState>();
}

List<ManagerState> ManagersOf(const Engine::Ptr<EventState>& event) {
  return event ? Collect<ManagerState>(event->EventManagers, ValueOf) : List<ManagerState>();
}

int CountPayable(std::vector<double> prices) {
  // Cheapest first gives the highest count: with 70 tokins, prices of 50, 20 and 40 leave 50, then
  // 10, then fall below 0, so the count is 2.
  std::ranges::sort(prices);
  double tokins = BaseNonComponent::gameState() ? BaseNonComponent::gameState()->Tokins() : 0;
  int count = 0;
  for (const double price : prices) {
    tokins -= price;
    if (tokins < 0) break;
    count++;
  }
  return count;
}

}  // namespace Tovra::CardLists
