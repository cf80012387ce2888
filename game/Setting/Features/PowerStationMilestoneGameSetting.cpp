/*
 * Binds one milestone's row to its fields; PowerStationSettingsService later parses its effect and
 * value from text.
 */
#include "game/Setting/Features/PowerStationMilestoneGameSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void PowerStationMilestoneGameSetting::Fields(Engine::FieldList& f) {
  f("pid", PowerStationId);
  f("lid", LocationId);
  f("l", Level);
  f("e", Effect);
  f("v", Value);
}

}  // namespace Tovra
