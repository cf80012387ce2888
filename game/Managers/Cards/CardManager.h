#pragma once

#include <string_view>

#include "game/Core/BaseGameManager.h"
#include "game/State/Cards/CardState.h"

namespace Tovra {

// Awards the cards of one kind by key, at any location; an empty id means the current one. T finds or creates
// the record.
template <class T>
class CardManager : public BaseGameManager<T> {
 public:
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
