/*
 * Binds one generator level's row to its fields; PowerStationSettingsService later groups the rows
 * by station and country.
 */
#include "game/Setting/Features/PowerStationGeneratorGameSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void PowerStationGeneratorGameSetting::Fields(Engine::FieldList& f) {
  f("pid", PowerStationId);
  f("cid", CountryId);
  f("l", Level);
  f("c", Cost);
  f("ct", Cooldown);
}

}  // namespace Tovra
