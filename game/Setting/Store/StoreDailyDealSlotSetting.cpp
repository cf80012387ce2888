/*
 * Binds a slot's number, stored under "k", and its required location.
 */
#include "game/Setting/Store/StoreDailyDealSlotSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void StoreDailyDealSlotSetting::Fields(Engine::FieldList& f) {
  f("k", Slot);
  f("rl", RequiredLocation);
}

}  // namespace Tovra
