/*
 * Ties three segmentation values and their segment's name to one-letter record keys.
 */
#include "game/Setting/Event/EventSegmentValueSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void EventSegmentValueSetting::Fields(Engine::FieldList& f) {
  f("r", R);
  f("f", F);
  f("m", M);
  f("s", SegmentName);
}

}  // namespace Tovra
