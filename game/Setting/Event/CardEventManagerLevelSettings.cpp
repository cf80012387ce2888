/*
 * Adds the "bk" field after those that ManagerLevelSettings lists for itself.
 */
#include "game/Setting/Event/CardEventManagerLevelSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void CardEventManagerLevelSettings::Fields(Engine::FieldList& f) {
  ManagerLevelSettings::Fields(f);
  f("bk", BalanceKey);
}

}  // namespace Tovra
