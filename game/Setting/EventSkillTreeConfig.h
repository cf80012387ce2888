#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// A named number of an event's skill tree.
struct EventSkillTreeConfig {
  void Fields(Engine::FieldList& f);

  std::string Key;
  std::string Value;
};

}  // namespace Tovra
