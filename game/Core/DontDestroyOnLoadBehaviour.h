#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

// Keeps its object, a root, alive when another scene is loaded.
class DontDestroyOnLoadBehaviour final : public Engine::Component {
 public:
  void Created() override;
};

}  // namespace Tovra
