#pragma once

#include "engine/Scene/Component.h"

// Of the kit for layouts: docs/layouts.md
namespace Tovra {

// Turns each child by an angle that its place and the salt decide.
class RandomizeChildRotation final : public Engine::Component {
 public:
  void Refresh();

  void Step() override;
  void Fields(Engine::FieldList& f);

  int RandomSalt = 0;
  // Asks for a refresh in the next step.
  bool RandomizeNow = false;
};

}  // namespace Tovra
