/*
 * Adds the visual key to the fields that a strain reads.
 */
#include "game/Setting/Event/EventStrainVisualSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventStrainVisualSetting::Fields(Engine::FieldList& f) {
  StrainSetting::Fields(f);
  f("vk", VisualKey);
}

}  // namespace Tovra
