#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"

namespace Tovra {

// Lists of names that the document carries for its authors.
struct EnumSettings {
  void Fields(Engine::FieldList& f);

  std::vector<std::string> EventLocationSkins;
};

}  // namespace Tovra
