/*
 * Lists the fields of ManagerUpgradeSettings first, then the card event's own "bk".
 */
#include "game/Setting/Event/CardEventManagerUpgradeSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void CardEventManagerUpgradeSettings::Fields(Engine::FieldList& f) {
  ManagerUpgradeSettings::Fields(f);
  f("bk", BalanceKey);
}

}  // namespace Tovra
