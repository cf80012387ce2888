/*
 * Ties the cooldown, duration and boosts of a manager's level to their record keys.
 */
#include "game/Setting/ManagerUpgradeSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void ManagerUpgradeSettings::Fields(Engine::FieldList& f) {
  f("id", ManagerId);
  f("lvl", Level);
  f("cd", Cooldown);
  f("bd", Duration);
  f("b", Boost);
  f("b2", Boost2);
}

}  // namespace Tovra
