#pragma once

#include "engine/Interface/Image.h"
#include "game/Core/Service.h"
#include "game/UI/Tutorial/Aids/TutorialAid.h"

namespace Tovra {

// Darkens the screen but for a hole, in which alone touches reach what lies below.
class TutorialHighlightController final : public TutorialAid {
 public:
  static Service<TutorialHighlightController> Instance() { return {}; }

  bool IsPositionInsideMask(Engine::Vector2 worldPosition) const;

  void Show(const Engine::Rect& worldBounds);

  void Created() override { Service<TutorialHighlightController>::Register(*this); }
  void Fields(Engine::FieldList& f);

 private:
  void OnHide() override;

  Engine::Ref<Engine::Image> _maskImage;
};

// Lies over the whole screen and takes all touches that miss the hole.
class TutorialTouchBlock final : public Engine::Image {
 public:
  bool Contains(Engine::Vector2 point) const override;
};

}  // namespace Tovra
