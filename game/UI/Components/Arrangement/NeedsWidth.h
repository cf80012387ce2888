#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

// Shows its object only on a screen of at least that width, in units.
class NeedsWidth final : public Engine::Component {
 public:
  void Started() override;
  void Fields(Engine::FieldList& f);

  float Width = 0;

 private:
  void Refresh();
};

}  // namespace Tovra
