#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// A named number that the configuration holds as text.
struct LocationDefaultOverride {
  void Fields(Engine::FieldList& f);

  std::string Key;
  std::string Value;
};

}  // namespace Tovra
