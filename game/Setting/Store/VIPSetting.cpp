/*
 * Binds the names of a VIP offer's record to its members, after the base record has bound its own.
 */
#include "game/Setting/Store/VIPSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void VIPSetting::Fields(Engine::FieldList& f) {
  IAPInfoSetting::Fields(f);
  f("IAPId", IAPId);
  f("Price", Price);
  f("Active", Active);
  f("AdFree", AdFree);
  f("TestGroupId", TestGroupId);
  f("Days", Days);
  f("GemsPerDay", GemsPerDay);
  f("RequiredTables", RequiredTables);
}

}  // namespace Tovra
