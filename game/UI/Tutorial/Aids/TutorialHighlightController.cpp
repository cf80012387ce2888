#include "game/UI/Tutorial/Aids/TutorialHighlightController.h"

#include "engine/Scene/Registrations.h"
#include "engine/Tweens/Tweens.h"

namespace Tovra {
namespace {

using namespace Engine;

const ComponentRegistrations<TutorialHighlightController, TutorialTouchBlock>
    RegisteredTutorialHighlightController;

constexpr float FirstScale = 3;
constexpr float SecondsToFit = 0.4f;
constexpr float PulseScale = 1.2f;
constexpr float PulseSeconds = 2;

}  // namespace

bool TutorialHighlightController::IsPositionInsideMask(Vector2 worldPosition) const {
  const Transform& hole = _maskImage->transform();
  return hole.Area().Contains(hole.ToLocal(worldPosition));
}

void TutorialHighlightController::Show(const Rect& worldBounds) {
  // A screen that opens over it would be out of reach.
  Appear({.HoldsCamera = true, .TakesLock = false});
  SceneObject& hole = _maskImage->Object();
  Tweens::Kill(hole);
  hole.transform().SetWorldPosition(worldBounds.Center());
  hole.transform().SetScale({1, 1});
  hole.transform().SetSize(worldBounds.Size() * FirstScale);
  TweenSize(hole, worldBounds.Size(), SecondsToFit).OnComplete([&hole] {
    TweenScale(hole, PulseScale, PulseSeconds).WithEase(Ease::InOutSine).LoopForever(Looping::BackAndForth);
  });
}

void TutorialHighlightController::Fields(FieldList& f) {
  TutorialAid::Fields(f);
  f("maskImage", _maskImage);
}

void TutorialHighlightController::OnHide() {
  Tweens::Kill(_maskImage->Object());
  _maskImage->transform().SetScale({1, 1});
}

bool TutorialTouchBlock::Contains(Vector2 point) const {
  const auto highlight = TutorialHighlightController::Instance();
  return Image::Contains(point) && !highlight->IsPositionInsideMask(transform().ToWorld(point));
}

}  // namespace Tovra
