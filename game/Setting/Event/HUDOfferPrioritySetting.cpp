/*
 * Ties an offer's rank to record keys spelled exactly like the fields.
 */
#include "game/Setting/Event/HUDOfferPrioritySetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void HUDOfferPrioritySetting::Fields(Engine::FieldList& f) {
  f("Id", Id);
  f("Priority", Priority);
  f("TestGroupId", TestGroupId);
}

}  // namespace Tovra
