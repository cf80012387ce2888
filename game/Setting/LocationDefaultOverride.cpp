#include "game/Setting/LocationDefaultOverride.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void LocationDefaultOverride::Fields(Engine::FieldList& f) {
  f("key", Key);
  f("value", Value);
}

}  // namespace Tovra
