#pragma once

#include <string>

#include "game/Core/BaseNonComponent.h"
#include "game/Setting/Event/EventOfferRewardTypes.h"

namespace Tovra {

// One reward of an event offer.
struct EventOfferRewardSetting : BaseNonComponent {
  void Fields(Engine::FieldList& f);

  EventOfferRewardTypes Type = EventOfferRewardTypes::Boost;
  int Quantity = 0;
  std::string Value;
};

}  // namespace Tovra
