/*
 * Gives the saved fields of a station and its generators their keys; the station's level is not
 * among them.
 */
#include "game/State/PowerStation/PowerStationState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void PowerStationGeneratorState::Fields(Engine::FieldList& f) {
  f("Level", Level);
  f("LastLevelUpTime", LastLevelUpTime);
}

void PowerStationState::Fields(Engine::FieldList& f) { f("Generators", Generators); }

}  // namespace Tovra
