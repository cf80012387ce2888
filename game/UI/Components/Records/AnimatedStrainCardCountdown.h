#pragma once

#include "engine/Forward.h"
#include "engine/Scene/Component.h"

namespace Tovra {

// A bar of cards that runs down to none as they are spent on an upgrade.
class AnimatedStrainCardCountdown final : public Engine::Component {
 public:
  // Fills the bar.
  void SetCardCount(int count);
  // In seconds since it began to run down.
  void SetTime(float seconds);

  void Fields(Engine::FieldList& f);

  float Duration = 1.5f;

 private:
  Engine::Ref<Engine::Image> _fill;
  Engine::Ref<Engine::Label> _text;
  int _startCount = 0;
  int _shownCount = -1;
};

}  // namespace Tovra
