#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// A named number that the configuration holds as text. No location has any yet.
struct LocationDefaultOverride {
  void Fields(Engine::FieldList& f);

  // Both are 0 for a text that is no such number.
  float FloatValue() const;
  int IntValue() const;

  std::string Key;
  std::string Value;
};

}  // namespace Tovra
