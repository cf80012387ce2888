/*
 * Names the golden chicken's fields for the record system; each string must stay as it is for
 * stored values to be found again.
 */
#include "game/State/Store/GoldenChickenState.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void GoldenChickenState::Fields(Engine::FieldList& f) {
  f("IsUnlocked", IsUnlocked);
  f("CashGenerated", CashGenerated);
  f("FirstBonusAvailable", FirstBonusAvailable);
  f("EggCooldown", EggCooldown);
  f("EggReward", EggReward);
}

}  // namespace Tovra
