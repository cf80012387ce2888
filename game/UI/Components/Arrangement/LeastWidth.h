#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

// Takes its parent's width, but never less than its own need: a narrower parent shows it smaller. It stands
// at the parent's left edge.
class LeastWidth final : public Engine::Component {
 public:
  void Enabled() override { Resized(); }
  void Resized() override;
  void Fields(Engine::FieldList& f);

  float Width = 0;
};

}  // namespace Tovra
