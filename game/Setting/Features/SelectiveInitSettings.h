#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"

namespace Tovra {

// The devices on which a feature is switched off.
struct SelectiveInitSettings {
  void Fields(Engine::FieldList& f);

  bool Enabled = false;
  // In megabytes. A device with no more than this matches, unless it is 0.
  int GfxMemory = 0;
  int SystemMemory = 0;
  std::vector<std::string> Models;
  // The SHA-1 of each player id, in lower case.
  std::vector<std::string> Players;
};

}  // namespace Tovra
