#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

// Destroys its object once that has been active for so many seconds.
class DestroyAfterDelay final : public Engine::Component {
 public:
  void Step() override;
  void Fields(Engine::FieldList& f);

  float delay = 0;
  float t = 0;
};

}  // namespace Tovra
