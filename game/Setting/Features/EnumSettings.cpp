/*
 * Binds the list of event location skins to its document key.
 */
#include "game/Setting/Features/EnumSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EnumSettings::Fields(Engine::FieldList& f) { f("els", EventLocationSkins); }

}  // namespace Tovra
