/*
 * Puts the three scores side by side as text, so 5, 3 and 1 give "531", and lists them as fields.
 */
#include "game/State/Event/SegmentationValue.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

std::string SegmentationValue::GetRFMString() const {
  return std::to_string(R) + std::to_string(F) + std::to_string(M);
}

void SegmentationValue::Fields(Engine::FieldList& f) {
  f("R", R);
  f("F", F);
  f("M", M);
  f.Echo("GetRFMString", &SegmentationValue::GetRFMString);
}

}  // namespace Tovra
