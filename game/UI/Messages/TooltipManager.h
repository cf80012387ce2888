#pragma once

#include "engine/Tweens/Tween.h"
#include "game/Core/BaseGameManager.h"
#include "game/UI/Messages/TooltipConfiguration.h"

namespace Tovra {

class TooltipWidget;

// Shows the one bubble with which any screen explains something.
class TooltipManager final : public BaseGameManager<TooltipManager> {
 public:
  // In place of the one that shows.
  void ShowTooltip(const TooltipConfiguration& config);
  void HideTooltip();
  void PositionTooltip(const TooltipConfiguration& config);

  void Created() override { HideTooltip(); }
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<TooltipWidget> _tooltipWidget;
  Engine::Ref<Engine::SceneObject> _closeTooltipButton;
  Engine::Tween _currentSequence;
};

}  // namespace Tovra
