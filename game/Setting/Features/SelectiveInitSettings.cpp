/*
 * Ties five keys to the switch, the two memory limits and the two lists.
 */
#include "game/Setting/Features/SelectiveInitSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void SelectiveInitSettings::Fields(Engine::FieldList& f) {
  f("enabled", Enabled);
  f("gfxMem", GfxMemory);
  f("sysMem", SystemMemory);
  f("models", Models);
  f("pids", Players);
}

}  // namespace Tovra
