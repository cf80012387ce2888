/*
 * Ties a concentrate's fields to their short keys in the configuration record; of the translated
 * name, only the English text is bound.
 */
#include "game/Setting/ConcentrateSettings.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void ConcentrateSettings::Fields(Engine::FieldList& f) {
  f("k", ConcentrateKey);
  f("na", ConcentrateName.English);
  f("st", ConcentrateBonusStrain);
  f("sl", StartingLevel);
  f("cir", ConcentrateRowIcon);
  f("cip", ConcentrateProductionIcon);
  f("ra", ConcentrateRarity);
  f("sv", DispensaryBinsVisuals);
}

}  // namespace Tovra
