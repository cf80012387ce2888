#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/State/Cards/CardState.h"

namespace Tovra {

// Awards and counts the cards of one kind by key, at any location; an empty id means the current one. T finds
// or creates the record, and without one nothing happens and every answer is 0 or false.
template <class T>
class CardManager : public BaseGameManager<T> {
 public:
  static int GetCardCountAtLocation(std::string_view key, std::string_view locationId) {
    const Engine::Ptr<CardState> card = T::FindOrCreateCard(key, locationId);
    return card ? card->CardCount(locationId) : 0;
  }
  static bool HasCardsForLevelUpAtLocation(std::string_view key, std::string_view locationId) {
    const Engine::Ptr<CardState> card = T::FindOrCreateCard(key, locationId);
    return card && card->HasCardsForLevelUp(locationId);
  }
  static float GetCardProgressTowardsUpgradeSubstractingAtLocation(std::string_view key, int cardsToSubstract,
                                                                   std::string_view locationId) {
    const Engine::Ptr<CardState> card = T::FindOrCreateCard(key, locationId);
    return card ? card->CardProgressTowardsUpgradeSubstracting(cardsToSubstract, locationId) : 0;
  }
  static int GetCardsRequiredForNextLevelAtLocation(std::string_view key, std::string_view locationId) {
    const Engine::Ptr<CardState> card = T::FindOrCreateCard(key, locationId);
    return card ? card->CardsRequiredForNextLevel(locationId) : 0;
  }

  // False for a card that is not configured.
  static bool AwardCards(std::string_view key, int amount, std::string_view source) {
    return AwardCards(key, amount, {}, source);
  }
  static bool AwardCards(std::string_view key, int amount, std::string_view locationId,
                         std::string_view source) {
    const Engine::Ptr<CardState> card = T::FindOrCreateCard(key, locationId);
    if (card) card->AwardCards(amount, source, locationId);
    return card != nullptr;
  }
};

}  // namespace Tovra
