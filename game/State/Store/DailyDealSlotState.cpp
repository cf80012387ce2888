#include "game/State/Store/DailyDealSlotState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void DailyDealSlotState::Fields(Engine::FieldList& f) {
  f("i", Index);
  f("o", AssignedOffer);
  f("oc", AssignedOfferDropCount);
  f("ov", AssignedOfferValue);
  f("hp", HasPurchased);
  f("ac", AdsChecked);
}

}  // namespace Tovra
