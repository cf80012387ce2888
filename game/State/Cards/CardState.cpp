/*
 * Keeps a card's level and handles the cards and tokins that raise it. An award unlocks a locked
 * card, adds the cards to the inventory and then reports through RecordAward, which subclasses
 * define. A purchase checks the price, takes the cards, raises the level, takes the tokins and
 * then announces the change in cards. The number of cards lives in the inventory; the record
 * itself saves just its key and level.
 */
#include "game/State/Cards/CardState.h"

#include <algorithm>

#include "engine/Records/FieldList.h"
#include "game/Core/Events/EconomyEvents.h"
#include "game/Core/Presentation.h"
#include "game/Core/RateMarks.h"
#include "game/State/Event/EventQueries.h"
#include "game/State/GameState.h"
#include "game/State/Rewards/InventoryManager.h"
#include "game/Util/SafeConvert.h"

namespace Tovra {

void CardState::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("l", Level);
}

int CardState::CardCount(std::string_view locationId) const {
  return locationId.empty() ? InventoryManager::CountItem(ItemKey())
                            : InventoryManager::CountItemAtLocation(ItemKey(), locationId);
}

int CardState::CardsRequiredForNextLevel(std::string_view locationId) const {
  return IsUnlocked() ? NextLevelCost(locationId).value_or(LevelCost()).Cards : 0;
}

bool CardState::HasCardsForLevelUp(std::string_view locationId) const {
  if (!IsUnlocked()) return false;
  const auto cost = NextLevelCost(locationId);
  return cost && CardCount(locationId) >= cost->Cards;
}

float CardState::CardProgressTowardsUpgradeSubstracting(int cardsToSubstract,
                                                        std::string_view locationId) const {
  const int required = CardsRequiredForNextLevel(locationId);
  // Locked and top-level cards require 0, which must not reach the division.
  if (required < 1) return 0;
  // The 64-bit subtraction cannot overflow. With 4 cards, 6 to subtract and 10 required the result
  // is -0.2, as the cap applies to the upper end alone.
  const std::int64_t cards = std::int64_t{CardCount(locationId)} - cardsToSubstract;
  return std::min(1.0f, static_cast<float>(cards) / static_cast<float>(required));
}

bool CardState::CanAffordLevelUp() const { return CanAffordLevelUpAt({}); }

bool CardState::CanAffordLevelUpAt(std::string_view locationId) const {
  const auto cost = NextLevelCost(locationId);
  return gameState() && cost && cost->Cards > 0 && cost->Tokins > 0 &&
         gameState()->GetTokinsAtLocation(locationId) >= cost->Tokins && HasCardsForLevelUp(locationId);
}

void CardState::AwardCards(int cardCount, std::string_view source, std::string_view locationId) {
  if (!gameState() || cardCount < 0) return;
  // A listener may drop this record from its deck.
  const auto keptAlive = weak_from_this().lock();
  // Read before the level rises, since RecordAward must still hear that this award unlocked the
  // card. A count of 0 unlocks too, and the unlocking award still adds its full count to the
  // inventory.
  const bool didUnlock = !IsUnlocked();
  if (didUnlock) RaiseLevel();

  Engine::Ptr<EventState> event;
  if (locationId.empty() || locationId == gameState()->CurrentLocationId) {
    if (EventQueries::IsCurrentLocationEvent()) event = EventQueries::ActivePlayerEvent();
    InventoryManager::AddItem(ItemKey(), cardCount, source);
  } else {
    if (EventQueries::IsEventId(locationId)) event = EventQueries::FindEventState(locationId);
    InventoryManager::AddItemAtLocation(ItemKey(), cardCount, locationId, source);
  }
  RecordAward(cardCount, source, didUnlock, event.Get());
}

void CardState::RaiseLevel() {
  // A negative level counts as 0, so -3 becomes 1.
  Level = std::max(Level, 0) + 1;
  RateMarks::EverythingChanged();
}

bool CardState::BuyNextLevel(std::string_view spentOn) {
  if (!CanAffordLevelUp()) return false;
  // Copied before the level rises, as NextLevelCost would afterwards give the price of the level
  // after this one.
  const LevelCost cost = *NextLevelCost();
  // The cards go first because this step can fail, and a failure then leaves tokins and level as
  // they were.
  if (!InventoryManager::DeductItemQuietly(ItemKey(), cost.Cards)) return false;
  RaiseLevel();
  // Covered, and so within an int: no listener has run since the check.
  gameState()->DeductTokins(static_cast<int>(cost.Tokins), spentOn);
  GameEvents::Trigger_InventoryChanged(ItemKey(), -cost.Cards);
  Presentation::Current().PlaySound("Plant-Card-Upgrade");
  return true;
}

void CardState::AddToTotalOfRarity(int cardCount, const std::array<int*, 4>& totals) const {
  const auto rarity = Rarity();
  // A card without a rarity, or with one beyond the four totals, is left uncounted.
  if (!rarity || static_cast<std::size_t>(*rarity) >= totals.size()) return;
  int& total = *totals[static_cast<std::size_t>(*rarity)];
  total = SafeConvert::SaturatingAdd(total, cardCount);
}

std::string CardState::RarityName() const {
  const auto rarity = Rarity();
  return rarity ? std::string(Engine::EnumName(*rarity)) : std::string();
}

}  // namespace Tovra
