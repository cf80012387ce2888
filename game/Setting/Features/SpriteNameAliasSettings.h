#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// Has one sprite stand in for another.
struct SpriteNameAliasSettings {
  void Fields(Engine::FieldList& f);

  std::string OriginalName;
  std::string Alias;
};

}  // namespace Tovra
