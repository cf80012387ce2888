#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

// Fills its parent, but never with less height than it needs: a lower parent shows it smaller.
class LeastHeight final : public Engine::Component {
 public:
  void Enabled() override { Resized(); }
  void Resized() override;
  void Fields(Engine::FieldList& f);

  float Height = 0;
};

}  // namespace Tovra
