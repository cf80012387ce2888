#pragma once

#include "engine/Scene/Component.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Deactivates its object so many seconds after each activation.
class DisableAfterDelay final : public Engine::Component {
 public:
  void Enabled() override { t = 0; }
  void Step() override;
  void Fields(Engine::FieldList& f);

  float delay = 0;
  float t = 0;
};

}  // namespace Tovra
