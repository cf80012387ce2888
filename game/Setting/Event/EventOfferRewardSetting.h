#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Event/EventOfferRewardTypes.h"

namespace Tovra {

// One reward of an event offer.
struct EventOfferRewardSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  float ValueFloat() const;
  // Null for cards, and for a boost or chest that does not exist.
  const Engine::Sprite* IconSprite() const;

  EventOfferRewardTypes Type = EventOfferRewardTypes::Boost;
  int Quantity = 0;
  // By type, the key of a boost, chest, strain or manager, or a number.
  std::string Value;
};

}  // namespace Tovra
