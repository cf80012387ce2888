/*
 * Compares its platform with the running one once, on creation; a match leaves the object's active
 * state as it was.
 */
#include "game/Util/HideIfNotPlatform.h"

#include "engine/Scene/Registration.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<HideIfNotPlatform> RegisteredHideIfNotPlatform;

void HideIfNotPlatform::Created() {
  if (Platform != RunningPlatform) Object().SetActive(false);
}

void HideIfNotPlatform::Fields(FieldList& f) { f("platform", Platform); }

}  // namespace Tovra
