#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class TransformFollowTarget;

// Points once at the HUD's switch for buying many levels, as soon as the player has it.
class Tutorial1xMaxToggle final : public BaseComponent {
 public:
  void OnClicked();

  void Created() override;
  void Started() override;
  void Fields(Engine::FieldList& f);

 private:
  void Check();

  Engine::Ref<TransformFollowTarget> _tooltipFollow;
  bool _isShown = false;
  int _secondsShown = 0;
};

}  // namespace Tovra
