#pragma once

#include <string>

#include "engine/Scene/Component.h"

namespace Engine {

// A word by which its object can be found anywhere in the world.
class Tag final : public Component {
 public:
  void Fields(FieldList& f);

  std::string Word;
};

}  // namespace Engine
