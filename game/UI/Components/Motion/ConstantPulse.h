#pragma once

#include "engine/Scene/Component.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Swells and shrinks its object at an even pace.
class ConstantPulse final : public Engine::Component {
 public:
  void ToggleDirection() { _isShrinking = !_isShrinking; }

  void Step() override;
  void Fields(Engine::FieldList& f);

  float Minimum = 0;
  float Maximum = 0;
  // Ways from one end to the other in a second.
  float Speed = 0.1f;
  bool IsPulsing = false;

 private:
  float _share = 0;
  bool _isShrinking = false;
};

}  // namespace Tovra
