/*
 * Keeps an override's value as text and parses it only when a caller asks for a number.
 */
#include "game/Setting/LocationDefaultOverride.h"

#include "engine/Core/ParseNumber.h"
#include "engine/Records/FieldList.h"
#include "game/Util/Strings.h"

namespace Tovra {

void LocationDefaultOverride::Fields(Engine::FieldList& f) {
  f("key", Key);
  f("value", Value);
}

// Spaces around the number do no harm, but a caller cannot tell a written 0 from unreadable text.
float LocationDefaultOverride::FloatValue() const {
  return Engine::ParseNumber<float>(Strings::Trim(Value)).value_or(0);
}

int LocationDefaultOverride::IntValue() const {
  return Engine::ParseNumber<int>(Strings::Trim(Value)).value_or(0);
}

}  // namespace Tovra
