#pragma once

#include <string>

#include "engine/Forward.h"

namespace Tovra {

// A named number of an event's skill tree.
struct EventSkillTreeConfig {
  void Fields(Engine::FieldList& f);

  // 0 for a text that is no whole number.
  int ValueInt() const;

  std::string Key;
  std::string Value;
};

}  // namespace Tovra
