/*
 * Binds the fields shared by store chests first, then the event's English name.
 */
#include "game/Setting/Rewards/EventStoreChestSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventStoreChestSetting::Fields(Engine::FieldList& f) {
  StoreChestSetting::Fields(f);
  f("nm", Name.English);
}

}  // namespace Tovra
