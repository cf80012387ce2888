#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

// Takes its parent's width, and its height where it needs one, but never less than its own need: a smaller
// parent shows it smaller.
class LeastSize final : public Engine::Component {
 public:
  void Enabled() override { Resized(); }
  void Resized() override;
  void Fields(Engine::FieldList& f);

  // Zero for no need.
  float Width = 0;
  float Height = 0;
};

}  // namespace Tovra
