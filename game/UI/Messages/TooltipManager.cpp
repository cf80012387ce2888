#include "game/UI/Messages/TooltipManager.h"

#include "engine/Scene/Registration.h"
#include "engine/Tweens/Tweens.h"
#include "game/UI/Messages/TooltipWidget.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<TooltipManager> RegisteredTooltipManager;

void TooltipManager::ShowTooltip(const TooltipConfiguration& config) {
  _currentSequence.Kill();
  _tooltipWidget->SetContent(config.Message, config.Arrow);
  PositionTooltip(config);
  _tooltipWidget->Object().SetActive(true);
  _closeTooltipButton->SetActive(config.HideOnClick);

  constexpr Vector2 FirstScale{0.7f, 0.7f};
  _tooltipWidget->transform().SetScale(FirstScale);
  const Sequence showing =
      Sequence(*this).Append(TweenScale(_tooltipWidget, 1, 0.15f).WithEase(Ease::OutBack));
  if (config.HideWithTimer) {
    // What closes it must go too, or it would swallow the next tap.
    showing.CallAt(config.HideTimer, [this] {
      _tooltipWidget->Object().SetActive(false);
      _closeTooltipButton->SetActive(false);
    });
  }
  _currentSequence = showing;
}

void TooltipManager::HideTooltip() {
  _currentSequence.Kill();
  _tooltipWidget->Object().SetActive(false);
  _closeTooltipButton->SetActive(false);
}

void TooltipManager::PositionTooltip(const TooltipConfiguration& config) {
  _tooltipWidget->SetPosition(config.Position);
}

void TooltipManager::Fields(FieldList& f) {
  f("tooltipWidget", _tooltipWidget);
  f("closeTooltipButton", _closeTooltipButton);
  f("HideTooltip", &TooltipManager::HideTooltip);
}

}  // namespace Tovra
