#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"

namespace Tovra {

// The devices on which a feature is switched off.
struct SelectiveInitSettings {
  void Fields(Engine::FieldList& f);

  bool Enabled = false;
  int GfxMemory = 0;
  int SystemMemory = 0;
  std::vector<std::string> Models;
  std::vector<std::string> Players;
};

}  // namespace Tovra
