/*
 * Reads one reward of an offer and turns its text value into a number on request, 0 for text that
 * is none.
 */
#include "game/Setting/Event/EventOfferRewardSetting.h"

#include "engine/Records/FieldList.h"
#include "game/Util/Strings.h"

namespace Tovra {

void EventOfferRewardSetting::Fields(Engine::FieldList& f) {
  f("t", Type);
  f("q", Quantity);
  f("v", Value);
}

float EventOfferRewardSetting::ValueFloat() const { return Strings::ToNumber<float>(Value).value_or(0); }

}  // namespace Tovra
