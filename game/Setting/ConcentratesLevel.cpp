/*
 * Ties the fields of one concentrate level to short record keys, such as "lv" for the level and
 * "du" for the duration.
 */
#include "game/Setting/ConcentratesLevel.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void ConcentratesLevel::Fields(Engine::FieldList& f) {
  f("k", ConcentrateKey);
  f("lv", ConcentrateLevel);
  f("tr", GearsRequired);
  f("du", ConcentrateProcessingDuration);
  f("cb", ConcentrateBonus);
  f("sb", StrainBonus);
  f("ra", ConcentrateRarity);
  f("rt", ConcentrateRestTime);
}

}  // namespace Tovra
