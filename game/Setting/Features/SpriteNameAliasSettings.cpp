/*
 * Reads the pair of sprite names from the keys o and n.
 */
#include "game/Setting/Features/SpriteNameAliasSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void SpriteNameAliasSettings::Fields(Engine::FieldList& f) {
  f("o", OriginalName);
  f("n", Alias);
}

}  // namespace Tovra
