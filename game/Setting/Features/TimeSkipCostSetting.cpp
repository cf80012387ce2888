/*
 * Reads a price stretch's key, its bounds in seconds and its two gem targets.
 */
#include "game/Setting/Features/TimeSkipCostSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void TimeSkipCostSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("miS", MinSeconds);
  f("maS", MaxSeconds);
  f("miG", MinGemTarget);
  f("maG", MaxGemTarget);
}

}  // namespace Tovra
