#pragma once

#include "engine/Scene/Component.h"

namespace Tovra {

// Shows its object from a certain second of an animation on.
class DelayStart final : public Engine::Component {
 public:
  float Delay() const { return timer; }
  void SetTime(float seconds);
  void Fields(Engine::FieldList& f);

  float timer = 0;
};

}  // namespace Tovra
