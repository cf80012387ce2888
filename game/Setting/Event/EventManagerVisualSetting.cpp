/*
 * Takes over the fields of ManagerSetting and adds "vk" for VisualKey.
 */
#include "game/Setting/Event/EventManagerVisualSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventManagerVisualSetting::Fields(Engine::FieldList& f) {
  ManagerSetting::Fields(f);
  f("vk", VisualKey);
}

}  // namespace Tovra
